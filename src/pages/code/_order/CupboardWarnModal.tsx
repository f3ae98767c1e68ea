import { observer } from 'mobx-react-lite';
import { useLang } from '#/store/context';
import { PictureNotice } from './PictureNotice';

interface Props {
  /** Called with false when the customer closes the notice. */
  setVisible: (isVisible: boolean) => void;
}

/** Tells the customer that the locker with the drinks is open. */
export const CupboardWarnModal = observer(({ setVisible }: Props) => {
  const texts = useLang('code');
  return (
    <PictureNotice
      picture="/img/code/detail/ic_cupboard_opened.png"
      title={texts.take_cupboard_warn_title}
      text={texts.take_cupboard_warn_content}
      onClose={() => setVisible(false)}
    />
  );
});
