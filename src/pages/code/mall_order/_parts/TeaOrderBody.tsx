import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { money } from '#/adapter/money';
import type { OrderRecord } from '#/api/records/order';
import { TotalLine } from '#/components/TotalLine';
import { createStyles } from '#/framework/units';
import { LangStore } from '#/lang/langStore';
import { together } from '#/lang/phrases';
import { placeText, receiverText } from '#/lang/receiver';
import { type OrderOwner, runOrderAction } from '#/pages/code/_code/orderActions';
import { CardLine } from '#/pages/code/_order/DetailCard';
import { LabelValueRow } from '#/pages/code/_order/LabelValueRow';
import { OrderButton } from '#/pages/code/_order/OrderButton';
import { OrderStateProvider } from '#/pages/code/_order/orderState';
import { clockTime } from '#/pages/code/_order/orderTime';
import { PriceLines } from '#/pages/code/_order/PriceLines';
import { ShopRow } from '#/pages/code/_order/ShopRow';
import { StateButtons } from '#/pages/code/_order/StateButtons';
import type { OrderStateButtonId } from '#/rules/orders/buttons';
import { currencyOf, drinkCount } from '#/rules/orders/priceLines';
import { useLang } from '#/store/context';
import { timeFormat } from '#/utils/timeUtils';
import { OrderGoodsList } from './OrderGoodsList';

interface Props {
  order: OrderRecord;
  owner: OrderOwner;
  /** False if the department store's part of the order has a contact button already. */
  contactService?: boolean;
}

export const TeaOrderBody = observer(({ order, owner, contactService = true }: Props) => {
  const texts = useLang('code');
  const { shop, items, set_items, remarks, payment } = order;
  const currency = currencyOf(order);
  return (
    <View>
      {shop && <ShopRow shop={shop} />}
      <CardLine />
      <OrderGoodsList zolveaItem={items} zolveaSetItem={set_items} currency={currency} />
      <CardLine />
      <PriceLines order={order} />
      <TotalLine
        title={LangStore.template(texts.order_total_quantity, { quantity: drinkCount(order) })}
        amount={money(payment, currency, 'sent')}
      />
      {(order.is_takeaway || !!remarks) && <CardLine />}
      {order.is_takeaway && <DeliveryRows order={order} />}
      {!!remarks && <LabelValueRow leftText={texts.take_foot_remark} rightText={remarks} />}
      <Buttons order={order} owner={owner} />
      {contactService && (
        <OrderButton
          name={texts.take_btn_contact_service}
          openType="contact"
          style={styles.contact}
        />
      )}
    </View>
  );
});

/** Actions for the whole order, and those that lead to this page. */
const hiddenButtons: OrderStateButtonId[] = [
  'CANCEL_ORDER',
  'ORDER_AGAIN',
  'MAKE_TEA_PROGRESS',
  'RIDER_POSITION',
];

/** Actions for the drinks alone, as on the card in the list of orders. */
const Buttons = observer(({ order, owner }: Pick<Props, 'order' | 'owner'>) => {
  const { list } = OrderStateProvider.getOrderStateVO(order) ?? {};
  const buttons = (list?.buttons ?? []).filter(({ id }) => !hiddenButtons.includes(id));
  if (!buttons.length || order.status === 'WAIT_BUYER_PAY') return null;
  return (
    <StateButtons
      buttons={buttons}
      style={styles.buttons}
      onPress={(id) => void runOrderAction(id, order, owner)}
    />
  );
});

const DeliveryRows = observer(({ order }: { order: OrderRecord }) => {
  const texts = useLang('code');
  const { delivery, pickup_time_period, takeaway_time_immediately_show: promised } = order;
  const { address } = delivery ?? {};
  const expected = pickup_time_period
    ? timeFormat(pickup_time_period, 'MM/DD hh:mm')
    : promised && together(clockTime(promised), `(${texts.sett_appoint_now_send})`);
  return (
    <>
      {!!address?.address && (
        <LabelValueRow
          leftText={texts.take_foot_delivery_address}
          rightText={`${placeText(address)}\n${receiverText(address, address.sex !== 'male')}`}
        />
      )}
      {!!expected && (
        <LabelValueRow leftText={texts.take_foot_out_expect_time} rightText={expected} />
      )}
    </>
  );
});

const styles = createStyles({
  contact: { marginTop: 8 },
  buttons: { marginTop: 8 },
});
