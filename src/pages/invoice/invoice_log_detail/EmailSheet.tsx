import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { View } from 'react-native';
import { tell } from '#/adapter/feedback';
import { asksForLogin } from '#/api/client';
import { type InvoiceRecord, InvoiceStatus } from '#/api/records/invoice';
import { logInAndGoOn } from '#/components/login/askLogin';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Sheet } from '#/kit/Sheet';
import { isEmail } from '#/rules/invoice/form';
import { useLang, useStores } from '#/store/context';
import { askAgain, sendAgain } from '../_invoice/application';
import { Failure } from '../_invoice/Failure';
import { InvoiceInputRow } from '../_invoice/InvoiceFormRow';

interface Props {
  record: InvoiceRecord;
  remarks?: string;
  email: string;
  onChangeEmail: (email: string) => void;
  onClose: () => void;
  onSent: () => void;
}

/** Sends an invoice to another address. A failed invoice is requested again with it. */
export const EmailSheet = observer((props: Props) => {
  const { record, remarks, email, onChangeEmail, onClose, onSent } = props;
  const texts = useLang('invoice');
  const { common_send_success } = useLang('common');
  const { user } = useStores();
  const [problem, setProblem] = useState<string>();
  const [isSending, setIsSending] = useState(false);
  const isFailed = record.status === InvoiceStatus.failed;
  const canSend = isFailed || record.status === InvoiceStatus.issued;

  const send = async (): Promise<void> => {
    if (!isEmail(email)) return setProblem(texts.invoice_open_email_format_warm);
    setIsSending(true);
    const { invoiceOrderNo } = record;
    const userTakeEmail = email.trim();
    const { code, msg } = await (isFailed
      ? askAgain({ invoiceOrderNo, userTakeEmail })
      : sendAgain(record, userTakeEmail));
    setIsSending(false);
    if (asksForLogin(code)) return logInAndGoOn(user, send);
    if (code !== 0) return setProblem(msg);
    tell(common_send_success);
    onSent();
  };

  return (
    <Sheet title={texts.invoice_log_detail_change_email_adddress} onClose={onClose}>
      <Failure text={remarks} />
      <InvoiceInputRow
        isLast
        menuTitle={texts.invoice_email_address}
        placeholder={texts.invoice_please_input_email}
        inputMode="email"
        autoCapitalize="none"
        autoComplete="email"
        problem={problem}
        value={email}
        onChangeText={(text) => {
          onChangeEmail(text);
          setProblem(undefined);
        }}
      />
      <View style={styles.button}>
        <Button
          text={texts.invoice_log_detail_submit}
          disabled={!canSend}
          isAtWork={isSending}
          onPress={() => void send()}
        />
      </View>
    </Sheet>
  );
});

const styles = createStyles({ button: { padding: 16 } });
