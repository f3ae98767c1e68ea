import { renderToStaticMarkup } from 'react-dom/server';
import { phone } from '#/platform/phone';
import { LangStore } from './langStore';
import {
  amountSentence,
  dayText,
  discountText,
  inYuan,
  listText,
  marked,
  restToPay,
  together,
  variantText,
} from './phrases';
import { contactText, receiverText } from './receiver';
import { wholeWords } from './wholeWords';
import { wholeWords as inBrowsers } from './wholeWords.web';

test.each([
  ['zh-CN', ['8.5折', '5月12日', '茶、茶、茶', '38.50元']],
  ['zh-HK', ['8.5折', '5月12日', '茶、茶、茶', '38.50元']],
  ['en-US', ['15% off', 'May 12', '茶, 茶, 茶', '38.50 yuan']],
  ['ja-JP', ['15%オフ', '5月12日', '茶、茶、茶', '38.50元']],
])('discounts, days, lists and amounts in %s', async (lang, phrases) => {
  await LangStore.setLang(lang);
  const day = new Date(2026, 4, 12);
  const list = listText(['茶', '茶', '茶']);
  expect([discountText(8.5), dayText(day), list, inYuan('38.50')]).toEqual(phrases);
  expect([listText([]), listText(['茶'])]).toEqual(['', '茶']);
});

test('a variant of goods is described by its options', async () => {
  const option = (keyName: string, valName: string) => ({ keyId: 1, valId: 1, keyName, valName });
  const skuInfoNames = [option('Colour', 'White'), option('Size', 'L')];
  await LangStore.setLang('en-US');
  expect(variantText({ skuInfoNames })).toBe('Colour: White, Size: L');
});

test('lines end between Japanese words only, and not before the last letter', async () => {
  await LangStore.setLang('ja-JP');
  const drawn = (text: string) =>
    renderToStaticMarkup(inBrowsers(text)).replace(/<\/?span[^>]*>/g, '');
  expect(drawn('チーズフルーツティー')).toBe('チーズ<wbr/>フルーツ<wbr/>ティー');
  expect(drawn('会員デードリンク券')).toBe('会員<wbr/>デー<wbr/>ドリンク券');
  expect(drawn('1杯購入')).toBe('1杯<wbr/>購入');
  expect(drawn('Nebbix会員（500ml）')).toBe('Nebbix<wbr/>会員（500ml）');
  await LangStore.setLang('en-US');
  expect(inBrowsers('Cheese fruit teas')).toBe('Cheese fruit teas');
});

test.each([
  ['ふたりの午後ティー', 'ふたりの 午後 ティー'],
  ['お得なセット', 'お得な セット'],
  ['ドラゴンフルーツチーズティー', 'ドラゴン フルーツ チーズ ティー'],
  ['ほうじ茶ラテ', 'ほうじ茶 ラテ'],
  ['さくらいちごミルクティー', 'さくらいちご ミルク ティー'],
  ['会員デードリンク券', '会員 デー ドリンク券'],
  ['経験値2倍', '経験値 2倍'],
])('on phones, lines of "%s" end between words, too', async (text, words) => {
  await LangStore.setLang('ja-JP');
  // Letters that aren't joined to the next one.
  const drawn = String(wholeWords(text, true)).replace(/([^\u2060])(?=[^\u2060])/gu, '$1 ');
  expect(drawn.replaceAll('\u2060', '')).toBe(words);
  expect(wholeWords(text)).toBe(text);
});

test.each([
  [{ name: 'Li', sex: 'female', phone: '138' }, 'Ms Li 138'],
  [{ name: '李悦', phone: '138' }, 'Mr 李悦 138'],
  [{ phone: '138' }, '138'],
  [{ name: 'Li' }, 'Mr Li'],
  [{}, ''],
])('unknown details of a recipient are left out: %j', async (receiver, words) => {
  await LangStore.setLang('en-US');
  expect(receiverText(receiver)).toBe(words);
});

test('recipients are addressed as usual in their language', async () => {
  const receiver = { name: '佐藤花子', sex: 'female', phone: '090' };
  await LangStore.setLang('ja-JP');
  expect([receiverText(receiver), contactText('佐藤花子')]).toEqual([
    '佐藤花子様 090',
    '佐藤花子様',
  ]);
  await LangStore.setLang('zh-CN');
  expect([receiverText(receiver), contactText('佐藤花子')]).toEqual([
    '佐藤花子(女士) 090',
    '佐藤花子',
  ]);
  await LangStore.setLang('en-US');
});

test('pieces are joined with a space only between Latin letters and digits', () => {
  expect(together('订单', 1)).toBe('订单1');
  expect(together('Order', 1)).toBe('Order 1');
  expect([together('Saved', '￥5'), together('已优惠', '￥5')]).toEqual(['Saved ￥5', '已优惠￥5']);
  expect(together('海岸公园店', 'delivers to you')).toBe('海岸公园店 delivers to you');
  expect(together('Agree to', marked('rules', 'the rules'))).toBe(
    'Agree to <#>{"mark":"rules"}=>the rules<#>',
  );
  expect(together(1, 'order(s)', undefined, ', ', 0, 'free cup(s)')).toBe('1 order, 0 free cups');
  expect(together('Selected:', marked('count', '2'), 'order(s)')).toBe(
    'Selected: <#>{"mark":"count"}=>2<#> orders',
  );
});

test.each([
  ['zh-CN', '您好，李 12:30(尽快)'],
  ['en-US', 'Hi 李 12:30 (soon)'],
])('names and brackets beside pieces in %s', async (lang, words) => {
  await LangStore.setLang(lang);
  const [hello, soon] = lang === 'zh-CN' ? ['您好，', '(尽快)'] : ['Hi', '(soon)'];
  expect([together(hello, '李'), together('12:30', soon)].join(' ')).toBe(words);
});

test.each([
  ['CNY', 'CN', '满￥1254起送', '还需支付￥5.5'],
  ['CNY', 'JP', '满CN￥1254起送', '还需支付CN￥5.5'],
  ['SGD', 'CN', '满$1,254.00起送', '还需支付$5.50'],
  ['HKD', 'CN', '满HKD1,254起送', '还需支付HKD5.5'],
])(
  'amounts stand in their sentence with the sign of the shop: %s on a phone of %s',
  async (currency, localeCountry, least, rest) => {
    phone.set({ localeCountry });
    await LangStore.setLang('zh-CN');
    expect(amountSentence('满￥<@total@>起送', { total: 1254 }, currency)).toBe(least);
    const unit = least.replace('满￥1254', '满1254元');
    expect(amountSentence('满<@total@>元起送', { total: 1254 }, currency)).toBe(unit);
    expect(amountSentence('满HKD<@total@>起送', { total: 80 }, 'HKD')).toBe('满HKD80起送');
    expect(restToPay(5.5, currency)).toBe(rest);
    expect(inYuan(5.5)).toBe('5.50元');
    phone.reset();
  },
);
