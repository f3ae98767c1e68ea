import type { Page } from 'playwright-core';
import { button, buyMug, control, logIn, newPhone, openAsMember, openLink, tapTwice } from './app';

test('goods that arrived broken go back, and their money comes back', async () => {
  const { page, errors, phone } = await openAsMember();
  const no = await buyMug(page, phone);
  await control(`orders/${no}`, { state: 'GOODS_DELIVERY' });

  await openLink(page, `/pages/code/mall_order/index?orderNo=${no}`);
  await button(page, '确认收货').click();
  await button(page, '确认').click();
  await page.getByText('已完成').waitFor();
  await button(page, '申请退款').click();
  await page.getByText('退货退款').click();
  await button(page, /退款原因/).click();
  await page.getByRole('radio', { name: '商品或包装破损' }).click();
  await page.getByRole('textbox').fill('杯子有裂痕');
  await tapTwice(button(page, '提交'));
  await page.getByText('退款申请审核中').waitFor();

  const refund = new URL(page.url()).searchParams.get('refundOrderNo');
  await control(`refunds/${refund}`, { state: 'AGREE_REFUND_REQUEST' });
  await page.reload();
  await button(page, '填写物流').click();
  await page.getByText('请选择快递公司').click();
  await button(page, '确认').click();
  await page.getByRole('textbox', { name: '快递单号' }).fill('ST20261224');
  await button(page, '提交').click();
  await page.getByText('申通快递 ST20261224').waitFor();
  await button(page, '修改物流').click();
  const number = page.getByRole('textbox', { name: '快递单号' });
  await expect(number.inputValue()).resolves.toBe('ST20261224');
  await number.fill('ST20261225');
  await button(page, '提交').click();
  await page.getByText('申通快递 ST20261225').waitFor();

  await control(`refunds/${refund}`, { state: 'REFUNDED' });
  await page.reload();
  await page.getByText('退款成功').waitFor();
  expect(errors).toEqual([]);
});

test('a refused refund that a link opened can be asked for again, and the new one is shown', async () => {
  const { page, phone } = await openAsMember();
  const no = await buyMug(page, phone);
  await openLink(page, `/pages/code/mall_order/index?orderNo=${no}`);
  const ask = async (opened: Page) => {
    await button(opened, /退款原因/).click();
    await opened.getByRole('radio', { name: '没有按时发货' }).click();
    await opened.getByRole('textbox').fill('不想等了');
    await button(opened, '提交').click();
    await opened.getByText('退款申请审核中').waitFor();
    return new URL(opened.url()).searchParams.get('refundOrderNo');
  };
  await button(page, '申请退款').click();
  const refused = await ask(page);
  await control(`refunds/${refused}`, { state: 'REFUSED' });

  const other = await page.context().newPage();
  await other.goto(page.url());
  await button(other, '重新申请').click();
  expect(await ask(other)).not.toBe(refused);
  await button(other, '返回').click();
  await other.getByRole('tab').first().waitFor();
});

test('a reload keeps the goods of a refund, but the next customer sees nothing of them', async () => {
  const { page, phone } = await openAsMember();
  const no = await buyMug(page, phone);
  await control(`orders/${no}`, { state: 'GOODS_DELIVERY' });
  const order = `/pages/code/mall_order/index?orderNo=${no}`;
  await openLink(page, order);
  const left = await page.context().newPage();
  await left.goto(new URL(order, page.url()).href);
  for (const window of [page, left]) {
    await button(window, '申请退款').click();
    await window.getByText('退货退款').waitFor();
    await window.reload();
    await window.getByText('茶叶马克杯').waitFor();
  }
  const refund = page.url();
  await left.goto(new URL('/control/calls', refund).href);

  await openLink(page, '/pages/my/index');
  await openLink(page, '/pages/setting/index');
  await button(page, '退出登录').click();
  await logIn(page, newPhone());
  await openLink(page, refund);
  await left.goBack();
  for (const window of [page, left]) {
    await window.waitForURL('**/pages/code/code');
    await window.getByText('暂无进行中的订单').waitFor();
  }
});
