import { runInAction } from 'mobx';
import type { OpeningPeriod, ShopRecord } from '#/api/records/shop';
import { LangStore } from '#/lang/langStore';
import { generateBusinessTimeTip } from '#/rules/shop/businessTime';
import { getShopState, ShopState } from '#/rules/shop/shopState';
import { settled } from '#/testing/setup';
import { CurrentShopStore } from './currentShop';

const { Others, OutOfService, ComingSoon, Busy, BusySupportPreMade } = ShopState;
const { TakeawayBusy, InService, SupportTakeaway, SupportAppointment, OnlyTakeaway } = ShopState;

const open = { id: 1, is_enable: true, is_open: true, is_actived: true };
const delivers = { ...open, support_takeaway: true, takeaway_status: 1 as const };
const closed = { ...open, is_actived: false };
const busy = { ...closed, is_busy: true };
const onlyPreMade = { ...busy, is_support_premade: true };

test.each<[what: string, shop: Partial<ShopRecord>, pickup: ShopState, delivery?: ShopState]>([
  ['no shop', {}, Others],
  ['disabled, whatever else it says', { ...delivers, is_enable: false }, Others],
  [
    'opens soon, even when it takes bookings',
    { ...closed, is_open: false, appointable: true },
    ComingSoon,
  ],
  ['open', open, InService],
  ['delivers', delivers, SupportTakeaway],
  ['too busy to deliver', { ...delivers, takeaway_status: 0 }, TakeawayBusy],
  ['delivery status missing', { ...delivers, takeaway_status: undefined }, InService],
  ['only delivers', { ...delivers, only_takeaway: true }, OnlyTakeaway],
  [
    'only delivers, and is too busy',
    { ...delivers, only_takeaway: true, takeaway_status: 0 },
    Busy,
  ],
  ['busy', busy, Busy],
  ['busy, except for pre-made products', onlyPreMade, BusySupportPreMade],
  [
    'only delivers, busy except for pre-made products',
    { ...onlyPreMade, support_takeaway: true, only_takeaway: true },
    OnlyTakeaway,
    BusySupportPreMade,
  ],
  ['closed', closed, OutOfService],
  ['closed, takes bookings', { ...closed, appointable: true }, SupportAppointment],
])('%s', (_, shop, pickup, delivery = pickup) => {
  expect([getShopState(shop, 0), getShopState(shop, 1), getShopState(shop)]).toEqual([
    pickup,
    delivery,
    delivery,
  ]);
});

test.each<[where: string, shop: Partial<ShopRecord>, isOverseas: boolean]>([
  ['Shenzhen', { country_code: '156', city_code: '156440300' }, false],
  ['Hong Kong', { country_code: '156', city_code: '1852' }, true],
  ['Macau', { country_code: '156', city_code: '1853' }, true],
  ['Singapore', { country_code: '702', city_code: '65' }, true],
])('a shop in %s, and whether it is abroad', (_, shop, isOverseas) => {
  const place = new CurrentShopStore();
  runInAction(() => {
    place.shop = { id: 1, ...shop };
  });
  expect([place.isOverseasShop, place.sellsMallGoods]).toEqual([isOverseas, !isOverseas]);
});

describe('opening hours', () => {
  const days = [1, 2, 3, 4, 5, 6, 7] as const;
  const on = (
    openDay: OpeningPeriod['openDay'],
    closeDay = openDay,
    openAt = '10:00',
    closeAt = '22:00',
  ) => ({ openDay, closeDay, openAt, closeAt });
  const hours = { openAt: '10:00', closeAt: '22:00' };
  const before = 'Opening hours: ';
  const after = ' See you soon';

  beforeEach(async () => {
    await LangStore.setLang('en-US', false);
    await settled();
  });

  test.each<[what: string, periods: OpeningPeriod[], lines: string[]]>([
    ['the same every day', days.map((day) => on(day)), [before, '10:00-22:00', after]],
    ['one period', [on(1, 5)], [before, 'Mon–Fri 10:00-22:00', after]],
    ['no days', [hours], [before, '10:00-22:00', after]],
    ['no last day', [{ ...hours, openDay: 3 }], [before, 'Wed 10:00-22:00', after]],
    ['two alike', [on(1), on(5)], [before, 'Mon-Fri 10:00-22:00', after]],
    ['two alike without days', [hours, hours], [before, '10:00-22:00', after]],
    [
      'weekends differ',
      [on(1, 5, '08:00'), on(6, 7, '09:00', '23:00')],
      [before, 'Mon–Fri 08:00-22:00 ', 'Sat–Sun 09:00-23:00 ', after],
    ],
    [
      'too many to tell',
      days.slice(0, 4).map((day) => on(day)),
      ['Hours vary by day. See the shop info'],
    ],
  ])('%s', (_, periods, lines) => expect(generateBusinessTimeTip(periods)).toEqual(lines));

  test.each([
    ['Mon–Fri 10:00-22:00', [on(1, 5)]],
    // Phones would show a line break at the end as an empty line.
    ['10:00-22:00', days.map((day) => on(day))],
  ])('in one line: %s', (words, periods) => {
    expect(generateBusinessTimeTip(periods, false)).toEqual([before + words]);
  });
});
