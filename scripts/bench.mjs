import { measureCheckout } from './benchCheckout.mjs';
import { measureMenu } from './benchMenu.mjs';
import { measureStart } from './benchStart.mjs';
import { firstDownload, firstDownloadLimit } from './firstDownload.mjs';
import { build, findBrowser, prepare, serveBuilt } from './project.mjs';

const rounds = 5;
const pages = 100;
/** How many times slower than this machine a phone's processor is taken to be. */
const slowness = 4;

prepare();
build();
const chrome = findBrowser();
if (!chrome) {
  console.log('The figures need a Chromium or Chrome; CHROME can name it.');
  process.exit(1);
}

const median = (values) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)];

const server = await serveBuilt();
process.on('exit', server.stop);
const { chromium } = await import('playwright-core');
const browser = await chromium.launch({ executablePath: chrome });

const stored = {
  agreePortocol: 'true',
  // Once a day pictures fall over the menu, and take the first touch.
  FallingRecord: String(new Date().getDate()),
};
const localStorage = Object.entries(stored).map(([name, value]) => ({ name, value }));
const storageState = { origins: [{ origin: server.address, localStorage }] };

/** A phone that has accepted the agreements, and seen what is shown once a day. */
async function newPhone() {
  const viewport = { width: 375, height: 812 };
  const options = { viewport, storageState, locale: 'zh-CN', hasTouch: true };
  const context = await browser.newContext(options);
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: slowness });
  return page;
}

/** Answers the page and the milliseconds until its first tab could be tapped. */
async function openHome() {
  const page = await newPhone();
  const began = performance.now();
  await page.goto(server.address);
  await page.getByRole('tab').first().waitFor();
  return { page, took: performance.now() - began };
}

async function openMenu(page) {
  const began = performance.now();
  await page.getByRole('tab').nth(1).click();
  await page.waitForURL('**/pages/index/index');
  return performance.now() - began;
}

async function heap(page) {
  const session = await page.context().newCDPSession(page);
  await session.send('HeapProfiler.collectGarbage');
  await session.send('Performance.enable');
  const { metrics } = await session.send('Performance.getMetrics');
  return metrics.find(({ name }) => name === 'JSHeapUsedSize').value / 1024 / 1024;
}

const home = [];
const menu = [];
let page;
for (let round = 0; round < rounds; round += 1) {
  // An open page goes on moving, and slows the next one down.
  await page?.close();
  const opened = await openHome();
  page = opened.page;
  home.push(opened.took);
  menu.push(await openMenu(page));
}

const link = 'https://zolvea.example/pages/coupon/index?id=';
const visit = async (id) => {
  await page.evaluate((opened) => globalThis.phone.emit('link', opened), link + id);
  await page.waitForURL(`**/pages/coupon/index?id=${id}`);
  await page.goBack();
  await page.waitForURL('**/pages/index/index');
};
await visit(0);
const before = await heap(page);
for (let id = 1; id <= pages; id += 1) await visit(id);
const after = await heap(page);

await page.close();

const figures = [
  ['First download, gzipped', firstDownload(), 'KB', firstDownloadLimit],
  ...(await measureStart({ address: server.address, newPhone, median })),
  ['Start to the home tab', median(home), 'ms'],
  ['Tap to the menu tab', median(menu), 'ms'],
  [`Memory before ${pages} pages`, before, 'MB'],
  [`Memory after ${pages} pages`, after, 'MB'],
  ...(await measureCheckout({ address: server.address, newPhone, median })),
  ...(await measureMenu({ address: server.address, newPhone, median, heap })),
];
console.log();
let isMissed = false;
const short = (value) => Number(value.toFixed(value < 100 ? 1 : 0));
/** The same of a page written by hand, and how many times as much the app takes. */
const beside = (value, byHand) =>
  `(by hand ${short(byHand)}${byHand > 0 ? `, ratio ${short(value / byHand)}` : ''})`;
for (const [name, value, unit, limit, byHand] of figures) {
  const figure = `${short(value)} ${unit} ${byHand === undefined ? '' : beside(value, byHand)}`;
  const isOver = value > limit;
  isMissed ||= isOver;
  const rule = limit === undefined ? '' : `at most ${limit}${isOver ? ', missed' : ''}`;
  console.log(`${name.padEnd(42)}${figure.padEnd(36)}${rule}`.trimEnd());
}

await browser.close();
process.exit(isMissed ? 1 : 0);
