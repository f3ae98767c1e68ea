import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import type { ConfigOf, MallNavigationEntry } from '#/api/records/mallPage';
import { colors } from '#/config/colors';
import { createStyles, u } from '#/framework/units';
import { type } from '#/kit/type';
import { WideImage } from '#/kit/WideImage';
import { Tappable } from '#/platform/Tappable';
import { framed, widthInside } from './frame';
import { targetOf } from './MallFusionLinkHandler';

interface Props {
  dataSource: ConfigOf<'navigationModule'>;
}

/** Pictures side by side that lead to categories, or to other composed pages. */
export function MallFusionNavigation({ dataSource }: Props) {
  const { list = [], rowNum = 2, paddingLeftRight = 0, paddingUpDown = 0 } = dataSource;
  const width = (widthInside(dataSource) - 2 * paddingLeftRight) / Math.max(1, rowNum);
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

/** Room on both sides of an icon that has its name below; a picture without one touches the next. */
const beside = u(9);

function Entry({ entry: { logo, link }, width }: { entry: MallNavigationEntry; width: number }) {
  const { address, name } = targetOf(link);
  return (
    <Tappable
      role="link"
      aria-label={name}
      style={[{ width }, !!name && styles.named]}
      onPress={() => address && Navigator.to(address)}
    >
      <View style={!!name && styles.icon}>
        <WideImage uri={logo} width={name ? width - 2 * beside : width} />
      </View>
      {name ? (
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
      ) : null}
    </Tappable>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  named: { alignItems: 'center', gap: 6, paddingVertical: 6 },
  icon: { borderRadius: 16, overflow: 'hidden' },
  name: { ...type.note, color: colors.text },
});
