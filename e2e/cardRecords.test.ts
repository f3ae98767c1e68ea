import { control, drinkOnGiftCard, openAsMember, openLink } from './app';

test('a gift card pays for a drink and gets the money back, and tells of both', async () => {
  const { page, errors, phone } = await openAsMember();
  const card = { phone, picture: 'spring', amount: 50, isActive: true };
  const { cardNo } = await (await control('gift-cards', card)).json();

  const no = await drinkOnGiftCard(page);

  await openLink(page, `/pages/code/order_detail/index?orderNo=${no}`);
  await page.getByRole('link', { name: /-￥22/ }).click();
  await page.getByText(cardNo).waitFor();
  await page
    .getByText(/^22(\.00)?元$/)
    .last()
    .waitFor();

  const changes = () =>
    page
      .getByText(/^[+-]\d/)
      .filter({ visible: true })
      .allTextContents();
  await openLink(page, `/pages/gift_card/card_consume_record/index?cardNo=${cardNo}`);
  await page.getByText('28.00', { exact: true }).waitFor();
  expect(await changes()).toEqual(['-22.00', '+50.00']);

  await control(`orders/${no}`, { state: 'CANCELED' });
  await page.reload();
  await page.getByText('订单退款').waitFor();
  await page.getByText('50.00', { exact: true }).waitFor();
  expect(await changes()).toEqual(['+22.00', '-22.00', '+50.00']);
  expect(errors).toEqual([]);
});
