import { button, control, kept, openAsMember, openLink, tapTwice } from './app';

test('points become a mug, which is sent home and followed to the door', async () => {
  const { page, errors, phone } = await openAsMember();
  await control('points', { phone, points: 1000 });
  await control('addresses', { phone });

  await openLink(page, '/pages/mall/index');
  await page.getByText('会员马克杯').click();
  await button(page, '选择规格').click();
  await page.getByRole('radio', { name: '白' }).click();
  await page.getByRole('radio', { name: '300毫升' }).click();
  await button(page, '去兑换').click();
  await page.getByText(/剩余兑换时间：9分钟/).waitFor();

  // The address is still picked for the gift after a reload of the address book.
  await page.getByText('请选择收货地址').click();
  await page.waitForURL(/shopping_address/);
  await page.reload();
  await page.getByText('海岸公寓').first().click();
  await page.waitForURL(/mall_sure_exchange/);
  await page.getByText(/^海岸公寓/).waitFor();
  await tapTwice(button(page, '立即兑换'));

  // Back in the points mall, which shows the remaining points.
  await page.waitForURL(/mall\/index/);
  await page.getByText('200', { exact: true }).waitFor();
  await page.getByRole('link', { name: '兑换记录' }).click();
  await page.getByText('待发货').waitFor();
  expect(await button(page, '查看物流').count()).toBe(1);
  await button(page, '查看物流').click();
  await page.getByText('订单创建').waitFor();
  const parcels: { no: string }[] = await kept('exchanges');
  const no = (await page.getByText(/^订单编号/).textContent())?.split('：')[1];
  expect(parcels.map((parcel) => parcel.no)).toContain(no);
  for (const [state, event] of [
    ['已发货', '快递员已收取快件'],
    ['已完成', '快件已送达'],
  ] as const) {
    await control(`exchanges/${no}`, { state: 'next' });
    await page.reload();
    await page.getByText(state).waitFor();
    await page.getByText(event).waitFor();
  }

  expect(errors).toEqual([]);
});
