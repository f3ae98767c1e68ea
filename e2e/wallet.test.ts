import { button, control, kept, logIn, newPhone, openApp, openLink } from './app';

test('the wallet is topped up, and pays at the till of a shop', async () => {
  const { page, errors } = await openApp();
  const phone = newPhone();
  const password = '864209';
  const addresses: string[] = [];
  page.on('framenavigated', (frame) => addresses.push(frame.url()));
  await logIn(page, phone);
  await control('wallets', { phone, gift: 60, password });

  await openLink(page, '/pages/wallet/index');
  await button(page, '立即充值').click();
  // A second quick tap in the same place would be ignored, so this one is elsewhere.
  await page.getByRole('radio', { name: '￥100' }).click({ position: { x: 20, y: 20 } });
  await button(page, '充值').click();
  await button(page, '确定充值').click();
  await button(page, '确认支付').click();
  await page.getByText('充值成功').waitFor();

  await openLink(page, '/pages/member/member_code/index');
  const asked = page.waitForRequest(/trade\/polling/);
  await page.getByRole('switch', { name: /可用余额￥60/ }).click();
  const payCode = new URL((await asked).url()).searchParams.get('payAuthCode') ?? '';
  expect(await (await control('till', { phone, amount: 80 })).json()).toEqual({ scan: 'password' });
  await page.getByRole('textbox', { name: '请输入支付密码' }).fill(password);
  await page.getByText('支付成功').waitFor();
  await page.getByText('￥80').waitFor();

  await openLink(page, '/pages/wallet/expenses_record/index');
  await page.getByText('Zolvea钱包充值', { exact: true }).waitFor();
  // The gift cards pay first and have their own records.
  expect(await page.getByText(/^[+-]￥/).allTextContents()).toEqual([
    '-￥20.00',
    '+￥5.00',
    '+￥100.00',
  ]);

  // The wallet's password isn't stored anywhere.
  const stored = await page.evaluate(() =>
    [localStorage, sessionStorage].map((all) => ({ ...all })),
  );
  const traces = JSON.stringify([stored, addresses, await kept('logs'), await kept('calls')]);
  expect(traces).toContain('trade/confirm');
  expect(traces).not.toMatch(new RegExp(`\\b(${password}|${payCode})\\b`));
  expect(errors).toEqual([]);
});
