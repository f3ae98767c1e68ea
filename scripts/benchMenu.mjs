import { readFileSync } from 'node:fs';
import { scrollOn } from './benchScroll.mjs';

/** More products than any shop has, so that costs that grow with the menu show up. */
const products = 400;
const rounds = 9;
const scrolls = 5;
const sheets = 40;

/** The app may take this many times as long as `benchByHand.html`, which has rows but no bag, shop or languages. */
const mostByHand = 2.2;

const drink = '草莓雪顶';
const cake = { category: '现烤与甜品', name: '岩盐芝士吐司' };

/** Runs in the page before the app: records when things appear and which components React redraws. */
function watch(firstRow) {
  const bench = { redrawn: [] };
  globalThis.bench = bench;

  /** Resolves with the time right after the first frame in which `holds()` is true. */
  bench.drawn = (holds) =>
    new Promise((resolve) => {
      const look = () =>
        holds() ? setTimeout(() => resolve(performance.now())) : requestAnimationFrame(look);
      requestAnimationFrame(look);
    });
  bench.rowOf = (name) =>
    [...document.querySelectorAll('button, [role="button"]')].find(({ textContent }) =>
      textContent.trim().startsWith(name),
    );
  bench.firstRow = bench.drawn(() => bench.rowOf(firstRow));

  const performedWork = 1;
  const hostComponent = 5;
  /** The first element that a component draws. */
  const elementOf = (fiber) => {
    if (fiber.tag === hostComponent) return fiber.stateNode;
    for (let child = fiber.child; child; child = child.sibling) {
      const element = elementOf(child);
      if (element) return element;
    }
    return null;
  };
  /** React reuses the child objects of components that it skipped. */
  const collect = (fiber) => {
    const before = fiber.alternate;
    if (typeof fiber.type === 'function' && fiber.flags & performedWork) {
      bench.redrawn.push(elementOf(fiber));
    }
    if (before && before.child === fiber.child) return;
    for (let child = fiber.child; child; child = child.sibling) collect(child);
  };
  globalThis.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
    renderers: new Map(),
    supportsFiber: true,
    inject: () => 1,
    onCommitFiberRoot: (_, root) => collect(root.current),
    onCommitFiberUnmount() {},
    onPostCommitFiberRoot() {},
  };
}

/** Milliseconds from the menu's response to its first rows. */
const untilRows = (page) =>
  page.evaluate(async () => {
    const shown = await globalThis.bench.firstRow;
    const calls = performance.getEntriesByType('resource');
    return shown - calls.find(({ name }) => name.includes('/shop/categories')).responseEnd;
  });

const rowOf = (page, name) => page.getByRole('button', { name: new RegExp(`^${name}`) }).first();

async function closeSheet(page) {
  const sheet = page.getByRole('dialog');
  // The button moves while the sheet opens.
  await page.waitForTimeout(500);
  await sheet.getByRole('button', { name: '关闭' }).click();
  await sheet.waitFor({ state: 'detached' });
}

/** Milliseconds from the tap on a row to the first frame that shows its sheet. */
async function untilSheet(page) {
  await page.evaluate(() => {
    const { bench } = globalThis;
    const isVisible = () => {
      const title = document.querySelector('[role="dialog"] [role="heading"]');
      return title?.checkVisibility({ opacityProperty: true });
    };
    bench.sheet = new Promise((resolve) => {
      const tapped = async ({ timeStamp }) => resolve((await bench.drawn(isVisible)) - timeStamp);
      addEventListener('click', tapped, { capture: true, once: true });
    });
  });
  await rowOf(page, drink).click();
  const took = await page.evaluate(() => globalThis.bench.sheet);
  await closeSheet(page);
  return took;
}

/** Counts the components that a tap on a row's "+" redraws: in that row, in the bag bar, and elsewhere. */
async function redrawnByPlus(page) {
  await page.getByRole('tab', { name: cake.category }).click();
  const row = rowOf(page, cake.name).locator('..');
  const plus = row.getByRole('button', { name: /^加一/ });
  // The first product in the bag makes the bag bar appear.
  await plus.click();
  const bar = page.getByRole('button', { name: /^购物袋 / }).locator('..');
  const places = [await row.elementHandle(), await bar.elementHandle()];

  await page.waitForTimeout(1000);

  const redrawnIn = async (time) => {
    await page.waitForTimeout(time);
    return page.evaluateHandle(() => globalThis.bench.redrawn.splice(0));
  };
  await redrawnIn(0);
  // Banners and notices redraw without a tap, too, and don't count.
  const untouched = await redrawnIn(6000);
  await plus.click();
  const tapped = await redrawnIn(1000);
  return page.evaluate(
    ([before, after, ...parts]) => {
      const redrawn = after.filter((element) => !element || !before.includes(element));
      const [inRow, inBar] = parts.map(
        (part) => redrawn.filter((element) => element && part.contains(element)).length,
      );
      return { inRow, inBar, beside: redrawn.length - inRow - inBar };
    },
    [untouched, tapped, ...places],
  );
}

async function growthBySheet(page, heap) {
  const open = async () => {
    await rowOf(page, drink).click();
    await page.getByRole('dialog').getByRole('radio').first().waitFor();
    await closeSheet(page);
  };
  for (let warmUp = 0; warmUp < 10; warmUp += 1) await open();
  const before = await heap(page);
  for (let sheet = 0; sheet < sheets; sheet += 1) await open();
  return ((await heap(page)) - before) / sheets;
}

const byHand = new URL('benchByHand.html', import.meta.url);
const paths = { app: '/pages/index/index', byHand: '/by-hand' };

/** Measures the main shop's menu, and beside it a page written by hand. */
export async function measureMenu({ address, newPhone, median, heap }) {
  console.log('Measuring: the menu');
  const body = JSON.stringify({ count: products });
  await fetch(`${address}/control/menus/1`, { method: 'POST', body });

  const open = async (path) => {
    const page = await newPhone();
    await page.route(`**${paths.byHand}`, (route) =>
      route.fulfill({ contentType: 'text/html', body: readFileSync(byHand, 'utf8') }),
    );
    await page.addInitScript(watch, drink);
    await page.goto(address + path, { waitUntil: 'commit' });
    return page;
  };

  const rows = { app: [], byHand: [] };
  const scrolled = { app: [], byHand: [] };
  const taps = [];
  for (let round = 0; round < rounds; round += 1) {
    for (const [name, path] of Object.entries(paths)) {
      const page = await open(path);
      rows[name].push(await untilRows(page));
      if (round < scrolls) {
        await page.waitForTimeout(2000);
        scrolled[name].push(await scrollOn(page, drink));
      } else if (name === 'app') {
        await page.waitForTimeout(2000);
        taps.push(await untilSheet(page));
      }
      await page.close();
    }
  }
  const first = { app: median(rows.app), byHand: median(rows.byHand) };
  /** Takes the best round: other work on the machine can only add dropped frames. */
  const dropped = (gesture) => {
    const [value, byHand] = [scrolled.app, scrolled.byHand].map((figures) =>
      Math.min(...figures.map((each) => each[gesture].dropped)),
    );
    return { value, unit: '%', byHand, limit: byHand + 5 };
  };
  const blank = (gesture) => {
    const value = median(scrolled.app.map((figures) => figures[gesture].blank));
    return { value, unit: 'frames', limit: 0 };
  };

  let page = await open(paths.app);
  await untilRows(page);
  const redrawn = await redrawnByPlus(page);
  await page.close();

  // A new page, because the records of redrawn components would count as the app's memory.
  page = await newPhone(1);
  await page.goto(address + paths.app, { waitUntil: 'commit' });
  const growth = (await growthBySheet(page, heap)) * 1024;

  const components = { unit: 'components' };
  return {
    [`Menu of ${products}: answer to first rows`]: {
      value: first.app,
      unit: 'ms',
      byHand: first.byHand,
      limit: mostByHand * first.byHand,
    },
    'Tap on a row to its sheet': { value: median(taps), unit: 'ms' },
    'Redrawn by "+": in its row': { value: redrawn.inRow, ...components },
    'Redrawn by "+": in the bag bar': { value: redrawn.inBar, ...components },
    'Redrawn by "+": beside them': { value: redrawn.beside, ...components, limit: 0 },
    'Frames dropped by wheel': dropped('wheel'),
    'Frames dropped under a finger': dropped('finger'),
    'Blank rows by wheel': blank('wheel'),
    'Blank rows under a finger': blank('finger'),
    [`Memory kept of each of ${sheets} sheets`]: { value: growth, unit: 'KB', limit: 20 },
  };
}
