import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import type { OrderRecord } from '#/api/records/order';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { restToPay } from '#/lang/phrases';
import { CardLine, DetailCard } from '#/pages/code/_order/DetailCard';
import { LabelValueRow } from '#/pages/code/_order/LabelValueRow';
import { ShopRow } from '#/pages/code/_order/ShopRow';
import { Tappable } from '#/platform/Tappable';
import {
  balanceLine,
  currencyOf,
  leftToPay,
  onlineLine,
  pieceCount,
  priceLines,
} from '#/rules/orders/priceLines';
import { useLang } from '#/store/context';
import { money, withSign } from '#/utils/money';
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
  return (
    <DetailCard>
      <View>
        {shop && <ShopRow shop={shop} isDelivered={is_takeaway} onTap={trackButton} />}
        <CardLine />
        <OrderedGoods order={order} />
        <CardLine />
        {priceLines(order, texts, 'sent').map(({ name, price }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: two coupons may have one name.
          <LabelValueRow key={index} leftText={name} rightText={price} />
        ))}
        <CardLine />
        <LabelValueRow
          leftText={LangStore.template(texts.order_total_quantity, { quantity })}
          renderRight={
            <Text style={styles.payment}>{money(order.payment, currencyOf(order), 'sent')}</Text>
          }
        />
        <Balance order={order} />
        <LeftToPay order={order} />
        <TaxBox order={order} />
      </View>
    </DetailCard>
  );
});

/** Amount paid with the wallet and gift cards, and what was paid beside them. */
const Balance = observer(({ order }: { order: OrderRecord }) => {
  const balance = balanceLine(order, useLang('code'));
  if (!balance) return null;
  const { title = '', price, hasGift } = balance;
  const online = onlineLine(order);
  return (
    <>
      {hasGift ? (
        <Tappable
          role="link"
          onPress={() => Navigator.to(url(routes.cardPaymentDetail, { tradeNo: order.no }))}
        >
          <LabelValueRow
            leftText={title}
            rightText={price}
            renderRight={<Icon src="/img/common/jump-r-arrow.png" style={styles.arrow} />}
          />
        </Tappable>
      ) : (
        <LabelValueRow leftText={title} rightText={price} />
      )}
      {online && <LabelValueRow leftText={online.name} rightText={online.price} />}
    </>
  );
});

const LeftToPay = observer(({ order }: { order: OrderRecord }) => {
  const left = leftToPay(order);
  if (left <= 0) return null;
  return <Text style={styles.left}>{restToPay(left, currencyOf(order))}</Text>;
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
  payment: { ...type.title, fontVariant: ['tabular-nums'] },
  arrow: { width: 12, height: 12 },
  left: { ...type.item, marginBottom: 8, textAlign: 'right' },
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
