import { useEffect, useState } from 'react';
import { Image } from 'react-native';
import { proportionOf } from '#/adapter/pictureSize';
import { getSystemInfoSync } from '#/adapter/systemUtil';

interface Props {
  uri: string;
  /** What is written in it. */
  label?: string;
  /** Of the picture, until it says its own: width by height. */
  proportion?: number;
  /** Of its place, in points: the window's, unless it is given. */
  width?: number;
}

/** A picture as wide as its place, and as high as it is then. */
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
