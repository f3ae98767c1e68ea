import {
  type BatchInvoiceDetail,
  type CardInvoiceOrder,
  type InvoiceOrderEntry,
  type InvoicePreview,
  type InvoiceRecord,
  type InvoiceRecordSummary,
  InvoiceStatus,
  type MartInvoiceOrder,
  titleKind,
} from '#/api/records/invoice';
import { type Call, cdnOf } from '../../routes';
import { sumOf } from '../sums';
import { bySeller, errorOf, type Invoice, statusOf } from './invoices';
import type { Purchase } from './purchases';
import { pagesOf } from './sheet';
import { explanations, postage, remarks } from './wordings';

// How the app reads invoices, and what they are for. Amounts are in yuan there.

const yuan = (fen: number) => fen / 100;

type Reader = Pick<Call, 'say' | 'localTime' | 'origin'>;

export const orderEntry = (
  { say, localTime }: Reader,
  { id, no, name, amount, at }: Purchase,
): InvoiceOrderEntry => ({
  id,
  no,
  shopName: say(name),
  payment: yuan(amount),
  createdAt: localTime(at),
  reason: '',
});

export const cardEntry = (
  { say, localTime }: Reader,
  { id, no, name, amount, at }: Purchase,
): CardInvoiceOrder => ({
  orderId: id,
  name: say(name),
  orderNo: no,
  totalFee: yuan(amount),
  createdAt: localTime(at),
});

const picturesOf = (reader: Reader, { goods }: Purchase) =>
  goods.flatMap(({ picture }) => (picture ? [new URL(picture, `${cdnOf(reader)}/img/`).href] : []));

export const martEntry = (reader: Reader, purchase: Purchase): MartInvoiceOrder => ({
  orderId: purchase.id,
  orderNo: purchase.no,
  totalFee: yuan(purchase.amount),
  createdAt: reader.localTime(purchase.at),
  totalQuantity: sumOf(purchase.goods, ({ quantity }) => quantity),
  itemInfoList: picturesOf(reader, purchase).map((thumbnail) => ({ thumbnail })),
});

/** "Freshly made drinks × 3"; what was paid to have goods sent stays when they go back. */
function goodsLines({ say }: Reader, purchases: readonly Purchase[]) {
  const pieces = new Map<string, number>();
  for (const { name, quantity } of purchases.flatMap(({ goods }) => goods)) {
    pieces.set(say(name), (pieces.get(say(name)) ?? 0) + quantity);
  }
  if (!pieces.size) return [say(postage)];
  return [...pieces].map(([name, quantity]) => `${name} × ${quantity}`);
}

export function previewOf(reader: Reader, purchases: readonly Purchase[]): InvoicePreview {
  const parts = bySeller(purchases);
  return {
    count: parts.length,
    totalMoney: yuan(sumOf(purchases, ({ amount }) => amount)),
    details: parts.map(({ seller, purchases: own, amount }) => ({
      goods: goodsLines(reader, own),
      title: reader.say(seller.name),
      money: yuan(amount),
    })),
  };
}

/** As they stood when the invoice was made out. */
const purchasesOn = ({ papers }: Invoice, now: readonly Purchase[]) =>
  papers.length ? papers.flatMap(({ purchases }) => purchases) : now;

export const summaryOf = (
  { say, localTime }: Reader,
  invoice: Invoice,
  purchases: readonly Purchase[],
): InvoiceRecordSummary => ({
  invoiceOrderNo: invoice.no,
  createdAt: localTime(invoice.askedAt),
  invoiceOrderType: invoice.kind,
  statusChineseExplanation: say(explanations[invoice.state]),
  orderTotalMoney: yuan(sumOf(purchasesOn(invoice, purchases), ({ amount }) => amount)),
  orderCount: invoice.orderNos.length,
});

const remarkOf = ({ say }: Reader, { state, trouble }: Invoice) =>
  state === 'failed' && trouble ? say(remarks[trouble]) : '';

export function invoiceRecord(
  reader: Reader,
  invoice: Invoice,
  purchases: readonly Purchase[],
): InvoiceRecord {
  const { title, papers } = invoice;
  const root = `${reader.origin}/api/invoices`;
  return {
    ...summaryOf(reader, invoice, purchases),
    invoiceTitle: title.name,
    taxNumber: title.taxNumber,
    userInvoiceType: title.isCompany ? titleKind.company : titleKind.person,
    invoiceCount: papers.length || bySeller(purchases).length,
    status: statusOf(invoice),
    errorType: errorOf(invoice),
    remarks: remarkOf(reader, invoice),
    userTakeEmail: title.email,
    userTakeMobile: title.phone,
    address: title.address,
    bank: title.bank,
    bankCardNumber: title.account,
    pdfUrl: papers.length ? `${root}/${papers.map(({ key }) => key).join()}.pdf` : undefined,
    orders: purchasesOn(invoice, purchases).map((purchase) => orderEntry(reader, purchase)),
    imgList: papers.flatMap((paper) =>
      Array.from(
        { length: pagesOf(paper) },
        (_, page) => `${root}/${paper.key}.png?page=${page + 1}`,
      ),
    ),
  };
}

export function detailOf(
  reader: Reader,
  invoice: Invoice,
  purchases: readonly Purchase[],
): BatchInvoiceDetail {
  const { title } = invoice;
  const summary = summaryOf(reader, invoice, purchases);
  return {
    // Whoever hasn't allowed it yet can go back to the messenger.
    status: invoice.state === 'unconfirmed' ? InvoiceStatus.failed : statusOf(invoice),
    statusChineseExplanation: summary.statusChineseExplanation,
    remarks: remarkOf(reader, invoice),
    invoiceTitle: title.name,
    taxNumber: title.taxNumber,
    orderTotalMoney: summary.orderTotalMoney,
    createdAt: summary.createdAt,
    bank: title.bank,
    bankCardNumber: title.account,
    address: title.address,
    orders: purchasesOn(invoice, purchases).map((purchase) => ({
      no: purchase.no,
      createdAt: reader.localTime(purchase.at),
      payment: yuan(purchase.amount),
      shopName: reader.say(purchase.name),
      item: picturesOf(reader, purchase).map((url) => ({ images: [{ url }] })),
    })),
  };
}
