import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { MallOrderRecord } from '#/api/records/order';
import { CustomerServiceButton } from '#/components/CustomerServiceButton';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { openMallInvoices } from '#/pages/code/_order/sharedActions';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

export const ContactService = observer(({ sessionFrom }: { sessionFrom?: string }) => (
  <CustomerServiceButton sessionFrom={sessionFrom}>
    <View style={styles.face}>
      <Icon src="/img/order/contact_service.png" style={styles.icon} />
      <Text style={styles.text}>{useLang('code').take_btn_contact_service}</Text>
    </View>
  </CustomerServiceButton>
));

export const MallOrderServiceBar = observer(({ mallOrder }: { mallOrder: MallOrderRecord }) => {
  const texts = useLang('code');
  const { status, refund_status } = mallOrder;
  const hasInvoice = refund_status === 'NO_REFUND' && status === 'TRADE_CLOSED';
  return (
    <View style={styles.bar}>
      <View style={styles.entry}>
        <ContactService />
      </View>
      {hasInvoice && <View style={styles.divider} />}
      {hasInvoice && (
        <Tappable style={[styles.entry, styles.face]} onPress={openMallInvoices}>
          <Icon src="/img/order/batch_invoice_icon.png" style={styles.icon} />
          <Text style={styles.text}>{texts.history_order_invoice}</Text>
        </Tappable>
      )}
    </View>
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
