import { renderAsync } from '@resvg/resvg-js';
import { linesOf, ruleColor, type Sheet, size } from '../../world/invoices/sheet';
import { written } from '../map/letters';
import { lettering } from './drawing';

const sharpness = 2;

const anchors = { left: 'start', middle: 'middle', right: 'end' };

const widthOf = (text: string, size: number) => written(text).width * size;

export async function invoicePicture({ texts, rules }: Sheet) {
  const { width, height } = size;
  const content = [
    `<rect width="${width}" height="${height}" fill="#fffdf8"/>`,
    ...rules.map(
      ({ from, to }) => `<path d="M${from.join(' ')} L${to.join(' ')}" stroke="${ruleColor}"/>`,
    ),
    ...texts
      .flatMap((text) => linesOf(text, widthOf))
      .map(({ text, side = 'left', ...place }) =>
        lettering(text, { ...place, anchor: anchors[side] }),
      ),
  ].join('');
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width * sharpness}" height="${height * sharpness}" viewBox="0 0 ${width} ${height}">${content}</svg>`;
  return new Uint8Array((await renderAsync(svg, { font: { loadSystemFonts: false } })).asPng());
}
