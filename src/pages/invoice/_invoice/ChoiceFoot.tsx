import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { money } from '#/adapter/money';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { MarkedText } from '#/kit/MarkedText';
import { TickMark } from '#/kit/RoundCheckBox';
import { textStyles, type } from '#/kit/type';
import { marked, together } from '#/lang/phrases';
import type { Texts } from '#/lang/texts';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import type { Chosen } from './Chosen';

interface Props<T extends { no: string; payment?: number | string }> {
  orders: readonly T[];
  chosen: Chosen<T>;
  /** Uses the texts for invoices from the messenger's invoicing service. */
  isBatch?: boolean;
  onNext: () => void;
}

const wordsOf = (texts: Texts<'invoice'>) => ({
  chosen: texts.invoice_had_choose_text,
  unit: texts.invoice_orders_danwei,
  total: texts.invoice_orders_gong,
  hint: texts.invoice_orders_list_warm,
  all: texts.invoice_order_list_all_choose,
  next: texts.invoice_order_list_next,
});

const batchWordsOf = (texts: Texts<'invoice'>): Partial<ReturnType<typeof wordsOf>> => ({
  unit: texts.invoice_orders_unit,
  total: texts.invoice_price_total,
  all: texts.invoice_select_all,
  next: texts.invoice_next,
});

/** Number and total of the chosen orders, with the button to continue. */
export const ChoiceFoot = observer(
  <T extends { no: string; payment?: number | string }>({
    orders,
    chosen,
    isBatch,
    onNext,
  }: Props<T>) => {
    const texts = useLang('invoice');
    const words = isBatch ? batchWordsOf(texts) : wordsOf(texts);
    const { count, total } = chosen;
    const isAll = chosen.hasAll(orders);
    return (
      <Foot style={styles.foot}>
        <View style={styles.line}>
          <Text style={textStyles.text}>
            <MarkedText
              text={together(words.chosen, marked('count', String(count)), words.unit)}
              marks={{ count: { style: styles.count } }}
            />
          </Text>
          {total !== undefined && (
            <Text style={textStyles.text}>
              <MarkedText
                text={together(words.total, marked('sum', money(total, 'CNY', 'cents')))}
                marks={{ sum: { style: styles.sum } }}
              />
            </Text>
          )}
          <Text style={[textStyles.note, styles.hint]}>{words.hint}</Text>
        </View>
        <View style={styles.line}>
          <Tappable
            role="checkbox"
            aria-checked={isAll}
            hitSlop={12}
            style={styles.all}
            onPress={() => chosen.chooseAll(isAll ? [] : orders)}
          >
            <TickMark isOn={isAll} />
            <Text style={textStyles.text}>{words.all}</Text>
          </Tappable>
          <Button
            text={words.next}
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
  hint: { flex: 1, textAlign: 'right' },
  sum: { ...type.item, color: colors.link, fontVariant: ['tabular-nums'] },
  all: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  next: { minWidth: 110 },
});
