import { act } from '@testing-library/react-native';
import { offerOver } from '#/api/mallOrder';
import { orderGoodsAgain } from '#/store/bag/goodsAgain';
import { stores } from '#/store/registry';
import { standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import { later, openCheckout, openForNewMember, topLayer } from '#/testing/wholeApp';
import { aroundTheCorner } from '../../../../server/world/addresses';

test('an offer of the store that ends at the checkout is refused once, and then the full price is paid', async () => {
  const customer = await openForNewMember();
  const { world, switches } = standIn();
  world.addresses.sendParcel(customer, world.addresses.add(customer, aroundTheCorner(customer)));
  await act(() =>
    orderGoodsAgain(stores.shoppingBagStore, [{ itemNo: '3011', skuId: 0, count: 2 }]),
  );
  await openCheckout();
  world.goods.change('3011', { isOffered: false });
  switches.answer({
    path: '/api/service-order/vip/mart/combine/submit',
    code: offerOver,
    msg: '活动已结束',
  });
  await later();
  await press('付款');
  expect(topLayer()?.texts).toContain('活动已结束');
  await press('知道了');
  await later();
  await press('付款');
  expect(world.orders.of(customer)).toMatchObject([{ payment: 17_600 }]);
});
