import { button, openAsMember, openLink } from './app';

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
  await page.route('**/item/query/item_detail?*', async (route) => {
    const response = await route.fetch();
    const { data, ...answer } = await response.json();
    data.wxItem = { ...data.wxItem, describe: hostile };
    await route.fulfill({ response, json: { ...answer, data } });
  });

  const asked: string[] = [];
  const windows: unknown[] = [];
  await page.context().route(`${evil}/**`, (route) => {
    asked.push(new URL(route.request().url()).pathname);
    return route.fulfill({ contentType: 'text/html', body: 'Evil' });
  });
  page.context().on('page', (window) => windows.push(window));
  await openLink(page, '/pages/mall_fusion/product_detail/index?itemNo=3003');
  await page.waitForURL('**/product_detail/**');
  const about = page.frameLocator('iframe').last();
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
