import {
  button,
  control,
  drinkOnGiftCard,
  openAsMember,
  openLink,
  ordersOf,
  tapTwice,
} from './app';

test('a printed card is added, pays for a drink, and shows what it has paid', async () => {
  const { page, errors } = await openAsMember();
  const print = await control('exchange-codes', { kind: 'giftCard' });
  const printed = await print.json();

  await openLink(page, '/pages/gift_card/my_gift_card/index');
  await page.getByRole('link', { name: '实体卡兑换' }).click();
  const password = page.getByRole('textbox', { name: '请输入密码' });
  await page.getByRole('textbox', { name: '请输入卡号' }).fill(printed.code.toLowerCase());
  await password.fill('TEA000');
  await page.getByRole('checkbox').click();
  await button(page, '兑换').click();
  await page.getByText('卡号或密码有误，请重新输入').waitFor();
  await password.fill(printed.password);
  await tapTwice(button(page, '兑换'));
  await button(page, '查看礼品卡').click();
  await page.getByRole('tab', { name: '可使用(1)' }).waitFor();
  await button(page, /￥100/).waitFor();

  await drinkOnGiftCard(page);
  expect(await ordersOf(page)).toMatchObject([{ status: 'BUYER_PAY' }]);

  await openLink(page, '/pages/gift_card/my_gift_card/index');
  await button(page, /￥78/).waitFor();
  expect(errors).toEqual([]);
});
