import { Image, type ImageStyle, type StyleProp } from 'react-native';
import { useRetry } from './useRetry';

export interface PlainImageProps {
  uri?: string;
  style?: StyleProp<ImageStyle>;
}

/** A decorative picture: screen readers skip it, and it has no events. */
export function PlainImage({ uri, style }: PlainImageProps) {
  const { attempt, onError } = useRetry(uri);
  return <Image key={attempt} style={style} source={{ uri }} alt="" onError={onError} />;
}
