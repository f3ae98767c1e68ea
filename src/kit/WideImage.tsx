import { useEffect, useState } from 'react';
import { Image } from 'react-native';
import { proportionOf } from '#/adapter/pictureSize';
import { getSystemInfoSync } from '#/adapter/systemUtil';

interface Props {
  uri: string;
  /** The text in the picture, for screen readers. */
  label?: string;
  /** Width divided by height, used until the picture has loaded. */
  proportion?: number;
  /** Width in points. Default: the window's width. */
  width?: number;
}

/** A picture that fills the given width and keeps its proportions. */
export function WideImage({
  uri,
  label = '',
  proportion = 1,
  width = getSystemInfoSync().windowWidth,
}: Props) {
  const [own, setOwn] = useState<number>();
  useEffect(() => {
    void proportionOf(uri).then(setOwn);
  }, [uri]);
  const height = width / (own ?? proportion);
  return <Image alt={label} source={{ uri }} style={{ width, height }} />;
}
