import type { Page } from 'playwright-core';
import { button, openAsMember, openLink } from './app';

/** Opens goods whose description is the given HTML, and returns its frame. */
async function openGoods(page: Page, describe: string) {
  await page.route('**/item/query/item_detail?*', async (route) => {
    const response = await route.fetch();
    const { data, ...answer } = await response.json();
    data.wxItem = { ...data.wxItem, describe };
    await route.fulfill({ response, json: { ...answer, data } });
  });
  await openLink(page, '/pages/mall_fusion/product_detail/index?itemNo=3003');
  await page.waitForURL('**/product_detail/**');
  return page.frameLocator('iframe').last();
}

const evil = 'https://evil.example';

/** Attacks that HTML from the server could contain, each with an address that must never be requested. */
const hostile = `
  <p>A mug</p>
  <meta http-equiv="refresh" content="0;url=${evil}/refresh">
  <base href="${evil}/base/">
  <link rel="stylesheet" href="${evil}/sheet">
  <style>@import "${evil}/import"; p { color: #333; }</style>
  <script>location = '${evil}/script'</script>
  <img src="data:," onerror="location = '${evil}/picture'">
  <svg onload="location = '${evil}/drawing'"><script>fetch('${evil}/drawn')</script></svg>
  <iframe src="${evil}/frame"></iframe>
  <iframe srcdoc="<meta http-equiv='refresh' content='0;url=${evil}/inner'>"></iframe>
  <object data="${evil}/object"></object><embed src="${evil}/embed">
  <video autoplay><source onerror="parent.postMessage('${evil}/message', '*')"></video>
  <form action="${evil}/form"><button>Send</button></form>
  <a href="javascript:parent.postMessage('${evil}/link', '*')">Script</a>
  <a href="tel:110">Call</a>
  <a href="/control/reset" target="_top">Inside</a>
  <svg width="60" height="20"><a xlink:href="${evil}/vector"><text y="15">Drawn</text></a></svg>
  <!-- </script><script>location = '${evil}/end'</script> -->
  </script><script>location = '${evil}/end'</script>
  <a href="${evil}/page" target="_blank">Page</a>`;

test('what a server writes about goods runs nothing, and its links open web pages in the app', async () => {
  const { page, errors } = await openAsMember();
  const asked: string[] = [];
  const windows: unknown[] = [];
  await page.context().route(`${evil}/**`, (route) => {
    asked.push(new URL(route.request().url()).pathname);
    return route.fulfill({ contentType: 'text/html', body: 'Evil' });
  });
  page.context().on('page', (window) => windows.push(window));
  const about = await openGoods(page, hostile);
  for (const name of ['Send', 'Script', 'Call', 'Inside', 'Drawn']) {
    await about.getByText(name, { exact: true }).click();
  }
  await page.waitForTimeout(1000);
  expect(await about.getByText('A mug').isVisible()).toBe(true);
  expect(page.url()).toContain('/product_detail/');
  expect({ asked, windows }).toEqual({ asked: [], windows: [] });

  await about.getByText('Page').click();
  await page.waitForURL('**/webview/index**');
  await page.frameLocator('iframe').last().getByText('Evil').waitFor();
  expect(asked).toEqual(['/page']);
  await button(page, '返回').click();
  await page.waitForURL('**/product_detail/**');
  expect(errors).toEqual([]);
});

/** Pictures, tables and lines as they are pasted from pages that are 750 pixels wide. */
const wide = `
  <img id="poster" src="//pictures.example/750x300" style="width:750px;height:300px">
  <img id="parts" src="//pictures.example/750x300" usemap="#parts">
  <map name="parts"><area coords="500,0,750,300" href="https://shop.example/right"></map>
  <p><b><a href="https://shop.example"><img id="linked" src="//pictures.example/750x300"></a></b></p>
  <p><img id="icon" src="//pictures.example/200x200" height="16"> Free delivery</p>
  <div id="lines" style="white-space:pre-line">Tea\nWater\n<img src="//pictures.example/750x300"></div>
  <section id="placed" style="position:relative;height:90px">
    <p style="position:absolute;width:100%;padding:9px">Fresh</p>
  </section>
  <div style="position:relative;width:750px;height:300px;background:url(//pictures.example/750x300)">
    <a id="order" href="https://shop.example" style="position:absolute;left:500px;top:150px">Order</a>
  </div>
  <div id="notice" style="width:750px;height:30px;overflow:hidden">${'Store it well. '.repeat(9)}</div>
  <table width="750"><tr>
    <td><img id="beside" src="//pictures.example/300x300"></td>
    <td id="text">${'Picked by hand on the day of the harvest. '.repeat(5)}</td>
  </tr></table>
  <div style="display:flex">
    <img id="upright" src="//pictures.example/300x300" width="300" height="300">
    <p>${'Picked by hand on the day of the harvest. '.repeat(9)}</p>
  </div>
  <div id="pair" style="display:flex">${'<img src="//pictures.example/750x300">'.repeat(2)}</div>
  <div style="position:relative">
    <i style="position:absolute;width:100px">New</i><p id="news" style="margin-left:120px">Tea</p>
  </div>
  <table id="sizes"><tr>${'<td>Measurement</td>'.repeat(8)}</tr></table>
  <p style="white-space:nowrap">${'Keep it in a cool and dry place. '.repeat(5)}</p>`;

test('a description for wider windows is shown to its right edge, and small pictures stay small', async () => {
  const { page, errors } = await openAsMember();
  await page.context().route('https://pictures.example/**', (route) => {
    const [width, height] = new URL(route.request().url()).pathname.slice(1).split('x');
    const body = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"/>`;
    return route.fulfill({ contentType: 'image/svg+xml', body });
  });
  const about = await openGoods(page, wide);
  await about.locator('#sizes').waitFor();
  const body = about.locator('body');
  // The text is fitted again with each picture.
  await body.evaluate(() => Promise.all(Array.from(document.images, (image) => image.decode())));
  const sizeOf = (id: string) =>
    about.locator(`#${id}`).evaluate((element) => ({
      width: element.clientWidth,
      height: element.clientHeight,
      content: element.scrollWidth,
      text: element.scrollHeight,
    }));
  expect(await sizeOf('poster')).toMatchObject({ width: 390, height: 156 });
  expect(await sizeOf('linked')).toMatchObject({ width: 390, height: 156 });
  expect(await sizeOf('icon')).toMatchObject({ width: 16, height: 16 });
  expect(await about.locator('#lines').innerText()).toMatch(/^Tea\nWater\n/);
  expect(await sizeOf('placed')).toMatchObject({ height: 90 });
  const place = await about
    .locator('#order')
    .evaluate((link: HTMLElement) => [link.offsetLeft, link.offsetTop]);
  expect(place).toEqual([260, 78]);
  const notice = await sizeOf('notice');
  expect(notice.text).toBe(notice.height);
  const beside = await sizeOf('beside');
  expect(beside.width).toBe(beside.height);
  expect(Math.min(beside.width, (await sizeOf('text')).width)).toBeGreaterThan(100);
  const upright = await sizeOf('upright');
  expect(upright.width).toBe(upright.height);
  expect(await sizeOf('pair')).toMatchObject({ height: 78, content: 390 });
  expect(await sizeOf('news')).toMatchObject({ width: 270 });
  // A table with too many columns scrolls sideways.
  expect(await sizeOf('sizes')).toMatchObject({ width: 390 });
  expect((await sizeOf('sizes')).content).toBeGreaterThan(390);
  expect(await body.evaluate(() => document.body.scrollWidth)).toBe(390);
  await page
    .frames()
    .at(-1)
    ?.waitForFunction(() => document.body.scrollHeight === innerHeight);
  await about.locator('#parts').click({ position: { x: 300, y: 50 } });
  await page.waitForURL('**/webview/index?url=**right');
  expect(errors).toEqual([]);
});

/** Parts of whole pages, which count on a window of their own, and tables from letters and documents. */
const pasted = `
  <style>html, body { height: 100%; } body { margin: 40px 0; }</style>
  <div style="min-height:100vh">Tea</div><p>Write 100vh</p>
  <details><summary>Delivery</summary>${'<p>We send it on the same day.</p>'.repeat(20)}</details>
  <table width="600"><tr>
    <td id="letter">${'Picked by hand. '.repeat(9)}https://shop.example/${'tea'.repeat(30)}</td>
  </tr></table>
  <table width="750"><tr>
    <td width="90">Shop</td><td width="90">Town</td><td width="90">Hours</td>
    <td id="notes">${'Closed on the first day of each month. '.repeat(5)}</td>
  </tr></table>
  <table width="600"><tr>
    <td id="term">Identification information</td><td id="gap" width="30"></td>
    <td>${'We keep it until you delete it. '.repeat(9)}</td>
  </tr></table>
  <div style="position:absolute">The end</div>`;

test('a description made of whole pages and letters is shown to its end, also once a part is opened', async () => {
  const { page, errors } = await openAsMember();
  const about = await openGoods(page, pasted);
  await about.getByText('The end').waitFor();
  const isWhole = () =>
    page
      .frames()
      .at(-1)
      ?.waitForFunction(() => document.documentElement.scrollHeight === innerHeight);
  await isWhole();
  const widthOf = (id: string) => about.locator(`#${id}`).evaluate((cell) => cell.clientWidth);
  expect(await widthOf('letter')).toBeLessThanOrEqual(390);
  expect(await widthOf('notes')).toBeGreaterThan(200);
  // Common words don't break.
  expect(await widthOf('term')).toBeGreaterThan(100);
  expect(await widthOf('gap')).toBeGreaterThan(25);
  await about.getByText('Write 100vh').waitFor();
  await about.getByText('Delivery').click();
  await about.getByText('We send it').last().waitFor();
  await isWhole();
  expect(errors).toEqual([]);
});
