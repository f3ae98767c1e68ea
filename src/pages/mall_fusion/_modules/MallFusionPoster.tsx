import type { ConfigOf } from '#/api/records/mallPage';
import { WideImage } from '#/kit/WideImage';
import { framed, widthInside } from './frame';
import { LinkedPicture } from './LinkedPicture';
import { MallFusionLinkHandler } from './MallFusionLinkHandler';

interface Props {
  dataSource: ConfigOf<'posterModule'>;
}

export function MallFusionPoster({ dataSource }: Props) {
  const [item] = dataSource.data ?? [];
  if (!item) return null;
  return (
    <LinkedPicture
      item={item}
      index={0}
      style={framed(dataSource)}
      onPress={() => MallFusionLinkHandler(item)}
    >
      {/* Takes up no space until the picture's height is known. */}
      <WideImage
        uri={item.src}
        width={widthInside(dataSource)}
        proportion={Number.POSITIVE_INFINITY}
      />
    </LinkedPicture>
  );
}
