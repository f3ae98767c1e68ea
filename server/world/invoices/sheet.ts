import { clockIn } from '../shops/places';
import { sumOf } from '../sums';
import type { Invoice, Paper } from './invoices';
import type { Kind, Purchase } from './purchases';

// What stands on an invoice, and where. It is drawn as a picture for the app and as a document for the mail.

interface Text {
  text: string;
  x: number;
  /** Of the line that the letters stand on. */
  y: number;
  size: number;
  color: string;
  isBold?: boolean;
  /** From which side `x` is reached. */
  side?: 'left' | 'right' | 'middle';
}

interface Rule {
  from: readonly [x: number, y: number];
  to: readonly [x: number, y: number];
}

export interface Sheet {
  texts: Text[];
  rules: Rule[];
}

export const size = { width: 760, height: 540 };
const edge = 36;
const right = size.width - edge;
const ink = '#343434';
const quiet = '#8c7a63';
export const ruleColor = '#c9a77c';

/** What the tax office calls it, and its rate in per cent; cards are taxed when they pay for something. */
const kinds: Record<Kind, readonly [name: string, rate: number]> = {
  1: ['餐饮服务', 6],
  2: ['餐饮服务', 6],
  3: ['日用百货', 13],
  4: ['预付卡销售', 0],
  5: ['会员服务', 6],
};

const yuan = (fen: number) => (fen / 100).toFixed(2);
const untaxed = (fen: number, rate: number) => Math.round(fen / (1 + rate / 100));
const dayOf = (at: number) => clockIn('CN', at).toISOString().slice(0, 10);

const perPage = 9;
const columns = { item: edge + 12, no: 196, day: 400, rate: 530, net: 620, tax: right - 12 };

function page(
  { no, issuedAt, seller, amount, purchases }: Paper,
  { title, kind, state }: Pick<Invoice, 'title' | 'kind' | 'state'>,
  rows: readonly Purchase[],
  [number, count]: readonly [number: number, count: number],
): Sheet {
  const texts: Text[] = [];
  const rules: Rule[] = [];
  const write = (text: string, x: number, y: number, look: Partial<Text> = {}) =>
    texts.push({ text, x, y, size: 13, color: ink, ...look });
  const rule = (y: number) => rules.push({ from: [edge, y], to: [right, y] });
  const [item, rate] = kinds[kind];
  const net = sumOf(purchases, (one) => untaxed(one.amount, rate));

  write('电子发票（普通发票）', size.width / 2, 56, {
    size: 24,
    isBold: true,
    color: quiet,
    side: 'middle',
  });
  if (state === 'takenBack') {
    write('已作废', edge, 56, { size: 22, isBold: true, color: '#c0392b' });
  }
  write(`发票号码：${no}`, right, 84, { size: 12, side: 'right' });
  write(`开票日期：${dayOf(issuedAt)}`, right, 102, { size: 12, side: 'right' });

  rule(116);
  const half = size.width / 2 + 12;
  rules.push({ from: [size.width / 2, 116], to: [size.width / 2, 196] });
  for (const [x, party, name, taxNumber] of [
    [edge + 12, '购买方', title.name, title.taxNumber],
    [half, '销售方', seller.name['zh-CN'], seller.taxNumber],
  ] as const) {
    write(party, x, 136, { size: 11, color: quiet });
    write(`名称：${name}`, x, 158);
    if (taxNumber) write(`统一社会信用代码：${taxNumber}`, x, 180, { size: 12 });
  }

  rule(196);
  const head = { size: 11, color: quiet };
  write('项目', columns.item, 216, head);
  write('订单编号', columns.no, 216, head);
  write('下单日期', columns.day, 216, head);
  write('税率', columns.rate, 216, { ...head, side: 'right' });
  write('金额', columns.net, 216, { ...head, side: 'right' });
  write('税额', columns.tax, 216, { ...head, side: 'right' });
  rows.forEach((one, index) => {
    const y = 240 + index * 21;
    const value = untaxed(one.amount, rate);
    const small = { size: 12 };
    write(`*${item}*`, columns.item, y, small);
    write(one.no, columns.no, y, small);
    write(dayOf(one.at), columns.day, y, small);
    write(rate ? `${rate}%` : '不征税', columns.rate, y, { ...small, side: 'right' });
    write(yuan(value), columns.net, y, { ...small, side: 'right' });
    write(rate ? yuan(one.amount - value) : '—', columns.tax, y, { ...small, side: 'right' });
  });

  rule(436);
  write('合计', columns.item, 458);
  write(`￥${yuan(net)}`, columns.net, 458, { side: 'right' });
  write(rate ? `￥${yuan(amount - net)}` : '—', columns.tax, 458, { side: 'right' });
  rule(470);
  write('价税合计', columns.item, 494, { isBold: true });
  write(`￥${yuan(amount)}`, columns.tax, 494, { size: 17, isBold: true, side: 'right' });
  rule(508);
  if (count > 1) {
    write(`第 ${number} 页，共 ${count} 页`, right, 526, { size: 11, color: quiet, side: 'right' });
  }
  return { texts, rules };
}

export const pagesOf = ({ purchases }: Pick<Paper, 'purchases'>) =>
  Math.ceil(purchases.length / perPage);

export function sheetsOf(paper: Paper, invoice: Pick<Invoice, 'title' | 'kind' | 'state'>) {
  const count = pagesOf(paper);
  return Array.from({ length: count }, (_, index) =>
    page(paper, invoice, paper.purchases.slice(index * perPage, (index + 1) * perPage), [
      index + 1,
      count,
    ]),
  );
}
