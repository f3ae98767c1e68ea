import { observer } from 'mobx-react-lite';
import { LangStore } from '#/lang/langStore';
import { useLang } from '#/store/context';
import { invoiceTexts } from '#/texts/invoice';
import { GoodsPictures } from '../_invoice/GoodsPictures';
import { type Choosable, InvoiceOrderRow } from '../_invoice/InvoiceOrderRow';
import type { ListedOrder } from './orders';

/** Department store order with pictures of its goods. */
export const MartInvoiceOrderRow = observer(
  ({ order, ...choice }: Choosable & { order: ListedOrder }) => {
    const texts = useLang('invoice');
    const { pictures = [], quantity: totalQuantity = 0 } = order.goods ?? {};
    const pieces = LangStore.template(texts.invoice_orders_mart_all, { totalQuantity });
    return (
      <InvoiceOrderRow
        {...choice}
        order={{ ...order, shopName: texts.invoice_mart ?? '' }}
        // After all goods were returned, only the shipping costs remain.
        note={totalQuantity ? pieces : pictures.length ? undefined : invoiceTexts.postage}
      >
        <GoodsPictures pictures={pictures} moreFrom={5} />
      </InvoiceOrderRow>
    );
  },
);
