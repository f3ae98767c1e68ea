import type { ImageStyle, StyleProp } from 'react-native';
import { Icon } from '#/kit/Icon';

interface Props {
  src?: string | null;
  style?: StyleProp<ImageStyle>;
}

/** Avatar of the friend who gave or received a card. */
export const FriendFace = ({ src, style }: Props) => (
  <Icon src={src || '/img/common/icon_avatar_default.png'} style={style} />
);
