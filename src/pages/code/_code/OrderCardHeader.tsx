import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { OrderRecord } from '#/api/records/order';
import { colors } from '#/config/colors';
import { createStyles, hasLargeText, textScale, u } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import type { CardStatus } from '#/rules/orders/cardStatus';
import { useLang } from '#/store/context';
import { orderTime } from '../_order/orderTime';
import { usePayCountdown } from '../_order/usePayCountdown';
import { requestTimeOf } from './CurrentOrders';

interface CountDownProps {
  record: OrderRecord;
  onCountDownFinish?: () => void;
}

/** A component of its own, so that only the countdown is redrawn each second. */
function OrderCountDown({ record, onCountDownFinish }: CountDownProps) {
  const { status, cancelCountdown } = record;
  const requestTime = requestTimeOf(record);
  const left = usePayCountdown({ status, cancelCountdown, requestTime, onCountDownFinish });
  return left ? <Text style={styles.countDown}>{left}</Text> : null;
}

interface Props extends CountDownProps {
  /** Undefined if the app doesn't know the order's state, or shows it elsewhere. */
  state?: CardStatus;
  isToPay: boolean;
  onPress: () => void;
}

export const OrderCardHeader = observer((props: Props) => {
  const { record, state = {}, isToPay, onCountDownFinish, onPress } = props;
  const { orderType, shop, spell_unique_id, is_takeaway, created_at, status } = record;
  const { christmasCupStickersIco: sticker } = record;
  const texts = useLang('code');
  const { party_text } = useLang('party');
  const mall = texts.take_zolvea_mall ?? '';
  const titles = { drinks: [shop?.name], goods: [mall], both: [shop?.name, mall] };
  const isOver = status === 'TRADE_CLOSED' || status === 'CANCELED' || status === 'ACCEPTANCE';
  const { refund } = state;
  return (
    <Tappable style={styles.header} onPress={onPress}>
      <View style={[styles.about, { flexBasis: u(130) * textScale() }]}>
        <View style={styles.line}>
          {!!spell_unique_id && <Text style={[styles.tag, styles.party]}>{party_text}</Text>}
          {is_takeaway && <Text style={styles.tag}>{texts.takeaway_text}</Text>}
          <Text numberOfLines={2} style={styles.title}>
            {titles[orderType ?? 'drinks'].filter(Boolean).join('/')}
          </Text>
        </View>
        <Text style={styles.time}>{orderTime(created_at)}</Text>
      </View>
      {!!sticker && !hasLargeText() && <PlainImage uri={sticker} style={styles.sticker} />}
      <View style={styles.end}>
        {isToPay && <OrderCountDown record={record} onCountDownFinish={onCountDownFinish} />}
        <View style={styles.state}>
          <Text style={[styles.status, isOver && styles.over]}>{(state.status ?? refund)?.()}</Text>
          {state.status && refund && <Text style={styles.refund}>{refund()}</Text>}
        </View>
        <Icon src="/img/code/list/ic_arrow_right_grey.png" style={styles.arrow} />
      </View>
    </Tappable>
  );
});

const styles = createStyles({
  header: {
    minHeight: 62,
    paddingVertical: 12,
    paddingLeft: 16,
    paddingRight: 10,
    flexDirection: 'row',
    // With large texts, the state has a line of its own.
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 10,
    rowGap: 6,
  },
  about: { flexGrow: 1, flexShrink: 1, gap: 3 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  tag: {
    ...type.mark,
    flexShrink: 0,
    paddingHorizontal: 5,
    borderRadius: 3,
    color: '#fff',
    backgroundColor: colors.ink,
    overflow: 'hidden',
  },
  party: { color: colors.ink, backgroundColor: colors.gold },
  title: { ...type.item, flexShrink: 1 },
  time: type.note,
  countDown: {
    ...type.label,
    minWidth: 40,
    marginRight: 6,
    fontVariant: ['tabular-nums'],
    textAlign: 'right',
    color: colors.link,
  },
  end: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center' },
  state: { flexShrink: 1, alignItems: 'flex-end', gap: 3 },
  status: { ...type.label, color: colors.link },
  refund: { ...type.note, textAlign: 'right' },
  over: { fontWeight: '400', color: colors.quiet },
  arrow: { width: 14, height: 14 },
  sticker: { width: 36, height: 36, marginRight: 4 },
});
