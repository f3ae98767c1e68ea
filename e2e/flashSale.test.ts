import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { button, control, openAsMember, openLink, tapTwice } from './app';

test('a customer waits for a sale, taps twice, and has one card to pay for', async () => {
  const { page, errors } = await openAsMember();
  const sale = await control('flash-sales', { startsIn: 5 });
  await openLink(page, url(routes.seckillHome, await sale.json()));
  await button(page, /一杯好茶/).click();
  await page.getByText('活动还未开始').waitFor();

  await button(page, /一杯好茶.*马上抢/).click();
  await page.getByRole('radio', { name: '￥200' }).click();
  await tapTwice(button(page, '立即抢购￥100'));
  await page.waitForURL(/seckill\/settlement/);
  await button(page, '确认支付 ￥100').click();
  await page.getByRole('button', { name: '微信支付' }).click();
  await button(page, '确认支付').click();
  await page.getByText('支付成功').waitFor();
  await button(page, '自用激活').waitFor();

  await page.goBack();
  await page.getByRole('tab', { name: '抢购订单' }).click();
  await page.getByRole('tab', { name: '全部(1)' }).waitFor();
  await page.getByRole('tab', { name: '抢购成功(1)' }).waitFor();
  expect(errors).toEqual([]);
});
