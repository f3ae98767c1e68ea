import { renderAsync } from '@resvg/resvg-js';
import { linesOf, ruleColor, type Sheet, size } from '../../world/invoices/sheet';
import { written } from '../map/letters';
import { at, box, line } from './products/canvas';

const sharpness = 2;

function lettered({ text, x, y, size, color, isBold, side = 'left' }: Sheet['texts'][number]) {
  const { width, shapes } = written(text, isBold ? 'bold' : 'latin');
  const shift = { left: 0, middle: width / 2, right: width }[side] * size;
  // The Chinese font has no bold letters, so an outline thickens them.
  const outline = isBold ? ` stroke="${color}" stroke-width="30"` : '';
  return at(x - shift, y, `<g fill="${color}"${outline}>${shapes}</g>`, size);
}

const widthOf = (text: string, size: number) => written(text).width * size;

export async function invoicePicture({ texts, rules }: Sheet) {
  const { width, height } = size;
  const content = [
    box(0, 0, width, height, '#fffdf8'),
    ...rules.map(({ from, to }) => line(`M${from.join(' ')} L${to.join(' ')}`, ruleColor, 1)),
    ...texts.flatMap((text) => linesOf(text, widthOf)).map(lettered),
  ].join('');
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width * sharpness}" height="${height * sharpness}" viewBox="0 0 ${width} ${height}">${content}</svg>`;
  return new Uint8Array((await renderAsync(svg, { font: { loadSystemFonts: false } })).asPng());
}
