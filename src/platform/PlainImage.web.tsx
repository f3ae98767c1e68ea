import { type SyntheticEvent, useCallback } from 'react';
import { StyleSheet } from 'react-native';
import type { PlainImageProps } from './PlainImage';
import { loaded, mayLoadAtOnce, takePictureTurn } from './pictureTurns';
import { styledElement } from './styledElement';
import { usePictureRetry } from './usePictureRetry';

/** Loads a picture. On a slow line, it loads only while it is in view. */
function load(image: HTMLImageElement, uri: string, isUrgent = false) {
  const start = () => {
    image.src = uri;
  };
  let endTurn = () => {};
  const stop = () => {
    endTurn();
    // Browsers go on loading a picture that has left the page.
    if (!image.complete) image.removeAttribute('src');
  };
  if (isUrgent || mayLoadAtOnce(uri)) {
    start();
    return stop;
  }
  // The element may still show another picture.
  image.removeAttribute('src');
  const sight = new IntersectionObserver((changes) => {
    stop();
    if (changes.at(-1)?.isIntersecting) endTurn = takePictureTurn(start);
  });
  const end = () => {
    sight.disconnect();
    endTurn();
  };
  image.addEventListener('load', end);
  image.addEventListener('error', end);
  sight.observe(image);
  return () => {
    sight.disconnect();
    stop();
  };
}

/**
 * Renders a single element. React Native's `Image` needs three, measures them, and renders twice
 * more while it loads.
 */
export function PlainImage(props: PlainImageProps) {
  const { uri, style, label = '', isUrgent, onLoad, onError } = props;
  const resizeMode = props.resizeMode ?? StyleSheet.flatten(style)?.resizeMode;
  const { attempt, isMissing, onError: retry } = usePictureRetry(uri, isUrgent);
  const ref = useCallback(
    (image: HTMLImageElement | null) =>
      uri && image ? load(image, uri, isUrgent) : image?.removeAttribute('src'),
    [uri, isUrgent],
  );
  // Hidden while it is missing, because browsers would show a broken-image icon.
  const look = [
    styles.image,
    resizeMode === 'contain' && styles.whole,
    resizeMode === 'stretch' && styles.stretched,
    style,
    isMissing && styles.missing,
  ];
  return styledElement('img', look, {
    key: attempt,
    ref,
    alt: label,
    decoding: 'async',
    draggable: false,
    onLoad: ({ currentTarget }: SyntheticEvent<HTMLImageElement>) => {
      if (uri && !uri.startsWith('data:')) loaded.add(uri);
      onLoad?.(currentTarget.naturalWidth / currentTarget.naturalHeight);
    },
    onError: () => {
      retry();
      onError?.();
    },
  });
}

const styles = StyleSheet.create({
  // The label isn't for the eyes.
  image: { flexShrink: 0, objectFit: 'cover', color: 'transparent' },
  whole: { objectFit: 'contain' },
  stretched: { objectFit: 'fill' },
  missing: { opacity: 0 },
});
