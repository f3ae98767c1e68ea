import { Image, type ImageRequireSource, type ImageStyle, type StyleProp } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { PlainImage } from '#/platform/PlainImage';

/** A path on the CDN, or a picture bundled with the app. */
export type Picture = string | ImageRequireSource;

interface Props {
  src: Picture;
  style?: StyleProp<ImageStyle>;
}

/** A decorative picture, hidden from screen readers. */
export const Icon = ({ src, style }: Props) =>
  typeof src === 'string' ? (
    <PlainImage style={style} uri={getSrc(src, -1)} />
  ) : (
    <Image style={style} source={src} />
  );
