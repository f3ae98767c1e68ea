import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { money } from '#/adapter/money';
import { Navigator } from '#/adapter/navigate';
import { AppConfig } from '#/config/appConfig';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { MarkedText } from '#/kit/MarkedText';
import { textStyles, type } from '#/kit/type';
import { amountSentence, marked, together } from '#/lang/phrases';
import type { OrderCost } from '#/rules/checkout/cost';
import type { MallGoods } from '#/rules/checkout/records';
import { useLang, useStores } from '#/store/context';
import { checkoutTexts } from '#/texts/checkout';
import { plus } from '#/utils/decimalMath';

interface Props {
  /** Price of the drinks after the balance is subtracted. */
  zolveaSubtotalPrice: number;
  zolveaGoods: Pick<OrderCost, 'shoppingcart' | 'missing' | 'deliveryPrice'>;
  mallGoods: Pick<MallGoods, 'paymentPrice'>;
  /** The prices of the department store's goods aren't up to date. */
  isPricing?: boolean;
  /** Set if the prices couldn't be loaded. It replaces the payment on the button. */
  retry?: () => void;
  buttonDisable?: boolean;
  onPaymentOrder: () => void;
  isParty?: boolean;
  isSeckill?: boolean;
  /** Shown below the total. */
  children?: ReactNode;
}

/** The bar at the foot of the checkout, with the total and the button that pays. */
export const PayGoods = observer((props: Props) => {
  const { zolveaSubtotalPrice, zolveaGoods, mallGoods, onPaymentOrder } = props;
  const { isPricing = false, retry, buttonDisable = false } = props;
  const { isParty = false, isSeckill = false, children } = props;
  const texts = useLang('settlement');
  const { shop } = useStores().shoppingBagStore;

  const hasDrinks = zolveaGoods.shoppingcart.length > 0;
  const { missing } = zolveaGoods;
  const isShort = missing > 0;
  // The department store sells in yuan, whatever the shop's currency is.
  const currency = hasDrinks ? shop.currency : 'CNY';
  const price = isPricing
    ? '…'
    : money(plus(zolveaSubtotalPrice, mallGoods.paymentPrice), currency);

  const shortText = AppConfig.isHKshop(shop.city_code)
    ? texts.serr_pay_short_price_hk
    : texts.serr_pay_short_price;
  const addMore = () => (isParty ? Navigator.back() : Navigator.tab(routes.menu));
  const payText = isSeckill ? checkoutTexts.buyNow : texts.sett_pay_btn_pay;
  const [buttonText, onPress] = isShort
    ? [texts.sett_pay_btn_add, addMore]
    : retry
      ? [texts.common_reload, retry]
      : [payText, onPaymentOrder];
  return (
    <Foot style={styles.bar}>
      <View style={styles.about}>
        <Text style={isShort ? textStyles.text : styles.total}>
          {isShort ? (
            amountSentence(shortText, { total: shop.min_charge, price: missing }, currency)
          ) : (
            <MarkedText
              text={together(texts.sett_zolvea_pay_madal_total, marked('price', price))}
              marks={{ price: { style: styles.price } }}
            />
          )}
        </Text>
        {/* The total above includes the fee. */}
        {isShort && zolveaGoods.deliveryPrice > 0 && (
          <Text style={textStyles.note}>{checkoutTexts.withoutFee}</Text>
        )}
        {children}
      </View>
      <Button
        kind={isShort ? 'second' : 'main'}
        disabled={buttonDisable}
        text={buttonText}
        style={styles.button}
        onPress={onPress}
      />
    </Foot>
  );
});

const styles = createStyles({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  about: { flex: 1 },
  // iPhones make a line as high as its first part, and would cut off the price.
  total: { ...type.text, lineHeight: type.title.lineHeight },
  price: { ...type.title, fontVariant: ['tabular-nums'] },
  button: { flexShrink: 1, minWidth: 140, alignSelf: 'center' },
});
