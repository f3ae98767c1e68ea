import { act, screen } from '@testing-library/react-native';
import { routes } from '#/config/routes';
import { stores } from '#/store/registry';
import { logInAgain, signIn, signOut } from '#/testing/customer';
import { standIn } from '#/testing/setup';
import { inView, later, openApp } from '#/testing/wholeApp';
import { openOwnPage } from './openLink';

const { shoppingBagStore: bags, user } = stores;

/** Follows a link as the server writes it. Returns the shop and the product that it opens. */
async function follow(link: string) {
  await act(async () => openOwnPage(link));
  await later(3000);
  return [inView(), bags.shop.id, bags.bagOf().opened?.row.id];
}

test('a link to the menu opens its shop, product and coupon, whether the menu has been open or not', async () => {
  await openApp();
  expect(await follow('pages/index/index/?shopId=3&productId=1001')).toEqual([
    routes.menu,
    3,
    1001,
  ]);
  expect(await follow('/pages/coupon/index')).toEqual([routes.coupon, 3, 1001]);
  expect(await follow('/pages/index/index?shopId=1&productId=1002')).toEqual([
    routes.menu,
    1,
    1002,
  ]);

  await act(async () => void signIn());
  await follow('/pages/index/index?coupon_id=8001');
  expect(screen.getByRole('button', { name: /领取/ })).toBeOnTheScreen();
});

test('a guest is asked to log in for the coupons of a code, before paying the full price', async () => {
  await openApp();
  await act(async () => signOut());
  await follow('/pages/index/index?coupon_id=8001');
  expect(user.showLogin).toBe(true);
  await act(async () => void logInAgain(standIn().world.customers.add({ phone: '13800000002' })));
  await later(3000);
  expect(screen.getByRole('button', { name: /领取/ })).toBeOnTheScreen();
});
