import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { LocationAdapter } from '#/adapter/location';
import { Navigator } from '#/adapter/navigate';
import { makePhoneCall } from '#/adapter/systemUtil';
import type { OrderRecord } from '#/api/records/order';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { LangStore } from '#/lang/langStore';
import { CardLine, DetailCard } from '#/pages/code/_order/DetailCard';
import { Tappable } from '#/platform/Tappable';
import {
  balanceLine,
  currencyOf,
  leftToPay,
  type PriceLine,
  pieceCount,
  priceLines,
} from '#/rules/orders/priceLines';
import { useLang } from '#/store/context';
import { money } from '#/utils/money';
import { OrderedGoods } from './OrderedGoods';
import { trackButton } from './trackButton';

interface Props {
  orderInfo?: OrderRecord;
}

/** The shop, what was ordered there, and what it cost. */
export const OrderDetailGoods = observer(({ orderInfo: order }: Props) => {
  const texts = useLang('code');
  if (!order) return null;
  return (
    <DetailCard>
      <ShopHead order={order} />
      <CardLine />
      <OrderedGoods order={order} />
      <CardLine />
      <View style={styles.prices}>
        {priceLines(order, texts).map((line, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: two coupons may have one name.
          <PriceRow key={index} {...line} />
        ))}
      </View>
      <CardLine />
      <View style={styles.total}>
        <Text style={styles.count}>
          {LangStore.template(texts.order_total_quantity, { quantity: pieceCount(order) })}
        </Text>
        <Text style={styles.payment}>{money(order.payment, currencyOf(order))}</Text>
      </View>
      <Balance order={order} />
      <LeftToPay order={order} />
      <TaxBox order={order} />
    </DetailCard>
  );
});

const ShopHead = observer(({ order }: { order: OrderRecord }) => {
  const texts = useLang('code');
  const { shop, is_takeaway } = order;
  const { name = '', address = '', contact_phone = '', latitude, longitude } = shop ?? {};
  const call = () => {
    trackButton('CONTACT_SHOP');
    void makePhoneCall({ phoneNumber: contact_phone });
  };
  const locate = () => {
    trackButton('SHOP_LOCATION');
    const place = { latitude: Number(latitude), longitude: Number(longitude) };
    LocationAdapter.openLocation({ ...place, name, address });
  };
  return (
    <View style={styles.shop}>
      <View style={styles.shopAbout}>
        <Text role="heading" style={styles.shopName}>
          {name}
        </Text>
        {!is_takeaway && !!address && <Text style={styles.address}>{address}</Text>}
      </View>
      {is_takeaway ? (
        <Tappable hitSlop={10} style={styles.call} onPress={call}>
          <Icon src="/img/code/detail/ic_phone.png" style={styles.callIcon} />
          <Text style={styles.callText}>{texts.take_btn_call_store}</Text>
        </Tappable>
      ) : (
        <>
          <Tappable aria-label={texts.take_btn_call_store} hitSlop={6} onPress={call}>
            <Icon src="/img/order/icon_phone.png" style={styles.round} />
          </Tappable>
          <Tappable aria-label={texts.take_goto_store} hitSlop={6} onPress={locate}>
            <Icon src="/img/order/icon_map.png" style={styles.round} />
          </Tappable>
        </>
      )}
    </View>
  );
});

const PriceRow = ({ name, price }: PriceLine) => (
  <View style={styles.priceRow}>
    <Text style={styles.priceName}>{name}</Text>
    <Text style={styles.price}>{price}</Text>
  </View>
);

/** It pays, and makes nothing cheaper: that is why it stands below the total. */
const Balance = observer(({ order }: { order: OrderRecord }) => {
  const balance = balanceLine(order, useLang('code'));
  if (!balance) return null;
  const { title = '', price, hasGift } = balance;
  if (!hasGift) return <PriceRow name={title} price={price} />;
  return (
    <Tappable
      role="link"
      style={styles.balance}
      onPress={() => Navigator.to(url(routes.cardPaymentDetail, { tradeNo: order.no }))}
    >
      <View style={styles.balanceRow}>
        <PriceRow name={title} price={price} />
      </View>
      <Icon src="/img/common/jump-r-arrow.png" style={styles.arrow} />
    </Tappable>
  );
});

const LeftToPay = observer(({ order }: { order: OrderRecord }) => {
  const { sett_need_pay } = useLang('settlement');
  const left = leftToPay(order);
  if (left <= 0) return null;
  const price = money(left, currencyOf(order));
  return <Text style={styles.left}>{LangStore.template(sett_need_pay, { price })}</Text>;
});

/** The consumption tax in the total, and at which rates. */
const TaxBox = observer(({ order }: { order: OrderRecord }) => {
  const texts = useLang('code');
  if (!Number(order.taxPrice)) return null;
  return (
    <View style={styles.tax}>
      <View style={styles.taxPointer} />
      <PriceRow name={texts.common_tax ?? ''} price={money(order.taxPrice, currencyOf(order))} />
      <View style={styles.dashes} />
      {(order.taxInfo ?? []).map((line) => (
        <Text key={line} style={styles.taxLine}>
          {line}
        </Text>
      ))}
    </View>
  );
});

const styles = createStyles({
  shop: { paddingVertical: 8, flexDirection: 'row', alignItems: 'center', gap: 12 },
  shopAbout: { flex: 1, gap: 2 },
  shopName: { fontSize: 16, lineHeight: 22, fontWeight: '600', color: colors.ink },
  address: { fontSize: 12, lineHeight: 17, color: colors.quiet },
  round: { width: 32, height: 32 },
  call: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  callIcon: { width: 16, height: 16 },
  callText: { fontSize: 13, lineHeight: 18, color: colors.ink },
  prices: { paddingVertical: 6 },
  priceRow: {
    minHeight: 30,
    paddingVertical: 5,
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: 16,
  },
  priceName: { flexShrink: 1, fontSize: 13, lineHeight: 20, color: colors.text },
  price: { fontSize: 13, lineHeight: 20, fontVariant: ['tabular-nums'], color: colors.ink },
  total: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
  },
  count: { flexShrink: 1, fontSize: 13, lineHeight: 18, color: colors.text },
  payment: { fontSize: 20, fontWeight: '600', fontVariant: ['tabular-nums'], color: colors.ink },
  balance: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  balanceRow: { flex: 1 },
  arrow: { width: 12, height: 12 },
  left: {
    marginBottom: 12,
    fontSize: 15,
    lineHeight: 21,
    fontWeight: '600',
    textAlign: 'right',
    color: colors.gold,
  },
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
  taxLine: { fontSize: 12, lineHeight: 17, textAlign: 'right', color: colors.quiet },
});
