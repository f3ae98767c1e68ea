import { type ReactNode, useEffect, useState } from 'react';
import { View } from 'react-native';
import { createStyles } from '#/framework/units';
import { SheetModal } from '#/kit/SheetModal';
import { menuTexts } from '#/texts/menu';
import { ShareModal, type ShareModalProps } from './ShareModal';

interface Props extends Pick<ShareModalProps, 'channel' | 'shareData'> {
  show?: boolean;
  shareResult?: (result: unknown) => void;
  shareCancel?: () => void;
  children?: ReactNode;
}

/** The share sheet in a modal that closes itself after sharing. */
export function ShareWrapper(props: Props) {
  const { show = false, channel, shareData, shareResult, shareCancel, children } = props;
  const [visible, setVisible] = useState(show);
  // Every render of the owner applies `show` again, even if its value is the same.
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => setVisible(show), [props]);

  return (
    <SheetModal name={menuTexts.share} visible={visible} onDismiss={shareCancel}>
      <View style={styles.layer}>
        {children}
        <ShareModal
          channel={channel}
          shareData={shareData}
          cancel={() => {
            setVisible(false);
            shareCancel?.();
          }}
          shareResult={(result) => {
            setVisible(false);
            shareResult?.(result);
          }}
        />
      </View>
    </SheetModal>
  );
}

const styles = createStyles({ layer: { position: 'absolute', inset: 0 } });
