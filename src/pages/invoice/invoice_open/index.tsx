import { action, observable } from 'mobx';
import { Text, View } from 'react-native';
import { tell } from '#/adapter/feedback';
import { money } from '#/adapter/money';
import { Navigator } from '#/adapter/navigate';
import { asksForLogin } from '#/api/client';
import { checkWXBatchInsertAuth, requestInvoicePreview, requestTempHeader } from '#/api/invoice';
import { logInAndGoOn } from '#/components/login/askLogin';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { emit } from '#/framework/pageResults';
import { createStyles } from '#/framework/units';
import { AdapterButton } from '#/kit/AdapterButton';
import { AskAgain } from '#/kit/AskAgain';
import { Blocks } from '#/kit/Blocks';
import { Button } from '#/kit/Button';
import { EmptyList } from '#/kit/EmptyList';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { divisionArrayfour } from '#/rules/invoice/form';
import { InvoiceInProgress, noWords } from '#/store/invoiceInProgress';
import { invoiceTexts } from '#/texts/invoice';
import { askAgain, askForInvoice } from '../_invoice/application';
import { InvoiceFormRow } from '../_invoice/InvoiceFormRow';
import { ConfirmSheet } from './ConfirmSheet';
import { FormInput } from './FormInput';
import { InvoiceForm } from './InvoiceForm';
import { TitleFields } from './TitleFields';

/** Details of the failed invoice that is requested again. */
function earlierWords() {
  const { hadOpenInvoiceData: had } = InvoiceInProgress;
  return {
    mode: had.userInvoiceType,
    invoiceTitle: had.invoiceTitle,
    companyNumber: divisionArrayfour(had.taxNumber),
    phone: had.phone,
    email: had.userTakeEmail,
  };
}

/** Requests invoices for the chosen orders, or a failed invoice again. */
export default class InvoiceOpenPage extends Page<
  RouteParams['/pages/invoice/invoice_open/index']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly invoiceOrderNo = this.params.invoiceOrderNo ?? '';
  private readonly form = this.invoiceOrderNo
    ? new InvoiceForm(earlierWords())
    : new InvoiceForm(InvoiceInProgress.written, (words) => {
        InvoiceInProgress.written = words;
      });
  private readonly preview = this.answerTo(requestInvoicePreview);
  private readonly orders = InvoiceInProgress.openInvoiceData;
  /** Nothing to invoice: the page was opened by a link, or the customer has changed. */
  @observable accessor hasNothing = !this.orders.orderNoA.length && !this.invoiceOrderNo;
  @observable accessor moreInfoNum = 0;
  @observable accessor showModal = false;
  @observable accessor isSending = false;
  /** Error message of the server. */
  @observable accessor refusal: string | undefined;

  override componentDidMount() {
    this.setTitle(() => invoiceTexts.applyTitle);
    this.onCustomerChange(
      action(() => {
        this.hasNothing = true;
        this.goBack();
      }),
    );
    const { orderNoA, orderType } = this.orders;
    if (!orderNoA.length) return;
    void this.preview.load({ invoiceOrderType: orderType, orderNumbers: orderNoA });
    if (!this.invoiceOrderNo) void this.requestLastHeader();
  }

  override componentDidShow() {
    this.countMore();
    if (!this.invoiceOrderNo) this.form.proposePhone(InvoiceInProgress.openInvoicemoreData.phone);
    // The app doesn't use the answer yet: may invoices be added to the messenger's card wallet?
    void checkWXBatchInsertAuth();
  }

  /** The next request starts with an empty form. */
  override componentWillUnmount() {
    if (!this.invoiceOrderNo) InvoiceInProgress.written = noWords;
  }

  @action private countMore() {
    const { openInvoicemoreData } = InvoiceInProgress;
    this.moreInfoNum = Object.values(openInvoicemoreData).filter(Boolean).length;
  }

  private async requestLastHeader() {
    const { code, data } = await requestTempHeader();
    if (code === 0 && data) this.form.propose(data);
  }

  @action private showSheet = (isShown: boolean) => {
    this.showModal = isShown;
    this.refusal = undefined;
  };

  @action private setSending(isSending: boolean, refusal?: string) {
    this.isSending = isSending;
    this.refusal = refusal;
  }

  private check = () => {
    if (this.form.check()) this.showSheet(true);
  };

  private get application() {
    const { form } = this;
    const { invoiceAddress, phone, bank, bankAccount } = InvoiceInProgress.openInvoicemoreData;
    const { isCompany } = form;
    return {
      address: invoiceAddress,
      bank,
      bankCardNumber: bankAccount,
      invoiceOrderType: this.orders.orderType,
      invoiceTitle: form.textOf('invoiceTitle').trim(),
      openType: 3,
      taxNumber: isCompany ? form.textOf('companyNumber').replaceAll(' ', '') : '',
      userInvoiceType: form.mode,
      userTakeEmail: form.textOf('email').trim(),
      userTakeMobile: isCompany ? phone : form.textOf('phone'),
    } as const;
  }

  /** The form keeps its text, whatever the result. */
  private send = async (): Promise<void> => {
    if (this.isSending) return;
    this.setSending(true);
    const { application, invoiceOrderNo } = this;
    const { code, msg } = await (invoiceOrderNo
      ? askAgain({ ...application, invoiceOrderNo })
      : askForInvoice({ ...application, orderNumbers: this.orders.orderNoA }));
    // The form stays busy until the next page covers it. A second tap would ask for another invoice.
    if (code !== 0 || !this.isInView) this.setSending(false, code === 0 ? undefined : msg);
    if (asksForLogin(code)) return logInAndGoOn(this.user, this.send);
    if (code !== 0) {
      // The sheet shows the message while it is open.
      if (!this.showModal) tell(msg);
      return;
    }
    this.showSheet(false);
    if (!this.isInView) {
      emit('invoiceAsked');
      return tell(this.texts('invoice').invoice_submit_success);
    }
    if (invoiceOrderNo) Navigator.back();
    else Navigator.redirect(routes.openInvoiceSuccess);
  };

  render() {
    const texts = this.texts('invoice');
    const { preview, form } = this;
    const { orderNoA } = this.orders;
    if (this.hasNothing) {
      return (
        <EmptyList picture="/img/invoice/no_order_list.png" text={texts.invoice_no_order}>
          <Button
            size="medium"
            text={texts.invoice_assistant}
            onPress={() => Navigator.redirect(routes.invoiceAssistant)}
          />
        </EmptyList>
      );
    }
    const needsLogin = asksForLogin(preview.obstacle?.code);
    const counts = { orderCount: orderNoA.length, count: preview.data?.count ?? 0 };
    return (
      <LoginWrapper
        loginForce
        resMainData={needsLogin ? preview.obstacle : undefined}
        onReLoad={() => preview.reload()}
      >
        <Blocks>
          <View style={styles.block}>
            <Text role="heading" style={styles.heading}>
              {texts.invoice_info}
            </Text>
            <TitleFields form={form} moreInfoNum={this.moreInfoNum} />
          </View>
          {orderNoA.length > 0 && (
            <View style={styles.block}>
              {preview.obstacle && !needsLogin ? (
                <View style={styles.failed}>
                  <AskAgain hasFailed reason={preview.reason} retry={preview.reload} />
                </View>
              ) : (
                <InvoiceFormRow
                  isLast
                  menuTitle={texts.invoice_money}
                  explain={preview.data && LangStore.template(texts.invoice_how_many_order, counts)}
                  onPress={() => Navigator.to(routes.invoiceOpenDetail)}
                >
                  <Text style={styles.amount}>
                    {money(preview.data?.totalMoney ?? '', 'CNY', 'cents')}
                  </Text>
                </InvoiceFormRow>
              )}
            </View>
          )}
          <View style={styles.block}>
            <Text role="heading" style={styles.heading}>
              {texts.invoice_accpet}
            </Text>
            <FormInput
              isLast
              form={form}
              field="email"
              menuTitle={texts.invoice_email}
              placeholder={texts.invoice_please_input_email}
              inputMode="email"
              autoCapitalize="none"
              autoComplete="email"
            />
          </View>
        </Blocks>
        <AdapterButton title={texts.invoice_submit} disable={!form.isFilled} onClick={this.check} />
        {this.showModal && (
          <ConfirmSheet
            form={form}
            amount={preview.data?.totalMoney}
            refusal={this.refusal}
            isSending={this.isSending}
            onSend={() => void this.send()}
            onClose={() => this.showSheet(false)}
          />
        )}
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  block: { backgroundColor: '#fff' },
  failed: { gap: 12, padding: 16 },
  heading: { ...type.heading, paddingTop: 16, paddingBottom: 4, paddingHorizontal: 16 },
  amount: { ...type.item, color: colors.link, fontVariant: ['tabular-nums'] },
});
