import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { createStyles, hasLargeText } from '#/framework/units';
import { Box, DialogButtons, type DialogChoice } from '#/kit/Box';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';

export interface PictureDialogProps {
  /** Path on the CDN. */
  picture: string;
  title?: string;
  /** Uses a smaller font. */
  hasLongTitle?: boolean;
  children?: ReactNode;
  /** The secondary button, on the left. */
  other?: DialogChoice;
  proposed: DialogChoice;
  /** The cross in the corner. */
  close?: DialogChoice;
  /** Runs on Escape and "back" if there is no cross. */
  onClose?: () => void;
}

/** A dialog with a picture, a title and one or two buttons. */
export function PictureDialog(props: PictureDialogProps) {
  const { picture, title, hasLongTitle = false, children, other, proposed, close, onClose } = props;
  return (
    <Box name={title} style={styles.card} onClose={onClose ?? close?.onPress}>
      <PlainImage
        style={[styles.picture, hasLargeText() && styles.small]}
        uri={getSrc(picture, -1)}
        resizeMode="contain"
      />
      <Text role="heading" style={[styles.title, hasLongTitle && styles.longTitle]}>
        {title}
      </Text>
      {children}
      <View style={styles.foot}>
        <DialogButtons choices={other ? [other, proposed] : [proposed]} />
      </View>
      {close ? (
        <Tappable aria-label={close.text} hitSlop={10} style={styles.close} onPress={close.onPress}>
          <Icon src="/img/index/round_close_btn.png" style={styles.cross} />
        </Tappable>
      ) : null}
    </Box>
  );
}

const styles = createStyles({
  card: { padding: 0, paddingBottom: 20 },
  picture: { height: 169, borderTopLeftRadius: 16, borderTopRightRadius: 16 },
  small: { height: 90, marginTop: 12 },
  title: { ...type.heading, marginTop: 18, marginHorizontal: 20, textAlign: 'center' },
  longTitle: type.label,
  foot: { paddingHorizontal: 20 },
  close: { position: 'absolute', top: 10, right: 10 },
  cross: { width: 26, height: 26 },
});
