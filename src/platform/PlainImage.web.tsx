import { StyleSheet } from 'react-native';
import { unstable_createElement } from 'react-native-web';
import type { PlainImageProps } from './PlainImage';

/** One element; the usual `Image` makes three, measures them, and redraws them twice while it loads. */
export const PlainImage = ({ uri, style }: PlainImageProps) =>
  unstable_createElement('img', {
    src: uri,
    alt: '',
    decoding: 'async',
    draggable: false,
    style: [styles.image, style],
  });

const styles = StyleSheet.create({
  image: { flexShrink: 0, objectFit: 'cover' },
});
