import type { Page } from 'playwright-core';
import { button, control, openAsMember, openLink, toldTo } from './app';

const queue = /seckill\/line_up/;
const payment = /seckill\/settlement/;

/** Queues for the first gift card of a flash sale. */
async function lineUp(page: Page) {
  await button(page, /一杯好茶/).click();
  await button(page, /^立即抢购/).click();
  await page.waitForURL(queue);
}

const valueIn = (page: Page, name: string) => new URL(page.url()).searchParams.get(name);

/** Opens the payment app. */
async function choosePayment(page: Page) {
  await page.bringToFront();
  await button(page, '确认支付 ￥50').click();
  await page.getByRole('button', { name: '微信支付' }).click();
  await page.getByText('付款给Zolvea').waitFor();
}

test('what one customer leaves unpaid goes to the next, who has one place, one order and one card, however many windows', async () => {
  const [quick, next] = await Promise.all([openAsMember(), openAsMember()]);
  const sale = await control('flash-sales', { pieces: 1, paysWithin: 25 });
  const { activityNo } = await sale.json();
  const link = `/pages/seckill/index?activityNo=${activityNo}`;
  await openLink(quick.page, link);
  await lineUp(quick.page);
  await quick.page.waitForURL(payment);

  const { page } = next;
  await openLink(page, link);
  await lineUp(page);
  const place = valueIn(page, 'traceId');
  await page.goBack();
  await lineUp(page);
  expect(valueIn(page, 'traceId')).toBe(place);
  await page.reload();
  const other = await page.context().newPage();
  await other.goto(page.url());
  await other.getByText(/^\d+S$/).waitFor();

  await quick.page.getByText('订单超时未支付').waitFor();
  await Promise.all([page.waitForURL(payment), other.waitForURL(payment)]);
  expect(valueIn(other, 'seckillOrderNo')).toBe(valueIn(page, 'seckillOrderNo'));

  await choosePayment(other);
  await choosePayment(page);
  await button(page, '已付款，但应用收不到结果').click();
  await button(other, '确认支付').click();
  await Promise.all([page, other].map((window) => window.waitForURL(/gift_card/)));
  const cards = '/api/service-member/vip/prepaid-card-record/card-purchased-list?page=1&size=10';
  expect((await toldTo(page, cards)).records).toHaveLength(1);
  expect((await toldTo(quick.page, cards)).records ?? []).toHaveLength(0);
  expect([...quick.errors, ...next.errors]).toEqual([]);
});
