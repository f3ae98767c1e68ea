import { emblem, wordmark } from './brand';
import { at, Canvas, darker, each, lighter, line } from './canvas';
import { card } from './cards/all';
import { article } from './goods';
import { standing } from './pieces';
import { type DrinkName, served } from './served';
import { block, shadow } from './solids';

type Place = readonly [x: number, y: number, scale: number];

const row = (canvas: Canvas, drinks: readonly (readonly [DrinkName, ...Place])[]) =>
  each(drinks, ([name, ...place]) => served(canvas, name, ...place));

/** A paper bag for takeaway drinks. x, y is its lower left corner. */
function bag(canvas: Canvas, x: number, y: number, width: number, height: number): string {
  const color = '#e2b98a';
  const depth = width * 0.3;
  const handle = (left: number, top: number, tone: string) =>
    line(
      `M${left} ${top} C${left} ${top - 70} ${left + width * 0.5} ${top - 70} ${left + width * 0.5} ${top}`,
      tone,
      7,
    );
  const top = y - height;
  return (
    shadow(canvas, x + width * 0.6, y, width * 0.62) +
    handle(x + width * 0.25 + depth, top - depth * 0.4, darker(color, 0.32)) +
    block(canvas, { x, y, width, height, depth, color }) +
    handle(x + width * 0.25, top + 6, darker(color, 0.2)) +
    at(x + width / 2, y - height * 0.52, emblem(lighter(color, 0.9)), width / 120) +
    at(x + width / 2, y - height * 0.2, wordmark(lighter(color, 0.9)), width / 190)
  );
}

const wide = 480;

const drawn = (height: number, draw: (canvas: Canvas) => string) => () => {
  const canvas = new Canvas();
  return canvas.svg(wide, height, draw(canvas));
};

/** Drawings for the tiles of the home page, without a background. */
export const tiles: Record<string, () => string> = {
  'home/home_icon_ziqu1': drawn(
    400,
    (canvas) =>
      row(canvas, [
        ['muscat-cheese', 296, 366, 0.48],
        ['strawberry-cheese', 164, 376, 0.56],
      ]) + standing(canvas, 'strawberry', 262, 388, 0.5),
  ),
  'home/home_icon_waimai1': drawn(
    400,
    (canvas) => bag(canvas, 90, 366, 180, 230) + row(canvas, [['orange-sunrise', 336, 380, 0.46]]),
  ),
  'common/home_group': drawn(300, (canvas) =>
    row(canvas, [
      ['matcha-cheese', 86, 272, 0.38],
      ['peach-cheese', 360, 272, 0.38],
      ['brown-sugar-boba', 224, 280, 0.45],
    ]),
  ),
  'common/home_b_place': drawn(
    300,
    (canvas) =>
      at(-46, -52, article(canvas, 'tote-bag'), 0.49) +
      at(126, -46, article(canvas, 'gift-box'), 0.49),
  ),
  'home/mall': drawn(
    300,
    (canvas) =>
      at(-40, -80, article(canvas, 'tumbler-leaf'), 0.54) +
      at(112, -64, article(canvas, 'mug-white'), 0.52),
  ),
  'home/enterprise': drawn(
    300,
    (canvas) =>
      bag(canvas, 30, 274, 130, 176) +
      row(canvas, [
        ['cocoa-hot', 218, 262, 0.34],
        ['pearl-milk-tea', 304, 270, 0.36],
        ['matcha-latte', 376, 278, 0.34],
      ]),
  ),
  'home/gift': drawn(
    300,
    (canvas) =>
      card(canvas, 'summer', 270, 124, 0.42, 12) + card(canvas, 'classic', 196, 162, 0.44, -8),
  ),
};
