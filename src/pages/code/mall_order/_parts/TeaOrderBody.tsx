import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import type { OrderRecord } from '#/api/records/order';
import { unwrapped } from '#/api/records/order';
import { TotalLine } from '#/components/TotalLine';
import { colors } from '#/config/colors';
import { LangStore } from '#/lang/langStore';
import { placeText, receiverText } from '#/lang/receiver';
import { CardLine } from '#/pages/code/_order/DetailCard';
import { LabelValueRow } from '#/pages/code/_order/LabelValueRow';
import { OrderButton } from '#/pages/code/_order/OrderButton';
import { ShopRow } from '#/pages/code/_order/ShopRow';
import { currencyOf, pieceCount, priceLines } from '#/rules/orders/priceLines';
import { useLang } from '#/store/context';
import { money } from '#/utils/money';
import { timeFormat } from '#/utils/timeUtils';
import { OrderGoodsList } from './OrderGoodsList';

interface Props {
  order: OrderRecord;
  /** The goods of the same order have a way to ask of their own. */
  contactService?: boolean;
}

/** The drinks of an order: whose they are, and what they cost. */
export const TeaOrderBody = observer(({ order, contactService = true }: Props) => {
  const texts = useLang('code');
  const { shop, items, set_items, remarks, payment } = order;
  const currency = currencyOf(order);
  return (
    <View>
      {shop && <ShopRow shop={shop} />}
      <CardLine />
      <OrderGoodsList zolveaItem={unwrapped(items)} zolveaSetItem={set_items} currency={currency} />
      <CardLine />
      {priceLines(order, texts).map(({ name, price }, index) => (
        <LabelValueRow
          // biome-ignore lint/suspicious/noArrayIndexKey: two coupons may have one name.
          key={`${name} ${index}`}
          leftText={name}
          rightText={price}
          rightColor={price.startsWith('-') ? colors.gold : undefined}
        />
      ))}
      {order.is_takeaway && <DeliveryRows order={order} />}
      {!!remarks && <LabelValueRow leftText={texts.take_foot_remark} rightText={remarks} />}
      <TotalLine
        count={LangStore.template(texts.order_total_quantity, { quantity: pieceCount(order) })}
        amount={money(payment, currency)}
      />
      {contactService && <OrderButton name={texts.take_btn_contact_service} openType="contact" />}
    </View>
  );
});

const DeliveryRows = observer(({ order }: { order: OrderRecord }) => {
  const texts = useLang('code');
  const { delivery, pickup_time_period, takeaway_time_immediately_show: promised } = order;
  const { address } = delivery ?? {};
  const expected = pickup_time_period
    ? timeFormat(pickup_time_period, 'MM/DD hh:mm')
    : timeFormat(promised ?? '', 'hh:mm');
  return (
    <>
      {!!address?.address && (
        <LabelValueRow
          leftText={texts.take_foot_delivery_address}
          rightText={`${placeText(address)}\n${receiverText(address)}`}
        />
      )}
      {!!expected && (
        <LabelValueRow leftText={texts.take_foot_out_expect_time} rightText={expected} />
      )}
    </>
  );
});
