import { Image } from 'react-native';

/** Width divided by height; undefined if the picture can't be loaded. */
export const proportionOf = (uri: string) =>
  new Promise<number | undefined>((resolve) => {
    Image.getSize(
      uri,
      (width, height) => resolve(width / height || undefined),
      () => resolve(undefined),
    );
  });
