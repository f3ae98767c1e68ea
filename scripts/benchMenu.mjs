/** A menu longer than any shop's, so that what grows with it is noticed. */
const products = 400;
const rounds = 5;
const sheets = 100;
const frame = 1000 / 60;

const drink = '草莓雪顶';
const cake = { category: '现烤与甜品', name: '岩盐芝士吐司' };

/** Runs in the page before the app: tells when something is on the screen, and what React redraws. */
function watch(firstRow) {
  const bench = { redrawn: [] };
  globalThis.bench = bench;

  /** The time after the first frame in which it holds. */
  bench.drawn = (holds) =>
    new Promise((resolve) => {
      const look = () =>
        holds() ? setTimeout(() => resolve(performance.now())) : requestAnimationFrame(look);
      requestAnimationFrame(look);
    });
  bench.firstRow = bench.drawn(() => document.querySelector(`[aria-label="${firstRow}"]`));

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
  /** Children that React didn't go through are the same objects as before. */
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

/** From the menu's answer to its first rows. */
const untilRows = (page) =>
  page.evaluate(async () => {
    const shown = await globalThis.bench.firstRow;
    const calls = performance.getEntriesByType('resource');
    return shown - calls.find(({ name }) => name.includes('/shop/categories')).responseEnd;
  });

const rowOf = (page, name) => page.getByRole('button', { name, exact: true });

async function closeSheet(page) {
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('button', { name: '关闭' }).click();
  await sheet.waitFor({ state: 'detached' });
}

/** From the tap on a row to the first frame that shows its sheet. */
async function untilSheet(page) {
  await page.evaluate(() => {
    const { bench } = globalThis;
    const isVisible = () => {
      const sheet = document.querySelector('[role="dialog"]');
      return sheet && Number(getComputedStyle(sheet).opacity) > 0;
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

/** What a tap on the "+" of a row redraws: in that row, in the bag bar, and beside them. */
async function redrawnByPlus(page) {
  await page.getByRole('tab', { name: cake.category }).click();
  const row = rowOf(page, cake.name).locator('..');
  const plus = row.getByRole('button', { name: '加一' });
  // The first one brings the bag bar.
  await plus.click();
  const bar = page.getByRole('button', { name: /^购物袋 / }).locator('..');
  const places = [await row.elementHandle(), await bar.elementHandle()];

  await page.waitForTimeout(1000);

  const redrawnIn = async (time) => {
    await page.waitForTimeout(time);
    return page.evaluateHandle(() => globalThis.bench.redrawn.splice(0));
  };
  await redrawnIn(0);
  // Banners and notices turn by themselves, with or without a tap.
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

/** The share of frames that are missing while a finger moves the list. */
async function droppedFrames(page) {
  const session = await page.context().newCDPSession(page);
  await page.evaluate(() => {
    const { bench } = globalThis;
    bench.frames = [];
    const note = (time) => {
      bench.frames?.push(time);
      if (bench.frames) requestAnimationFrame(note);
    };
    requestAnimationFrame(note);
  });
  await session.send('Input.synthesizeScrollGesture', {
    x: 250,
    y: 500,
    yDistance: -6000,
    speed: 2000,
  });
  const times = await page.evaluate(() => {
    const { frames } = globalThis.bench;
    globalThis.bench.frames = null;
    return frames;
  });
  const due = Math.round((times.at(-1) - times[0]) / frame);
  return Math.max(0, due - (times.length - 1)) / due;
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

/** The ordering menu of the main shop: names, figures, units and the limits to keep. */
export async function measureMenu({ address, newPhone, median, heap }) {
  const body = JSON.stringify({ count: products });
  await fetch(`${address}/control/menus/1`, { method: 'POST', body });

  const rows = [];
  const taps = [];
  const dropped = [];
  let page;
  for (let round = 0; round < rounds; round += 1) {
    await page?.close();
    page = await newPhone();
    await page.addInitScript(watch, drink);
    await page.goto(`${address}/pages/index/index`);
    rows.push(await untilRows(page));
    await page.waitForTimeout(1500);
    taps.push(await untilSheet(page));
    dropped.push(await droppedFrames(page));
  }
  const redrawn = await redrawnByPlus(page);
  await page.close();

  // React's records of what it redrew would count as the app's memory.
  page = await newPhone();
  await page.goto(`${address}/pages/index/index`);
  const growth = (await growthBySheet(page, heap)) * 1024;

  return [
    [`Menu of ${products}: answer to first rows`, median(rows), 'ms', 250],
    ['Tap on a row to its sheet', median(taps), 'ms', 100],
    ['Redrawn by "+": in its row', redrawn.inRow, 'components'],
    ['Redrawn by "+": in the bag bar', redrawn.inBar, 'components'],
    ['Redrawn by "+": beside them', redrawn.beside, 'components', 0],
    ['Frames dropped while the menu scrolls', median(dropped) * 100, '%', 5],
    [`Memory kept of each of ${sheets} sheets`, growth, 'KB', 20],
  ];
}
