import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { money } from '#/adapter/money';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Sheet } from '#/kit/Sheet';
import { useLang } from '#/store/context';
import { Failure } from '../_invoice/Failure';
import { InvoiceInfoRow } from '../_invoice/InvoiceFormRow';
import type { InvoiceForm } from './InvoiceForm';

interface Props {
  form: InvoiceForm;
  /** Amount in yuan, once it has loaded. */
  amount?: number | string;
  /** Error message of the server. */
  refusal?: string;
  isSending: boolean;
  onSend: () => void;
  onClose: () => void;
}

/** Summary of the invoice, to check before the request is sent. */
export const ConfirmSheet = observer((props: Props) => {
  const { form, amount, refusal, isSending, onSend, onClose } = props;
  const texts = useLang('invoice');
  const { isCompany, textOf } = form;
  const facts = [
    [texts.invoice_detail_title2, texts.invoice_detail_invoice_type1],
    [isCompany ? texts.invoice_company_name : texts.invoice_title_name, textOf('invoiceTitle')],
    [texts.invoice_company_taxnum, isCompany ? textOf('companyNumber') : ''],
    [texts.invoice_email, textOf('email')],
    [texts.invoice_money, money(amount, 'CNY', 'cents')],
  ];
  return (
    <Sheet title={texts.invoice_open_invoice_do} onClose={onClose}>
      <Failure text={refusal} />
      <View style={styles.facts}>
        {facts.map(([name, value]) => (
          <InvoiceInfoRow key={name} menuTitle={name} content={value} />
        ))}
      </View>
      <View style={styles.submit}>
        <Button text={texts.invoice_submit} isAtWork={isSending} onPress={onSend} />
      </View>
    </Sheet>
  );
});

const styles = createStyles({
  facts: { gap: 12, paddingVertical: 8, paddingHorizontal: 20 },
  submit: { padding: 16 },
});
