import type { Page } from 'playwright-core';
import { button, openAsMember, openLink, tapTwice, toldTo } from './app';

/** Opens the gift card shop as a member. */
async function visitor() {
  const { page, errors } = await openAsMember();
  await openLink(page, '/pages/gift_card/index');
  return { page, errors };
}

const bought = async (page: Page): Promise<{ cardAmount: unknown }[]> =>
  (await toldTo(page, '/api/service-member/vip/prepaid-card-record/card-purchased-list?page=1'))
    .records;

test('a card is chosen among those of its theme, bought by a double tap, and there at once', async () => {
  const { page, errors } = await visitor();
  await page.getByRole('link', { name: '更多' }).first().click();
  await page.getByRole('link', { name: '草莓生日' }).last().click();
  await page.getByRole('radio', { name: '￥110' }).click();
  await tapTwice(button(page, '立即购买￥100'));
  await tapTwice(button(page, '确认支付'));
  await page.waitForURL(/card_detail\/index\?orderNo=/);
  await page.getByText('购买成功').waitFor();
  await page.getByText('草莓生日').last().waitFor();
  expect(await bought(page)).toMatchObject([{ cardAmount: '110' }]);

  await button(page, '稍后再送').click();
  await button(page, '去赠送').waitFor();
  expect(errors).toEqual([]);
});

test('a lost answer has no card bought twice, nor has an app that the phone closed meanwhile', async () => {
  const { page, errors } = await visitor();
  await page.getByRole('link', { name: '许个愿' }).click();
  await page.route(
    '**/order/submit',
    async (route) => {
      await route.fetch();
      await route.abort();
    },
    { times: 1 },
  );
  await button(page, '立即购买￥50').click();
  await button(page, '知道了').click();
  // The order whose response was lost stays unpaid. The button ignores taps for a second.
  await page.waitForTimeout(1000);
  await button(page, '立即购买￥50').click();
  const unheard = button(page, '已付款，但应用收不到结果');
  await unheard.waitFor();
  // The button appears where the last tap was. An earlier tap would count as the second half of a double tap.
  await page.waitForTimeout(500);
  const payment = page.waitForResponse(/payments\/.*\/paid$/);
  await unheard.click();
  await payment;
  const reopened = await page.context().newPage();
  const address = page.url();
  await page.close();
  await reopened.goto(address);
  await reopened.getByText(/^之前买的礼品卡到了/).waitFor();
  expect(await bought(reopened)).toHaveLength(1);
  expect(errors).toEqual([]);
});
