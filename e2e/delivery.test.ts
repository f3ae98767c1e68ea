import { addAddress, button, codeSentTo, newPhone, openApp } from './app';

test('a newcomer has their drinks delivered: they log in, find their house on the map, and order from the shop near it', async () => {
  const { page, errors } = await openApp('/pages/index/index');
  const phone = newPhone();

  await button(page, '海岸公园店').waitFor();
  await page.getByRole('radio', { name: '外卖' }).click();
  await button(page, '去登录').click();
  await button(page, '手机号或邮箱登录').click();
  await page.getByRole('textbox', { name: '请输入手机号' }).fill(phone);
  await button(page, '下一步').click();
  await page.getByRole('textbox', { name: '输入验证码' }).waitFor();
  await page.keyboard.type(await codeSentTo(`+86 ${phone}`));

  await page.getByText('还没有收货地址').waitFor();
  await addAddress(page, phone);
  await button(page, /^永安花园 2栋503/).click();
  await button(page, '永安花园 2栋503').waitFor();
  // The menu is drawn shortly before the browser's address changes.
  await page.waitForURL('**/pages/index/index');
  await page.reload();
  await button(page, '永安花园 2栋503').waitFor();
  await page.getByText('海岸公园店为您配送').click();
  await button(page, /^科技园南店/).click();
  await page.getByText('科技园南店为您配送').waitFor();
  expect(errors).toEqual([]);
});
