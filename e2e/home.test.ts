import { eventually, openApp, permissionsOf } from './app';

test('a newcomer accepts the agreements, and a banner leads to its page', async () => {
  const { page, errors } = await openApp('/', { fresh: true, height: 200 });
  const agree = page.getByRole('button', { name: '同意', exact: true });
  await agree.waitFor();
  // The dialog is longer than the window, as with very large texts.
  const top = async () => (await page.getByRole('heading').last().boundingBox())?.y ?? -1;
  expect(await top()).toBeGreaterThan(0);
  await page.mouse.move(180, 100);
  await page.mouse.wheel(0, 1000);
  await eventually(async () => expect(await top()).toBeLessThanOrEqual(0));
  await page.setViewportSize({ width: 375, height: 812 });
  expect(await page.getByRole('tab').count()).toBe(0);
  expect(await permissionsOf(page)).toEqual({});
  await agree.click();
  await page.getByRole('tab', { name: '首页' }).waitFor();

  // The first banner leads to a drink.
  await page.getByRole('button', { name: '草莓雪顶' }).click();
  await page.waitForURL(/pages\/index\/index\?productId=\d+$/);
  await page.getByRole('tab', { name: '首页' }).click();
  await page.reload();
  await page.getByRole('tab').first().waitFor();
  expect(await agree.count()).toBe(0);
  expect(errors).toEqual([]);
});

test('a banner is turned by a swipe, and the page pulled down by a longer one', async () => {
  const { page, errors } = await openApp();
  const banner = (name: string) => page.getByRole('button', { name });
  await banner('草莓雪顶').waitFor();
  const swipe = async (dx: number, dy: number) => {
    await page.mouse.move(300, 150);
    await page.mouse.down();
    await page.mouse.move(300 + dx, 150 + dy, { steps: 12 });
    await page.mouse.up();
  };
  await swipe(-200, 10);
  await banner('蜜桃季').waitFor();

  const refreshed = page.waitForRequest(/openapi\/v2\/home/);
  await swipe(10, 400);
  await refreshed;
  await page.waitForURL('**/pages/home/home');
  expect(errors).toEqual([]);
});

test('the page is whole in the end, whatever fails at first; a single banner stays when it is swiped', async () => {
  const { page, errors } = await openApp('/pages/member/more/index');
  const home = '**/openapi/v2/home**';
  const pictures = ['ziqu1', 'erweima'].map((name) => `**/img/home/home_icon_${name}.png**`);
  let asked = 0;
  await page.route(home, async (route) => {
    asked += 1;
    if (asked < 4) return route.abort();
    const response = await route.fetch();
    const answer = await response.json();
    answer.data.bannerVos.length = 1;
    return route.fulfill({ response, json: answer });
  });
  for (const picture of pictures) await page.route(picture, (route) => route.abort(), { times: 1 });
  const picturesCame = pictures.map((picture) => page.waitForResponse(picture));
  // The browser may wait forever for a picture that was refused.
  await page.goto(new URL('/', page.url()).href, { waitUntil: 'domcontentloaded' });
  const tab = (name: string) => page.getByRole('tab', { name });
  const pickup = page.getByRole('button', { name: '自取', exact: true });
  await pickup.waitFor();
  await eventually(async () => {
    for (const name of ['我的', '首页']) await tab(name).click();
    await pickup.getByText('下单免排队').waitFor({ timeout: 1500 });
  });
  expect(asked).toBe(4);
  await Promise.all(picturesCame);

  await page.mouse.move(300, 150);
  await page.mouse.down();
  await page.mouse.move(60, 150, { steps: 6 });
  await page.mouse.up();
  await page.waitForTimeout(500);
  const banner = await page.getByRole('button', { name: '草莓雪顶' }).boundingBox();
  expect([page.url(), banner?.x]).toEqual([expect.stringContaining('/pages/home/home'), 0]);
  expect(errors).toEqual([]);
});
