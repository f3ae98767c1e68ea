import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import type { MallOrderRecord } from '#/api/records/order';
import { CustomerServiceButton, type ServiceProps } from '#/components/CustomerServiceButton';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { useAnswer } from '#/kit/useAnswer';
import { openMallInvoices } from '#/pages/code/_order/sharedActions';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { orderTexts } from '#/texts/order';
import { invoiceOf } from './invoiceOf';

export const ContactService = observer(({ sessionFrom }: Pick<ServiceProps, 'sessionFrom'>) => (
  <CustomerServiceButton sessionFrom={sessionFrom}>
    <View style={styles.face}>
      <Icon src="/img/order/contact_service.png" style={styles.icon} />
      <Text style={styles.text}>{useLang('code').take_btn_contact_service}</Text>
    </View>
  </CustomerServiceButton>
));

export const MallOrderServiceBar = observer(({ mallOrder }: { mallOrder: MallOrderRecord }) => {
  const { status, refund_status } = mallOrder;
  const hasInvoice = refund_status === 'NO_REFUND' && status === 'TRADE_CLOSED';
  return (
    <View style={styles.bar}>
      <View style={styles.entry}>
        <ContactService />
      </View>
      {hasInvoice && <View style={styles.divider} />}
      {hasInvoice && <InvoiceEntry order={mallOrder} />}
    </View>
  );
});

/** Opens the order's invoice, or the list of orders that can get one. */
const InvoiceEntry = observer(({ order }: { order: MallOrderRecord }) => {
  const { history_order_invoice } = useLang('code');
  const { data: no } = useAnswer(() => invoiceOf(order));
  return (
    <Tappable
      style={[styles.entry, styles.face]}
      onPress={no ? () => Navigator.to(url(routes.invoiceLogDetail, { no })) : openMallInvoices}
    >
      <Icon src="/img/order/batch_invoice_icon.png" style={styles.icon} />
      <Text style={styles.text}>{no ? orderTexts.viewInvoice : history_order_invoice}</Text>
    </Tappable>
  );
});

const styles = createStyles({
  bar: { flexDirection: 'row', alignItems: 'center' },
  entry: { flex: 1 },
  face: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
  },
  icon: { width: 20, height: 20 },
  text: { ...type.label, flexShrink: 1 },
  divider: { width: 1, height: 16, backgroundColor: colors.line },
});
