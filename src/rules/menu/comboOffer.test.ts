import { comboOffer } from './comboOffer';

const shop = {
  shop: {
    appointable: true,
    business_time_list: [{ type: 1 as const, openAt: '10:00', closeAt: '22:00' }],
  },
  shopIsInService: true,
  shopClosedAndSupportAppoint: false,
  shopIsBusy: false,
  shopIsBusyButForPreMade: false,
  shopIsClosingForNight: false,
};
const combo = { on_sale_time: true, is_enable: 1 as const, current_time: '2026-05-04 22:00:00' };
const later = { ...combo, on_sale_time: false, appointable: true };
const shut = { shopIsInService: false };
const closed = { ...shut, shopClosedAndSupportAppoint: true };

const open = { isOpen: true, isBookable: false };
const booked = { isOpen: true, isBookable: true };
const no = { isOpen: false, isBookable: false };

test.each([
  ['now', combo, {}, open],
  ['never when sold out', { ...combo, is_enable: 0 as const }, {}, { ...no, obstacle: 'noStock' }],
  [
    'never outside its hours, which is told even if it is sold out, too',
    { ...combo, on_sale_time: false, is_enable: 0 as const },
    {},
    { ...no, obstacle: 'notOnSale' },
  ],
  ['not in a busy shop', combo, { ...shut, shopIsBusy: true }, no],
  ['not in a shop that is closing', combo, { ...shut, shopIsClosingForNight: true }, no],
  ['not if it needs preparation', combo, { ...shut, shopIsBusyButForPreMade: true }, no],
  ['for later, outside its hours', later, {}, booked],
  ['for later, in a closed shop', { ...combo, appointable: true }, closed, booked],
  [
    'not for later in a shop that takes no such orders',
    later,
    { shop: { appointable: false } },
    { ...no, obstacle: 'notOnSale' },
  ],
  ['for later until pickup ends', { ...later, appointment_type: 2 }, {}, booked],
  [
    'not for later after pickup',
    { ...later, appointment_type: 2, current_time: '2026-05-04 22:00:01' },
    {},
    { ...no, obstacle: 'notOnSale' },
  ],
  [
    'for later before pickup ends after midnight',
    { ...later, appointment_type: 2 },
    {
      shop: {
        appointable: true,
        business_time_list: [{ type: 1 as const, openAt: '17:00', closeAt: '02:00' }],
      },
    },
    booked,
  ],
  [
    'not for later during pickup hours that nobody knows',
    { ...later, appointment_type: 2 },
    {
      shop: {
        appointable: true,
        business_time_list: [{ type: 1 as const, openAt: '', closeAt: '' }],
      },
    },
    { ...no, obstacle: 'notOnSale' },
  ],
  [
    'for later only after pickup',
    { ...later, appointment_type: 3, current_time: '2026-05-04 22:00:01' },
    {},
    booked,
  ],
])('a combo meal is sold %s', (_, set, state, offer) => {
  expect(comboOffer(set, { ...shop, ...state }, false)).toEqual(offer);
});

test('a busy shop still sells a combo meal of pre-made products', () => {
  const busy = { ...shop, ...shut, shopIsBusyButForPreMade: true };
  expect(comboOffer(combo, busy, true)).toEqual(open);
});
