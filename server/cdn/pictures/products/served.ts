import { at, type Canvas } from './canvas';
import { cup, heldCup } from './drinks';
import { drinks } from './menu';

export type DrinkName = keyof typeof drinks;

/** A drink of the menu with the middle of its foot at x, y. */
export const served = (canvas: Canvas, name: DrinkName, x: number, y: number, scale: number) =>
  at(x - 375 * scale, y - 668 * scale, cup(canvas, drinks[name]), scale);

/** The same in somebody's hand, with its middle at x, y. */
export const held = (
  canvas: Canvas,
  name: DrinkName,
  x: number,
  y: number,
  scale: number,
  turn: number,
) => at(x, y, at(-375, -415, heldCup(canvas, drinks[name])), scale, turn);
