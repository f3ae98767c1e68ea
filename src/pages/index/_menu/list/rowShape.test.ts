import type { ProductActivity } from '#/api/records/activity';
import type { MenuProductRow } from '#/rules/menu/menuData';
import { row } from '#/testing/goods';
import { rowShape } from './rowShape';

const label = (name: string, type = 0) => ({ id: 1, type, name });
const member = { labels: [label('会员价')], discount_price: '18.4', price: '23' };
const offer = { product_activity_info: '会员8折', activity_ids: [1] };
const discount: ProductActivity = {
  id: 1,
  type: 2,
  activity_name: '会员8折',
  discount_fee: 0.8,
  product_ids: [12],
};
const set = { is_combo_product: true };
const wordy = { description: 'Whole strawberries crushed to order under cheese' };
const texts = {
  index_select_spec: '选规格',
  combo_meal_make_combo: '选套餐',
  combo_meal_not_on_sale: '不在供应时段',
  combo_meal_price_from: '起',
  index_unInclude_tax_price: '不含税',
  index_sold_out: '已售罄',
};
const setting = { currency: 1, texts, shownTax: 'inShop' as const, textScale: 1 };
const japan = { shownTax: 'none', currency: 6 };
const untaxed = { un_include_tax_price: 600, price: '660' };
const long = { name: 'Grapefruit and mango cheese foam' };

test.each<
  [
    what: string,
    row: Partial<MenuProductRow>,
    setting: object,
    name: number,
    lines: number,
    height: number,
  ]
>([
  ['as high as its picture', {}, {}, 1, 1, 90],
  ['a long description takes two lines', wordy, {}, 1, 2, 90],
  [
    'also below an offer, in the line of the labels',
    { ...member, ...offer, ...wordy },
    {},
    1,
    2,
    108,
  ],
  ['a long name', long, {}, 2, 1, 90],
  ['a note on the tax below the price', { ...wordy, ...untaxed }, japan, 1, 2, 105],
  ['words that need more', { ...long, ...member }, {}, 2, 1, 111],
  ['a label without words takes no line', { labels: [label('', 2)] }, {}, 1, 1, 90],
  [
    'a member price with a condition has a line of its own',
    member,
    { discount: { ...discount, lower_pay: '45' } },
    1,
    1,
    108,
  ],
  ['a long price stands above the other', member, { currency: 2 }, 1, 1, 108],
  [
    'that a set isn’t sold now stands below a long price',
    { ...set, price: '138.25+' },
    { currency: 2 },
    1,
    1,
    103,
  ],
  [
    'there is room beside a short one',
    { ...set, price: '7.65+' },
    {
      currency: 4,
      textScale: 1.15,
      texts: { combo_meal_not_on_sale: 'Not on now', combo_meal_price_from: '+' },
    },
    1,
    1,
    90,
  ],
  ['large texts, most of them below the picture', {}, { textScale: 1.3 }, 1, 1, 126],
  ['very large ones', wordy, { textScale: 2 }, 1, 3, 229],
  [
    'a Japanese description can end a line within a phrase',
    { description: '塩漬け桜といちご果肉、新鮮なミルク' },
    { textScale: 2 },
    1,
    2,
    195,
  ],
  [
    'a button that has no room beside a very large price',
    { ...set, price: '138.25+' },
    { textScale: 2 },
    1,
    1,
    221,
  ],
])('a row of the menu: %s', (_, change, more, name, lines, height) => {
  const shape = rowShape(row(change), { ...setting, ...more });
  expect([shape.name, shape.description, Math.round(shape.height)]).toEqual([name, lines, height]);
});

test('a drink whose price is unknown doesn’t look free', () => {
  expect(rowShape(row({ price: '' }), setting).price).toMatchObject({ before: '' });
});

test.each<[terms: Partial<ProductActivity>, now: string | undefined, offer: string]>([
  [{ lower_pay: '45' }, undefined, '满￥45享￥18.4'],
  [{ lower_count: 2 }, undefined, '会员价商品满2件享￥18.4'],
  [{ lower_count: 2, lower_pay: 45 }, undefined, '会员价商品满2件，满￥45享￥18.4'],
  [{ lower_count: 1, lower_pay: '23' }, '￥18.4', ''],
])('with the terms %j, the price is what one drink alone costs', (terms, now, offer) => {
  const shape = rowShape(row(member), { ...setting, discount: { ...discount, ...terms } });
  expect([shape.price.now, shape.price.before, shape.offer.text]).toEqual([now, '￥23', offer]);
});
