import { at, box, Canvas, line, oval } from '../products/canvas';
import { type Look, mark, tones } from './lucide';

export type Draw = () => string;
export type Pictures = Record<string, Draw>;

export const inFolder = (folder: string, pictures: Pictures): Pictures =>
  Object.fromEntries(Object.entries(pictures).map(([name, draw]) => [`${folder}/${name}`, draw]));

/** The same drawing under several names. */
export const same = (names: readonly string[], draw: Draw): Pictures =>
  Object.fromEntries(names.map((name) => [name, draw]));

export const picture =
  (width: number, height: number, draw: (canvas: Canvas) => string): Draw =>
  () => {
    const canvas = new Canvas();
    return canvas.svg(width, height, draw(canvas));
  };

/** A line icon alone; `part` is how much of the picture its grid takes. */
export const icon = (name: string, size: number, look: Look & { part?: number } = {}) =>
  picture(size, size, () => mark(name, size / 2, size / 2, size * (look.part ?? 1), look));

interface Ground extends Look {
  ground: string;
  border?: string;
  /** Corner radius as a part of the size; a disc without it. */
  corner?: number;
  part?: number;
}

/** A line icon on a disc or a rounded square. */
export const badge = (name: string, size: number, look: Ground) =>
  picture(size, size, () => {
    const { ground, border, corner = 0.5, part = 0.6, color = tones.white } = look;
    const edge = border ? size / 24 : 0;
    const more = border ? `stroke="${border}" stroke-width="${edge}"` : '';
    const side = size - edge;
    return (
      box(edge / 2, edge / 2, side, side, ground, side * corner, more) +
      mark(name, size / 2, size / 2, size * part, { ...look, color })
    );
  });

const angle = { right: 0, down: 90, left: 180, up: 270 };

/** Narrow enough to stay whole where a page shows only the middle of the picture. */
export const arrow = (to: keyof typeof angle, size: number, color: string, width = 0.085) =>
  picture(size, size, () =>
    at(size / 2, size / 2, line('M-4 -8 L4 0 L-4 8', color, width * 24), size / 24, angle[to]),
  );

export const tick = (size: number, ground: string, color: string = tones.white) =>
  badge('check', size, { ground, color, stroke: 2.6, part: 0.66 });

export const ring = (size: number, color: string, fill = tones.white) =>
  picture(size, size, () => {
    const width = size / 20;
    const radius = (size - width) / 2;
    const border = `stroke="${color}" stroke-width="${width}"`;
    return oval(size / 2, size / 2, radius, radius, fill, border);
  });

const narrow: Record<string, number> = { I: 0.5, M: 1.2, ' ': 0.7 };

/** Capitals in a row, `size` high and centred on x, y. */
export function letters(text: string, x: number, y: number, size: number, look: Look = {}): string {
  const widths = [...text].map((letter) => (narrow[letter] ?? 1) * size * 1.08);
  let left = x - widths.reduce((sum, width) => sum + width, 0) / 2;
  return [...text]
    .map((letter, i) => {
      const width = widths[i] ?? 0;
      left += width;
      if (letter === ' ') return '';
      return mark(`letter-${letter.toLowerCase()}`, left - width / 2, y, size * 1.5, look);
    })
    .join('');
}
