import { act, fireEvent, screen } from '@testing-library/react-native';
import { routes } from '#/config/routes';
import { navigateTo, reLaunch, switchTab } from '#/framework/stack';
import { phone } from '#/platform/phone';
import { isProduct } from '#/rules/bag/records';
import { holdAgainstMenu } from '#/store/bag/presentMenu';
import { stores } from '#/store/registry';
import { signOut } from '#/testing/customer';
import { standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import { fill, inView, later, openForNewMember } from '#/testing/wholeApp';

const { shoppingBagStore: bags } = stores;

const closest = '/api/service-portal/vip/grayapi/v2/user/closest/shop';

const slowly = (path: string, delay: number) =>
  standIn().switches.answer({ path, delay, times: 9 });

const byPhone = async () => {
  await press('手机号或邮箱登录');
  fireEvent.changeText(screen.getByLabelText('请输入手机号'), '13800000001');
  await press('下一步');
  const code = standIn().world.textMessages.at(-1)?.text.match(/\d{6}/);
  fireEvent.changeText(screen.getByLabelText('输入验证码'), String(code));
  await later(0);
};

const byMessenger = async () => {
  await press('微信登录');
  await press('允许');
};

test.each<[how: string, logIn: () => Promise<void>]>([
  ['by the messenger', byMessenger],
  ['by phone', byPhone],
])(
  'after a login %s, the checkout opens once the member’s prices are there, and stays',
  async (_, logIn) => {
    const customer = await openForNewMember();
    phone.set({ weChatAccount: 'mei' });
    customer.weChat = 'mei';
    await act(() => reLaunch(routes.menu));
    await later();
    await act(() => fill(1));
    await act(async () => signOut());
    await later();

    slowly('/api/service-portal/vip/grayapi/v4/shop/categories', 4000);
    slowly('/api/service-portal/vip/grayapi/v4/shop/product-info', 1000);
    slowly(closest, 8000);
    await press('去结算');
    await logIn();
    const seen: boolean[] = [];
    for (let time = 0; time < 60; time += 1) {
      await later(250);
      seen.push(inView() === routes.settlement && !!screen.queryByRole('button', { name: '付款' }));
    }
    const opened = seen.indexOf(true);
    expect((opened + 1) * 250).toBeGreaterThanOrEqual(4000);
    expect(seen.slice(opened)).not.toContain(false);
  },
);

test.each<[when: string, pause: number, isRefused: boolean]>([
  ['while the bag is checked', 4000, false],
  ['before, and closes the refusal late', 1600, true],
])(
  'new prices that arrive behind the checkout are offered to a customer who pays %s',
  async (_, pause, isRefused) => {
    await openForNewMember();
    await act(() => reLaunch(routes.menu));
    await later();
    await act(() => fill(1));
    const [item] = bags.shoppingBagList;
    if (item && isProduct(item)) standIn().world.menus.setPrice(1, item.productId, 99);
    await act(() => switchTab(routes.my));
    await later(61_000);
    slowly('/api/service-portal/vip/grayapi/v4/shop/categories', 3000);
    slowly('/api/service-portal/vip/grayapi/v4/shop/product-info', 3000);
    await act(() => switchTab(routes.menu));
    await press('去结算');
    await later(pause);
    await press('付款');
    await later(8000);
    if (isRefused) await press('知道了');
    await press('按新价加入');
    expect(bags.shoppingBagList).toHaveLength(1);
    // The price belongs to this test.
    act(() => bags.clearShoppingBag());
  },
);

test.each([
  ['stays there at an open checkout', routes.settlement, 13],
  ['otherwise goes to the nearest one', routes.setting, 1],
])(
  'who has drinks of another shop in the bag when the menu is late %s',
  async (_, page, shopId) => {
    await openForNewMember();
    await act(() => fill(13));
    act(() => bags.enterPlace({}, null));
    standIn().switches.answer({ path: closest, delay: 8000 });
    await act(() => reLaunch(routes.menu));
    await later(1000);
    await act(() => switchTab(routes.mallFusion));
    await act(() => holdAgainstMenu(stores));
    await act(() => navigateTo(page));
    const isThere = () => [inView(), bags.shop.id, bags.shoppingBagList.length];
    await later(9000);
    expect(isThere()).toEqual([page, shopId, 1]);
    await act(() => switchTab(routes.menu));
    await later(3000);
    expect(isThere()).toEqual([routes.menu, shopId, 1]);
    expect(screen.getAllByText('当季新品')).not.toEqual([]);
  },
);
