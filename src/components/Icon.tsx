import { Image, type ImageStyle, type StyleProp } from 'react-native';
import { getSrc } from '../adapter/imageUtil';

interface Props {
  /** Its path on the CDN. */
  src: string;
  style?: StyleProp<ImageStyle>;
}

/** A picture that says nothing to a screen reader: what it stands for is written beside it. */
export const Icon = ({ src, style }: Props) => (
  <Image style={style} source={{ uri: getSrc(src, -1) }} alt="" />
);
