import { StyleSheet } from 'react-native';
import type { PlainImageProps } from './PlainImage';
import { styledElement } from './styledElement';
import { useRetry } from './useRetry';

/**
 * Renders a single element. React Native's `Image` needs three, measures them, and renders twice
 * more while it loads.
 */
export function PlainImage({ uri, style }: PlainImageProps) {
  const isWhole = StyleSheet.flatten(style)?.resizeMode === 'contain';
  const { attempt, isMissing, onError } = useRetry(uri);
  // Hidden while it is missing, because browsers would show a broken-image icon.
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
