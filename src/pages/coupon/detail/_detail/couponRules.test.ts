import { type CouponDetail, couponDetailIn } from '#/api/records/coupon';
import { LangStore } from '#/lang/langStore';
import { couponSections } from './couponRules';

const coupon: CouponDetail = {
  id: 1,
  codeId: 'ZC1',
  name: 'Tea time',
  threshold: '',
  discountText: '5',
  discountUnit: '$',
  period_start: '2026.12.01',
  period_end: '2026.12.31',
  interval_time: 1,
  status: 1,
  time_gray: 1,
  type_num: 0,
  shop_limit: 1,
  product_limit: 1,
  use_limit: 0,
};
const [pickup, delivery] = ['Valid for pickup only', 'Valid for delivery only'];

test.each<[Partial<CouponDetail>, title: string, rules: string[] | undefined]>([
  [{}, 'Shops', ['All Zolvea shops in the region that issued it']],
  [{ region: 'HK' }, 'Shops', ['All Zolvea shops in Hong Kong']],
  [{ shop_limit: 'Only in Futian' }, 'Shops', ['Only in Futian']],
  [{ shop_limit: ['Dongmen', 'Coast Park'] }, 'Shops', ['Dongmen, Coast Park']],
  [{ interval_time: '1' }, 'When you can use it', ['Any time the shop is open, until it expires']],
  [{ interval_time: '14:00-17:30' }, 'When you can use it', ['14:00-17:30']],
  [{}, 'Products', ['All drinks']],
  [{ type_num: 4 }, 'Products', ['All freshly made drinks']],
  [{ type_num: 3 }, 'Products', undefined],
  [{ type_num: 2, product_limit: ['Peach', 'Muscat'] }, 'Products', ['Peach', 'Muscat']],
  [
    { type_num: 2, product_limit: ['Peach', 'Muscat'], use_limit: 1 },
    'Terms of use',
    [
      'Choose this coupon at checkout',
      'Valid for: Peach, Muscat',
      pickup,
      'You can also show your member code when ordering in the shop',
    ],
  ],
  [
    { type_num: 2, category_limit: 'Fruit teas', use_limit: 2 },
    'Terms of use',
    ['Choose this coupon at checkout', 'Valid for: Fruit teas', delivery],
  ],
  [{ price_limit: 'Up to $20', type_num: 2 }, 'Price limit', ['Up to $20']],
  [{ price_limit: 'Up to $20', type_num: 4 }, 'Price limit', undefined],
  [{ app_id: '100003' }, 'Where you can use it', ['Zolvea Store']],
])('with %j the section "%s" contains %j', async (change, title, rules) => {
  await LangStore.setLang('en-US');
  const read = couponDetailIn({ ...coupon, ...change }) ?? coupon;
  const sections = couponSections(read, LangStore.getLang('en-US', 'coupon'));
  expect(sections.find((section) => section.title === title)?.rules).toEqual(rules);
});

test.each([
  ['Member day free drink', 2, true],
  ['Member day free drink', 4, false],
  ['Tea time', 2, false],
])('the notes for "%s" of type %i mention toppings: %s', async (name, type_num, isMentioned) => {
  await LangStore.setLang('en-US');
  const sections = couponSections(
    { ...coupon, name, type_num },
    LangStore.getLang('en-US', 'coupon'),
  );
  const notes = sections.find(({ title }) => title === 'Please note')?.rules.join();
  expect(notes?.includes('toppings')).toBe(isMentioned);
});
