import { Modal, type ModalProps } from 'react-native';
import { useIsPageInView } from './shown';

/** A modal that belongs to its page: it is seen with it, never over another one. */
export function PageModal({ visible = true, ...props }: ModalProps) {
  const isInView = useIsPageInView();
  return <Modal {...props} visible={visible && isInView} />;
}
