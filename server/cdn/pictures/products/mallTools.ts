import type { Words } from '../../../world/menu/words';
import { written } from '../../map/letters';
import { languages } from '../../texts';
import { at, box, Canvas, each } from './canvas';
import { article, type goods } from './goods';
import { type Piece, piece } from './pieces';

// Letters

interface Lettering {
  x: number;
  /** Height of the baseline. */
  y: number;
  size: number;
  color: string;
  /** Maximum width. Longer texts get a smaller font. */
  room: number;
  isBold?: boolean;
  isCentred?: boolean;
}

/** Width of a text in bold letters. */
export const widthOf = (text: string, size: number) => written(text, 'bold').width * size;

export function lettering(text: string, place: Lettering): string {
  const { x, y, room, color, isBold, isCentred } = place;
  const { width, shapes } = written(text, isBold ? 'bold' : 'latin');
  const size = Math.min(place.size, room / width);
  // The Chinese font has no bold letters, so an outline thickens them.
  const outline = isBold ? ` stroke="${color}" stroke-width="34" stroke-linejoin="round"` : '';
  return at(
    isCentred ? x - (width * size) / 2 : x,
    y,
    `<g fill="${color}"${outline}>${shapes}</g>`,
    size,
  );
}

/** A short text on a coloured label, whose upper left corner is at x, y. */
export function tag(text: string, x: number, y: number, ground: string, ink: string) {
  const size = 22;
  const width = widthOf(text, size);
  return (
    box(x, y, width + 34, 42, ground, 21) +
    lettering(text, { x: x + 17, y: y + 29, size, color: ink, room: width, isBold: true })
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

/** Items, each with the middle of its foot at x, y. */
export const standing = (canvas: Canvas, stands: readonly Stand[]) =>
  each(stands, ([name, x, y, scale, turn = 0]) =>
    at(x, y, at(-375, -660, article(canvas, name)), scale, turn),
  );

export const floating = (canvas: Canvas, floats: readonly Float[]) =>
  each(floats, ([name, ...place]) => piece(canvas, name)(...place));

// Pictures

/** Enlarges the pictures, because phones have up to three pixels per point. */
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

/** Draws a picture in each language, named "<path>.<language>". */
export const inEachLanguage = (path: string, draw: (say: Say) => () => string) =>
  Object.fromEntries(
    languages.map((language, i) => [`${path}.${language}`, draw((words) => words[i] ?? '')]),
  );
