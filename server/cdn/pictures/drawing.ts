import { existsSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { written } from '../map/letters';

const sources = new Map<string, string>();

/** Most icons take their symbol from one large file, which is read only once. */
function sourceOf(file: string): string {
  const source = sources.get(file) ?? readFileSync(file, 'utf8');
  sources.set(file, source);
  return source;
}

/** The renderer reads no other files, so the symbols that a drawing uses from them are copied into it. */
function withSymbols(svg: string, folder: string): string {
  const symbols = new Map<string, string>();
  const whole = svg.replace(/href="([^"#]+)#([\w-]+)"/g, (_, path: string, id: string) => {
    const source = sourceOf(join(folder, path));
    const [, content] = source.match(`<symbol([^>]*\\sid="${id}"[^]*?</symbol>)`) ?? [];
    if (!content) throw new Error(`${path} has no symbol "${id}"`);
    // Thick lines reach beyond a symbol's edge.
    symbols.set(id, `<symbol style="overflow: visible"${content}`);
    return `href="#${id}"`;
  });
  return whole.replace(/<\/svg>\s*$/, `${[...symbols.values()].join('')}</svg>`);
}

interface Place {
  x: number;
  y: number;
  size: number;
  color: string;
  isBold?: boolean;
  anchor?: string;
}

/** Words as outlines, which look the same on every machine. */
export function lettering(text: string, { x, y, size, color, isBold, anchor }: Place): string {
  const { width, shapes } = written(text, isBold ? 'bold' : 'latin');
  const before = anchor === 'middle' ? width / 2 : anchor === 'end' ? width : 0;
  // The Chinese font has no bold letters, so an outline thickens them.
  const outline = isBold ? ` stroke="${color}" stroke-width="34" stroke-linejoin="round"` : '';
  const place = `translate(${(x - before * size).toFixed(2)} ${y}) scale(${size})`;
  return `<g transform="${place}" fill="${color}"${outline}>${shapes}</g>`;
}

const withLetters = (svg: string) =>
  svg.replace(/<text([^>]*)>([^<]*)<\/text>/g, (_, attributes: string, text: string) => {
    const attribute = (name: string) => attributes.match(` ${name}="([^"]*)"`)?.[1];
    const letters = lettering(text.replaceAll('&amp;', '&'), {
      x: Number(attribute('x')),
      y: Number(attribute('y')),
      size: Number(attribute('font-size')),
      color: attribute('fill') ?? '#000',
      isBold: attribute('font-weight') === 'bold',
      anchor: attribute('text-anchor'),
    });
    const language = attribute('systemLanguage');
    return language ? `<g systemLanguage="${language}">${letters}</g>` : letters;
  });

/** A drawing with everything that it takes from elsewhere: symbols of other files, and letters. */
export const drawingIn = (file: string) =>
  withLetters(withSymbols(readFileSync(file, 'utf8'), dirname(file)));

/** The file of a picture, by its path below "/img/" without an ending. No path leads out of that folder. */
export const fileOf = (path: string) => join(__dirname, '../img', join('/', `${path}.svg`));

export const isFile = (path: string) => existsSync(fileOf(path));
