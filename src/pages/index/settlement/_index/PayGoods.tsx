import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { AdapterButton } from '#/kit/AdapterButton';
import { MarkedText } from '#/kit/MarkedText';
import { LangStore } from '#/lang/langStore';
import { Tappable } from '#/platform/Tappable';
import {
  type MallGoods,
  type ModeType,
  modeType,
  type ZolveaGoods,
} from '#/rules/checkout/records';
import { useLang, useStores } from '#/store/context';
import { minus, plus } from '#/utils/decimalMath';
import { money } from '#/utils/money';

interface Props {
  /** What is still to be paid for the drinks. */
  zolveaSubtotalPrice: number;
  zolveaGoods: Pick<ZolveaGoods, 'shoppingcart' | 'totalPrice' | 'deliveryPrice'>;
  mallGoods: Pick<MallGoods, 'paymentPrice'>;
  /** Nobody knows what the department store's goods cost now. */
  isPricing?: boolean;
  /** They couldn't be told: the button asks again. */
  retry?: () => void;
  selectMode: ModeType;
  /** A payment is under way. */
  buttonDisable?: boolean;
  onPaymentOrder: () => void;
  isParty?: boolean;
  isSeckill?: boolean;
}

/** At the foot of the checkout: what it all costs, and the button that pays. */
export const PayGoods = observer((props: Props) => {
  const { zolveaSubtotalPrice, zolveaGoods, mallGoods, selectMode, onPaymentOrder } = props;
  const { isPricing = false, retry, buttonDisable = false } = props;
  const { isParty = false, isSeckill = false } = props;
  const texts = useLang('settlement');
  const { shop } = useStores().shoppingBagStore;

  const hasDrinks = zolveaGoods.shoppingcart.length > 0;
  const least = Number(shop.min_charge) || 0;
  const value = minus(zolveaGoods.totalPrice, zolveaGoods.deliveryPrice);
  const isShort = selectMode === modeType.TAKEOUT && hasDrinks && value < least;
  // The department store counts in yuan, wherever the shop is.
  const currency = hasDrinks ? shop.currency : 'CNY';
  const price = isPricing
    ? '…'
    : money(plus(zolveaSubtotalPrice, mallGoods.paymentPrice), currency);

  const addMore = () => (isParty ? Navigator.back() : Navigator.tab(routes.menu));
  const payText = isSeckill ? texts.sett_pay_btn_seckill : texts.sett_pay_btn_pay;
  const [buttonText, onPress] = isShort
    ? [texts.sett_pay_btn_add, addMore]
    : retry
      ? [texts.common_reload, retry]
      : [payText, onPaymentOrder];
  const isQuiet = isShort || buttonDisable;
  return (
    <View style={styles.foot}>
      <View style={styles.bar}>
        <Text style={[styles.text, isShort && styles.short]}>
          {isShort ? (
            LangStore.template(texts.serr_pay_short_price, {
              total: money(least, currency),
              price: money(minus(least, value), currency),
            })
          ) : (
            <MarkedText
              text={LangStore.template(texts.sett_zolvea_pay_madal_total, { price })}
              marks={{ price: { style: styles.price } }}
            />
          )}
        </Text>
        <Tappable
          disabled={buttonDisable}
          style={[styles.button, isQuiet && styles.quiet]}
          onPress={onPress}
        >
          <Text style={[styles.buttonText, isQuiet && styles.quietText]}>{buttonText}</Text>
        </Tappable>
      </View>
      <AdapterButton isOnlyEmpty />
    </View>
  );
});

const styles = createStyles({
  foot: {
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.line,
    backgroundColor: '#fff',
  },
  bar: {
    minHeight: 60,
    paddingLeft: 20,
    paddingRight: 12,
    paddingVertical: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
  },
  text: { flex: 1, fontSize: 14, lineHeight: 28, color: colors.text },
  short: { fontSize: 13, lineHeight: 18, color: colors.ink },
  price: { fontSize: 22, fontWeight: '700', fontVariant: ['tabular-nums'], color: colors.ink },
  button: {
    minWidth: 124,
    minHeight: 44,
    paddingHorizontal: 16,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.gold,
  },
  quiet: { backgroundColor: '#F1EFEC' },
  buttonText: { fontSize: 16, fontWeight: '600', color: '#fff' },
  quietText: { color: colors.link },
});
