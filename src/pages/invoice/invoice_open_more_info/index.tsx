import { action, observable } from 'mobx';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { AdapterButton } from '#/kit/AdapterButton';
import { Blocks } from '#/kit/Blocks';
import { textStyles, type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { TextField } from '#/platform/TextField';
import { InvoiceInProgress, type MoreInfo } from '#/store/invoiceInProgress';
import { cutText } from '#/utils/cutText';
import { InvoiceInputRow } from '../_invoice/InvoiceFormRow';

const longest = 50;

/** Optional company details for an invoice. */
export default class InvoiceOpenMoreInfoPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  @observable accessor info: MoreInfo = { ...InvoiceInProgress.openInvoicemoreData };

  override componentDidMount() {
    this.setTitle(() => this.texts('invoice').invoice_more_content);
    this.closeForNextCustomer();
  }

  @action private write = (change: Partial<MoreInfo>) => {
    this.info = { ...this.info, ...change };
  };

  private confirm = () => {
    InvoiceInProgress.openInvoicemoreData = { ...this.info };
    this.goBack();
  };

  private area(field: 'invoiceAddress' | 'bank', title?: string, placeholder?: string) {
    const text = this.info[field];
    return (
      <View style={styles.area}>
        <View style={styles.head}>
          <Text style={textStyles.label}>{title}</Text>
          <Text style={textStyles.note}>{`${text.length}/${longest}`}</Text>
        </View>
        <TextField
          multiline
          aria-label={title}
          placeholder={placeholder}
          placeholderTextColor={colors.quiet}
          selectionColor={colors.gold}
          maxLength={longest}
          value={text}
          style={styles.input}
          onChangeText={(written) => this.write({ [field]: cutText(written, longest) })}
        />
      </View>
    );
  }

  render() {
    const texts = this.texts('invoice');
    const { phone, bankAccount } = this.info;
    return (
      <>
        <Blocks>
          <View style={styles.block}>
            {this.area(
              'invoiceAddress',
              texts.invoice_more_info_register_address,
              texts.invoice_more_info_address,
            )}
            <InvoiceInputRow
              isLast
              menuTitle={texts.invoice_phone}
              placeholder={texts.invoice_phone_placeholder}
              inputMode="tel"
              value={phone}
              onChangeText={(written) => this.write({ phone: written })}
            />
          </View>
          <View style={styles.block}>
            {this.area('bank', texts.invoice_bank, texts.invoice_more_info_bank_name)}
            <InvoiceInputRow
              isLast
              menuTitle={texts.invoice_more_info_bank_count}
              placeholder={texts.invoice_more_info_bank_count_input}
              inputMode="numeric"
              value={bankAccount}
              onChangeText={(written) => this.write({ bankAccount: written })}
            />
          </View>
        </Blocks>
        <AdapterButton title={texts.invoice_input_sure} onClick={this.confirm} />
      </>
    );
  }
}

const styles = createStyles({
  block: { backgroundColor: '#fff' },
  area: {
    marginHorizontal: 16,
    paddingVertical: 14,
    gap: 8,
    borderBottomWidth: 0.5,
    borderBottomColor: colors.line,
  },
  head: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  input: {
    ...type.text,
    height: 77,
    padding: 0,
    textAlignVertical: 'top',
    color: colors.ink,
    outlineWidth: 0,
  },
});
