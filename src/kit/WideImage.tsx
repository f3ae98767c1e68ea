import { useState } from 'react';
import { getSystemInfoSync } from '#/adapter/systemUtil';
import { PlainImage } from '#/platform/PlainImage';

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
  const height = width / (own || proportion);
  return <PlainImage isTall label={label} uri={uri} style={{ width, height }} onLoad={setOwn} />;
}
