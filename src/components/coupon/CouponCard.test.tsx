import { fireEvent, screen } from '@testing-library/react-native';
import type { CouponRecord } from '#/api/records/coupon';
import { stores } from '#/store/registry';
import { show } from '#/testing/render';
import { Coupon_State, CouponCard } from './CouponCard';

const coupon: Partial<CouponRecord> = {
  name: 'Tea time',
  threshold: 'For all drinks',
  discountText: '5',
  discountUnit: '$',
  unitIndex: 1,
  period_start: '2026.12.01',
  period_end: '2026.12.31',
  interval_time: 1,
  status: 1,
  lock: false,
  time_gray: 1,
};

const textOf = (node: unknown): string =>
  typeof node === 'string'
    ? node
    : Array.isArray(node)
      ? node.map(textOf).join('')
      : textOf((node as { children?: unknown } | null)?.children ?? '');

test.each<[Partial<CouponRecord>, shown: string, missing?: string]>([
  [{}, '$5'],
  [{ unitIndex: 0 }, '5$'],
  [{ unitIndex: 2 }, '5', '$'],
  [{}, '2026.12.01-2026.12.31'],
  [{ period_start: '2026.12.31' }, 'Only on 2026.12.31', '-'],
  [{ period_start: undefined }, 'Until 2026.12.31', '-'],
  [{ unuse_text: 'Only for delivery' }, 'Only for delivery', 'For all drinks'],
  [{ interval_time: '14:00-17:30' }, 'Only valid 14:00-17:30'],
  [{ interval_time: '14:00-17:30', usable: true }, 'For all drinks', '14:00'],
  [{ interval_time: '14-17', unuse_text: 'Only valid 14-17' }, 'Only valid 14-17', '17Only'],
  [{ interval_time: '1' }, 'For all drinks', 'Only valid'],
  [{ interval_time: undefined }, 'For all drinks', 'Only valid'],
  [{ type_num: 5 }, 'Your drinks are made first'],
  [{ tab: 1 }, 'NEW'],
  [{ tab: 1, lock: undefined }, 'Tea time', 'NEW'],
  [{ tab: 1, status: 2 }, 'Tea time', 'NEW'],
])('of %j the card shows "%s"', async (more, shown, missing = 'undefined') => {
  const { toJSON, unmount } = await show(<CouponCard coupon={{ ...coupon, ...more }} />);
  const text = textOf(toJSON());
  expect(text).toContain(shown);
  expect(text).not.toContain(missing);
  unmount();
});

test('in a Japanese shop, yuan can’t be taken for yen', async () => {
  stores.shoppingBagStore.shop = { id: 101, currency: 6 };
  const inYuan = { ...coupon, discountUnit: '￥', threshold: 'Orders from ￥60' };
  const { toJSON, unmount } = await show(<CouponCard coupon={inYuan} />);
  expect(textOf(toJSON())).toMatch(/Orders from CN￥60.*CN￥5/);
  unmount();
  stores.shoppingBagStore.shop = {};
});

test.each<[Partial<CouponRecord>, string, picture: string, meaning: string]>([
  [{}, 'en-US', '', ''],
  [{ lock: true, time_gray: 0 }, 'zh-CN', 'vouhcer_img_freezen.png', '已冻结'],
  [{ lock: true }, 'zh-HK', 'vouhcer_img_freezen_hk.png', '已凍結'],
  [{ time_gray: 0 }, 'zh-HK', 'voucher_img_time_limit_hk.png', '未到可用時段'],
  [{ time_gray: 0 }, 'en-US', 'voucher_img_time_limit_en.png', 'Not valid now'],
  [{ status: 2, lock: true }, 'zh-HK', 'vouhcer_img_used.png', '已使用'],
  [{ status: 2 }, 'ja-JP', 'vouhcer_img_used_en.png', '使用済み'],
  [{ status: 3 }, 'zh-CN', 'voucher_img_valid.png', '已过期'],
])('%j is stamped in %s: %s', async (more, language, picture, meaning) => {
  stores.user.setLang(language);
  const { toJSON, unmount } = await show(<CouponCard coupon={{ ...coupon, ...more }} />, language);
  expect(JSON.stringify(toJSON()).match(/memberme_(\w+\.png)/)?.[1] ?? '').toBe(picture);
  if (meaning) expect(screen.getByLabelText(meaning)).toBeOnTheScreen();
  unmount();
});

test('only the list of usable coupons warns of their expiry, and the link is separate from the card', async () => {
  stores.user.setLang('en-US');
  const taps: string[] = [];
  const card = (state?: Coupon_State) => (
    <CouponCard
      coupon={{ ...coupon, soon_expire: true }}
      state={state}
      onTapAction={() => taps.push('card')}
      checkUsageAction={() => taps.push('usage')}
    />
  );
  const { rerender } = await show(card(Coupon_State.USABLE));
  expect(screen.getByText('Ends soon')).toBeOnTheScreen();
  fireEvent.press(screen.getByText('Terms'));
  fireEvent.press(screen.getByText('Tea time'));
  expect(taps).toEqual(['usage', 'card']);
  rerender(card(Coupon_State.USED));
  expect(screen.queryByText('Ends soon')).toBeNull();
});
