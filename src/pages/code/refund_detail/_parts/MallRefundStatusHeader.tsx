import { observer } from 'mobx-react-lite';
import { useMemo, useState } from 'react';
import { Text, View } from 'react-native';
import type { MallRefundDetail } from '#/api/records/refund';
import { colors } from '#/config/colors';
import { useEvery } from '#/framework/shown';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { MarkedText } from '#/kit/MarkedText';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { labelText, marked, together } from '#/lang/phrases';
import type { Texts } from '#/lang/texts';
import { OrderButton } from '#/pages/code/_order/OrderButton';
import { OrderUtil } from '#/pages/code/_order/orderUtil';
import { useLang } from '#/store/context';
import { type OrderAction, orderButton } from '#/store/orderConstants';

type Key = keyof Texts<'refund'>;

interface RefundStatusEntry {
  title?: Key;
  tips?: Key;
  buttons: OrderAction[];
}

const { contactService, changeRefund, cancelRefund, writeLogistics, changeLogistics } = orderButton;

const entry = (title: Key, tips: Key, ...buttons: OrderAction[]): RefundStatusEntry => ({
  title,
  tips,
  buttons: [contactService, ...buttons],
});

const waitRefund = entry('refund_business_title3', 'refund_business_tips3');
const examineing = entry(
  'refund_business_title2',
  'refund_business_tips2',
  cancelRefund,
  writeLogistics,
);
const refundOverTime = entry('refund_close_refund', 'refund_close_warm_text');
const neutral: RefundStatusEntry = { buttons: [] };

const entryOf = ({ status, refund_status, refundType }: MallRefundDetail) =>
  OrderUtil.findStatus<RefundStatusEntry>(status, refund_status, {
    WAIT_EXAMINE: entry(
      'refund_business_title1',
      'refund_business_tips1',
      changeRefund,
      cancelRefund,
    ),
    AGREE_REFUND_REQUEST: refundType === 2 ? waitRefund : examineing,
    REFUND_ITEM_SHIPPING: { ...waitRefund, buttons: [contactService, changeLogistics] },
    // The parcel has arrived.
    CONFIRM_REFUND_ITEM: waitRefund,
    REFUSED: entry('refund_business_title4', 'refund_business_tips4'),
    REFUNDED: entry('refund_business_title5', 'refund_business_tips4'),
    REFUND_TIME_OUT_CLOSE: refundOverTime,
  }) || neutral;

const second = 1000;

/** Seconds until the refund closes, negative once it has. Undefined without a deadline. */
function useTimeLeft(refund: MallRefundDetail) {
  const { closeRemainTime, status, refund_status, refundType } = refund;
  const [, redraw] = useState(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another state has a time of its own
  const end = useMemo(
    () => Date.now() + closeRemainTime,
    [closeRemainTime, status, refund_status, refundType],
  );
  const left = closeRemainTime > 0 ? Math.floor((end - Date.now()) / second) : undefined;
  useEvery(second, () => redraw((count) => count + 1), left !== undefined && left >= 0);
  return left;
}

interface Props {
  order: MallRefundDetail;
  onHeaderHandle: (id: OrderAction['id']) => void;
}

/** State of a refund for department store goods, with the next steps. */
export const MallRefundStatusHeader = observer(({ order, onHeaderHandle }: Props) => {
  const texts = useLang('refund');
  const left = useTimeLeft(order);
  const isOver = left !== undefined && left < 0;
  const { title, tips, buttons } = isOver ? refundOverTime : entryOf(order);
  const canAskAgain = isOver || order.refundOrderRequestItemDTOS[0]?.refundBtnShow;
  const { refund_status, refundType, rejectReason } = order;
  const isAgreed = refund_status === 'AGREE_REFUND_REQUEST' && !isOver;

  const about = () => {
    if (isAgreed && refundType === 2) return undefined;
    if (isAgreed && left !== undefined) {
      const time = LangStore.template(texts.refund_count_donw, {
        day: Math.floor(left / 86400),
        house: Math.floor((left % 86400) / 3600),
        minute: Math.floor((left % 3600) / 60),
        second: left % 60,
      });
      const text = together(texts.refund_please, marked('time', time), texts.refund_sand_notice);
      return <MarkedText text={text} marks={{ time: { style: styles.time } }} />;
    }
    if (refund_status === 'REFUSED' && rejectReason) {
      return labelText(texts.refund_reject_reson, rejectReason);
    }
    return tips && texts[tips];
  };
  const told = about();

  return (
    <Block style={styles.header}>
      {title && (
        <Text role="heading" style={styles.title}>
          {texts[title]}
        </Text>
      )}
      {told && <Text style={styles.tips}>{told}</Text>}
      <View style={styles.buttons}>
        {[...buttons, ...(canAskAgain ? [orderButton.applyRefundAgain] : [])].map((button) => (
          <OrderButton
            key={button.id}
            {...button}
            isMain={button.id === writeLogistics.id}
            openType={button.id === contactService.id ? 'contact' : undefined}
            onClick={() => onHeaderHandle(button.id)}
          />
        ))}
      </View>
    </Block>
  );
});

const styles = createStyles({
  header: { alignItems: 'center', gap: 10, paddingVertical: 20 },
  title: { ...type.title, textAlign: 'center' },
  tips: { ...type.text, textAlign: 'center' },
  time: { color: colors.link },
  buttons: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 12,
  },
});
