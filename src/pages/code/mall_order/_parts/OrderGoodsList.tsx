import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { type Currency, money } from '#/adapter/money';
import type { MallOrderItem, OrderItem, OrderSet } from '#/api/records/order';
import { getMallRefundDetail } from '#/api/refund';
import { GoodsItem } from '#/components/GoodsItem';
import { GoodsSetMeal } from '#/components/GoodsSetMeal';
import { createStyles } from '#/framework/units';
import { FoldRow } from '#/kit/FoldRow';
import { textStyles } from '#/kit/type';
import { useAnswer } from '#/kit/useAnswer';
import { labelText, optionsText } from '#/lang/phrases';
import { OrderButton } from '#/pages/code/_order/OrderButton';
import { goodsPrices } from '#/rules/orders/priceLines';
import { useLang } from '#/store/context';
import { orderButton } from '#/store/orderConstants';
import { isRefunded, isRefundFree, openRefund } from './refund';

interface Props {
  /** Department store goods. */
  mallGoods?: MallOrderItem[];
  /** Drinks. */
  zolveaItem?: OrderItem[];
  zolveaSetItem?: OrderSet[];
  currency: Currency;
  orderNo?: string;
  showRefund?: boolean;
}

const folded = 3;

const optionsOf = ({ specifications, materials }: OrderItem) =>
  optionsText(
    [...specifications.map(({ value }) => value), ...materials.map(({ name }) => name)].join(),
  );

/** All sets of an order, then its goods. A long list shows only the first goods. */
export const OrderGoodsList = observer((props: Props) => {
  const { mallGoods = [], zolveaItem = [], zolveaSetItem = [] } = props;
  const { currency, orderNo = '', showRefund = false } = props;
  const texts = useLang('code');
  const [isOpen, setIsOpen] = useState(false);
  const goods = [
    ...mallGoods.map((item) => (
      <MallGoodsRow key={item.id} {...{ item, currency, orderNo, showRefund }} />
    )),
    ...zolveaItem.map((item, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: an order may hold the same drink twice.
      <TeaRow key={`${item.id} ${index}`} item={item} currency={currency} />
    )),
  ];
  return (
    <>
      {zolveaSetItem.map((set, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: as below.
        <SetRow key={`${set.set_name} ${index}`} set={set} currency={currency} />
      ))}
      {isOpen ? goods : goods.slice(0, folded)}
      {zolveaSetItem.length + goods.length > folded && (
        <FoldRow
          isOpen={isOpen}
          onPress={() => setIsOpen(!isOpen)}
          more={texts.order_list_open}
          less={texts.order_list_close}
        />
      )}
    </>
  );
});

interface MallRowProps {
  item: MallOrderItem;
  currency: Currency;
  orderNo: string;
  showRefund: boolean;
}

function MallGoodsRow({ item, currency, orderNo, showRefund }: MallRowProps) {
  const isFree = isRefundFree(item);
  return (
    <View>
      <GoodsItem
        itemNo={item.itemNo}
        image={item.thumbnail}
        name={item.itemName}
        desc={item.itemAttribute}
        currency={currency}
        {...goodsPrices(item)}
        quantity={item.itemCount}
      />
      {showRefund && (item.refundBtnShow || !isFree) && (
        <View style={styles.refund}>
          {isRefunded(item) && <PaidBack refundOrderNo={item.refundOrderNo} />}
          <OrderButton
            {...(isFree ? orderButton.applyRefund : orderButton.lookRefunding)}
            onClick={() => openRefund(item, orderNo)}
          />
        </View>
      )}
    </View>
  );
}

/** The order doesn't say how much of a payment went back, only the refund does. */
const PaidBack = observer(({ refundOrderNo = '' }: { refundOrderNo?: string }) => {
  const { history_order_status_refunded: refunded } = useLang('code');
  const { data: refund } = useAnswer(() => getMallRefundDetail({ refundOrderNo }));
  const { refundFee } = refund ?? {};
  return (
    <Text style={textStyles.label}>
      {refundFee ? labelText(refunded, money(refundFee, 'CNY', 'cents')) : refunded}
    </Text>
  );
});

const redeemed = 1;

function TeaRow({ item, currency }: { item: OrderItem; currency: Currency }) {
  const isReduced = Number(item.discount_price) > 0;
  const tag = item.activity_type === redeemed ? 2 : 1;
  return (
    <GoodsItem
      image={item.images[0]?.url}
      name={item.name}
      desc={optionsOf(item)}
      currency={currency}
      price={item.price}
      discountPrice={item.discount_price}
      quantity={item.quantity}
      showTag={isReduced ? tag : 0}
    />
  );
}

const SetRow = ({ set, currency }: { set: OrderSet; currency: Currency }) => (
  <GoodsSetMeal
    image={set.set_url}
    setMealName={set.set_name}
    currency={currency}
    totalPrice={set.total_price}
    totalDiscount={set.discount_price}
    quantity={set.quantity}
    setMealGoodsLists={set.items.map((item) => ({
      name: item.activity_name || item.name,
      desc: optionsOf(item),
    }))}
    showBottomLine
  />
);

const styles = createStyles({
  refund: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 12,
    paddingBottom: 12,
  },
});
