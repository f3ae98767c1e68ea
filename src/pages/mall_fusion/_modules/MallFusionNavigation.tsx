import { View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import type { ConfigOf, MallNavigationEntry } from '#/api/records/mallPage';
import { createStyles } from '#/framework/units';
import { WideImage } from '#/kit/WideImage';
import { Tappable } from '#/platform/Tappable';
import { framed, widthInside } from './frame';
import { targetOf } from './MallFusionLinkHandler';

interface Props {
  dataSource: ConfigOf<'navigationModule'>;
}

/** Row of icons that link to categories or other composed pages. The pictures include the names. */
export function MallFusionNavigation({ dataSource }: Props) {
  const { list = [], rowNum = 2, paddingLeftRight = 0, paddingUpDown = 0 } = dataSource;
  const room = widthInside(dataSource) - 2 * paddingLeftRight;
  // Rounded down: on some phones, the last of three or five would otherwise go below the others.
  const width = Math.floor((100 * room) / Math.max(1, rowNum)) / 100;
  const padding = { paddingHorizontal: paddingLeftRight, paddingVertical: paddingUpDown };
  return (
    <View style={[styles.row, framed(dataSource), padding]}>
      {list.map((entry, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: an entry is its place.
        <Entry key={index} entry={entry} width={width} />
      ))}
    </View>
  );
}

function Entry({ entry: { logo, link }, width }: { entry: MallNavigationEntry; width: number }) {
  const { address, name } = targetOf(link);
  return (
    <Tappable
      role="link"
      aria-label={name}
      style={{ width }}
      onPress={() => address && Navigator.to(address)}
    >
      <WideImage uri={logo} width={width} />
    </Tappable>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
});
