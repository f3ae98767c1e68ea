import { type ReactNode, useState } from 'react';
import { ShareWrapper } from '#/components/ShareWrapper';

interface Props {
  title?: string;
  path?: string;
  picture?: string;
  onShared?: (result: unknown) => void;
  /** Renders the button that opens the sheet. */
  children: (open: () => void) => ReactNode;
}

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
