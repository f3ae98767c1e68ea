import { action, observable, observableRef } from 'mobx';
import { Text } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { scanCode } from '#/adapter/qrcode';
import { asksForLogin } from '#/api/client';
import { sacnCodeOrder } from '#/api/order';
import { requestType, scannedOrder } from '#/api/records/invoice';
import { logInAndGoOn } from '#/components/login/askLogin';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { EmptyList } from '#/kit/EmptyList';
import { PagedList } from '#/kit/PagedList';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { InvoiceInProgress } from '#/store/invoiceInProgress';
import { ChoiceFoot } from '../_invoice/ChoiceFoot';
import { Chosen } from '../_invoice/Chosen';
import { InvoiceOrderRow, ReasonTag } from '../_invoice/InvoiceOrderRow';
import { InvoiceScanTipModal } from './InvoiceScanTipModal';
import { InvoiceTabSelect } from './InvoiceTabSelect';
import { MartInvoiceOrderRow } from './MartInvoiceOrderRow';
import { kindBy, type ListedOrder, type Model, model, ordersToInvoice } from './orders';

/** Orders with or without an invoice, to choose those for a new one. */
export default class OrderInvoiceListPage extends Page<
  RouteParams['/pages/invoice/order_invoice_list/index']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly kind = kindBy(this.params.type);
  @observable accessor modaStatus: Model = model.canopen;
  @observableRef accessor list = ordersToInvoice(this.kind, model.canopen);
  @observable accessor showScanModal = false;
  @observableRef private accessor chosen = new Chosen<ListedOrder>();

  override componentDidMount() {
    const titles = {
      [requestType.teaOrder]: 'invoice_shop_order_open',
      [requestType.mart]: 'invoice_mart_order_open_invoice',
      [requestType.giftCard]: 'invoice_li_order_open',
      [requestType.memberCard]: 'invoice_member_open',
    } as const;
    this.setTitle(() => this.texts('invoice')[titles[this.kind]]);
    this.onCustomerChange(() => {
      this.chosen.chooseAll([]);
      void this.list.restart();
    });
    this.takes('invoiceAsked', () => void this.refresh());
  }

  override componentDidShow() {
    void this.refresh();
    const scanned = AppEvents.getInstance().inspirationParam;
    if (typeof scanned === 'string') void this.scanCodeBindOrder(scanned);
  }

  /** Orders invoiced meanwhile disappear from the list, and from the choice. */
  private refresh = () => this.chosen.refresh(this.list);

  @action private choose = (status: Model) => {
    if (status === this.modaStatus) return;
    this.modaStatus = status;
    this.list = ordersToInvoice(this.kind, status);
    this.chosen = new Chosen();
    void this.list.refresh();
  };

  @action private showScan = (isShown: boolean) => {
    this.showScanModal = isShown;
  };

  private scan = async () => {
    const text = await scanCode();
    this.showScan(false);
    if (text) await this.scanCodeBindOrder(text);
  };

  /** Adds an order from the shop's till to the customer's account, and opens the invoice form. */
  private async scanCodeBindOrder(scanned: string): Promise<void> {
    const texts = this.texts('invoice');
    const { code, msg, data } = await waiting(
      this.texts('common').common_loading,
      sacnCodeOrder({ url: scanned }),
    );
    if (asksForLogin(code)) {
      return logInAndGoOn(this.user, () => this.scanCodeBindOrder(scanned));
    }
    if (code !== 0) return tell(msg || texts.take_toast_scan_bindError);
    if (data?.type || !data?.order_no || !this.isInView) return;
    InvoiceInProgress.openInvoiceData = { orderNoA: [data.order_no], orderType: scannedOrder };
    InvoiceInProgress.successRoute = '1';
    Navigator.to(routes.invoiceOpen);
  }

  private next = () => {
    InvoiceInProgress.openInvoiceData = { orderNoA: this.chosen.nos, orderType: this.kind };
    Navigator.to(routes.invoiceOpen);
  };

  private row = (order: ListedOrder) => {
    const choice = this.modaStatus === model.canopen && {
      isChoosed: this.chosen.has(order),
      onChange: (isChosen: boolean) => this.chosen.choose(order, isChosen),
    };
    if (order.goods) return <MartInvoiceOrderRow order={order} {...choice} />;
    const tag = this.modaStatus === model.banopen && <ReasonTag reason={order.reason} />;
    return <InvoiceOrderRow order={order} {...choice} tag={tag} />;
  };

  render() {
    const texts = this.texts('invoice');
    const { list, modaStatus, kind } = this;
    const lists = [
      { name: texts.invoice_can_open_order, model: model.canopen },
      { name: texts.invoice_had_open, model: model.hadopen },
      { name: texts.invoice_no_can_open, model: model.banopen },
    ];
    const isOffered = modaStatus === model.canopen;
    return (
      <LoginWrapper
        loginForce
        // Other failures are shown in the list, so that they don't cover the rest of the page.
        resMainData={list.needsLogin ? list.obstacle : undefined}
        onReLoad={() => this.refresh()}
      >
        <InvoiceTabSelect
          lists={this.params.type === 'order' ? lists : lists.slice(0, 2)}
          current={modaStatus}
          onChoose={this.choose}
          onClickScan={() => this.showScan(true)}
        />
        <PagedList
          key={modaStatus}
          testID={modaStatus}
          list={list}
          renderItem={this.row}
          empty={
            <EmptyList
              picture="/img/invoice/no_order_list.png"
              text={texts.invoice_temporary_no_order}
            />
          }
          end={
            isOffered && kind === requestType.memberCard ? (
              <Text style={styles.hint}>{texts.invoice_order_early_warm}</Text>
            ) : undefined
          }
        />
        {isOffered && list.records.length > 0 && (
          <ChoiceFoot orders={list.records} chosen={this.chosen} onNext={this.next} />
        )}
        {this.showScanModal && (
          <InvoiceScanTipModal onScan={this.scan} onClose={() => this.showScan(false)} />
        )}
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  hint: { ...type.note, paddingVertical: 20, paddingHorizontal: 16, textAlign: 'center' },
});
