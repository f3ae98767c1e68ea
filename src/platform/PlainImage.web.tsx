import { StyleSheet } from 'react-native';
import type { PlainImageProps } from './PlainImage';
import { styledElement } from './styledElement';
import { useRetry } from './useRetry';

/** One element; the usual `Image` makes three, measures them, and redraws them twice while it loads. */
export function PlainImage({ uri, style }: PlainImageProps) {
  const isWhole = StyleSheet.flatten(style)?.resizeMode === 'contain';
  const { attempt, isMissing, onError } = useRetry(uri);
  // A browser would draw a torn picture in its place.
  const look = [styles.image, isWhole && styles.whole, style, isMissing && styles.missing];
  return styledElement('img', look, {
    key: attempt,
    src: uri,
    alt: '',
    decoding: 'async',
    draggable: false,
    onError,
  });
}

const styles = StyleSheet.create({
  image: { flexShrink: 0, objectFit: 'cover' },
  whole: { objectFit: 'contain' },
  missing: { opacity: 0 },
});
