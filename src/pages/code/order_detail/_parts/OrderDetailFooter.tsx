import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { makePhoneCall } from '#/adapter/systemUtil';
import type { OrderRecord } from '#/api/records/order';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { MarkedText } from '#/kit/MarkedText';
import { type } from '#/kit/type';
import { marked, together } from '#/lang/phrases';
import { DetailCard } from '#/pages/code/_order/DetailCard';
import { EntryRow } from '#/pages/code/_order/EntryRow';
import { openInvoice, openRefundApply } from '#/pages/code/_order/sharedActions';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { trackButton } from './trackButton';

interface Props {
  orderInfo?: OrderRecord;
  openInvoiceExplainModal: () => void;
}

export const OrderDetailFooter = observer(({ orderInfo: order, ...props }: Props) => {
  if (!order) return null;
  const { is_can_refund, order_status, button } = order;
  return (
    <>
      {is_can_refund && <RefundCard order={order} />}
      {button.some(({ code }) => code === 'invoice') && (
        <InvoiceCard order={order} onExplain={props.openInvoiceExplainModal} />
      )}
      {order_status !== 'WAIT_BUYER_PAY' && !is_can_refund && !!order.shop?.contact_phone && (
        <ContactLine phoneNumber={order.shop.contact_phone} />
      )}
    </>
  );
});

const RefundCard = observer(({ order }: { order: OrderRecord }) => {
  const texts = useLang('code');
  const open = () => {
    trackButton('REQUEST_REFUND');
    openRefundApply(order);
  };
  return <EntryRow role="link" title={texts.take_status_aly_refund} onPress={open} />;
});

const InvoiceCard = observer((props: { order: OrderRecord; onExplain: () => void }) => {
  const { order, onExplain } = props;
  const texts = useLang('code');
  const open = () => {
    openInvoice(order);
    trackButton('OPEN_INVOICE');
  };
  return (
    <DetailCard style={styles.row}>
      <Text style={styles.title}>{texts.order_invoice}</Text>
      <Tappable
        aria-label={texts.take_invoice_extitle}
        hitSlop={12}
        style={styles.about}
        onPress={onExplain}
      >
        <Icon src="/img/code/detail/ic_invoice_about.png" style={styles.info} />
      </Tappable>
      {order.hidden_invoice ? (
        <Text style={styles.note}>{texts.take_not_support_invoice}</Text>
      ) : (
        <Tappable role="link" hitSlop={12} style={styles.action} onPress={open}>
          <Text style={styles.actionText}>{texts.take_immediately_invoice}</Text>
          <Icon src="/img/code/detail/ic_primary_arrow_right.png" style={styles.arrow} />
        </Tappable>
      )}
    </DetailCard>
  );
});

const ContactLine = observer(({ phoneNumber }: { phoneNumber: string }) => {
  const texts = useLang('code');
  const call = () => {
    trackButton('BOTTOM_CONTACT_SHOP');
    void makePhoneCall({ phoneNumber });
  };
  return (
    <Text style={styles.contact}>
      <MarkedText
        text={together(texts.take_refund_tip1, marked('call', texts.take_refund_tip2))}
        marks={{ call: { style: styles.contactLink, onPress: call } }}
      />
    </Text>
  );
});

const styles = createStyles({
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: type.label,
  about: { marginRight: 'auto' },
  info: { width: 16, height: 16 },
  arrow: { width: 12, height: 12 },
  note: { ...type.note, flexShrink: 1, textAlign: 'right' },
  action: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  actionText: { ...type.label, color: colors.link },
  contact: { ...type.note, paddingVertical: 12, paddingHorizontal: 24, textAlign: 'center' },
  contactLink: { textDecorationLine: 'underline' },
});
