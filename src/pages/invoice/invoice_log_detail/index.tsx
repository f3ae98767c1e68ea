import { action, observable } from 'mobx';
import { Text, View } from 'react-native';
import { previewImage } from '#/adapter/imageUtil';
import { Navigator } from '#/adapter/navigate';
import { requestLogDetail } from '#/api/invoice';
import {
  InvoiceErrorType,
  type InvoiceRecord,
  InvoiceStatus,
  titleKind,
} from '#/api/records/invoice';
import { Answered } from '#/components/Answered';
import { CustomerServiceButton } from '#/components/CustomerServiceButton';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Blocks } from '#/kit/Blocks';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { Icon } from '#/kit/Icon';
import { TextLink } from '#/kit/TextLink';
import { textStyles, type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { divisionArrayfour } from '#/rules/invoice/form';
import { InvoiceInProgress } from '#/store/invoiceInProgress';
import { money } from '#/utils/money';
import { like, listIn } from '#/utils/shape';
import { Failure } from '../_invoice/Failure';
import { InvoiceInfoRow } from '../_invoice/InvoiceFormRow';
import { InvoiceTag } from '../_invoice/InvoiceLogCard';
import { kindOf } from '../_invoice/kinds';
import { EmailSheet } from './EmailSheet';

const sound = like<InvoiceRecord>({ invoiceOrderNo: '', invoiceTitle: '', userTakeEmail: '' });
const soundOrder = like<InvoiceRecord['orders'][number]>({ no: '' });

const read = (sent: unknown) => {
  const record = sound(sent);
  return (
    record && {
      ...record,
      orders: listIn(record.orders, soundOrder) ?? [],
      imgList: listIn(record.imgList, like<string>('')) ?? [],
    }
  );
};

/** One invoice: how it stands, what it says, and what the customer can do about it. */
export default class InvoiceLogDetailPage extends Page<
  RouteParams['/pages/invoice/invoice_log_detail/index']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly record = this.answerTo(requestLogDetail, read);
  @observable accessor showModal = false;

  override componentDidMount() {
    this.setTitle(() => this.texts('invoice').invoice_detail_title);
    this.onCustomerChange(() => this.showSheet(false));
    // It is made out within moments.
    this.every(5000, () => {
      const { data, isLoading } = this.record;
      if (data && !Object.values(InvoiceStatus).includes(data.status as 1) && !isLoading) {
        void this.record.reload();
      }
    });
  }

  override componentDidShow() {
    void this.record.load({ invoiceOrderNo: this.params.no ?? '' });
  }

  @action private showSheet = (isShown: boolean) => {
    this.showModal = isShown;
  };

  private openPdf = ({ imgList }: InvoiceRecord) => {
    if (imgList.length) void previewImage({ urls: imgList, currentUrl: imgList[0] });
  };

  private gotoInvoiceOrders = ({ orders }: InvoiceRecord) => {
    InvoiceInProgress.invoiceOrders = orders;
    Navigator.to(routes.invoiceLogOrders);
  };

  /** The form begins with what the invoice says. */
  private reapplyInput = (record: InvoiceRecord) => {
    const { userInvoiceType, invoiceTitle, userTakeEmail, orderCount, taxNumber } = record;
    const { invoiceOrderNo, orders } = record;
    Object.assign(InvoiceInProgress, {
      hadOpenInvoiceData: { userInvoiceType, invoiceTitle, userTakeEmail, orderCount, taxNumber },
      openInvoicemoreData: {
        invoiceAddress: record.address,
        phone: record.userTakeMobile,
        bank: record.bank,
        bankAccount: record.bankCardNumber,
      },
      openInvoiceData: { orderNoA: orders.map(({ no }) => no), orderType: record.invoiceOrderType },
    });
    Navigator.to(url(routes.invoiceOpen, { goal: 'reapply', invoiceOrderNo }));
  };

  private renderFoot(record: InvoiceRecord) {
    const texts = this.texts('invoice');
    const { errorType } = record;
    if (!Object.values(InvoiceErrorType).includes(errorType as 1)) return null;
    return (
      <Foot>
        {errorType === InvoiceErrorType.email && (
          <Button text={texts.invoice_change_email ?? ''} onPress={() => this.showSheet(true)} />
        )}
        {errorType === InvoiceErrorType.service && (
          <CustomerServiceButton>
            <Button text={texts.invoice_service_text ?? ''} />
          </CustomerServiceButton>
        )}
        {errorType === InvoiceErrorType.details && (
          <Button
            text={texts.invoice_log_change_invoice_info ?? ''}
            onPress={() => this.reapplyInput(record)}
          />
        )}
      </Foot>
    );
  }

  private renderRecord(record: InvoiceRecord) {
    const texts = this.texts('invoice');
    const { status, invoiceCount, orderCount, pdfUrl } = record;
    const isCompany = record.userInvoiceType !== titleKind.person;
    const remarks = status === InvoiceStatus.failed ? record.remarks : undefined;
    const hasPictures = record.imgList.length > 0;
    const facts = [
      [isCompany ? texts.invoice_company_name : texts.invoice_title_name, record.invoiceTitle],
      [texts.invoice_company_taxnum, divisionArrayfour(record.taxNumber)],
      [texts.invoice_payment, money(record.orderTotalMoney, 'CNY')],
      [texts.invoice_apply_invoice_time, record.createdAt],
      [texts.invoice_phone_number, record.userTakeMobile],
      ...(isCompany
        ? [
            [texts.invoice_address, record.address],
            [texts.invoice_bank, record.bank],
            [texts.invoice_bank_card, record.bankCardNumber],
          ]
        : []),
    ];
    return (
      <>
        <Blocks>
          <Tappable disabled={!hasPictures} style={styles.row} onPress={() => this.openPdf(record)}>
            <View style={styles.name}>
              <Text style={textStyles.item}>{texts[kindOf(record.invoiceOrderType)]}</Text>
              <InvoiceTag />
            </View>
            <Text style={styles.state}>{record.statusChineseExplanation}</Text>
            {hasPictures && <Icon src="/img/common/a_arrow.png" style={styles.arrow} />}
          </Tappable>
          <Failure text={remarks} />
          <Block title={texts.invoice_info}>
            {facts.map(([name, value]) => (
              <InvoiceInfoRow key={name} menuTitle={name} content={value} />
            ))}
          </Block>
          <Tappable style={styles.row} onPress={() => this.gotoInvoiceOrders(record)}>
            <Text style={[textStyles.text, styles.name]}>
              {LangStore.template(texts.invoice_log_invoices_orders, { invoiceCount, orderCount })}
            </Text>
            <Text style={textStyles.note}>{texts.invoice_check_xianggua_order}</Text>
            <Icon src="/img/common/a_arrow.png" style={styles.arrow} />
          </Tappable>
          <Block title={texts.invoice_receive_info}>
            <InvoiceInfoRow menuTitle={texts.invoice_email} content={record.userTakeEmail} />
            {!!pdfUrl && (
              <TextLink
                text={texts.invoice_open_pdf}
                href={url(routes.serviceProtocol, {
                  path: pdfUrl,
                  title: texts.invoice_ordinary_invoice,
                })}
              />
            )}
          </Block>
        </Blocks>
        {this.renderFoot(record)}
        {this.showModal && (
          <EmailSheet
            invoiceOrderNo={record.invoiceOrderNo}
            status={status}
            remarks={remarks}
            onClose={() => this.showSheet(false)}
            onSent={() => {
              this.showSheet(false);
              void this.record.reload();
            }}
          />
        )}
      </>
    );
  }

  render() {
    return (
      <Answered answer={this.record} loginForce>
        {(record) => this.renderRecord(record)}
      </Answered>
    );
  }
}

const styles = createStyles({
  row: {
    minHeight: 60,
    paddingVertical: 12,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    backgroundColor: '#fff',
  },
  name: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  state: { ...type.label, color: colors.link },
  arrow: { width: 12, height: 12 },
});
