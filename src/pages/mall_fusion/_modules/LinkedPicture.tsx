import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { MallFusionLinkItem } from '#/api/records/mallPage';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { homeTexts } from '#/texts/home';
import { addressOf, MallFusionLinkHandler } from './MallFusionLinkHandler';

interface Props {
  item: MallFusionLinkItem;
  /** Position among the pictures of its module. */
  index: number;
  style?: StyleProp<ViewStyle>;
  onPress?: () => void;
  /** Replaces the picture that fills the given size. */
  children?: ReactNode;
}

export const LinkedPicture = observer((props: Props) => {
  const { item, index, style, children } = props;
  const { onPress = () => MallFusionLinkHandler(item, index) } = props;
  const isLink = !!addressOf(item);
  return (
    <Tappable
      role="link"
      aria-label={item.title || `${homeTexts.banner} ${index + 1}`}
      // A picture without a link has no text for screen readers.
      aria-hidden={!isLink}
      aria-disabled={!isLink}
      tabIndex={isLink ? 0 : -1}
      style={style}
      onPress={onPress}
    >
      {children ?? <PlainImage uri={item.src} style={styles.fill} />}
    </Tappable>
  );
});

const styles = createStyles({
  fill: { width: '100%', height: '100%', backgroundColor: colors.awaited },
});
