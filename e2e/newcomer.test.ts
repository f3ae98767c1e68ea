import { button, logIn, openApp } from './app';

/** A number without an account, even if this journey ran on the same server before. */
const phone = `139${String(Date.now()).slice(-8)}`;

test('a newcomer agrees, logs in, says who they are and reads a message', async () => {
  const { page, errors } = await openApp('/', { fresh: true });
  await button(page, '同意').click();

  await logIn(page, phone);
  await page.getByRole('textbox', { name: '昵称' }).fill('小满');
  await page.getByRole('radio', { name: '女' }).click();
  await button(page, /^生日/).click();
  await button(page, '确认').click();
  await button(page, '保存').click();
  await page.waitForURL('**/pages/my/index');
  await page.reload();
  await page.getByText('小满').waitFor();

  await button(page, '消息中心').click();
  const message = button(page, /^葡萄回来了/);
  const unread = message.getByRole('img', { name: '未读' });
  await unread.waitFor();
  await message.click();
  await unread.waitFor({ state: 'detached' });
  expect(errors).toEqual([]);
});
