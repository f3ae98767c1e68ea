import { measureCheckout } from './benchCheckout.mjs';
import { measureMenu } from './benchMenu.mjs';
import { measureStart } from './benchStart.mjs';
import { firstDownload, firstDownloadLimit } from './firstDownload.mjs';
import { build, findBrowser, forgetSettings, prepare, serveBuilt } from './project.mjs';

const rounds = 5;
const pages = 40;
/** CPU throttling that stands in for a phone's slower processor. */
const slowness = 4;

forgetSettings();
prepare();
build();
const chrome = findBrowser();
if (!chrome) {
  console.log('The figures need a Chromium or Chrome; CHROME can name it.');
  process.exit(1);
}

const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];

const address = await serveBuilt();
const { chromium } = await import('playwright-core');
const browser = await chromium.launch({ executablePath: chrome });

const stored = {
  agreePortocol: 'true',
  // The menu's daily animation of falling pictures would take the first touch.
  FallingRecord: String(new Date().getDate()),
};
const localStorage = Object.entries(stored).map(([name, value]) => ({ name, value }));
const storageState = { origins: [{ origin: address, localStorage }] };

/** Opens a page on a phone whose owner has accepted the agreements and seen today's animation. */
async function newPhone(rate = slowness) {
  const viewport = { width: 375, height: 812 };
  const options = { viewport, storageState, locale: 'zh-CN', hasTouch: true };
  const context = await browser.newContext(options);
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate });
  return page;
}

/** Opens the app; measures the milliseconds until the tab bar and until the home page are drawn. */
async function openHome() {
  const page = await newPhone();
  const began = performance.now();
  await page.goto(address, { waitUntil: 'commit' });
  await page.getByRole('tab').first().waitFor();
  const tabs = performance.now() - began;
  await page.getByText('自取', { exact: true }).waitFor();
  return { page, tabs, home: performance.now() - began };
}

async function openMenu(page) {
  // Customers look at the home page for a moment before they open the menu.
  await page.waitForTimeout(1500);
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

console.log('Measuring: the start');
const starts = [];
const menu = [];
for (let round = 0; round < rounds; round += 1) {
  const opened = await openHome();
  starts.push(opened);
  menu.push(await openMenu(opened.page));
  // Animations of a page left open would slow down the next one.
  await opened.page.close();
}

console.log('Measuring: pages');
const page = await newPhone(1);
await page.goto(`${address}/pages/index/index`);
const link = 'https://zolvea.example/pages/member/about/index?id=';
const visit = async (id) => {
  await page.evaluate((opened) => globalThis.phone.emit('link', opened), link + id);
  await page.waitForURL(`**/pages/member/about/index?id=${id}`);
  await page.goBack();
  await page.waitForURL('**/pages/index/index');
};
await visit(0);
const before = await heap(page);
for (let id = 1; id <= pages; id += 1) await visit(id);
const after = await heap(page);

await page.close();

const phones = { address, newPhone, median, heap };
const figures = {
  'First download, gzipped': { value: firstDownload(), unit: 'KB', limit: firstDownloadLimit },
  ...(await measureStart(phones)),
  'Start to the tab bar': { value: median(starts.map(({ tabs }) => tabs)), unit: 'ms' },
  'Start to home': { value: median(starts.map(({ home }) => home)), unit: 'ms' },
  'Tap to the menu tab': { value: median(menu), unit: 'ms' },
  [`Memory before ${pages} pages`]: { value: before, unit: 'MB' },
  [`Memory after ${pages} pages`]: { value: after, unit: 'MB' },
  ...(await measureCheckout(phones)),
  ...(await measureMenu(phones)),
};
await browser.close();

const short = (value) => String(Number(value.toFixed(value < 100 ? 1 : 0)));
const row = (name, figure, ...cells) =>
  console.log(
    `${name.padEnd(40)}${figure.padEnd(16)}${cells.map((cell) => cell.padEnd(9)).join('')}`,
  );

console.log();
row('', 'app', 'by hand', 'at most');
const missed = [];
for (const [name, { value, unit, byHand, limit }] of Object.entries(figures)) {
  if (value > limit) missed.push(name);
  const [beside, most] = [byHand, limit].map((figure) =>
    figure === undefined ? '' : short(figure),
  );
  row(name, `${short(value)} ${unit}`, beside, most, value > limit ? 'missed' : '');
}
console.log(missed.length ? `\nOver the limit: ${missed.join('; ')}` : '\nAll limits are kept');
process.exit(missed.length ? 1 : 0);
