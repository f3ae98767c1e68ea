import { observer } from 'mobx-react-lite';
import type { ComponentProps } from 'react';
import { useLang } from '#/store/context';
import { InvoiceInputRow } from '../_invoice/InvoiceFormRow';
import type { Field, InvoiceForm } from './InvoiceForm';

interface Props extends ComponentProps<typeof InvoiceInputRow> {
  form: InvoiceForm;
  field: Field;
}

export const FormInput = observer(({ form, field, ...row }: Props) => (
  <InvoiceInputRow
    {...row}
    value={form.textOf(field)}
    problem={form.problemOf(field, useLang('invoice'))}
    onChangeText={(text) => form.write(field, text)}
    onBlur={() => form.regroup()}
  />
));
