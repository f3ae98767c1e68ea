import { localStorageKeys as keys } from '#/config/names';
import { button, openApp, openAsMember, openLink } from './app';

test('whatever an earlier visit has stored, the app opens, and what is in the bag can be ordered', async () => {
  const { page } = await openAsMember();
  await openLink(page, '/pages/index/index?shopId=1&productId=1001');
  await button(page, '加入购物袋').click();
  await button(page, '去结算').waitFor();
  const written: Record<string, string> = await page.evaluate(() => ({ ...localStorage }));
  const stored = Object.fromEntries(
    Object.entries(written).map(([key, text]) => [key, JSON.parse(text)]),
  );
  const user = stored[keys.user];
  const [drink] = stored[keys.shoppingBag];
  const { originUniqueId: _, ...unnamed } = { ...drink, uniqueId: `${drink.uniqueId}-1` };
  const texts = 'langPack_prod_zh-CN';
  const { ver, data: pack } = stored[texts];
  const common = { ...pack.common, common_cancel: { odd: 1 } };
  const tab = { ...pack.tab, bar_home: { odd: 1 }, bar_menu: 5 };

  const odd: Record<string, unknown>[] = [
    { [texts]: { ver, data: { ...pack, common, tab, index: 5 } } },
    { [keys.user]: { ...user, id: 'x' } },
    { [keys.user]: { ...user, id: -1.5, name: { odd: 1 }, avatar_url: 5 } },
    { [keys.shoppingBag]: [unnamed, { ...drink, attrs: { odd: 1 } }, drink] },
  ];
  for (const value of odd) {
    const opened = await openApp('/', { stored: { ...stored, ...value } });
    await opened.page.getByRole('tab', { name: '首页' }).waitFor();
    await opened.page.getByRole('tab', { name: '点单' }).click();
    await button(opened.page, '去结算').click();
    await opened.page.waitForURL(/settlement/);
    expect([value, opened.errors]).toEqual([value, []]);
  }

  // Each browser tab keeps a shop of its own.
  await page.evaluate((key) => {
    const shop = JSON.parse(sessionStorage.getItem(key) ?? '');
    sessionStorage.setItem(key, JSON.stringify({ ...shop, name: { odd: 1 } }));
  }, keys.shop);
  await page.reload();
  await button(page, '去结算').waitFor();
});
