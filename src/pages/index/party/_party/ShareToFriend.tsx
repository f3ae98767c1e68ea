import { type ReactNode, useState } from 'react';
import { ShareWrapper } from '#/components/ShareWrapper';

interface Props {
  title?: string;
  path?: string;
  picture?: string;
  onShared?: (result: unknown) => void;
  /** Draws what opens the sheet. */
  children: (open: () => void) => ReactNode;
}

/** Sends a page of the group order to a friend. */
export function ShareToFriend({ title, path, picture, onShared, children }: Props) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      {children(() => setIsOpen(true))}
      <ShareWrapper
        show={isOpen}
        channel={[1]}
        shareData={{
          title,
          content: title,
          path,
          thumbImage: picture,
          hdThumbImage: picture,
        }}
        shareResult={(result) => {
          setIsOpen(false);
          onShared?.(result);
        }}
        shareCancel={() => setIsOpen(false)}
      />
    </>
  );
}
