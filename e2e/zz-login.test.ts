import { button, codeSentTo, newPhone, openApp } from './app';

const shot = (page: any, name: string) => page.screenshot({ path: `/tmp/pics/login-${name}.png` });

test.each([['zh-CN', 375], ['en-US', 320], ['ja-JP', 320]])('bad line %s', async (locale, width) => {
  const { page, errors } = await openApp('/', { locale, width });
  const t = locale === 'zh-CN' ? { code: '会员码', ways: '手机号或邮箱登录', phone: '请输入手机号', next: '下一步', ver: '输入验证码', again: '重试', another: '重新获取验证码' }
   : locale === 'en-US' ? { code: 'Member code', ways: 'Phone or email', phone: 'Phone number', next: 'Next', ver: 'Enter your code', again: 'Try again', another: 'Send a new code' }
   : { code: '会員コード', ways: /電話番号/, phone: '電話番号', next: '次へ', ver: '認証コードを入力', again: '再試行', another: '認証コードを再送信' };
  const number = newPhone();
  await page.goto(page.url().replace(/\/pages.*|\/$/, '') + '/pages/login/login_rn/login_phone?type=phone&mode=login');
  const field = page.getByRole('textbox', { name: t.phone });
  await field.fill(number);
  let release = () => {};
  let hold = new Promise<void>((r) => { release = r; });
  await page.route('**/verifiyCode/send', async (route) => { await hold; await route.fetch(); await route.abort(); });
  await button(page, t.next).click();
  await page.waitForTimeout(500);
  await shot(page, `${locale}-sending`);
  release();
  await page.getByRole('textbox', { name: t.ver }).waitFor();
  await page.waitForTimeout(600);
  await shot(page, `${locale}-unsure`);
  await page.unroute('**/verifiyCode/send');
  hold = new Promise<void>((r) => { release = r; });
  await page.route('**/login_v1', async (route) => { await hold; await route.fetch(); await route.abort(); });
  const code = await codeSentTo(`+86 ${number}`);
  await page.getByRole('textbox', { name: t.ver }).fill(code);
  await page.waitForTimeout(500);
  await shot(page, `${locale}-checking`);
  release();
  await button(page, t.again).waitFor();
  await shot(page, `${locale}-lost`);
  await page.unroute('**/login_v1');
  await button(page, t.again).click();
  await page.waitForTimeout(4000);
  await shot(page, `${locale}-refused`);
  await button(page, t.another).click();
  await page.waitForTimeout(1000);
  await shot(page, `${locale}-another`);
  expect(errors).toEqual([]);
});
