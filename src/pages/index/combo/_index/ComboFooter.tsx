import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Text, View } from 'react-native';
import type { Currency } from '#/adapter/money';
import type { ComboDetailReply } from '#/api/records/menu';
import { ComboTimeTipModal } from '#/components/ComboTimeTipModal';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';
import { amountSentence, discountText, together } from '#/lang/phrases';
import type { Texts } from '#/lang/texts';
import { Tappable } from '#/platform/Tappable';
import { kindOf } from '#/rules/bag/entry';
import type { IComboMealItem } from '#/rules/bag/records';
import type { ComboOffer } from '#/rules/menu/comboOffer';
import { useLang, useStores } from '#/store/context';
import { bagTexts } from '#/texts/bag';
import { menuTexts } from '#/texts/menu';
import { minus, times } from '#/utils/decimalMath';
import { TaxNote } from './TaxNote';

interface Props {
  combo: ComboDetailReply;
  names: string;
  entry: IComboMealItem;
  offer: ComboOffer;
  isReplacing: boolean;
  onConfirm: () => void;
}

function tipOf(
  texts: Texts<'index'>,
  combo: ComboDetailReply,
  { price }: IComboMealItem,
  currency: Currency,
) {
  const kind = kindOf(combo);
  if (kind && price.discountPrice < 0) return texts.combo_meal_over_quantity;
  const saved = minus(price.originPrice, price.discountPrice);
  if (saved <= 0) return undefined;
  const saving = (text: string | undefined, values?: Record<string, unknown>) =>
    amountSentence(text, { price: saved }, currency, values);
  if (kind === 'price') return saving(texts.combo_meal_discount1);
  if (kind === 'reduce') return saving(texts.combo_meal_discount3);
  if (kind !== 'discount') return undefined;
  const tenths = times(combo.discount, 10);
  return bagTexts.setDiscount
    ? `${discountText(tenths)} · ${saving(texts.combo_meal_discount3)}`
    : saving(texts.combo_meal_discount2, { discount: tenths });
}

export const ComboFooter = observer((props: Props) => {
  const { combo, names, entry, offer, isReplacing, onConfirm } = props;
  const texts = useLang('index');
  const { shoppingBagStore: bags } = useStores();
  const { originPrice: origin, discountPrice: total } = entry.price;
  const { isOpen, isBookable, obstacle } = offer;
  const hasDeal = total >= 0;
  const price = hasDeal ? total : origin;

  const obstacles = {
    noStock: texts.combo_meal_detail_no_stock,
    notOnSale: texts.combo_meal_detail_not_on_sale,
    notBookable: menuTexts.setNotBookable,
  };
  const tip = obstacle ? obstacles[obstacle] : tipOf(texts, combo, entry, bags.shop.currency);
  const isWarning = !isBookable && (!hasDeal || !!obstacle);
  const [isTellingTimes, setIsTellingTimes] = useState(false);
  const tipText = <Text style={[styles.tipText, isWarning && styles.warning]}>{tip}</Text>;

  return (
    <>
      {!tip ? null : obstacle === 'notOnSale' ? (
        <Tappable style={[styles.tip, styles.warningTip]} onPress={() => setIsTellingTimes(true)}>
          {tipText}
          <Icon src="/img/common/icon-wenhao-red.png" style={styles.question} />
        </Tappable>
      ) : (
        <View style={[styles.tip, isWarning && styles.warningTip]}>{tipText}</View>
      )}
      <Foot>
        <Text numberOfLines={2} style={textStyles.note}>
          {together(texts.combo_meal_selected, names)}
        </Text>
        <View style={styles.result}>
          <View style={styles.prices}>
            {hasDeal && origin > total ? (
              <Text style={styles.struck}>{bags.money(origin)}</Text>
            ) : null}
            {price > 0 || entry.items.length ? (
              <View style={styles.now}>
                <Text style={textStyles.title}>{bags.money(price)}</Text>
                <TaxNote />
              </View>
            ) : null}
          </View>
          <Button
            aria-disabled={!isOpen}
            text={isReplacing ? texts.combo_meal_confirm_order : texts.index_add_to_cart}
            style={styles.button}
            onPress={() => isOpen && onConfirm()}
          />
        </View>
      </Foot>
      {isTellingTimes ? (
        <ComboTimeTipModal combo={combo} onClose={() => setIsTellingTimes(false)} />
      ) : null}
    </>
  );
});

const styles = createStyles({
  tip: {
    minHeight: 30,
    paddingHorizontal: 16,
    paddingVertical: 6,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    backgroundColor: '#FBF5EC',
  },
  warningTip: { backgroundColor: '#FDF1F0' },
  tipText: { ...type.note, flexShrink: 1, color: colors.link },
  warning: { color: colors.red },
  question: { width: 14, height: 14 },
  result: { marginTop: 6, flexDirection: 'row', alignItems: 'center', gap: 16 },
  prices: { flex: 1 },
  struck: { ...type.note, textDecorationLine: 'line-through' },
  now: { flexDirection: 'row', alignItems: 'baseline', flexWrap: 'wrap', columnGap: 4 },
  button: { minWidth: 168 },
});
