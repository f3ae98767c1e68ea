import { StyleSheet } from 'react-native';
import { unstable_createElement } from 'react-native-web';
import type { PlainImageProps } from './PlainImage';

/** One element; the usual `Image` makes three, measures them, and redraws them twice while it loads. */
export function PlainImage({ uri, style }: PlainImageProps) {
  const isWhole = StyleSheet.flatten(style)?.resizeMode === 'contain';
  return unstable_createElement('img', {
    src: uri,
    alt: '',
    decoding: 'async',
    draggable: false,
    style: [styles.image, isWhole && styles.whole, style],
  });
}

const styles = StyleSheet.create({
  image: { flexShrink: 0, objectFit: 'cover' },
  whole: { objectFit: 'contain' },
});
