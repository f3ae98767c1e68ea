import { eventually, openApp, slowDown } from './app';

/** Counts animation frames in the page. */
declare const moves: { count: number };

test('nothing moves on a tab that nobody sees', async () => {
  const { page } = await openApp('/', {
    prepare: (page) =>
      page.addInitScript(() => {
        const moves = { count: 0 };
        const draw = globalThis.requestAnimationFrame;
        globalThis.requestAnimationFrame = (move) =>
          draw((time) => {
            moves.count += 1;
            move(time);
          });
        Object.assign(globalThis, { moves });
      }),
  });
  const movesIn = async (time: number) => {
    const before = await page.evaluate(() => moves.count);
    await page.waitForTimeout(time);
    return (await page.evaluate(() => moves.count)) - before;
  };
  await page.getByRole('tab', { name: '点单' }).click();
  await page.getByRole('button', { name: '海岸公园店' }).waitFor();
  // The menu has rotating banners and notices.
  expect(await movesIn(7000)).toBeGreaterThan(0);
  await page.getByRole('tab', { name: '我的' }).click();
  await page.waitForTimeout(3000);
  expect(await movesIn(7000)).toBe(0);
});

test('a search draws the rows in view and two screens more; typing on draws none of them again', async () => {
  const { page } = await openApp('/pages/index/index?shopId=1');
  await page.getByRole('button', { name: '搜索商品' }).click();
  const field = page.getByRole('searchbox');
  const found = page.waitForResponse('**/searchProduct?*');
  await field.fill('茶');
  const { data } = await (await found).json();
  expect(data.length).toBeGreaterThan(50);
  const rows = page.getByRole('button', { name: /^\S*茶\S* ￥\S+$/ });
  await rows.first().waitFor();
  await page.waitForTimeout(1500);
  const drawn = await rows.count();
  expect(drawn).toBeGreaterThan(30);
  expect(drawn).toBeLessThan(45);

  const changes = await rows.first().evaluateHandle((row) => {
    const list: MutationRecord[] = [];
    const watched = { subtree: true, childList: true, attributes: true, characterData: true };
    new MutationObserver((more) => list.push(...more)).observe(
      row.parentElement?.parentElement as Element,
      watched,
    );
    return list;
  });
  await field.pressSequentially('水果');
  expect(await changes.evaluate((list) => list.length)).toBe(0);
});

test('on a slow line, the menu comes first: home gives its pictures up, and the menu’s follow the data', async () => {
  const asked: string[] = [];
  const ofHome = /img.(home|scene.home)/;
  const { page } = await openApp('/control/calls', {
    prepare: async (page) => {
      // Pictures of home that take long.
      await page.route(ofHome, () => {});
      page.on('request', (request) => asked.push(request.url()));
      await slowDown(page);
    },
  });
  await page.goto(new URL('/', page.url()).href, { waitUntil: 'commit' });
  const isPicture = (url: string) => url.includes('/v1/img/');
  await eventually(() => expect(asked.filter(isPicture)).not.toEqual([]));
  const loading = () =>
    page.evaluate(() => [...document.images].flatMap(({ complete, src }) => (complete ? [] : src)));
  expect([1, 2]).toContain((await loading()).filter(isPicture).length);

  const askedUntilMenu = page.waitForResponse(/shop\/categories/).then(async (answer) => {
    await answer.finished();
    return [...asked];
  });
  await page.getByRole('tab', { name: '点单' }).click();
  const before = await askedUntilMenu;
  expect((await loading()).filter((url) => ofHome.test(url))).toEqual([]);
  const sinceTap = before.slice(before.findIndex((url) => url.includes('closest/shop')));
  expect(sinceTap.filter(isPicture)).toEqual([]);
  await page
    .getByRole('button', { name: /草莓雪顶/ })
    .first()
    .waitFor();
  await eventually(() => expect(asked.join()).toContain('/v1/img/product/'));
});
