import { readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

const folder = join(dirname(require.resolve('lucide-static/package.json')), 'icons');

export const tones = {
  ink: '#343434',
  soft: '#999999',
  faint: '#BFBDBC',
  gold: '#DBA871',
  good: '#A5D785',
  bad: '#E5634D',
  white: '#FFFFFF',
} as const;

export interface Look {
  color?: string;
  /** Line width on the icon's grid of 24 × 24. */
  stroke?: number;
  fill?: string;
  turn?: number;
  /** Indices of the icon's shapes that are drawn in gold. */
  accent?: readonly number[];
}

const known = new Map<string, readonly string[]>();

function shapesOf(name: string): readonly string[] {
  const shapes =
    known.get(name) ??
    readFileSync(join(folder, `${name}.svg`), 'utf8').match(/<(?!svg|!|\/)[^>]+>/g) ??
    [];
  known.set(name, shapes);
  return shapes;
}

/** Draws a line icon centred on x, y. `size` is the width of its grid. */
export function mark(name: string, x: number, y: number, size: number, look: Look = {}): string {
  const { color = tones.ink, stroke = 1.6, fill = 'none', turn = 0, accent = [] } = look;
  const shapes = shapesOf(name);
  const inColor = (stroke: string, chosen: boolean) =>
    `<g stroke="${stroke}">${shapes.filter((_, i) => accent.includes(i) === chosen).join('')}</g>`;
  const place = `translate(${x} ${y}) rotate(${turn}) scale(${size / 24}) translate(-12 -12)`;
  return `<g transform="${place}" fill="${fill}" stroke-width="${stroke}" stroke-linecap="round" stroke-linejoin="round">${inColor(color, false)}${accent.length ? inColor(tones.gold, true) : ''}</g>`;
}
