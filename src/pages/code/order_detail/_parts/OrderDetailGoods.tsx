import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { money, withSign } from '#/adapter/money';
import { Navigator } from '#/adapter/navigate';
import type { OrderRecord } from '#/api/records/order';
import { TotalLine } from '#/components/TotalLine';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { CardLine, DetailCard } from '#/pages/code/_order/DetailCard';
import { LabelValueRow } from '#/pages/code/_order/LabelValueRow';
import { PriceLines } from '#/pages/code/_order/PriceLines';
import { ShopRow } from '#/pages/code/_order/ShopRow';
import { Tappable } from '#/platform/Tappable';
import {
  balanceLine,
  currencyOf,
  leftToPay,
  onlineLine,
  pieceCount,
} from '#/rules/orders/priceLines';
import { useLang } from '#/store/context';
import { orderTexts } from '#/texts/order';
import { OrderedGoods } from './OrderedGoods';
import { trackButton } from './trackButton';

interface Props {
  orderInfo?: OrderRecord;
}

export const OrderDetailGoods = observer(({ orderInfo: order }: Props) => {
  const texts = useLang('code');
  if (!order) return null;
  const { shop, is_takeaway } = order;
  const quantity = pieceCount(order);
  const left = leftToPay(order);
  return (
    <DetailCard>
      <View>
        {shop && <ShopRow shop={shop} isDelivered={is_takeaway} onTap={trackButton} />}
        <CardLine />
        <OrderedGoods order={order} />
        <CardLine />
        <PriceLines order={order} />
        <CardLine />
        <TotalLine
          title={LangStore.template(texts.order_total_quantity, { quantity })}
          amount={money(order.payment, currencyOf(order), 'sent')}
        />
        <Balance order={order} />
        {left > 0 && (
          <TotalLine
            title={orderTexts.leftToPay}
            amount={money(left, currencyOf(order), 'cents')}
          />
        )}
        <TaxBox order={order} />
      </View>
    </DetailCard>
  );
});

/** What was paid from the wallet and gift cards, and what was paid beside them. */
const Balance = observer(({ order }: { order: OrderRecord }) => {
  const balance = balanceLine(order, useLang('code'));
  if (!balance) return null;
  const { title = '', price, hasGift } = balance;
  const online = onlineLine(order);
  const color = price.startsWith('-') ? colors.link : undefined;
  return (
    <>
      {hasGift ? (
        <Tappable
          role="link"
          onPress={() => Navigator.to(url(routes.cardPaymentDetail, { tradeNo: order.no }))}
        >
          <LabelValueRow isLink leftText={title} rightText={price} rightColor={color} />
        </Tappable>
      ) : (
        <LabelValueRow leftText={title} rightText={price} rightColor={color} />
      )}
      {online && <TotalLine title={online.name} amount={online.price} />}
    </>
  );
});

/** Consumption tax included in the total, with its rates. */
const TaxBox = observer(({ order }: { order: OrderRecord }) => {
  const texts = useLang('code');
  if (!Number(order.taxPrice)) return null;
  const currency = currencyOf(order);
  return (
    <View style={styles.tax}>
      <View style={styles.taxPointer} />
      <LabelValueRow
        leftText={texts.common_tax}
        rightText={money(order.taxPrice, currency, 'sent')}
      />
      <View style={styles.dashes} />
      {order.taxInfo.map((line) => (
        <Text key={line} style={styles.taxLine}>
          {withSign(line, currency)}
        </Text>
      ))}
    </View>
  );
});

const styles = createStyles({
  tax: { marginVertical: 8, padding: 12, borderRadius: 6, gap: 4, backgroundColor: '#F6F6F6' },
  taxPointer: {
    position: 'absolute',
    top: -5,
    right: 24,
    width: 10,
    height: 10,
    transform: [{ rotate: '45deg' }],
    backgroundColor: '#F6F6F6',
  },
  dashes: { height: 1, borderTopWidth: 1, borderStyle: 'dashed', borderColor: '#D8D4CF' },
  taxLine: { ...type.note, textAlign: 'right' },
});
