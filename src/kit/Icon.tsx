import type { ImageStyle, StyleProp } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { PlainImage } from '#/platform/PlainImage';

interface Props {
  /** Its path on the CDN. */
  src: string;
  style?: StyleProp<ImageStyle>;
}

/** A picture that says nothing to a screen reader: what it stands for is written beside it. */
export const Icon = ({ src, style }: Props) => <PlainImage style={style} uri={getSrc(src, -1)} />;
