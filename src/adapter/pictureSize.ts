import { Image } from 'react-native';
import { secure } from '#/config/settings';

/** Width divided by height; undefined if the picture can't be loaded. */
export const proportionOf = (uri: string) =>
  new Promise<number | undefined>((resolve) => {
    Image.getSize(
      secure(uri),
      (width, height) => resolve(width / height || undefined),
      () => resolve(undefined),
    );
  });
