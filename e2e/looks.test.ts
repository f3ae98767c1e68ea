import axe from 'axe-core';
import type { Page } from 'playwright-core';
import { routes, routesWithoutPage } from '#/config/routes';
import { control, logIn, newPhone, openApp, openLink } from './app';

jest.setTimeout(600_000);

declare const window: { axe: typeof axe };

/** Texts that are too pale for the ground behind them, texts that are too small, and buttons without a name. */
async function faultsOf(page: Page): Promise<string[]> {
  const { violations } = await page.evaluate(() =>
    window.axe.run(document, { runOnly: ['color-contrast', 'button-name', 'aria-dialog-name'] }),
  );
  const pale = violations.flatMap(({ id, nodes }) =>
    nodes.map(({ html, any }) => {
      const { fgColor, bgColor, contrastRatio } = any[0]?.data ?? {};
      const text = html.replace(/<[^>]+>/g, '').slice(0, 40);
      return contrastRatio
        ? `"${text}": ${fgColor} on ${bgColor} has ${contrastRatio}`
        : `${id}: ${html.slice(0, 160)}`;
    }),
  );
  const texts = await page.getByText(/./).evaluateAll((elements) =>
    elements
      .filter((element) => element.checkVisibility())
      .map((element) => ({
        text: element.textContent,
        size: Number.parseFloat(getComputedStyle(element).fontSize),
      })),
  );
  const small = texts
    .filter(({ size }) => size < 9)
    .map(({ text, size }) => `"${text}" has ${size} points`);
  return [...new Set([...pale, ...small])];
}

test('texts can be read on every page', async () => {
  const phone = newPhone();
  const { page } = await openApp();
  await logIn(page, phone);
  await page.waitForURL('**/member/profile/index');
  await control('orders/many', { phone, count: 12 });
  await page.addScriptTag({ content: axe.source });
  const faults: Record<string, string[]> = {};
  const paths = new Set(
    Object.values(routes).filter((route) => !routesWithoutPage.includes(route)),
  );
  for (const path of paths) {
    await openLink(page, path);
    await page.waitForTimeout(900);
    const found = await faultsOf(page);
    if (found.length) faults[path] = found;
  }
  expect(faults).toEqual({});
});
