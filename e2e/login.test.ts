import { button, codeSentTo, logIn, newPhone, openApp } from './app';

test('a guest logs in by phone, and what they wanted goes on', async () => {
  const { page, errors } = await openApp();
  const memberCode = page.getByRole('button', { name: '会员码' });
  await memberCode.click();
  await page.getByRole('button', { name: '手机号或邮箱登录' }).click();

  // The fields have the focus when their page opens.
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

test('a login goes on where it was after a reload on the page for the code', async () => {
  const { page, errors } = await openApp('/', { prepare: ({ clock }) => clock.install() });
  const to = newPhone();
  await button(page, '会员码').click();
  await button(page, '手机号或邮箱登录').click();
  await page.getByRole('textbox', { name: '请输入手机号' }).fill(to);
  await button(page, '下一步').click();
  const code = page.getByRole('textbox', { name: '输入验证码' });
  await code.waitFor();
  await page.clock.fastForward(125_000);
  await page.reload();
  // Neither the countdown nor the accepted agreements start anew.
  expect(await page.getByText('重新获取').textContent()).toBe('重新获取验证码');
  const signed = page.waitForRequest(/agreement\/sign$/);
  await code.fill(await codeSentTo(`+86 ${to}`));
  expect((await signed).postData()).toContain('CN-privacy.pdf');
  await page.waitForURL('**/home/home');
  expect(errors).toEqual([]);
});

test('a calling code that is chosen after a reload arrives', async () => {
  const { page, errors } = await openApp('/pages/login/login_rn/login_phone?type=phone&mode=login');
  await button(page, /\+86/).click();
  await page.waitForURL('**/zone_select_screen');
  await page.reload();
  await button(page, /\+852/).click();
  await page.waitForURL('**/login_phone?*');
  await button(page, /\+852/).waitFor();
  expect(errors).toEqual([]);
});

test('nobody is asked to log in again in another window', async () => {
  const { page, errors } = await openApp();
  const open = async (path: string) => {
    const window = await page.context().newPage();
    window.on('pageerror', (error) => errors.push(String(error)));
    await window.goto(new URL(path, page.url()).href);
    return window;
  };
  const ways = '手机号或邮箱登录';
  const coupons = await open('/pages/coupon/index');
  await button(coupons, ways).waitFor();
  const profile = await open('/pages/my/index');
  await button(profile, '个人资料').click();
  await button(profile, ways).waitFor();
  const form = await open('/pages/my/index');
  await button(form, '个人资料').click();
  await button(form, ways).click();
  await form.getByRole('textbox', { name: '请输入手机号' }).waitFor();

  await logIn(page, newPhone());
  await button(coupons, /新人立减券/).waitFor();
  await form.waitForURL('**/pages/my/index');
  for (const window of [coupons, profile, form]) {
    await window.getByRole('button', { name: ways }).waitFor({ state: 'detached' });
  }
  await button(profile, '个人资料').click();
  await profile.getByRole('textbox', { name: '昵称' }).waitFor();
  expect(errors).toEqual([]);
});
