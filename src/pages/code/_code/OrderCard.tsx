import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { money } from '#/adapter/money';
import type { OrderRecord, OrderWait } from '#/api/records/order';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { restToPay } from '#/lang/phrases';
import { OrderStateProvider } from '#/pages/code/_order/orderState';
import { PlainImage } from '#/platform/PlainImage';
import { useReadAloud } from '#/platform/screenReader';
import { Tappable } from '#/platform/Tappable';
import type { OrderStateButton } from '#/rules/orders/buttons';
import { cardStatus } from '#/rules/orders/cardStatus';
import { isReady } from '#/rules/orders/listOrder';
import { countOf, currencyOf, leftToPay } from '#/rules/orders/priceLines';
import { orderTexts } from '#/texts/order';
import { StateButtons } from '../_order/StateButtons';
import { OrderCardHeader } from './OrderCardHeader';
import { type OrderOwner, runOrderAction } from './orderActions';
import { hasPanel, PickupPanel } from './PickupPanel';

/** Pictures in a row. With more goods, the last one is replaced by an icon. */
const maxPictures = 4;

interface Props {
  record: OrderRecord;
  /** "current" adds the pickup or delivery panel. */
  type: 'current' | 'history';
  wait?: OrderWait;
  owner: OrderOwner;
}

function contentsOf({ items, storeItems, set_items }: OrderRecord) {
  const pictured = [...items, ...storeItems, ...set_items.flatMap((set) => set.items)];
  const [first, ...others] = pictured;
  return {
    count: countOf([...items, ...storeItems, ...set_items]),
    pictures: pictured.flatMap(({ images }) => images[0]?.url || []),
    /** Only a single product has room for its name. */
    name: first && 'name' in first && !others.length ? first.name : undefined,
  };
}

interface GoodsProps {
  record: OrderRecord;
  hasRefund: boolean;
  onPress: () => void;
}

const Goods = observer(({ record, hasRefund, onPress }: GoodsProps) => {
  const left = leftToPay(record);
  const { pictures, count, name } = contentsOf(record);
  const shown = pictures.length > maxPictures ? pictures.slice(0, maxPictures - 1) : pictures;
  const isMall = record.orderType === 'goods';
  const currency = isMall ? 'CNY' : currencyOf(record);
  const paid = money(record.payment, currency);
  return (
    <Tappable style={[styles.goods, !name && styles.pictures]} onPress={onPress}>
      {shown.map((picture, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the same drink may stand there twice.
        <PlainImage key={index} uri={getSrc(picture, 96)} style={styles.picture} />
      ))}
      {shown.length < pictures.length && (
        <Icon src="/img/code/list/ic_more_goods.png" style={styles.picture} />
      )}
      {!!name && (
        <Text numberOfLines={2} style={styles.name}>
          {name}
        </Text>
      )}
      <View style={styles.total}>
        <Text style={styles.price}>
          {/* The refund may be less than the payment, so the text says which of them this is. */}
          {hasRefund ? LangStore.template(orderTexts.paidBefore, { money: paid }) : paid}
        </Text>
        {left > 0 && <Text style={styles.count}>{restToPay(left, currency)}</Text>}
        {!isMall && count > 0 && (
          <Text style={styles.count}>{LangStore.template(orderTexts.itemCount, { count })}</Text>
        )}
      </View>
    </Tappable>
  );
});

const isDrawn = ({ id }: OrderStateButton, { orderType }: OrderRecord) =>
  id !== 'MAKE_TEA_PROGRESS' && !(id === 'REQUEST_REFUND' && orderType === 'goods');

const leadsToRider = ({ id }: OrderStateButton) =>
  id === 'LIST_RIDER_LOCATION' || id === 'RIDER_POSITION';

export const OrderCard = observer(({ record, type, wait, owner }: Props) => {
  const state = OrderStateProvider.getOrderStateVO(record, wait);
  const status = state && cardStatus(record, state);
  useReadAloud(type === 'current' ? status?.status?.() : undefined);
  const panel = type === 'current' && state && hasPanel(record, state) ? state : undefined;
  const isRiderInPanel = !!panel?.list?.navigates?.some(leadsToRider);
  const buttons = (state?.list?.buttons ?? []).filter(
    (button) => isDrawn(button, record) && !(isRiderInPanel && leadsToRider(button)),
  );
  const run = (id: OrderStateButton['id']) => void runOrderAction(id, record, owner);
  const open = () => owner.onClick(record);
  return (
    <View style={styles.card}>
      <OrderCardHeader
        record={record}
        // The panel of a ready order has its state in large letters.
        state={panel && isReady(record) ? { refund: status?.refund } : status}
        isToPay={state?.statusType === 'WAIT_BUYER_PAY'}
        onCountDownFinish={owner.onCountDownFinish}
        onPress={open}
      />
      {panel && (
        <PickupPanel record={record} orderStateVO={panel} onPress={open} onShortcut={run} />
      )}
      <Goods record={record} hasRefund={!!status?.refund} onPress={open} />
      {buttons.length > 0 && (
        <StateButtons buttons={buttons} style={styles.buttons} onPress={run} />
      )}
    </View>
  );
});

const styles = createStyles({
  card: { backgroundColor: '#fff' },
  goods: {
    minHeight: 68,
    paddingVertical: 10,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
  },
  // An amount that has no room beside the pictures moves below them.
  pictures: { flexWrap: 'wrap' },
  picture: { width: 48, height: 48, borderRadius: 6, backgroundColor: colors.ground },
  name: { ...type.text, flexShrink: 1 },
  total: { flexGrow: 1, alignItems: 'flex-end', gap: 2 },
  price: type.item,
  count: type.note,
  buttons: { paddingHorizontal: 12, paddingTop: 2, paddingBottom: 14 },
});
