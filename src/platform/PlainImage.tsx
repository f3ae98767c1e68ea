import { Image, type ImageStyle, type StyleProp } from 'react-native';

export interface PlainImageProps {
  uri?: string;
  style?: StyleProp<ImageStyle>;
}

/** A picture that fills its place, says nothing to a screen reader, and that nobody listens to. */
export const PlainImage = ({ uri, style }: PlainImageProps) => (
  <Image style={style} source={{ uri }} alt="" />
);
