import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { TextDecoder } from 'node:util';
import { renderAsync } from '@resvg/resvg-js';
import { gifts } from '../../world/gifts/catalogue';
import { allGoods } from '../../world/mall/goods';
import { isFood, products } from '../../world/menu/catalogue';
import { drawingIn, isFile } from './drawing';

// The test environment's TextDecoder lacks encodings that the font reader needs.
Object.assign(globalThis, { TextDecoder });

const filesIn = (folder: string) =>
  readdirSync(join(__dirname, folder), { recursive: true, encoding: 'utf8' })
    .filter((name) => name.endsWith('.svg'))
    .map((name) => join(__dirname, folder, name));

async function faultsOf(file: string) {
  const svg = drawingIn(file);
  const ids = Array.from(svg.matchAll(/ id="([^"]+)"/g), ([, id]) => id);
  const links = Array.from(svg.matchAll(/(?:url\(|href=")#?(?!data:)([^")]+)/g), ([, id]) => id);
  const image = await renderAsync(svg, {
    fitTo: { mode: 'height', value: 100 },
    font: { loadSystemFonts: false },
  });
  return [
    image.pixels.every((value) => value === 0) && 'shows nothing',
    // The server can't read words that a program has saved with styles or in several parts.
    /<text|NaN/.test(svg) && 'has words that get lost',
    ids.length > new Set(ids).size && 'has the same id twice',
    ...['zh-CN', 'zh-HK', 'ja-JP'].map(
      (language) =>
        svg.split('<switch').length !== svg.split(`systemLanguage="${language}"`).length &&
        `lacks words in ${language}`,
    ),
    ...links.map((id) => !ids.includes(id) && `lacks ${id}`),
  ].filter(Boolean);
}

test('every drawing shows something and refers to nothing that it lacks', async () => {
  const files = [...filesIn('../img'), ...filesIn('../../../assets')];
  const faults = await Promise.all(
    files.map((file) => faultsOf(file).catch(({ message }: Error) => [message])),
  );
  expect(files.flatMap((file, at) => faults[at]?.map((fault) => `${file} ${fault}`))).toEqual([]);
});

test('everything that is sold has a picture', () => {
  const named = [
    ...products.map((product) => `${isFood(product) ? 'food' : 'product'}/${product.row[2]}`),
    ...allGoods.flatMap(({ picture, skus }) =>
      [picture, `${picture}-2`, ...skus.map((sku) => sku.picture)].map((name) => `goods/${name}`),
    ),
    ...gifts.map(({ picture }) => picture),
  ];
  expect(named.filter((path) => !isFile(path))).toEqual([]);
});

test('no path leads to a drawing elsewhere', () => {
  expect(isFile('nav/../product/oat-latte')).toBe(true);
  expect(isFile('../../../assets/img/nav/back-black')).toBe(false);
});
