import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { LangStore } from '#/lang/langStore';
import { useLang } from '#/store/context';
import type { BenefitList, BenefitRow } from './levels';

/** What a level of the paid membership brings, list by list. */
export const BenefitLists = observer(({ lists }: { lists: readonly BenefitList[] }) => {
  const texts = useLang('member');
  const amountOf = ({ count, isMonthly, value }: BenefitRow) =>
    count && isMonthly
      ? LangStore.template(texts.member_count_a_month, { count })
      : count
        ? `x${count}`
        : value;
  return lists.map(({ title, titleTip, data }) => (
    <View key={title} style={styles.list}>
      <Text role="heading" style={styles.heading}>
        {texts[title]}
        {titleTip && <Text style={styles.tip}> {texts[titleTip]}</Text>}
      </Text>
      {data.map((row) => (
        <View key={row.title} style={styles.row}>
          <Text style={styles.title}>
            {texts[row.title]}
            {row.badge && <Text style={styles.badge}> {texts[row.badge]}</Text>}
          </Text>
          <Text style={styles.amount}>{amountOf(row)}</Text>
        </View>
      ))}
    </View>
  ));
});

const styles = createStyles({
  list: {
    marginTop: 10,
    paddingHorizontal: 16,
    paddingVertical: 14,
    gap: 12,
    backgroundColor: '#fff',
  },
  heading: { fontSize: 16, lineHeight: 22, fontWeight: '600', color: colors.ink },
  tip: { fontSize: 13, fontWeight: '400', color: colors.quiet },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flex: 1, fontSize: 14, lineHeight: 20, color: colors.ink },
  badge: { fontSize: 11, fontWeight: '500', color: colors.gold },
  amount: { fontSize: 14, fontWeight: '600', color: colors.gold },
});
