import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { money } from '#/adapter/money';
import type {
  MallOrderRecord,
  OrderRecord,
  OrderRefund,
  OrderStatus,
  OrderWait,
} from '#/api/records/order';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import type { Texts } from '#/lang/texts';
import { DetailCard } from '#/pages/code/_order/DetailCard';
import { OrderButton } from '#/pages/code/_order/OrderButton';
import { OrderUtil } from '#/pages/code/_order/orderUtil';
import { PayWithin } from '#/pages/code/_order/PayWithin';
import { usePayCountdown } from '#/pages/code/_order/usePayCountdown';
import { currencyOf } from '#/rules/orders/priceLines';
import { useLang } from '#/store/context';
import { buttonId, type OrderAction, orderButton } from '#/store/orderConstants';
import { TeaStatus } from './TeaStatus';
import { teaStateOf, toPayOf } from './tea';

interface Props {
  zolveaOrder: OrderRecord | null;
  mallOrder: MallOrderRecord | null;
  /** Estimated time until the drinks are ready. */
  wait?: OrderWait;
  /** When the server sent the order, in milliseconds. */
  requestTime: number;
  onTimeUp: () => void;
  onMallHeaderHandle: (id: OrderAction['id']) => void;
}

type Key = keyof Texts<'code'>;

interface Entry {
  title: Key;
  tips: Key;
  mallBtn: OrderAction[];
}

const again = [orderButton.oneOrder];
const mainButtons: OrderAction['id'][] = [buttonId.PAYMENT, buttonId.CONFIRM_RECEIPT];

const refunding: Entry = {
  title: 'refund_toast_ing',
  tips: 'order_toast_refund_ing',
  mallBtn: [],
};

const entries: Partial<Record<OrderStatus | OrderRefund, Entry>> = {
  WAIT_BUYER_PAY: {
    title: 'take_status_wait_pay',
    tips: 'take_count_down',
    mallBtn: [orderButton.cancelOrder, orderButton.paymentOrder],
  },
  BUYER_PAY: { title: 'take_status_wait_deliver', tips: 'order_toast_pay', mallBtn: [] },
  GOODS_DELIVERY: {
    title: 'take_status_wait_receiving',
    tips: 'order_toast_delivery',
    mallBtn: [orderButton.confirmReceipt],
  },
  TRADE_CLOSED: {
    title: 'take_status_complete',
    tips: 'order_toast_next_welcome',
    mallBtn: again,
  },
  CANCELED: { title: 'take_status_cancel', tips: 'order_toast_next_welcome', mallBtn: again },
  REFUNDED: {
    title: 'history_order_status_refunded',
    tips: 'order_toast_next_welcome',
    mallBtn: again,
  },
  WAIT_EXAMINE: refunding,
  REFUNDING: refunding,
};

/** Refunds that have ended, while the customer keeps all or some of the goods. */
const ended: OrderRefund[] = ['REFUSED', 'REFUND_FAIL', 'PARTIAL_REFUND', 'REFUND_TIME_OUT_CLOSE'];

/** State of the order and its buttons. Drinks come first, as they are ready within minutes. */
export const MallOrderStatusHeader = observer((props: Props) => {
  const { zolveaOrder, mallOrder, wait, requestTime, onTimeUp, onMallHeaderHandle } = props;
  const texts = useLang('code');
  const part = mallOrder ?? zolveaOrder;
  const countdown = usePayCountdown({
    status: part?.status,
    cancelCountdown: part?.cancelCountdown,
    requestTime,
    onCountDownFinish: onTimeUp,
  });
  if (!part) return null;
  const { status, refund_status } = part;
  const entry = OrderUtil.findStatus(status, refund_status, entries, ended.includes(refund_status));
  // Drinks are confirmed by the server's own button.
  const buttons = (entry ? entry.mallBtn : []).filter(
    ({ id }) => !!mallOrder || id !== buttonId.CONFIRM_RECEIPT,
  );
  const tea = zolveaOrder && teaStateOf(zolveaOrder, wait);
  const isReady = tea?.statusType === 'WAIT_BUYER_CONFIRM_GOODS';
  const isToPay = part.status === 'WAIT_BUYER_PAY';
  // Otherwise, goods and drinks have one state together.
  const isOfGoods = !!tea || zolveaOrder?.order_status === 'TRADE_CLOSED';
  return (
    <DetailCard style={styles.header}>
      {zolveaOrder && tea && <TeaStatus order={zolveaOrder} state={tea} />}
      {(mallOrder || !tea) && (
        <View style={[styles.state, !!tea && (isReady ? styles.belowPanel : styles.second)]}>
          {isOfGoods && <Text style={styles.label}>{texts.take_zolvea_mall}</Text>}
          <Text role="heading" style={[styles.title, !!tea && styles.secondTitle]}>
            {entry ? texts[entry.title] : '...'}
          </Text>
          {isToPay && (
            <Text style={styles.amount}>
              {money(
                toPayOf(zolveaOrder, mallOrder),
                zolveaOrder ? currencyOf(zolveaOrder) : 'CNY',
              )}
            </Text>
          )}
          <Tips>
            {entry && countdown ? (
              <PayWithin time={countdown} text={texts[entry.tips]} />
            ) : (
              entry && !isToPay && texts[entry.tips]
            )}
          </Tips>
          {buttons.length > 0 && (
            <View style={styles.buttons}>
              {buttons.map(({ id, name }) => (
                <OrderButton
                  key={id}
                  name={name}
                  // Drinks under way have a main button of their own.
                  isMain={!tea && mainButtons.includes(id)}
                  onClick={() => onMallHeaderHandle(id)}
                />
              ))}
            </View>
          )}
        </View>
      )}
    </DetailCard>
  );
});

const Tips = ({ children }: { children: ReactNode }) =>
  children ? <Text style={styles.tips}>{children}</Text> : null;

const styles = createStyles({
  header: { gap: 0, paddingTop: 24, paddingBottom: 20, overflow: 'hidden' },
  state: { alignItems: 'center' },
  second: { marginTop: 18, paddingTop: 16, borderTopWidth: 1, borderColor: colors.line },
  belowPanel: { marginTop: 40 },
  label: type.note,
  title: type.title,
  secondTitle: type.heading,
  amount: { ...type.figure, marginTop: 4 },
  tips: { ...type.text, marginTop: 6, textAlign: 'center' },
  buttons: {
    alignSelf: 'stretch',
    marginTop: 16,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 12,
  },
});
