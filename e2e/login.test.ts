import { codeSentTo, openApp } from './app';

test('a guest logs in by phone, and what they wanted goes on', async () => {
  const { page, errors } = await openApp();
  const memberCode = page.getByRole('button', { name: '会员码' });
  await memberCode.click();
  await page.getByRole('button', { name: '手机号或邮箱登录' }).click();

  // Nobody taps a field: each page takes what is typed at once.
  const number = page.getByRole('textbox', { name: '请输入手机号' });
  await number.and(page.locator(':focus')).waitFor();
  await page.keyboard.type('138 1234 5678');
  await page.getByRole('button', { name: '下一步' }).click();
  const code = page.getByRole('textbox', { name: '输入验证码' });
  await code.and(page.locator(':focus')).waitFor();
  await page.keyboard.type(await codeSentTo('+86 13812345678'));
  await page.waitForURL('**/member_code/index');

  await page.goBack();
  await page.waitForURL('**/home/home');
  await page.reload();
  await memberCode.click();
  await page.waitForURL('**/member_code/index');
  expect(errors).toEqual([]);
});
