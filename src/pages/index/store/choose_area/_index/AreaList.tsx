import { StyleSheet, Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';

export interface AreaRow {
  name: string;
  code: string;
  checked: boolean;
}

interface Props {
  /** Name of the list for screen readers. */
  name?: string;
  data: AreaRow[];
  /** Whether each row opens another list. */
  hasNextList: boolean;
  onItemClick: (row: AreaRow, index: number) => void;
}

/** List of countries, cities or districts. */
export const AreaList = ({ name, data, hasNextList, onItemClick }: Props) => (
  <PageScroll style={styles.list} contentContainerStyle={styles.content}>
    <View role="radiogroup" aria-label={name} style={styles.card}>
      {data.map((row, index) => (
        <Tappable
          key={`area-list-item-${row.code}`}
          role="radio"
          aria-checked={row.checked}
          style={[styles.item, index > 0 && styles.line]}
          onPress={() => onItemClick(row, index)}
        >
          <Text style={[styles.name, row.checked && styles.checked]}>{row.name}</Text>
          {row.checked && <Icon src="/img/choose_store/menu_icon_check.png" style={styles.check} />}
          {hasNextList && <Icon src="/img/common/black_arrow_right.png" style={styles.arrow} />}
        </Tappable>
      ))}
    </View>
  </PageScroll>
);

const styles = createStyles({
  list: { flex: 1, backgroundColor: colors.ground },
  content: { paddingTop: 12, paddingHorizontal: 16, paddingBottom: 100 },
  card: { borderRadius: 10, overflow: 'hidden', backgroundColor: '#fff' },
  item: {
    minHeight: 52,
    paddingHorizontal: 16,
    paddingVertical: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
  },
  line: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.line },
  name: { ...type.item, flex: 1, fontWeight: '400', color: colors.text },
  checked: { fontWeight: '600', color: colors.link },
  check: { width: 15, height: 12 },
  arrow: { width: 12, height: 12, opacity: 0.4 },
});
