import type { Page } from 'playwright-core';
import { button, control, logIn, newPhone, openApp, openLink, ordersOf, toldTo } from './app';

/** Puts a mug of the department store into the bag, as its pages do. */
async function putMug(page: Page) {
  const [{ wxItem }] = await toldTo(
    page,
    '/api/service-mall-portal/item/query/item_sku_list?itemNoList=3003',
  );
  const uniqueId = `${wxItem.categoryId}-${wxItem.id}`;
  const mug = { ...wxItem, type: 'MallShoppingBagItem', uniqueId, quantity: 1, attrs: '' };
  const stored = {
    mallFusionBag: JSON.stringify([mug]),
    selectedBagItemUniqueIds: JSON.stringify([{ type: 'mallFusion', uniqueId }]),
  };
  await page.evaluate((entries) => void Object.assign(localStorage, entries), stored);
  await page.reload();
}

test('goods that arrived broken go back, and their money comes back', async () => {
  const { page, errors } = await openApp();
  const phone = newPhone();
  await logIn(page, phone);
  await page.waitForURL('**/profile/index');
  await control('addresses', { phone });
  await openLink(page, '/pages/index/index?shopId=1');
  await putMug(page);
  await page.getByRole('button', { name: '海岸公园店' }).first().waitFor();
  await button(page, '去结算').click();
  await page.waitForURL(/settlement/);
  await page.getByText('请选择收货地址').click();
  await page.getByText('海岸公寓').first().click();
  await button(page, '付款').click();
  await button(page, '确认支付').click();
  await page.waitForURL(/code\/code/);
  const [order] = await ordersOf(page);
  const no = order?.no ?? '';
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
  await button(page, '提交').dblclick();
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
