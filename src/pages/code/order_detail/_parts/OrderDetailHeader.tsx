import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { OrderRecord, OrderWait } from '#/api/records/order';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';
import { DetailCard } from '#/pages/code/_order/DetailCard';
import { PayWithin } from '#/pages/code/_order/PayWithin';
import { RiderRow } from '#/pages/code/_order/RiderRow';
import { StateButtons } from '#/pages/code/_order/StateButtons';
import { PickupNumbers, StateHead } from '#/pages/code/_order/StateHead';
import { usePayCountdown } from '#/pages/code/_order/usePayCountdown';
import { PlainImage } from '#/platform/PlainImage';
import { type OrderStateButton, OrderStateButtonVOs } from '#/rules/orders/buttons';
import { noTip, type OrderStateVO, ownText } from '#/rules/orders/orderState';
import { useLang, useStores } from '#/store/context';
import { orderTexts } from '#/texts/order';
import { CupboardHint } from './CupboardHint';
import { headerState, isOverdue } from './headerState';
import { OrderSteps } from './OrderSteps';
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
  const { statusType: status } = orderState;
  const { delivery, cupboard, orderReminderStatus: reminder } = orderInfo;
  const hasStamp = status === 'TRADE_CLOSED' && head.isToday;
  const isMaking = status === 'WAIT_SELLER_SEND_GOODS' && !orderInfo.is_premade;
  const buttons: OrderStateButton[] = [...head.buttons];
  if (reminder === 1 && !alreadyReminded) buttons.push(OrderStateButtonVOs.ReminderOrder);
  if (!status && !buttons.length) return null;
  const refresh = () => {
    trackClick('REFRESH_TEA');
    void props.onRefreshData();
  };
  return (
    <DetailCard style={styles.card}>
      {/* Comes first, so that buttons cover it where they overlap. */}
      {hasStamp && <Stamp />}
      {!!status && <Headline {...props} {...head} hasStamp={hasStamp} />}
      {head.showSteps && (
        <OrderSteps {...head} isPrior={!!orderInfo.prior && !orderInfo.order_refund_status} />
      )}
      {isMaking && <TeaProgressBar orderWaitTime={orderWaitTime} onRefreshOrderTime={refresh} />}
      <MakingTip {...props} />
      {orderState.own && (
        <View style={styles.own}>
          <Text style={styles.ownText}>{ownText(orderState)}</Text>
          {!orderInfo.is_takeaway && <PickupNumber {...props} />}
        </View>
      )}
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
      {showMap && delivery?.delivery_name && (
        <View style={styles.rider}>
          <RiderRow delivery={delivery} onContact={() => trackClick('CONTACT_RIDER')} />
        </View>
      )}
    </DetailCard>
  );
});

type Head = Props & ReturnType<typeof headerState>;

/** State of the order in words, with what to expect next, and the number for the pickup. */
const Headline = observer((props: Head & { hasStamp: boolean }) => {
  const { orderInfo, orderState, requestTime, onRefreshData } = props;
  const { showCupboard, showPickUp, hasStamp } = props;
  const { takeaway_text } = useLang('code');
  const { statusType, detail, list } = orderState;
  const isToPay = statusType === 'WAIT_BUYER_PAY';
  const isReady = statusType === 'WAIT_BUYER_CONFIRM_GOODS';
  const title = showCupboard || showPickUp ? orderState.status() : detail?.title?.();
  const tip = detail?.tip?.();
  const subtitle = detail?.subtitle?.();
  return (
    <StateHead
      title={title}
      tag={isToPay && orderInfo.is_takeaway ? takeaway_text : undefined}
      isReady={isReady}
      style={styles.headline}
    >
      {isReady && <Text style={styles.whereReady}>{list?.tip?.()}</Text>}
      {isToPay ? (
        <PayCountdown
          {...orderInfo}
          requestTime={requestTime}
          text={subtitle}
          onCountDownFinish={() => void onRefreshData(false)}
        />
      ) : (
        !!subtitle &&
        subtitle !== noTip && (
          <View style={hasStamp && styles.besideStamp}>
            <TeaDetailTextLine text={subtitle} />
          </View>
        )
      )}
      {!!tip && tip !== noTip && <TeaDetailTextLine text={tip} />}
      {(showCupboard || showPickUp) && <PickupNumber {...props} />}
    </StateHead>
  );
});

/** Number of the pickup or of the locker. It steps back once the customer has the drinks. */
const PickupNumber = observer(({ orderInfo, orderState }: Props) => {
  const texts = useLang('code');
  const locker = orderInfo.cupboard?.cupboard_no;
  const name = locker ? texts.take_chest : texts.take_zolvaa_no;
  const value = locker || orderInfo.pickup_no;
  const { statusType } = orderState;
  if (statusType !== 'TRADE_CLOSED') {
    const isReady = statusType === 'WAIT_BUYER_CONFIRM_GOODS';
    return <PickupNumbers numbers={[{ name, value }]} isReady={isReady} />;
  }
  if (!value) return null;
  return (
    <View style={styles.pastNumber}>
      <Text style={textStyles.note}>{name}</Text>
      <Text style={textStyles.note}>{value}</Text>
    </View>
  );
});

type Countdown = Parameters<typeof usePayCountdown>[0];

function PayCountdown({ text, ...countdown }: Countdown & { text?: string }) {
  const time = usePayCountdown(countdown);
  if (!time) return null;
  return (
    <Text style={styles.subtitle}>
      <PayWithin time={time} text={text} />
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
  const { statusType } = orderState.own ?? orderState;
  if (statusType !== 'WAIT_BUYER_CONFIRM_GOODS' || !code) return null;
  return (
    <View style={styles.code}>
      <Text style={styles.codeText}>{orderTexts.counterCodeHint}</Text>
      <View role="img" aria-label={orderTexts.pickupCode}>
        <PlainImage isUrgent uri={code} style={styles.codePicture} />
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
  card: { gap: 0, paddingTop: 24, paddingBottom: 0, overflow: 'hidden' },
  rider: { marginBottom: 12, paddingTop: 12, borderTopWidth: 1, borderColor: colors.line },
  headline: { marginBottom: 20 },
  whereReady: { ...type.text, textAlign: 'center', color: colors.ink },
  subtitle: { ...type.text, textAlign: 'center' },
  besideStamp: { maxWidth: 184 },
  pastNumber: { flexDirection: 'row', gap: 6 },
  tip: { ...type.note, marginBottom: 20, textAlign: 'center' },
  own: { marginBottom: 20, alignItems: 'center' },
  ownText: { ...type.item, textAlign: 'center' },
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
  stamp: { position: 'absolute', top: 10, right: 10 },
  stampIcon: { width: 72, height: 72 },
});
