/*
 * Turns invoices and purchases into the records that the app reads, from single order entries and
 * a preview to the full record and the detail of an invoice. The reader supplies language, local
 * time and origin, and money is divided from fen to yuan as a record is built. invoiceRecord
 * starts from summaryOf and detailOf takes three of its fields, so their totals and state texts
 * agree. Once an invoice has papers, its total and orders come from the purchases stored in them;
 * until then the purchases passed in count.
 */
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
import { type Wording, words } from '../../wording';
import { sumOf } from '../sums';
import {
  bySeller,
  errorOf,
  type Invoice,
  type InvoiceState,
  statusOf,
  type Trouble,
} from './invoices';
import type { Purchase } from './purchases';
import { pagesOf } from './sheet';
import { postage } from './wordings';

// Records of invoices and purchases, as the app reads them. Amounts are in yuan.

const explanations: Record<InvoiceState, Wording> = {
  unconfirmed: words('待授权', '待授權', 'Waiting for your OK', '許可待ち'),
  asked: words('开票中', '開立中', 'On its way', '発行中'),
  issued: words('已开票', '已開立', 'Issued', '発行済み'),
  failed: words('开票失败', '開立失敗', 'Failed', '発行できませんでした'),
  takenBack: words('已作废', '已作廢', 'No longer valid', '無効'),
};

/**
 * The Record type makes the compiler ask for a text here whenever a new Trouble is added.
 */
const remarks: Record<Trouble, Wording> = {
  email: words(
    '发票无法送达您填写的邮箱，请修改邮箱地址',
    '發票無法送達您填寫的電郵，請更改電郵地址',
    "We couldn't reach this email address. Please change it",
    'このアドレスに送信できませんでした。アドレスを変更してください',
  ),
  details: words(
    '公司名称与税号不一致，请修改后重新提交',
    '公司名稱與稅號不符，請修改後重新提交',
    "The company name doesn't match the tax number. Please change your details",
    '会社名と税番号が一致しません。内容を変更してもう一度申請してください',
  ),
  service: words(
    '开票系统暂时无法处理，请联系客服',
    '開立系統暫時無法處理，請聯絡客服',
    "We can't issue this invoice right now. Please contact us",
    '現在発行できません。お問い合わせください',
  ),
};

/**
 * Sums are taken in fen and divided last, because adding fractions of a yuan would gather rounding
 * errors. 3250 fen become 32.5, a number without padded decimals.
 */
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

/**
 * Goods without a picture are left out, so the list can be shorter than the goods. The slash at
 * the end of the base is needed: without it, URL would replace `img` with the picture's name
 * instead of adding to it.
 */
const picturesOf = (reader: Reader, { goods }: Purchase) =>
  goods.flatMap(({ picture }) => (picture ? [new URL(picture, `${cdnOf(reader)}/img/`).href] : []));

/**
 * `totalQuantity` counts pieces, also of goods without a picture: lines of 2 and 1 give 3, even if
 * just one thumbnail is listed.
 */
export const martEntry = (reader: Reader, purchase: Purchase): MartInvoiceOrder => ({
  orderId: purchase.id,
  orderNo: purchase.no,
  totalFee: yuan(purchase.amount),
  createdAt: reader.localTime(purchase.at),
  totalQuantity: sumOf(purchase.goods, ({ quantity }) => quantity),
  itemInfoList: picturesOf(reader, purchase).map((thumbnail) => ({ thumbnail })),
});

/** Texts like "Freshly made drinks x3". If all goods were refunded, only shipping is left. */
function goodsLines({ say }: Reader, purchases: readonly Purchase[]) {
  // Keyed by the text in the reader's language, so equal names from different purchases are
  // counted together: 2 and 1 become one line with x3. A Map keeps the order in which the names
  // first appear.
  const pieces = new Map<string, number>();
  for (const { name, quantity } of purchases.flatMap(({ goods }) => goods)) {
    pieces.set(say(name), (pieces.get(say(name)) ?? 0) + quantity);
  }
  if (!pieces.size) return [say(postage)];
  return [...pieces].map(([name, quantity]) => `${name} x${quantity}`);
}

/**
 * `count` is the number of sellers and not of orders. With 3200 fen at one seller and 1800 at
 * another, it is 2, `totalMoney` is 50, and the details show 32 and 18.
 */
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

/** The purchases as they were when the invoice was issued. */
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

/**
 * Empty for a trouble that is still noted on an invoice in another state, and for a failure
 * without a trouble.
 */
const remarkOf = ({ say }: Reader, { state, trouble }: Invoice) =>
  state === 'failed' && trouble ? say(remarks[trouble]) : '';

export function invoiceRecord(
  reader: Reader,
  invoice: Invoice,
  purchases: readonly Purchase[],
): InvoiceRecord {
  const { title, papers } = invoice;
  const root = `${reader.origin}/api/invoices`;
  // Without papers, `invoiceCount` falls back to one invoice per seller and there is no PDF link.
  // With papers, one link covers them all, so the keys `a` and `b` give `a,b.pdf`. Pictures are
  // listed page by page, counted from 1: a paper with 9 purchases has two, as a page holds 8.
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
  // The explanation goes by the invoice's own state, so an unconfirmed one still says that it is
  // waiting, although its `status` below is that of a failed one.
  const summary = summaryOf(reader, invoice, purchases);
  return {
    // As a failed one, it offers the way back to the messenger, where the customer can permit it.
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
