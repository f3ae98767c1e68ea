import { action, observable } from 'mobx';
import { Text, View } from 'react-native';
import { previewImage } from '#/adapter/imageUtil';
import { money } from '#/adapter/money';
import { NativeTools } from '#/adapter/nativeTools';
import { Navigator } from '#/adapter/navigate';
import { offerSettings, requestSavePermission } from '#/adapter/permissions';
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
import { ActionSheet } from '#/kit/ActionSheet';
import { Block } from '#/kit/Block';
import { Blocks } from '#/kit/Blocks';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { divisionArrayfour } from '#/rules/invoice/form';
import { InvoiceInProgress } from '#/store/invoiceInProgress';
import { commonTexts } from '#/texts/common';
import { invoiceTexts } from '#/texts/invoice';
import { Failure } from '../_invoice/Failure';
import { InvoiceInfoRow } from '../_invoice/InvoiceFormRow';
import { InvoiceTag } from '../_invoice/InvoiceLogCard';
import { kindOf } from '../_invoice/kinds';
import { includedText } from '../_invoice/orderCount';
import { EmailSheet } from './EmailSheet';

/** Invoice with its state and details, and a button to fix what went wrong. */
export default class InvoiceLogDetailPage extends Page<
  RouteParams['/pages/invoice/invoice_log_detail/index']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly record = this.answerTo(requestLogDetail);
  @observable accessor showModal = false;
  /** Text in the email sheet; kept when the sheet is closed. */
  @observable accessor emailAgain = '';
  /** Picture that the customer pressed long, to save it to the album. */
  @observable accessor heldPicture = '';

  override componentDidMount() {
    this.setTitle(() => this.texts('invoice').invoice_detail_title);
    this.takes('invoiceAsked', () => void this.record.reload());
    this.onCustomerChange(() => {
      this.showSheet(false);
      this.inputEmailAgain('');
    });
  }

  override componentDidShow() {
    void this.record.load({ invoiceOrderNo: this.params.no ?? '' });
  }

  @action private showSheet = (isShown: boolean) => {
    this.showModal = isShown;
  };

  @action private inputEmailAgain = (email: string) => {
    this.emailAgain = email;
  };

  @action private holdPicture = (picture: string) => {
    this.heldPicture = picture;
  };

  private openPdf = ({ imgList: urls }: InvoiceRecord) =>
    void previewImage({ urls, currentUrl: urls[0], onHold: this.holdPicture });

  private saveImgRn = async () => {
    const picture = this.heldPicture;
    this.holdPicture('');
    if (!(await requestSavePermission())) return offerSettings(commonTexts.noAlbum);
    // `saveImage` shows the result itself.
    await NativeTools.saveImage(picture).catch(() => {});
  };

  private gotoInvoiceOrders = ({ orders }: InvoiceRecord) => {
    InvoiceInProgress.invoiceOrders = orders;
    Navigator.to(routes.invoiceLogOrders);
  };

  /** Opens the form with the details of the failed invoice. */
  private reapplyInput = (record: InvoiceRecord) => {
    const { userInvoiceType, invoiceTitle, userTakeEmail, taxNumber } = record;
    const { invoiceOrderNo, invoiceOrderType: orderType, userTakeMobile: phone } = record;
    InvoiceInProgress.hadOpenInvoiceData = {
      userInvoiceType,
      invoiceTitle,
      userTakeEmail,
      taxNumber,
      phone,
    };
    // Invoices for persons have no company details.
    if (userInvoiceType !== titleKind.person) {
      const { address: invoiceAddress, bank, bankCardNumber: bankAccount } = record;
      InvoiceInProgress.openInvoicemoreData = { invoiceAddress, phone, bank, bankAccount };
    }
    const orderNoA = record.orders.map(({ no }) => no);
    InvoiceInProgress.openInvoiceData = { orderNoA, orderType };
    Navigator.to(url(routes.invoiceOpen, { goal: 'reapply', invoiceOrderNo }));
  };

  /** Button for the error of a failed invoice. */
  private renderAction(record: InvoiceRecord) {
    const texts = this.texts('invoice');
    switch (record.errorType) {
      case InvoiceErrorType.email:
        return <Button text={texts.invoice_change_email} onPress={() => this.showSheet(true)} />;
      case InvoiceErrorType.service:
        return (
          <CustomerServiceButton>
            <Button text={texts.invoice_service_text} />
          </CustomerServiceButton>
        );
      case InvoiceErrorType.details:
        return (
          <Button
            text={texts.invoice_log_change_invoice_info}
            onPress={() => this.reapplyInput(record)}
          />
        );
      default:
        return null;
    }
  }

  private renderRecord(record: InvoiceRecord) {
    const texts = this.texts('invoice');
    const { status, invoiceCount, orders } = record;
    const orderCount = record.orderCount || orders.length;
    const isCompany = record.userInvoiceType !== titleKind.person;
    const remarks = status === InvoiceStatus.failed ? record.remarks : undefined;
    const isMade = status === InvoiceStatus.issued || status === InvoiceStatus.takenBack;
    const action = this.renderAction(record);
    const facts = [
      [isCompany ? texts.invoice_company_name : texts.invoice_title_name, record.invoiceTitle],
      [texts.invoice_company_taxnum, divisionArrayfour(record.taxNumber)],
      [texts.invoice_payment, money(record.orderTotalMoney, 'CNY', 'cents')],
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
          <Tappable
            disabled={!record.imgList.length}
            style={styles.row}
            onPress={() => this.openPdf(record)}
          >
            <View style={styles.name}>
              <Text style={textStyles.item}>{texts[kindOf(record.invoiceOrderType)]}</Text>
              <InvoiceTag />
            </View>
            <Text style={styles.state}>{record.statusChineseExplanation}</Text>
            {isMade && <Icon src="/img/common/a_arrow.png" style={styles.arrow} />}
          </Tappable>
          <Failure text={remarks} />
          <Block title={texts.invoice_info}>
            {facts.map(([name, value]) => (
              <InvoiceInfoRow key={name} menuTitle={name} content={value} />
            ))}
          </Block>
          <Tappable style={styles.row} onPress={() => this.gotoInvoiceOrders(record)}>
            <View style={styles.orders}>
              <Text style={textStyles.text}>
                {invoiceCount
                  ? LangStore.template(texts.invoice_log_invoices_orders, {
                      invoiceCount,
                      orderCount,
                    })
                  : includedText(texts, orderCount)}
              </Text>
              <Text style={textStyles.note}>{record.createdAt}</Text>
            </View>
            <Text style={textStyles.note}>{texts.invoice_check_xianggua_order}</Text>
            <Icon src="/img/common/a_arrow.png" style={styles.arrow} />
          </Tappable>
          {!!record.userTakeEmail && (
            <Block title={texts.invoice_receive_info}>
              <InvoiceInfoRow menuTitle={texts.invoice_email} content={record.userTakeEmail} />
            </Block>
          )}
        </Blocks>
        {action && <Foot>{action}</Foot>}
        {this.showModal && (
          <EmailSheet
            record={record}
            remarks={remarks}
            email={this.emailAgain}
            onChangeEmail={this.inputEmailAgain}
            onClose={() => this.showSheet(false)}
            onSent={() => {
              this.showSheet(false);
              void this.record.reload();
            }}
          />
        )}
        {!!this.heldPicture && (
          <ActionSheet
            visible
            buttons={[invoiceTexts.savePicture]}
            onItemClick={() => void this.saveImgRn()}
            onSpaceClick={() => this.holdPicture('')}
            onCancelClick={() => this.holdPicture('')}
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
  orders: { flex: 1, gap: 2 },
  state: { ...type.label, color: colors.link },
  arrow: { width: 12, height: 12 },
});
