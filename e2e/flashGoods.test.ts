import { button, control, openAsMember, openLink, ordersOf, tapTwice, writeAddress } from './app';

test('goods of a flash sale are ordered with an address, won, paid, and stand among the orders', async () => {
  const { page, errors, phone } = await openAsMember();
  const sale = await control('flash-sales', { kind: 'goods', pieces: 1, lasts: 300 });
  const { activityNo } = await sale.json();

  await openLink(page, `/pages/seckill/index?activityNo=${activityNo}`);
  await page.getByText('高山乌龙茶罐').click();
  await button(page, '立即抢购').click();
  await button(page, '确定').click();
  await page.getByText('请选择收货地址').click();
  await writeAddress(page, phone);
  await page.getByText('￥56').first().waitFor();
  await tapTwice(button(page, '立即抢购'));

  await button(page, '立即支付').click();
  await page.getByText('确认支付么?').waitFor();
  await button(page, '确认').click();
  await page.getByText('微信支付').click();
  await button(page, '确认支付').click();
  await page.getByText('支付成功').waitFor();
  await page.getByText('待发货').click();
  await page.getByText(/海德二道451号 2栋503/).waitFor();
  expect(await ordersOf(page)).toMatchObject([{ payment: '56.00' }]);
  // The sale had only one item.
  await openLink(page, '/pages/mall_fusion/product_detail/index?itemNo=3011');
  await page.getByText('已售罄').waitFor();
  expect(errors).toEqual([]);
});
