import { type ReactNode, useState } from 'react';
import { Tappable } from '#/platform/Tappable';
import { menuTexts } from '#/texts/menu';
import type { ShareModalProps } from './ShareModal';
import { ShareWrapper } from './ShareWrapper';

interface Props extends Pick<ShareModalProps, 'channel' | 'shareData'> {
  children: ReactNode;
  shareResult?: (result: unknown) => void;
  shareCancel?: () => void;
}

export function ShareSheetButton({ children, shareResult, shareCancel, ...sheet }: Props) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Tappable aria-label={menuTexts.share} hitSlop={10} onPress={() => setIsOpen(true)}>
        {children}
      </Tappable>
      <ShareWrapper
        {...sheet}
        show={isOpen}
        shareResult={(result) => {
          setIsOpen(false);
          shareResult?.(result);
        }}
        shareCancel={() => {
          setIsOpen(false);
          shareCancel?.();
        }}
      />
    </>
  );
}
