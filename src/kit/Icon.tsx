import { Image, type ImageRequireSource, type ImageStyle, type StyleProp } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { PlainImage } from '#/platform/PlainImage';

/** Its path on the CDN, or a picture that is part of the app. */
export type Picture = string | ImageRequireSource;

interface Props {
  src: Picture;
  style?: StyleProp<ImageStyle>;
}

/** A picture that says nothing to a screen reader: what it stands for is written beside it. */
export const Icon = ({ src, style }: Props) =>
  typeof src === 'string' ? (
    <PlainImage style={style} uri={getSrc(src, -1)} />
  ) : (
    <Image style={style} source={src} alt="" />
  );
