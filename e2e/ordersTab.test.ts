import type { OrderRecord } from '#/api/records/order';
import { orderRecord } from '#/testing/orderRecord';
import { button, control, openAsMember, openLink, ordersOf } from './app';

test('a payment is cancelled, made up for among the orders, and the order is seen moving on, also in a tunnel', async () => {
  const { page, errors } = await openAsMember();
  await openLink(page, '/pages/index/index?shopId=1');
  await page.getByRole('tab', { name: '芝士鲜果茶' }).click();
  await button(page, /选规格|选择/).click();
  await button(page, '加入购物袋').click();
  await button(page, '去结算').click();
  await button(page, '付款').click();
  await button(page, '取消').click();

  await page.waitForURL('**/pages/code/code**');
  await page.getByText('待付款').waitFor();
  await button(page, '去付款').click();
  await button(page, '确认支付').click();
  await page.getByText('待付款').waitFor({ state: 'hidden' });
  const [order, ...others] = await ordersOf(page);
  expect(others).toEqual([]);
  expect(order?.order_status).not.toBe('WAIT_BUYER_PAY');

  await control(`orders/${order?.no}`, { state: 'WAIT_BUYER_CONFIRM_GOODS' });
  await page.getByText('请凭取餐码到店取餐').waitFor();
  const pickupNo = page.getByText(order?.pickup_no ?? '', { exact: true });
  await page.context().setOffline(true);
  await pickupNo.click();
  await page.getByText(/^更新于/).waitFor();
  await pickupNo.last().waitFor();
  // The note doesn't keep anything covered.
  await page.setViewportSize({ width: 375, height: 720 });
  await button(page, '复制').click({ trial: true });
  await page.context().setOffline(false);
  await page.getByText('商品金额').waitFor();
  await button(page, '返回').click();
  await page.getByRole('tab', { name: '点单' }).click();
  await page.getByRole('tab', { name: '芝士鲜果茶' }).waitFor();
  expect(await page.getByRole('button', { name: /^购物袋 ￥/ }).count()).toBe(0);
  expect(errors).toEqual([]);
});

test('the pickup number appears by itself if the connection was lost at the payment', async () => {
  const { page, errors } = await openAsMember();
  await openLink(page, '/pages/index/index?shopId=1&productId=1001');
  await button(page, '加入购物袋').click();
  await button(page, '去结算').click();
  await button(page, '付款').click();
  const phone = page.context();
  const lose = () => phone.setOffline(true);
  await page.route('**/order/orderLists', (route) => lose().then(() => route.abort()), {
    times: 1,
  });
  await button(page, '确认支付').click();
  await page.getByText('网络开小差了').first().waitFor();
  await phone.setOffline(false);
  const [order] = await ordersOf(page);
  await page.getByText(order?.pickup_no ?? '', { exact: true }).waitFor();
  expect(errors).toEqual([]);
});

test('a ready order moves up, and a tap meant for the card that was there presses nothing', async () => {
  const { page, errors } = await openAsMember();
  let state: OrderRecord['order_status'] = 'WAIT_SELLER_SEND_GOODS';
  await page.route('**/order/orderLists', (route) => {
    const button = [{ code: 'confirm' }];
    const records = [
      { ...orderRecord({ no: '1', order_status: 'WAIT_SELLER_SEND_GOODS' }), button },
      { ...orderRecord({ no: '2', order_status: state }), button },
    ];
    return route.fulfill({ json: { code: 0, data: { records } } });
  });
  await openLink(page, '/pages/code/code');
  await page.getByText('制作中').last().waitFor();
  state = 'WAIT_BUYER_CONFIRM_GOODS';
  /** Whether the first card's button can be tapped, as soon as a card tells that it is ready. */
  const isTappable = () =>
    page.evaluate(
      () =>
        new Promise<boolean>((resolve) => {
          const look = () => {
            if (!document.body.textContent?.includes('可取餐')) return;
            changes.disconnect();
            const first = Array.from(document.querySelectorAll('button')).find(
              ({ textContent }) => textContent === '确认取餐',
            );
            const { x = 0, y = 0 } = first?.getBoundingClientRect() ?? {};
            resolve(first?.contains(document.elementFromPoint(x + 9, y + 9)) === true);
          };
          const changes = new MutationObserver(look);
          changes.observe(document.body, { childList: true, subtree: true, characterData: true });
          look();
        }),
    );
  expect(await isTappable()).toBe(false);
  await button(page, '确认取餐').click({ trial: true });
  expect(await isTappable()).toBe(true);
  expect(await page.getByText(/^(可取餐|制作中)$/).allTextContents()).toEqual(['可取餐', '制作中']);
  expect(errors).toEqual([]);
});
