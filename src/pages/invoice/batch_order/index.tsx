import { tell } from '#/adapter/feedback';
import { fetchInvoiceOrders } from '#/api/invoice';
import type { BatchInvoiceOrder } from '#/api/records/invoice';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import type { RouteParams } from '#/config/routes';
import { EmptyList } from '#/kit/EmptyList';
import { PagedList } from '#/kit/PagedList';
import { PagedRecords } from '#/kit/PagedRecords';
import { Page } from '#/pages/Page';
import { ChoiceFoot } from '../_invoice/ChoiceFoot';
import { Chosen } from '../_invoice/Chosen';
import { InvoiceOrderRow } from '../_invoice/InvoiceOrderRow';
import { InvoicePresenter } from '../_invoice/invoicePresenter';

/** Orders that fit on one invoice. */
const maxOrders = 20;

/** Orders of one company, to choose those for an invoice. */
export default class BatchInvoiceOrderPage extends Page<
  RouteParams['/pages/invoice/batch_order/index']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly list = new PagedRecords<BatchInvoiceOrder>(
    async (page, size) => {
      const { companyId } = this.params;
      if (!companyId) return { code: 0, data: { records: [], pages: 0 } };
      return fetchInvoiceOrders(page, size, companyId);
    },
    ({ no }) => no,
  );
  private readonly chosen = new Chosen<BatchInvoiceOrder>();

  override componentDidMount() {
    this.setTitle(() => this.texts('invoice').invoice_batch_title);
    this.onCustomerChange(() => {
      this.chosen.chooseAll([]);
      void this.list.restart();
    });
  }

  override componentDidShow() {
    void this.refresh();
  }

  /** Orders invoiced meanwhile disappear from the list, and from the choice. */
  private refresh = () => this.chosen.refresh(this.list);

  private next = async () => {
    const { nos, total, count } = this.chosen;
    if (count > maxOrders) return tell(this.texts('invoice').invoice_max_20);
    await InvoicePresenter.openInvoice({ orderNumbers: nos.join(','), orderTotalMoney: total });
    if (this.isInView) await this.refresh();
  };

  render() {
    const { list, chosen } = this;
    const { invoice_no_order } = this.texts('invoice');
    return (
      <LoginWrapper resMainData={list.obstacle} onReLoad={() => this.refresh()}>
        <PagedList
          list={list}
          renderItem={(order) => (
            <InvoiceOrderRow
              isBatch
              order={order}
              isChoosed={chosen.has(order)}
              onChange={(isChosen) => chosen.choose(order, isChosen)}
            />
          )}
          empty={<EmptyList picture="/img/order/default_img_noorder.png" text={invoice_no_order} />}
        />
        {list.records.length > 0 && (
          <ChoiceFoot
            isBatch
            orders={list.records}
            chosen={chosen}
            onNext={() => void this.next()}
          />
        )}
      </LoginWrapper>
    );
  }
}
