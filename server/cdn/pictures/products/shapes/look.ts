import { emblem, wordmark } from '../brand';
import { at, box, type Canvas } from '../canvas';
import { type Piece, piece } from '../pieces';

export interface Look {
  color: string;
  /** Colour of the lid, handle, ribbon or lining. */
  second: string;
  /** Colour of the logo. */
  ink: string;
  motif?: Piece;
}

/** Draws an item on a canvas of 750 × 750, standing at a height of about 650. */
export type Shape = (canvas: Canvas, look: Look) => string;

export const centre = 375;

export const mark = (color: string, y: number, scale = 1, x = centre) =>
  at(x, y, emblem(color) + at(0, 58, wordmark(color)), scale);

export const glint = (x: number, y: number, height: number, width = 16) =>
  box(x, y, width, height, '#ffffff', width / 2, 'opacity=".55"');

export const printed = (canvas: Canvas, { motif, ink }: Look, y: number, scale = 1) =>
  motif
    ? piece(canvas, motif)(centre, y, scale * 1.15) +
      at(centre, y + 96 * scale, wordmark(ink), scale)
    : mark(ink, y, scale * 1.2);
