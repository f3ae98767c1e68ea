import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { titleKind } from '#/api/records/invoice';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Choice } from '#/kit/Choices';
import { LangStore } from '#/lang/langStore';
import { useLang } from '#/store/context';
import { InvoiceFormRow } from '../_invoice/InvoiceFormRow';
import { FormInput } from './FormInput';
import type { InvoiceForm } from './InvoiceForm';

interface Props {
  form: InvoiceForm;
  /** Number of additional company details that are filled in. */
  moreInfoNum: number;
}

/** Whom the invoice is issued to: a company or a person. */
export const TitleFields = observer(({ form, moreInfoNum }: Props) => {
  const texts = useLang('invoice');
  const kinds = [
    [titleKind.company, texts.invoice_qiye_danwei],
    [titleKind.person, texts.invoice_person_or_qiye],
  ] as const;
  return (
    <>
      <InvoiceFormRow menuTitle={texts.invoice_title_type}>
        <View role="radiogroup" aria-label={texts.invoice_title_type} style={styles.kinds}>
          {kinds.map(([kind, name = '']) => (
            <Choice
              key={kind}
              name={name}
              isOn={form.mode === kind}
              onPress={() => form.choose(kind)}
            />
          ))}
        </View>
      </InvoiceFormRow>
      {form.isCompany ? (
        <>
          <FormInput
            form={form}
            field="invoiceTitle"
            menuTitle={texts.invoice_company_name}
            placeholder={texts.invoice_open_company_placeholder}
          />
          <FormInput
            form={form}
            field="companyNumber"
            menuTitle={texts.invoice_company_taxnum}
            placeholder={texts.invoice_open_company_tax_placeholder}
            maxLength={22}
            autoCapitalize="characters"
          />
          <InvoiceFormRow
            isLast
            menuTitle={texts.invoice_more_content}
            explain={LangStore.template(texts.invoice_xuantan, { moreInfoNum })}
            onPress={() => Navigator.to(routes.invoiceOpenMoreInfo)}
          />
        </>
      ) : (
        <>
          <FormInput
            form={form}
            field="invoiceTitle"
            menuTitle={texts.invoice_title_name}
            placeholder={texts.invoice_open_title_placeholder}
          />
          <FormInput
            isLast
            form={form}
            field="phone"
            menuTitle={texts.invoice_phone_number}
            placeholder={texts.invoice_phone_placeholder}
            inputMode="tel"
          />
        </>
      )}
    </>
  );
});

const styles = createStyles({ kinds: { flexDirection: 'row', gap: 8 } });
