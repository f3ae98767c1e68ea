import { openApp } from './app';

test.each(['shared', 'pages'])(
  'where its %s script is missing, a page opens at the second try',
  async (script) => {
    const { page } = await openApp();
    // On a slow phone, the page requests a script that the start-up is still downloading.
    const session = await page.context().newCDPSession(page);
    await session.send('Emulation.setCPUThrottlingRate', { rate: 6 });
    const scripts = `**/web/${script}-*.js*`;
    await page.route(scripts, (route) => route.abort());
    await page.goto(new URL('/pages/index/index', page.url()).href);
    const again = page.getByRole('button', { name: '重新加载' });
    await again.waitFor();
    await page.unroute(scripts);
    await again.click();
    await page.getByRole('button', { name: '海岸公园店' }).waitFor();
  },
);
