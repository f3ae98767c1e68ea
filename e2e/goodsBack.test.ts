import { button, buyMug, control, openAsMember, openLink, tapTwice } from './app';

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
  await page.getByText('退款处理中').waitFor();

  await control(`refunds/${refund}`, { state: 'REFUNDED' });
  await page.reload();
  await page.getByText('退款成功').waitFor();
  expect(errors).toEqual([]);
});
