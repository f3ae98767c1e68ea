import { emblem, wordmark } from '../brand';
import { at, Canvas } from '../canvas';
import { high, wide } from './motifs';
import { balloons, birthday, cake, classic, friends, love, thanks } from './occasions';
import { autumn, fireworks, moon, night, spring, summer, winter } from './seasons';

export const cards = {
  classic,
  birthday,
  cake,
  balloons,
  thanks,
  love,
  friends,
  spring,
  summer,
  autumn,
  winter,
  night,
  fireworks,
  moon,
} satisfies Record<string, (canvas: Canvas) => string>;

const cardFace = (canvas: Canvas, name: keyof typeof cards) =>
  cards[name](canvas) + at(76, 66, emblem('#ffffff'), 0.9) + at(190, 66, wordmark('#ffffff'));

const outline = 'M34 0 H636 Q670 0 670 34 V386 Q670 420 636 420 H34 Q0 420 0 386 V34 Q0 0 34 0Z';

export const card = (
  canvas: Canvas,
  name: keyof typeof cards,
  x: number,
  y: number,
  scale: number,
  turn = 0,
) =>
  canvas.lifted(
    at(
      x,
      y,
      at(-wide / 2, -high / 2, canvas.clipped(outline, cardFace(canvas, name))),
      scale,
      turn,
    ),
    8,
  );

export function drawCard(name: keyof typeof cards): string {
  const canvas = new Canvas();
  return canvas.svg(wide, high, cardFace(canvas, name));
}
