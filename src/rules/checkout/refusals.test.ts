import type { ShortStock } from '#/api/records/checkout';
import { LangStore } from '#/lang/langStore';
import type { Prompt } from './constants';
import { orderRefusal } from './refusals';

const refused = (code: number | string, shortStock?: ShortStock[]) => {
  const texts = LangStore.getLang('', 'settlement');
  return orderRefusal({ code, msg: 'Peach tea', shortStock }, texts);
};

const short = [
  { skuName: 'Peach tea', stock: 0 },
  { skuName: 'Oolong', stock: 2 },
];

const soldOut = 'Some items are out of stock. Please choose again';

test.each<
  [code: number | string, says: string, leads?: Omit<Prompt, 'modal'>, short?: ShortStock[]]
>([
  [1135, 'Peach tea', { confirm: 'menu' }],
  [1111, 'Peach tea', { confirm: 'menu' }],
  [1303, 'Peach tea'],
  [1159, 'Sorry about that. Go back to the menu and check out again', { confirm: 'menu' }],
  ['1201', 'The shop is closed. Please choose another one', { confirm: 'chooseShop' }],
  [1212, "The shop is busy and can't take new orders. Please try again later"],
  [
    1242,
    "This shop can't make your drinks right now. Choose something else or another shop",
    { confirm: 'chooseShop', cancel: 'menu' },
  ],
  [1304, 'The shop or its menu has changed. Please order again', { confirm: 'menu' }],
  [1307, soldOut, { confirm: 'menu' }],
  [1151, soldOut, { confirm: 'menu' }],
  [1151, soldOut, { confirm: 'menu' }, []],
  [
    1151,
    'Peach tea is sold out\nOolong has only 2 left\nPlease choose again',
    { confirm: 'menu' },
    short,
  ],
  [1150, "These can't be booked ahead: Peach tea", { confirm: 'reloadPeriods' }],
  [1152, 'That time is fully booked. Choose another time or shop', { confirm: 'otherShop' }],
  [1153, "This shop isn't taking bookings right now. Try another shop", { confirm: 'otherShop' }],
  [1154, 'That time has passed. Please choose another', { confirm: 'reloadPeriods' }],
  [
    10303,
    'Some items have changed. Please empty your bag and choose again',
    { confirm: 'clearBag' },
  ],
  [2814, "We couldn't place your order. Please check out again"],
])('code %s', async (code, says, leads = {}, shortStock) => {
  await LangStore.setLang('en-US');
  const { modal, ...led } = refused(code, shortStock) as Prompt;
  expect([modal.content, led]).toEqual([says, leads]);
});

test('refusals shown as toasts', async () => {
  await LangStore.setLang('en-US');
  expect([600, 1102, 1109].map((code) => refused(code))).toEqual([
    { toast: 'No connection. Please check your network' },
    { toast: "We couldn't place your order. Please check it and try again" },
    { toast: "Sorry, we can't deliver to that address yet" },
  ]);
});
