import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { MarkedText } from '#/kit/MarkedText';
import { RoundCheckBox } from '#/kit/RoundCheckBox';
import { textStyles, type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { useLang } from '#/store/context';
import { money } from '#/utils/money';
import type { Chosen } from './Chosen';

interface Props<T extends { no: string; payment?: number | string }> {
  orders: readonly T[];
  chosen: Chosen<T>;
  onNext: () => void;
}

/** How many orders are ticked, what they come to, and the way on. */
export const ChoiceFoot = observer(
  <T extends { no: string; payment?: number | string }>({ orders, chosen, onNext }: Props<T>) => {
    const texts = useLang('invoice');
    const { count, total } = chosen;
    const isAll = chosen.hasAll(orders);
    return (
      <Foot style={styles.foot}>
        <View style={styles.line}>
          <Text style={textStyles.text}>
            <MarkedText
              text={LangStore.template(texts.invoice_had_choose_text, { count })}
              marks={{ count: { style: styles.count } }}
            />
          </Text>
          {total !== undefined && (
            <Text style={styles.total}>
              {texts.invoice_orders_gong}{' '}
              <Text style={styles.sum}>{money(total, 'CNY', total ? 'cents' : 'short')}</Text>
            </Text>
          )}
          <Text style={[textStyles.note, styles.hint]}>{texts.invoice_orders_list_warm}</Text>
        </View>
        <View style={styles.line}>
          <View style={styles.all}>
            <RoundCheckBox
              checked={isAll}
              name={texts.invoice_order_list_all_choose}
              onChange={(wanted) => chosen.chooseAll(wanted ? orders : [])}
            />
            <Text aria-hidden style={textStyles.text}>
              {texts.invoice_order_list_all_choose}
            </Text>
          </View>
          <Button
            text={texts.invoice_order_list_next}
            size="medium"
            disabled={!count}
            style={styles.next}
            onPress={onNext}
          />
        </View>
      </Foot>
    );
  },
);

const styles = createStyles({
  foot: { gap: 10 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  count: { fontWeight: '600', color: colors.link },
  total: type.text,
  hint: { flex: 1, textAlign: 'right' },
  sum: { ...type.item, color: colors.link, fontVariant: ['tabular-nums'] },
  all: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  next: { minWidth: 110 },
});
