import { useContext, useMemo, useState } from 'react';
import { Layer } from '#/platform/Layer';
import type { LayerProps } from '#/platform/layerProps';
import { useIsCovered } from '#/platform/overlay';
import { PlaceContext, useIsPageInView } from './shown';

interface Props extends Omit<LayerProps, 'isShown'> {
  visible?: boolean;
}

/** A layer that belongs to its page: it is hidden while another page or another app is in view. */
export function PageModal({ visible = true, ...props }: Props) {
  return visible ? <OpenModal {...props} /> : null;
}

function OpenModal({ children, ...props }: LayerProps) {
  const isPageInView = useIsPageInView();
  const isInView = !useIsCovered() && isPageInView;
  const page = useContext(PlaceContext);
  const place = useMemo(() => page && { ...page, isAbove: true }, [page]);
  // A modal that a hidden page opens is mounted once that page comes into view.
  const [isOpen, setIsOpen] = useState(isInView);
  if (isInView && !isOpen) setIsOpen(true);
  if (!isOpen) return null;
  return (
    <Layer {...props} isShown={isInView}>
      <PlaceContext value={place}>{children}</PlaceContext>
    </Layer>
  );
}
