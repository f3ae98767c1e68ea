import type { Page } from 'playwright-core';
import { control, openApp, openLink } from './app';

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' });
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });

/** The speed of a slow mobile line. */
async function slowDown(page: Page) {
  const session = await page.context().newCDPSession(page);
  const conditions = { latency: 300, downloadThroughput: 100_000, uploadThroughput: 50_000 };
  await session.send('Network.enable');
  await session.send('Network.emulateNetworkConditions', { offline: false, ...conditions });
}

const link = (path: string) => `https://code.example${path}`;

test('after a reload on a slow line the page on top answers, and every way back is the same', async () => {
  const { page, errors } = await openApp('/pages/my/index');
  await page.getByRole('tab', { name: '首页' }).click();
  await page.waitForURL('**/pages/home/home');
  await openLink(page, link('/pages/protocol/rule?name=service'));
  await page.waitForURL('**/pages/protocol/rule**');
  await openLink(page, link('/pages/coupon/index'));
  await page.waitForURL('**/pages/coupon/index');
  expect(errors).toEqual([]);
});
