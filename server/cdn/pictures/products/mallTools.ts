import type { Words } from '../../../world/menu/words';
import { written } from '../../map/letters';
import { languages } from '../../texts';
import { at, box, Canvas, chance, darker, each, lighter, line, oval, path, times } from './canvas';
import { studio } from './drinks';
import { article, type goods } from './goods';
import { type Piece, piece } from './pieces';

// Letters

interface Lettering {
  x: number;
  /** Of the line that the letters stand on. */
  y: number;
  size: number;
  color: string;
  /** Longer texts get smaller letters. */
  room: number;
  isBold?: boolean;
  isCentred?: boolean;
}

/** In bold letters. */
export const widthOf = (text: string, size: number) => written(text, 'bold').width * size;

const scaleIn = (
  text: string,
  { size, room, isBold }: Pick<Lettering, 'size' | 'room' | 'isBold'>,
) => Math.min(size, room / written(text, isBold ? 'bold' : 'latin').width);

export function lettering(text: string, place: Lettering): string {
  const { x, y, color, isBold, isCentred } = place;
  const { width, shapes } = written(text, isBold ? 'bold' : 'latin');
  const size = scaleIn(text, place);
  // The Chinese font has no bold letters: an outline makes them so.
  const outline = isBold ? ` stroke="${color}" stroke-width="34" stroke-linejoin="round"` : '';
  return at(
    isCentred ? x - (width * size) / 2 : x,
    y,
    `<g fill="${color}"${outline}>${shapes}</g>`,
    size,
  );
}

/** A word on a small ground, from its left edge. */
export function tag(text: string, x: number, y: number, size: number, ground: string, ink: string) {
  const width = written(text, 'bold').width * size;
  return (
    box(x, y, width + size * 1.5, size * 1.9, ground, size * 0.95) +
    lettering(text, {
      x: x + size * 0.75,
      y: y + size * 1.31,
      size,
      color: ink,
      room: 999,
      isBold: true,
    })
  );
}

// Things

export type Stand = readonly [
  name: keyof typeof goods,
  x: number,
  y: number,
  scale: number,
  turn?: number,
];
export type Float = readonly [name: Piece, x: number, y: number, scale: number, turn?: number];

/** Goods, each with the middle of its foot at x, y. */
export const standing = (canvas: Canvas, stands: readonly Stand[]) =>
  each(stands, ([name, x, y, scale, turn = 0]) =>
    at(x, y, at(-375, -660, article(canvas, name)), scale, turn),
  );

export const floating = (canvas: Canvas, floats: readonly Float[]) =>
  each(floats, ([name, ...place]) => piece(canvas, name)(...place));

// Grounds

/** A day in the studio, with a disc of light behind the goods. */
function day(canvas: Canvas, tone: string, width: number, height: number, sun: Sun): string {
  const [x, y, radius] = sun;
  return (
    studio(canvas, tone, width, height) +
    oval(
      x,
      y,
      radius,
      radius,
      canvas.linear([
        [0, lighter(tone, 0.85)],
        [1, lighter(tone, 0.2)],
      ]),
    ) +
    oval(
      x,
      y,
      radius * 0.82,
      radius * 0.82,
      'none',
      `stroke="#ffffff" stroke-width="2" opacity=".7"`,
    )
  );
}

/** Waves as on festive paper, gold on red, with a moon. */
function feast(canvas: Canvas, tone: string, width: number, height: number, sun: Sun): string {
  const [x, y, radius] = sun;
  const gold = '#f3c77c';
  const random = chance(`feast ${width}`);
  const size = 34;
  const wave = canvas.stamp(
    oval(0, 0, size, size, darker(tone, 0.1)) +
      each([1, 0.74, 0.48, 0.22], (part) =>
        oval(
          0,
          0,
          size * part,
          size * part,
          'none',
          `stroke="${gold}" stroke-width="1.6" opacity=".5"`,
        ),
      ),
  );
  const rows = 4;
  return (
    box(
      0,
      0,
      width,
      height,
      canvas.linear(
        [
          [0, lighter(tone, 0.12)],
          [1, darker(tone, 0.22)],
        ],
        0,
        0,
        0.4,
        1,
      ),
    ) +
    times(26, () =>
      oval(
        random(0, width),
        random(0, height * 0.8),
        random(1.2, 3),
        random(1.2, 3),
        gold,
        'opacity=".55"',
      ),
    ) +
    oval(
      x,
      y,
      radius,
      radius,
      canvas.linear([
        [0, '#fff1d2'],
        [1, gold],
      ]),
    ) +
    oval(
      x,
      y,
      radius * 1.12,
      radius * 1.12,
      'none',
      `stroke="${gold}" stroke-width="2" opacity=".6"`,
    ) +
    times(rows, (row) =>
      times(Math.ceil(width / size / 2) + 2, (i) =>
        wave(
          i * size * 2 + (row % 2) * size - size,
          height - size * 0.1 - (rows - 1 - row) * size * 0.5 + size * 0.3,
        ),
      ),
    )
  );
}

/** An evening at home: a window with a moon. */
function evening(canvas: Canvas, tone: string, width: number, height: number, sun: Sun): string {
  const [x, y, radius] = sun;
  const random = chance(`evening ${width}`);
  return (
    box(
      0,
      0,
      width,
      height,
      canvas.linear([
        [0, darker(tone, 0.25)],
        [1, lighter(tone, 0.18)],
      ]),
    ) +
    times(40, () =>
      oval(random(0, width), random(0, height * 0.66), 1.6, 1.6, '#fff3d8', 'opacity=".6"'),
    ) +
    oval(
      x,
      y,
      radius * 1.3,
      radius * 1.3,
      canvas.radial([
        [0, '#ffe9bd', 0.6],
        [1, '#ffe9bd', 0],
      ]),
    ) +
    oval(
      x,
      y,
      radius,
      radius,
      canvas.linear([
        [0, '#fff6df'],
        [1, '#f6d698'],
      ]),
    ) +
    path(`M0 ${height * 0.8} H${width} V${height} H0Z`, lighter(tone, 0.3)) +
    line(`M0 ${height * 0.8} H${width}`, lighter(tone, 0.5), 2)
  );
}

/** Where the light behind the goods is. */
type Sun = readonly [x: number, y: number, radius: number];

export const grounds = {
  day: { draw: day, ink: '#4a3424', quiet: '#7a5f4a', tag: '#343434', onTag: '#ffffff' },
  feast: { draw: feast, ink: '#fff3dc', quiet: '#fbdcab', tag: '#f7d79a', onTag: '#9c2a28' },
  evening: { draw: evening, ink: '#fff3dc', quiet: '#f2dfc2', tag: '#f7d79a', onTag: '#343c5c' },
};

// Pictures

/** Phones show them at up to three pixels a point, and letters must be sharp there. */
const sharpness = 1.5;

export const drawing = (width: number, height: number, draw: (canvas: Canvas) => string) => () => {
  const canvas = new Canvas();
  const content = draw(canvas);
  return canvas.svg(
    Math.round(width * sharpness),
    Math.round(height * sharpness),
    at(0, 0, content, sharpness),
  );
};

export type Say = (words: Words) => string;

/** A picture for each language, at "<path>.<language>". */
export const inEachLanguage = (path: string, draw: (say: Say) => () => string) =>
  Object.fromEntries(
    languages.map((language, i) => [`${path}.${language}`, draw((words) => words[i] ?? '')]),
  );
