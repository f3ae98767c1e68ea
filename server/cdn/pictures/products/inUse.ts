/*
 * Composes a scene of a product in a room: a wall with sunlight and a branch, a table, the product
 * from article, and a served drink with its ingredients at the front. Whether the shape hangs or
 * stands decides the height of the table and whether it is drawn over or under the product.
 */
import { at, box, Canvas, darker, each, lighter, line, path } from './canvas';
import { article, goods } from './goods';
import { drinks } from './menu';
import { standing } from './pieces';
import { branch } from './scenes';
import { served } from './served';
import { shadow, table } from './solids';

/** Shapes that hang on the wall instead of standing on the table. */
const hanging: readonly string[] = ['apron', 'umbrella', 'keyring'];

/** Sunlight on the wall, in the shape of window panes. */
const panes = (color: string) =>
  each([0, 1], (column) =>
    each([0, 1], (row) => {
      // The second column sits 34 lower because the top edge of a pane falls 30 over a width of
      // 132, which is about 34 over the 150 between columns. Both tops thus lie on one slanted
      // line.
      const [x, y] = [190 + column * 150, 24 + row * 206 + column * 34] as const;
      return path(`M${x} ${y} l132 30 l-60 186 l-132 -30Z`, color, 'opacity=".5"');
    }),
  );

/** An item in use at home, together with a drink. */
export function drawInUse(name: keyof typeof goods): string {
  const canvas = new Canvas();
  const { shape, tone, drink } = goods[name];
  // Looks at the shape, not the product name, so umbrella-leaf hangs just as umbrella does.
  const isHanging = hanging.includes(shape);
  const wall = canvas.linear(
    [
      [0, lighter(tone, 0.5)],
      [1, darker(tone, 0.12)],
    ],
    0,
    0,
    1,
    1,
  );
  // A hanging item gets a lower table, which leaves more wall visible behind it.
  const edge = isHanging ? 590 : 500;
  // At scale 0.8 the 750 field becomes 600, so a hanging item's field runs from 110 to 710 and
  // reaches below the table edge at 590.
  const good = at(20, isHanging ? 110 : 118, article(canvas, name), 0.8);
  const board = table(canvas, 750, 750, edge) + line(`M0 ${edge} H750`, '#e6bd8c', 5);
  const spots = [
    [470, 716, 0.62, -12],
    [694, 722, 0.7, 14],
    [406, 734, 0.42, 20],
  ] as const;
  const { beside = [] } = drinks[drink];
  // The order decides what hides what: a hanging item goes before the table, which covers its
  // lower part, and a standing one goes after it. The drink and its shadow share the point 598,
  // 690 and must move together.
  return canvas.svg(
    750,
    750,
    box(0, 0, 750, 750, wall) +
      panes(lighter(tone, 0.85)) +
      branch(470, 30, 1.5, 26, darker(tone, 0.16)) +
      (isHanging ? good + board : board + good) +
      shadow(canvas, 598, 690, 70) +
      served(canvas, drink, 598, 690, 0.64) +
      each(spots.slice(0, Math.max(beside.length, 1)), ([x, y, scale, turn], i) => {
        // At least one spot is kept even for an empty list, so piece can be undefined here and
        // then adds nothing.
        const piece = beside[i];
        return piece ? standing(canvas, piece, x, y, scale, turn) : '';
      }),
  );
}
