/*
 * Lays out invoices for buyers with short and very long names, and checks that the buyer's details
 * keep all their text and stay left of the middle. sheetsOf builds the sheet, and linesOf wraps
 * its texts with an estimated letter width.
 */
import { trade } from './sellers';
import { linesOf, sheetsOf } from './sheet';

/** Chinese characters are as wide as they are high, others about half as wide. */
const widthOf = (text: string, size: number) =>
  [...text].reduce((sum, letter) => sum + (letter < '\u2045' ? size / 2 : size), 0);

test.each([
  '好茶',
  '深圳市好茶'.repeat(12),
  'Research & Development <Tea> '.repeat(5),
  'W'.repeat(140),
])('long company details fit on their side of the invoice (%s)', (name) => {
  const said = { address: '海德二道451号', phone: '0755-1234', bank: '好银行', account: '4000' };
  const title = { name, taxNumber: '91440300MA5ABCDE1X', isCompany: true, email: '', ...said };
  const paper = { no: '1', key: '', issuedAt: 0, seller: trade, purchases: [], amount: 0 };
  // Holds just the fields that the layout reads. One purchase is needed, since a paper without any
  // has no pages.
  const one = { no: '1', at: 0, amount: 3200 } as never;
  const [sheet] = sheetsOf({ ...paper, purchases: [one] }, { title, kind: 1, state: 'issued' });
  // The line between buyer and seller is the only vertical one, so both its ends share their x.
  const [middle = 0] = sheet?.rules.find(({ from, to }) => from[0] === to[0])?.from ?? [];
  const own = (sheet?.texts ?? []).filter(({ x, room }) => room && x < middle);
  const lines = own.map((text) => linesOf(text, widthOf));
  expect(lines.map((parts) => parts.map(({ text }) => text).join(''))).toEqual([
    `名称：${name}`,
    `统一社会信用代码：${title.taxNumber}`,
    `地址、电话：${said.address} ${said.phone}`,
    `开户行及账号：${said.bank} ${said.account}`,
  ]);
  const ends = lines.flat().map(({ text, x, size }) => x + widthOf(text.trimEnd(), size));
  expect(Math.max(...ends)).toBeLessThan(middle);
});
