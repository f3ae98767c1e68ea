import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { RefundCauseRecord } from '#/api/records/refund';
import { CustomerServiceButton } from '#/components/CustomerServiceButton';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Button } from '#/kit/Button';
import { type } from '#/kit/type';
import type { Texts } from '#/lang/texts';
import { useLang } from '#/store/context';

type Key = keyof Texts<'refund'>;

const RefundCauseStatus: Record<
  NonNullable<RefundCauseRecord['status']>,
  [status: Key, more?: Key]
> = {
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
      <Block style={styles.header}>
        <View style={styles.about}>
          <Text role="heading" style={styles.status}>
            {state && texts[state]}
          </Text>
          {more && <Text style={styles.more}>{texts[more]}</Text>}
        </View>
        <CustomerServiceButton>
          <Button kind="second" size="small" text={take_btn_contact_service} />
        </CustomerServiceButton>
      </Block>
    );
  },
);

const styles = createStyles({
  header: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  about: { flex: 1, gap: 4 },
  status: type.heading,
  more: type.note,
});
