import { at, type Canvas } from './canvas';
import { cup, heldCup } from './drinks';
import { drinks } from './menu';

export type DrinkName = keyof typeof drinks;

/** Draws a drink of the menu with the middle of its foot at x, y. */
export const served = (canvas: Canvas, name: DrinkName, x: number, y: number, scale: number) =>
  at(x - 375 * scale, y - 668 * scale, cup(canvas, drinks[name]), scale);

/** Draws a drink held in a hand, centred on x, y. */
export const held = (
  canvas: Canvas,
  name: DrinkName,
  x: number,
  y: number,
  scale: number,
  turn: number,
) => at(x, y, at(-375, -415, heldCup(canvas, drinks[name])), scale, turn);
