import { at, box, Canvas, line, oval } from '../products/canvas';
import { type Look, mark, tones } from './lucide';

export type Draw = () => string;
export type Pictures = Record<string, Draw>;

export const inFolder = (folder: string, pictures: Pictures): Pictures =>
  Object.fromEntries(Object.entries(pictures).map(([name, draw]) => [`${folder}/${name}`, draw]));

/** Uses one drawing under several names. */
export const same = (names: readonly string[], draw: Draw): Pictures =>
  Object.fromEntries(names.map((name) => [name, draw]));

export const picture =
  (width: number, height: number, draw: (canvas: Canvas) => string): Draw =>
  () => {
    const canvas = new Canvas();
    return canvas.svg(width, height, draw(canvas));
  };

/** A line icon without a background. `part` is the fraction of the picture that it fills. */
export const icon = (name: string, size: number, look: Look & { part?: number } = {}) =>
  picture(size, size, () => mark(name, size / 2, size / 2, size * (look.part ?? 1), look));

interface Ground extends Look {
  ground: string;
  border?: string;
  /** Corner radius as a fraction of the size. The default is a disc. */
  corner?: number;
  part?: number;
}

/** A line icon on a disc or a rounded square. */
export const badge = (name: string, size: number, look: Ground) =>
  picture(size, size, () => {
    const { ground, border, corner = 0.5, part = 0.6, color = tones.white } = look;
    const edge = border ? size / 24 : 0;
    const outline = border ? `stroke="${border}" stroke-width="${edge}"` : '';
    const side = size - edge;
    return (
      box(edge / 2, edge / 2, side, side, ground, side * corner, outline) +
      mark(name, size / 2, size / 2, size * part, { ...look, color })
    );
  });

/** A gradient from left to right, or diagonally if `down` is 1. */
export const across = (canvas: Canvas, from: string, to: string, down: 0 | 1 = 1) =>
  canvas.linear(
    [
      [0, from],
      [1, to],
    ],
    0,
    0,
    1,
    down,
  );

export const rounded = (width: number, height: number, corner: number) => {
  const bend = (x: number, y: number) => `a${corner} ${corner} 0 0 1 ${x} ${y}`;
  const [wide, high] = [width - 2 * corner, height - 2 * corner];
  return `M${corner} 0 h${wide} ${bend(corner, corner)} v${high} ${bend(-corner, corner)} h${-wide} ${bend(-corner, -corner)} v${-high} ${bend(corner, -corner)}Z`;
};

const angle = { right: 0, down: 90, left: 180, up: 270 };

/** An arrow so narrow that pages can crop the picture to its middle. */
export const arrow = (to: keyof typeof angle, size: number, color: string, width = 0.085) =>
  picture(size, size, () =>
    at(size / 2, size / 2, line('M-4 -8 L4 0 L-4 8', color, width * 24), size / 24, angle[to]),
  );

export const tick = (size: number, ground: string, color: string = tones.white) =>
  badge('check', size, { ground, color, stroke: 2.6, part: 0.66 });

export const ring = (size: number) =>
  picture(size, size, () => {
    const width = size / 20;
    const radius = (size - width) / 2;
    const border = `stroke="#D5D2CF" stroke-width="${width}"`;
    return oval(size / 2, size / 2, radius, radius, tones.white, border);
  });

export const clear = badge('x', 40, { ground: tones.faint, stroke: 2.6, part: 0.7 });

export const closeOnDim = icon('circle-x', 80, { color: tones.white, stroke: 1.2 });

/** Ends a row of goods that has no room for the rest. */
export const more = (size: number) =>
  badge('ellipsis', size, { ground: '#F4F2F0', color: tones.soft, corner: 0.08, part: 0.46 });

const narrow: Record<string, number> = { I: 0.5, M: 1.2, ' ': 0.7 };

/** Strokes of Chinese characters, in a square of 24. Pictures can't rely on a phone's fonts. */
const characters: Record<string, string> = {
  已: 'M5 5H18.5V12H5.5M5.5 9V17.5Q5.5 20 8 20H17.5Q20 20 20 16.5',
  完: 'M12 2.5V5M4 9V5.5H20V9M7.5 10.5H16.5M4.5 14.5H19.5M9.5 14.5Q9.5 19 4.5 21M14.5 14.5V18.5Q14.5 20.5 16.5 20.5H18Q20 20.5 20 17.5',
  成: 'M5 7H20M5 7V13Q5 18 3.5 21M5 12H10.5V16.5Q10.5 18 8.5 17.8M13 3Q13.5 13 20.5 20.5V17.5M18.5 11Q16.5 16.5 11.5 20.5M16.5 3L18.8 5.2',
};

/** Draws capital letters or Chinese characters of height `size`, centred on x, y. */
export function letters(text: string, x: number, y: number, size: number, look: Look = {}): string {
  const widths = [...text].map((letter) => (narrow[letter] ?? 1) * size * 1.08);
  let left = x - widths.reduce((sum, width) => sum + width, 0) / 2;
  return [...text]
    .map((letter, i) => {
      const width = widths[i] ?? 0;
      left += width;
      if (letter === ' ') return '';
      const strokes = characters[letter];
      if (strokes) {
        const drawn = at(-12, -12, line(strokes, look.color ?? tones.ink, look.stroke ?? 2));
        return at(left - width / 2, y, drawn, size / 20);
      }
      return mark(`letter-${letter.toLowerCase()}`, left - width / 2, y, size * 1.5, look);
    })
    .join('');
}
