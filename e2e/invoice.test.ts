import type { Page } from 'playwright-core';
import type { TextMessage } from '../server/world/world';
import { button, control, kept, openAsMember, openLink } from './app';

/** Opens the orders that can be invoiced, as a member with past orders. */
async function openOrders(address: string) {
  const { page, errors, phone } = await openAsMember();
  await control('orders/many', { phone, count: 12 });
  await openLink(page, address);
  return { page, errors };
}

async function tick(page: Page, count: number) {
  const orders = page.getByRole('checkbox', { name: /￥/ });
  for (let index = 0; index < count; index += 1) await orders.nth(index).click();
  // The total is below the list.
  return page.getByText(/^￥/).last().innerText();
}

async function write(page: Page, texts: Record<string, string>) {
  for (const [name, text] of Object.entries(texts)) {
    await page.getByRole('textbox', { name }).fill(text);
  }
}

/** Both buttons are in the same place. An earlier tap would count as the second half of a double tap. */
async function tapInTurn(page: Page, ...names: string[]) {
  for (const name of names) {
    await button(page, name).click();
    await page.waitForTimeout(500);
  }
}

/** The latest invoice in the customer's list. */
async function openRecord(page: Page) {
  await button(page, '查看开票记录').click();
  await button(page, /电子发票/).click();
  await page.waitForURL(/invoice_log_detail/);
  return String(new URL(page.url()).searchParams.get('no'));
}

const company = { 公司名称: '深圳好茶科技有限公司', 公司税号: '91440300MA5ABCDE1X' };

test('three orders come on one company invoice; a wrong address is mended', async () => {
  const { page, errors } = await openOrders('/pages/invoice/invoice_assistant/index');
  await button(page, /^饮品订单开票/).click();
  const total = Number.parseInt((await tick(page, 3)).replace(/\D+/, ''), 10);
  await button(page, '下一步').click();
  await page.getByText('3个订单，1张发票').waitFor();
  await write(page, { ...company, 电子邮箱: 'lin@work' });
  await button(page, '提交').click();
  await page.getByText('邮箱格式错误').waitFor();
  await write(page, { 电子邮箱: 'lin@work.con' });
  // The form keeps its values after a reload.
  await page.reload();
  await tapInTurn(page, '提交', '提交');
  await page.waitForURL(/open_invoice_success/);

  const no = await openRecord(page);
  await control(`invoices/${no}`, { state: 'issued' });
  // The page reloads its data whenever it is shown.
  await page.reload();
  await tapInTurn(page, '修改邮箱');
  await write(page, { 邮箱地址: 'lin@work.example' });
  await button(page, '提交并发送').click();
  await page.getByText('开票中').last().waitFor();
  await control(`invoices/${no}`, { state: 'issued' });
  await page.reload();
  await button(page, /^茶饮单.*已开票/).click();
  await page.keyboard.press('Escape');

  const messages: TextMessage[] = await kept('messages');
  expect(messages.findLast(({ to }) => to === 'lin@work.example')?.files).toHaveLength(1);
  await page.getByText(`￥${total}`).last().waitFor();
  expect(errors).toEqual([]);
});

test('the messenger’s service puts a company’s orders on one invoice, if the customer allows it', async () => {
  const { page, errors } = await openOrders('/pages/invoice/batch_company/index');
  await button(page, /^深圳门店/).click();
  const orders = page.getByRole('checkbox', { name: /￥/ });
  await tick(page, 2);
  const first = await orders.first().getAttribute('aria-label');
  const answer = (said: string) => tapInTurn(page, '下一步', '继续', said);
  await answer('拒绝');
  await answer('允许');
  await page.getByText('0个订单').waitFor();
  expect(await orders.first().getAttribute('aria-label')).not.toBe(first);
  await page.goBack();
  await button(page, '开票记录').click();
  await button(page, /电子发票/).click();
  await page.getByText('含2个订单').waitFor();
  expect(errors).toEqual([]);
});
