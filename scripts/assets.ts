import { cpSync, existsSync, mkdirSync, writeFileSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { renderAsync } from '@resvg/resvg-js';
import { type Look, mark, tones } from '../server/cdn/pictures/icons/lucide';
import { cloud, cup, leaves, paint, scene, sign } from '../server/cdn/pictures/icons/props';
import { wordmark } from '../server/cdn/pictures/products/brand';
import { at, box, Canvas } from '../server/cdn/pictures/products/canvas';
import { drawCard } from '../server/cdn/pictures/products/cards/all';
import { envelope } from '../server/cdn/pictures/products/cards/shop';
import { langPack, languages } from '../server/cdn/texts';

/** The icon of each tab, and which of its shapes takes the accent when the tab is chosen. */
const tabs: Record<string, [icon: string, accent: number[]]> = {
  home: ['house', [0]],
  buy: ['cup-soda', [2]],
  mall: ['shopping-bag', [0]],
  order: ['receipt-text', [0, 1, 2]],
  my: ['user-round', [1]],
};

/** Icons at the start of list rows. */
const rows: Record<string, string> = {
  coupon: 'ticket',
  card: 'credit-card',
  setting: 'settings',
  'pay-code': 'qr-code',
  record: 'receipt-text',
  password: 'lock-keyhole',
  question: 'circle-question-mark',
};

const noMessages = scene(400, 334, [
  [cup(paint.gold, 'asleep'), -10, 0, 1],
  [sign('bell', paint.wheat), 62, -84, 1.1],
]);

/** Shown when a page can't be loaded, which is often because nothing can be downloaded. */
const failures = {
  offline: scene(540, 450, [
    [cloud, 30, -92, 0.9],
    [cup(paint.gold, 'asleep'), -14, 0, 1],
    [sign('wifi-off', paint.amber), 50, -62, 1.05],
  ]),
  failed: scene(540, 450, [
    [cloud, 30, -92, 0.9],
    [cup(paint.gold, 'sad'), 0, 0, 1],
  ]),
};

const scales = { '': 1, '@2x': 2, '@3x': 3 };

/** An icon of the tab bar or the header at each screen density, with a small margin around the drawing. */
const framed = (path: string, points: number, icon: string, look: Look) =>
  Object.entries(scales).map(([suffix, scale]) => {
    const size = points * scale;
    const drawing = mark(icon, size / 2, size / 2, size * 0.92, look);
    return [`img/${path}${suffix}.png`, new Canvas().svg(size, size, drawing)];
  });

function appIcon(): string {
  const canvas = new Canvas();
  const ground = canvas.linear([
    [0, '#E9C79F'],
    [1, '#CB9460'],
  ]);
  const drawing = box(0, 0, 1024, 1024, ground) + at(512, 518, leaves(tones.white), 8.6);
  return canvas.svg(1024, 1024, drawing);
}

/** The brand's leaves on a transparent background. */
const symbol = (size: number, part: number) =>
  new Canvas().svg(size, size, at(size / 2, size / 2, leaves(tones.gold), (size * part) / 68));

const brandMark = () =>
  new Canvas().svg(
    600,
    600,
    at(300, 230, leaves(tones.gold), 4) + at(300, 480, wordmark(tones.ink), 3),
  );

const pictures = (): Record<string, string> => ({
  ...Object.fromEntries(
    Object.entries(tabs).flatMap(([tab, [icon, accent]]) => [
      ...framed(`bar/${tab}-icon-normal`, 27, icon, { color: tones.faint }),
      ...framed(`bar/${tab}-icon-act`, 27, icon, { color: '#000000', accent }),
    ]),
  ),
  ...Object.fromEntries([
    ...framed('nav/back-black', 30, 'chevron-left', { color: '#000000' }),
    ...framed('nav/back-white', 30, 'chevron-left', { color: tones.white }),
  ]),
  ...Object.fromEntries([
    ...Object.entries(rows).flatMap(([row, icon]) =>
      framed(`row/${row}`, 24, icon, { color: tones.ink }),
    ),
    ...framed('party/drawn', 24, 'check', { color: tones.white, stroke: 3 }),
  ]),
  'img/message/none.png': noMessages(),
  ...Object.fromEntries(
    Object.entries(failures).map(([name, draw]) => [`img/failure/${name}.png`, draw()]),
  ),
  'img/gift-card/printed.png': drawCard('classic'),
  'img/gift-card/envelope-back.png': envelope.back(),
  'img/gift-card/envelope-front.png': envelope.front(),
  'icon.png': appIcon(),
  'adaptive-icon.png': symbol(1024, 0.5),
  'splash.png': brandMark(),
  'favicon.png': symbol(48, 0.94),
});

/** Draws the pictures that are bundled with the app. */
async function drawAssets() {
  const folder = join(__dirname, '../assets');
  await Promise.all(
    Object.entries(pictures()).map(async ([name, svg]) => {
      const file = join(folder, name);
      const image = await renderAsync(svg, { font: { loadSystemFonts: false } });
      mkdirSync(dirname(file), { recursive: true });
      writeFileSync(file, image.asPng());
    }),
  );
  // Browsers get these within the scripts, as they couldn't download them without a connection.
  const inline = Object.entries(failures).map(([name, draw]) => [
    name,
    `data:image/svg+xml,${encodeURIComponent(draw())}`,
  ]);
  writeFileSync(
    join(folder, 'img/failure/inline.json'),
    JSON.stringify(Object.fromEntries(inline)),
  );
}

/** Writes the language packs with which the app starts until it has downloaded them. */
function writeTexts() {
  const folder = join(__dirname, '../assets/lang');
  mkdirSync(folder, { recursive: true });
  for (const language of languages)
    writeFileSync(join(folder, `${language}.json`), JSON.stringify(langPack(language)));
}

/** Copies what the PDF reader loads for some documents only. */
function copyPdfSupplements() {
  // Korean letters, encodings that no document may use, and programs that are large or can't run here.
  const unneeded = /^KS|UniKS|Korea|UTF(8|32)|fallback|qcms/;
  const options = { recursive: true, filter: (path: string) => !unneeded.test(basename(path)) };
  const target = join(__dirname, '../public/pdf');
  for (const part of ['cmaps', 'wasm'])
    cpSync(join(__dirname, '../node_modules/pdfjs-dist', part), target, options);
}

/** The chain's own pictures replace the drawn ones. */
function takeArtwork() {
  const artwork = join(__dirname, '../artwork');
  if (existsSync(artwork)) cpSync(artwork, join(__dirname, '../assets'), { recursive: true });
}

copyPdfSupplements();
writeTexts();
void drawAssets().then(takeArtwork);
