import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { OrderRecord, OrderWait } from '#/api/records/order';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { MarkedText } from '#/kit/MarkedText';
import { type } from '#/kit/type';
import { marked, together } from '#/lang/phrases';
import { DetailCard } from '#/pages/code/_order/DetailCard';
import { StateButtons } from '#/pages/code/_order/StateButtons';
import { usePayCountdown } from '#/pages/code/_order/usePayCountdown';
import { PlainImage } from '#/platform/PlainImage';
import { type OrderStateButton, OrderStateButtonVOs } from '#/rules/orders/buttons';
import { noTip, type OrderStateVO } from '#/rules/orders/orderState';
import { useLang, useStores } from '#/store/context';
import { orderTexts } from '#/texts/order';
import { CupboardHint } from './CupboardHint';
import { headerState, isOverdue } from './headerState';
import { OrderSteps } from './OrderSteps';
import { RiderRow } from './RiderRow';
import { TeaDetailTextLine } from './TeaDetailTextLine';
import { TeaProgressBar } from './TeaProgressBar';
import { type OrderPage, trackClick, useOrderActions } from './useOrderActions';

interface Props extends OrderPage {
  orderInfo: OrderRecord;
  orderState: OrderStateVO;
  /** When the server sent the order, in milliseconds. */
  requestTime: number;
  orderWaitTime?: OrderWait;
  showMap?: boolean;
  /** Shows the progress of the drinks instead of the refund. */
  showTeaProgress?: boolean;
}

export const OrderDetailHeader = observer((props: Props) => {
  const { orderInfo, orderState, orderWaitTime, showMap, showTeaProgress = false } = props;
  const { dispatch, alreadyReminded } = useOrderActions(orderInfo, props);
  const head = headerState(orderInfo, orderState, showTeaProgress);
  const { statusType: status, detail } = orderState;
  const { delivery, cupboard, orderReminderStatus: reminder } = orderInfo;
  const tip = detail?.tip?.();
  const isMaking = status === 'WAIT_SELLER_SEND_GOODS' && !orderInfo.is_premade;
  const buttons: OrderStateButton[] = [...head.buttons];
  if (reminder === 1 && !alreadyReminded) buttons.push(OrderStateButtonVOs.ReminderOrder);
  const refresh = () => {
    trackClick('REFRESH_TEA');
    void props.onRefreshData();
  };
  return (
    <DetailCard style={styles.card}>
      {/* Comes first, so that buttons cover it where they overlap. */}
      {status === 'TRADE_CLOSED' && head.isToday && <Stamp />}
      {showMap && delivery?.delivery_name && (
        <View style={styles.rider}>
          <RiderRow delivery={delivery} onContact={() => trackClick('CONTACT_RIDER')} />
          <View style={styles.split}>
            <View style={[styles.notch, styles.leftNotch]} />
            <View style={[styles.notch, styles.rightNotch]} />
          </View>
        </View>
      )}
      <Headline {...props} {...head} />
      {head.showSteps && (
        <OrderSteps {...head} isPrior={!!orderInfo.prior && !orderInfo.order_refund_status} />
      )}
      {isMaking && <TeaProgressBar orderWaitTime={orderWaitTime} onRefreshOrderTime={refresh} />}
      {tip && tip !== noTip && <TeaDetailTextLine text={tip} />}
      <MakingTip {...props} />
      {buttons.some(({ id }) => id === 'OPEN_CUPBOARD') && <CupboardHint cupboard={cupboard} />}
      {buttons.length > 0 && (
        <StateButtons
          buttons={buttons}
          style={styles.buttons}
          onPress={(id) => void dispatch(id)}
        />
      )}
      <ReminderNote
        isTakeaway={orderInfo.is_takeaway}
        isShown={reminder === 2 || (reminder === 1 && alreadyReminded)}
      />
      <CounterCode {...props} />
    </DetailCard>
  );
});

/** Pickup or locker number while it is needed, else the state of the order. */
const Headline = observer((props: Props & ReturnType<typeof headerState>) => {
  const { orderInfo, orderState, requestTime, onRefreshData, showCupboard, showPickUp } = props;
  const texts = useLang('code');
  const { statusType, detail } = orderState;
  const isToPay = statusType === 'WAIT_BUYER_PAY';
  if (showCupboard || showPickUp) {
    const number = showCupboard ? orderInfo.cupboard?.cupboard_no : orderInfo.pickup_no;
    const isReady = statusType === 'WAIT_BUYER_CONFIRM_GOODS';
    return (
      <View aria-live="polite" style={styles.headline}>
        {isReady && (
          <Text role="heading" style={styles.title}>
            {orderState.status()}
          </Text>
        )}
        <Text style={styles.label}>{showCupboard ? texts.take_chest : texts.take_zolvaa_no}</Text>
        <Text style={styles.number}>{number}</Text>
        {isReady && <Text style={styles.subtitle}>{orderState.list?.tip?.()}</Text>}
      </View>
    );
  }
  return (
    <View aria-live="polite" style={styles.headline}>
      <View style={styles.titleRow}>
        {isToPay && orderInfo.is_takeaway && <Text style={styles.tag}>{texts.takeaway_text}</Text>}
        <Text role="heading" style={styles.title}>
          {detail?.title?.()}
        </Text>
      </View>
      {isToPay ? (
        <PayCountdown
          {...orderInfo}
          requestTime={requestTime}
          text={detail?.subtitle?.()}
          onCountDownFinish={() => void onRefreshData(false)}
        />
      ) : (
        detail?.subtitle && <Text style={styles.subtitle}>{detail.subtitle()}</Text>
      )}
    </View>
  );
});

type Countdown = Parameters<typeof usePayCountdown>[0];

function PayCountdown({ text, ...countdown }: Countdown & { text?: string }) {
  const time = usePayCountdown(countdown);
  if (!time) return null;
  return (
    <Text style={styles.subtitle}>
      <MarkedText
        text={together(marked('time', time), text)}
        marks={{ time: { style: styles.time } }}
      />
    </Text>
  );
}

/** Explains the wait while the drinks are made, and apologises if they are late. */
const MakingTip = observer(({ orderInfo, orderState }: Props) => {
  const texts = useLang('code');
  const { is_takeaway, is_premade } = orderInfo;
  const isMaking = orderState.statusType === 'WAIT_SELLER_SEND_GOODS';
  const isMade = is_takeaway && orderState.statusType === 'DELIVERY_MAKE_COMPLETED';
  if (is_premade || !(isMaking || isMade)) return null;
  const late = isMade ? texts.take_tip_take_predict : texts.take_tip_than_predict;
  const tip = isOverdue(orderInfo) ? late : !is_takeaway && texts.take_tip_send_msg;
  return tip ? <Text style={styles.tip}>{tip}</Text> : null;
});

const ReminderNote = observer(
  ({ isTakeaway, isShown }: { isTakeaway: boolean; isShown: boolean }) => {
    const texts = useLang('code');
    if (!isShown) return null;
    return (
      <Text style={styles.note}>
        {isTakeaway ? texts.take_order_pocked2 : texts.take_order_pocked}
      </Text>
    );
  },
);

/** QR code that lets the customer collect the drinks from the counter. */
const CounterCode = observer(({ orderInfo, orderState }: Props) => {
  const { pickup_code_qrcode: code } = orderInfo;
  if (orderState.statusType !== 'WAIT_BUYER_CONFIRM_GOODS' || !code) return null;
  return (
    <View style={styles.code}>
      <Text style={styles.codeText}>{orderTexts.counterCodeHint}</Text>
      <View role="img" aria-label={orderTexts.pickupCode}>
        <PlainImage uri={code} style={styles.codePicture} />
      </View>
    </View>
  );
});

const Stamp = observer(() => {
  const { user } = useStores();
  const language = user.lang === 'zh-CN' ? 'cn' : 'en';
  return (
    <View pointerEvents="none" style={styles.stamp}>
      <Icon src={`/img/code/detail/ic_order_finished_${language}.png`} style={styles.stampIcon} />
    </View>
  );
});

const styles = createStyles({
  card: { gap: 0, paddingTop: 20, paddingBottom: 0, overflow: 'hidden' },
  rider: { marginTop: -4 },
  split: { height: 1, marginTop: 12, marginBottom: 20, backgroundColor: colors.line },
  notch: {
    position: 'absolute',
    top: -6,
    width: 12,
    height: 12,
    borderRadius: 6,
    backgroundColor: '#f6f6f6',
  },
  leftNotch: { left: -22 },
  rightNotch: { right: -22 },
  headline: { marginBottom: 18, alignItems: 'center' },
  titleRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  tag: {
    ...type.mark,
    marginRight: 6,
    paddingHorizontal: 5,
    borderRadius: 3,
    color: '#fff',
    backgroundColor: colors.ink,
    overflow: 'hidden',
  },
  title: { ...type.heading, flexShrink: 1, textAlign: 'center' },
  subtitle: { ...type.text, marginTop: 6, textAlign: 'center' },
  time: { color: colors.link, fontVariant: ['tabular-nums'], fontWeight: '600' },
  label: { ...type.text, marginTop: 4 },
  number: { ...type.figure, letterSpacing: 2 },
  tip: { ...type.note, marginTop: -12, marginBottom: 20, textAlign: 'center' },
  buttons: { marginBottom: 20, marginHorizontal: -8, justifyContent: 'center' },
  note: {
    ...type.note,
    alignSelf: 'center',
    marginBottom: 20,
    paddingHorizontal: 14,
    paddingVertical: 7,
    borderRadius: 16,
    textAlign: 'center',
    backgroundColor: colors.ground,
    overflow: 'hidden',
  },
  code: { marginBottom: 24, alignItems: 'center' },
  codeText: { ...type.text, marginBottom: 16, color: colors.link, textAlign: 'center' },
  codePicture: { width: 180, height: 180 },
  stamp: { position: 'absolute', right: -14, bottom: -14 },
  stampIcon: { width: 84, height: 84 },
});
