import type { Page } from 'playwright-core';
import { button, control, drinkOnGiftCard, openAsMember, openLink, tapTwice, toldTo } from './app';

/** Opens the app as a member with a balance on gift cards. */
async function openWithGiftCard(yuan: number) {
  const opened = await openAsMember();
  await control('wallets', { phone: opened.phone, gift: yuan });
  return opened;
}

/** The balance of the gift cards on the server. */
const giftOf = async (page: Page) =>
  (await toldTo(page, '/api/service-member/vip/prepaid-card/account')).giftCard.balance;

test('a drink that went wrong is paid back to the gift card, without a call', async () => {
  const { page, errors } = await openWithGiftCard(50);
  const no = await drinkOnGiftCard(page);
  expect(await giftOf(page)).toBe('28.00');
  await control(`orders/${no}`, { state: 'WAIT_SELLER_SEND_GOODS' });

  await openLink(page, `/pages/code/order_detail/index?orderNo=${no}`);
  await page.getByRole('link', { name: '申请退款' }).click();
  await page.getByRole('radio', { name: '饮品制作有误' }).click();
  await page.getByRole('textbox').fill('奶盖是咸的');
  await page.reload();
  await page.getByText('奶盖是咸的').waitFor();
  await tapTwice(button(page, '提交'));
  await page.getByText('退款审核中').waitFor();

  await control(`refunds/${no}`, { state: 'REFUNDED' });
  await page.reload();
  await page.getByText('已退款').waitFor();
  expect(await giftOf(page)).toBe('50.00');
  expect(errors).toEqual([]);
});
