import { Image, type ImageStyle, type StyleProp } from 'react-native';
import { useRetry } from './useRetry';

export interface PlainImageProps {
  uri?: string;
  style?: StyleProp<ImageStyle>;
}

/** A picture that fills its place, says nothing to a screen reader, and that nobody listens to. */
export function PlainImage({ uri, style }: PlainImageProps) {
  const { attempt, onError } = useRetry(uri);
  return <Image key={attempt} style={style} source={{ uri }} alt="" onError={onError} />;
}
