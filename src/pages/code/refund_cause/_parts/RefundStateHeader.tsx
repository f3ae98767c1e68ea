import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { RefundCauseRecord } from '#/api/records/refund';
import { CustomerServiceButton } from '#/components/CustomerServiceButton';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import type { Texts } from '#/lang/texts';
import { useLang } from '#/store/context';

type Key = keyof Texts<'refund'>;

const RefundCauseStatus: Record<RefundCauseRecord['status'], [status: Key, more?: Key]> = {
  WAIT_EXAMINE: ['refund_make_examine'],
  CANCEL: ['refund_cancel'],
  REFUNDING: ['refund_refunding', 'refund_small_text1'],
  REFUSED: ['refund_refused'],
  REFUNDED: ['refund_refunded'],
  FAIL: ['refund_fail', 'refund_small_text2'],
};

export const RefundStateHeader = observer(
  ({ status }: { status?: RefundCauseRecord['status'] }) => {
    const texts = useLang('refund');
    const { take_btn_contact_service } = useLang('code');
    const [state, more] = (status && RefundCauseStatus[status]) ?? [];
    return (
      <View style={styles.header}>
        <View style={styles.about}>
          <Text role="heading" style={styles.status}>
            {state && texts[state]}
          </Text>
          {more && <Text style={styles.more}>{texts[more]}</Text>}
        </View>
        <CustomerServiceButton>
          <View style={styles.button}>
            <Text style={styles.buttonText}>{take_btn_contact_service}</Text>
          </View>
        </CustomerServiceButton>
      </View>
    );
  },
);

const styles = createStyles({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    padding: 16,
    backgroundColor: '#fff',
  },
  about: { flex: 1, gap: 4 },
  status: { fontSize: 18, lineHeight: 25, fontWeight: '500', color: colors.ink },
  more: { fontSize: 12, lineHeight: 18, color: colors.quiet },
  button: {
    height: 32,
    paddingHorizontal: 12,
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '#E2DFDB',
    borderRadius: 2,
  },
  buttonText: { fontSize: 13, color: colors.ink },
});
