import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { money } from '#/adapter/money';
import type { InvoiceRecordSummary } from '#/api/records/invoice';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

/** Label "electronic invoice". */
export const InvoiceTag = observer(() => (
  <Text style={styles.tag}>{useLang('invoice').invoice_ordinary_invoice}</Text>
));

interface Props {
  record: InvoiceRecordSummary;
  /** Kind of order, such as drinks or gift cards. */
  name?: string;
  note?: string;
  onPress: () => void;
}

export const InvoiceLogCard = ({ record, name, note, onPress }: Props) => (
  <Tappable style={styles.card} onPress={onPress}>
    <View style={[styles.line, styles.head]}>
      <Text style={styles.time}>{record.createdAt}</Text>
      <Text style={styles.state}>{record.statusChineseExplanation}</Text>
      <Icon src="/img/common/a_arrow.png" style={styles.arrow} />
    </View>
    <View style={styles.line}>
      <View style={styles.about}>
        <View style={styles.name}>
          {!!name && <Text style={textStyles.item}>{name}</Text>}
          <InvoiceTag />
        </View>
        {!!note && <Text style={textStyles.note}>{note}</Text>}
      </View>
      <Text style={styles.amount}>{money(record.orderTotalMoney, 'CNY', 'cents')}</Text>
    </View>
  </Tappable>
);

const styles = createStyles({
  card: {
    marginHorizontal: 12,
    marginBottom: 12,
    paddingVertical: 14,
    paddingHorizontal: 16,
    gap: 12,
    borderRadius: 12,
    backgroundColor: '#fff',
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  head: { paddingBottom: 12, borderBottomWidth: 0.5, borderBottomColor: colors.line },
  time: { ...type.note, flex: 1 },
  state: { ...type.note, color: colors.link },
  arrow: { width: 12, height: 12 },
  about: { flex: 1, gap: 4 },
  name: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  tag: {
    ...type.mark,
    paddingHorizontal: 6,
    borderRadius: 4,
    color: colors.link,
    backgroundColor: colors.hint,
  },
  amount: { ...type.heading, fontVariant: ['tabular-nums'] },
});
