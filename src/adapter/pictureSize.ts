import { Image } from 'react-native';

/** Width by height of a picture; undefined if it can't be had. */
export const proportionOf = (uri: string) =>
  new Promise<number | undefined>((resolve) => {
    Image.getSize(
      uri,
      (width, height) => resolve(width / height || undefined),
      () => resolve(undefined),
    );
  });
