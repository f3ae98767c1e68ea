import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { money } from '#/adapter/money';
import type { GiftCardSku } from '#/api/records/giftCard';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { TickMark } from '#/kit/RoundCheckBox';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { minus } from '#/utils/decimalMath';
import { hasBonus, isLeft } from './cardMenu';

interface Props {
  skus: GiftCardSku[];
  chosen?: GiftCardSku;
  onChoose: (sku: GiftCardSku) => void;
}

/** Radio buttons for the values of a card, such as "￥110 (￥100 + ￥10 on us)". */
export const CardValues = observer(({ skus, chosen, onChoose }: Props) => {
  const { vopp_card_select_money } = useLang('vopp');
  return (
    <View role="radiogroup" aria-label={vopp_card_select_money}>
      <Text style={styles.title}>{vopp_card_select_money}</Text>
      {skus.map((sku) => (
        <Tappable
          key={sku.id}
          role="radio"
          aria-checked={sku === chosen}
          style={styles.row}
          onPress={() => onChoose(sku)}
        >
          <Text style={[styles.value, !isLeft(sku) && styles.gone]}>
            {money(sku.card_amount || sku.price, 'CNY')}
          </Text>
          {hasBonus(sku) && <Bonus sku={sku} />}
          <View style={styles.tick}>
            <TickMark isOn={sku === chosen} />
          </View>
        </Tappable>
      ))}
    </View>
  );
});

const Bonus = observer(({ sku }: { sku: GiftCardSku }) => {
  const { vopp_card_extra_give_price } = useLang('vopp');
  const { price, card_amount, card_discount_amount } = sku;
  const given = money(card_discount_amount || minus(card_amount, price), 'CNY');
  return (
    <Text style={styles.sum}>
      ({money(price, 'CNY')} +{' '}
      <Text style={styles.bonus}>
        {LangStore.template(vopp_card_extra_give_price, { money: given })}
      </Text>
      )
    </Text>
  );
});

const styles = createStyles({
  title: { ...type.text, color: colors.quiet },
  row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 4 },
  value: { ...type.item, fontVariant: ['tabular-nums'] },
  gone: { color: colors.off },
  sum: { ...type.text, flexShrink: 1 },
  bonus: { color: colors.link },
  tick: { flexGrow: 1, alignItems: 'flex-end' },
});
