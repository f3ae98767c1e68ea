import { ScrollView, Text } from 'react-native';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';

/** One line of a list. */
export interface AreaRow {
  name: string;
  code: string;
  checked: boolean;
}

interface Props {
  data: AreaRow[];
  onItemClick: (row: AreaRow, index: number) => void;
}

/** The countries, the cities of one, or the districts of a city. */
export const AreaList = ({ data, onItemClick }: Props) => (
  <ScrollView style={styles.list} contentContainerStyle={styles.content}>
    {data.map((row, index) => (
      <Tappable
        key={`area-list-item-${row.code}`}
        role="radio"
        aria-checked={row.checked}
        style={styles.item}
        onPress={() => onItemClick(row, index)}
      >
        <Text numberOfLines={1} style={[styles.name, row.checked && styles.checked]}>
          {row.name}
        </Text>
        {row.checked && <Icon src="/img/choose_store/menu_icon_check.png" style={styles.check} />}
      </Tappable>
    ))}
  </ScrollView>
);

const styles = createStyles({
  list: { flex: 1, backgroundColor: '#fff' },
  content: { paddingTop: 8, paddingBottom: 100 },
  item: {
    height: 44,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 16,
  },
  name: { ...type.text, flexShrink: 1, fontWeight: '400', color: '#5d5d5d' },
  checked: type.label,
  check: { width: 11, height: 9 },
});
