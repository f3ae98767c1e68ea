import { dayInChina } from '../shops/places';
import { sumOf, yuan } from '../sums';
import type { Invoice, Paper } from './invoices';
import type { Kind, Purchase } from './purchases';

// Layout of an invoice, both for the picture in the app and for the PDF in the mail.

interface Text {
  text: string;
  x: number;
  /** Position of the baseline. */
  y: number;
  size: number;
  color: string;
  isBold?: boolean;
  /** Which side of the text `x` refers to. */
  side?: 'left' | 'right' | 'middle';
  /** Space for a text that may be long. It is wrapped, and made smaller if necessary. */
  room?: { width: number; height: number };
}

interface Rule {
  from: readonly [x: number, y: number];
  to: readonly [x: number, y: number];
}

export interface Sheet {
  texts: Text[];
  rules: Rule[];
}

export const size = { width: 760, height: 600 };
const edge = 36;
const right = size.width - edge;
const ink = '#343434';
const quiet = '#8c7a63';
export const ruleColor = '#c9a77c';

/** Name for the tax office, and tax rate in per cent. Gift cards are taxed when they are spent. */
const kinds: Record<Kind, readonly [name: string, rate: number]> = {
  1: ['餐饮服务', 6],
  2: ['餐饮服务', 6],
  3: ['日用百货', 13],
  4: ['预付卡销售', 0],
  5: ['会员服务', 6],
};

const untaxed = (fen: number, rate: number) => Math.round(fen / (1 + rate / 100));

/** Splits a text into the lines to draw. */
export function linesOf(text: Text, widthOf: (part: string, size: number) => number): Text[] {
  const { room } = text;
  if (!room) return [text];
  // Lines break between words, and beside any Chinese character.
  const words = text.text.match(/[!-\u2044]{1,20} ?|./gsu) ?? [];
  for (let size = text.size; ; size -= 1) {
    const lines = [''];
    for (const word of words) {
      const longer = lines.at(-1) + word;
      if (widthOf(longer.trimEnd(), size) <= room.width) lines[lines.length - 1] = longer;
      else lines.push(word);
    }
    const height = size * 1.2;
    if (lines.length * height <= room.height || size < 5) {
      return lines.map((line, index) => ({
        ...text,
        text: line,
        size,
        y: text.y + index * height,
      }));
    }
  }
}

const partyWidth = size.width / 2 - edge - 20;
/** Whether a text of average letters needs more than one line. */
const isLong = (text: string) => text.replace(/[ -\u2044]{2}/g, '-').length > 23;

const perPage = 8;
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
  write(`开票日期：${dayInChina(issuedAt)}`, right, 102, { size: 12, side: 'right' });

  rule(116);
  const half = size.width / 2;
  const party = (x: number, role: string, facts: readonly (readonly string[])[]) => {
    write(role, x, 136, { size: 11, color: quiet });
    let y = 158;
    for (const [name, ...said] of facts) {
      if (!said.some(Boolean)) continue;
      const text = `${name}：${said.filter(Boolean).join(' ')}`;
      const height = isLong(text) ? 38 : 22;
      write(text, x, y, { room: { width: partyWidth, height: height - 6 } });
      y += height;
    }
    return y;
  };
  const taxNumber = '统一社会信用代码';
  const buyer = party(edge + 12, '购买方', [
    ['名称', title.name],
    [taxNumber, title.taxNumber],
    ...(title.isCompany
      ? [
          ['地址、电话', title.address, title.phone],
          ['开户行及账号', title.bank, title.account],
        ]
      : []),
  ]);
  const top = Math.max(
    buyer,
    party(half + 12, '销售方', [
      ['名称', seller.name['zh-CN']],
      [taxNumber, seller.taxNumber],
    ]),
  );
  rules.push({ from: [half, 116], to: [half, top - 6] });

  rule(top - 6);
  const head = { size: 11, color: quiet };
  const headY = top + 14;
  write('项目', columns.item, headY, head);
  write('订单编号', columns.no, headY, head);
  write('下单日期', columns.day, headY, head);
  write('税率', columns.rate, headY, { ...head, side: 'right' });
  write('金额', columns.net, headY, { ...head, side: 'right' });
  write('税额', columns.tax, headY, { ...head, side: 'right' });
  rows.forEach((one, index) => {
    const y = headY + 22 + index * 20;
    const value = untaxed(one.amount, rate);
    const small = { size: 12 };
    write(`*${item}*`, columns.item, y, small);
    write(one.no, columns.no, y, small);
    write(dayInChina(one.at), columns.day, y, small);
    write(rate ? `${rate}%` : '不征税', columns.rate, y, { ...small, side: 'right' });
    write(yuan(value), columns.net, y, { ...small, side: 'right' });
    write(rate ? yuan(one.amount - value) : '—', columns.tax, y, { ...small, side: 'right' });
  });

  rule(496);
  write('合计', columns.item, 518);
  write(`￥${yuan(net)}`, columns.net, 518, { side: 'right' });
  write(rate ? `￥${yuan(amount - net)}` : '—', columns.tax, 518, { side: 'right' });
  rule(530);
  write('价税合计', columns.item, 554, { isBold: true });
  write(`￥${yuan(amount)}`, columns.tax, 554, { size: 17, isBold: true, side: 'right' });
  rule(568);
  if (count > 1) {
    write(`第${number}页，共${count}页`, right, 586, { size: 11, color: quiet, side: 'right' });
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
