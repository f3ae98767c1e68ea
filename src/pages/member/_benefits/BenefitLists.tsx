import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { SquareTag } from '#/kit/SquareTag';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { quantityText } from '#/lang/phrases';
import { useLang } from '#/store/context';
import { memberTexts } from '#/texts/member';
import type { BenefitList, BenefitRow } from './levels';

export const BenefitLists = observer(({ lists }: { lists: readonly BenefitList[] }) => {
  const texts = useLang('member');
  const amountOf = ({ count, isMonthly, value }: BenefitRow) =>
    count && isMonthly
      ? LangStore.template(memberTexts.countAMonth, { count })
      : count
        ? quantityText(count)
        : value;
  return lists.map(({ title, titleTip, note, data }) => (
    <Block
      key={title}
      title={texts[title]}
      tip={titleTip && texts[titleTip]}
      note={note && memberTexts[note]}
    >
      {data.map((row) => (
        <View key={row.title} style={styles.row}>
          <View style={styles.name}>
            <Text style={styles.title}>{texts[row.title]}</Text>
            {row.badge && (
              <SquareTag
                word={
                  row.badge === 'first' ? memberTexts.madeFirst : texts.member_star_level1_privilege
                }
                bgColor={row.badge === 'first' ? colors.red : colors.gold}
              />
            )}
          </View>
          <Text style={styles.amount}>{amountOf(row)}</Text>
        </View>
      ))}
    </Block>
  ));
});

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  name: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
  title: { ...type.text, flexShrink: 1 },
  amount: { ...type.label, color: colors.link },
});
