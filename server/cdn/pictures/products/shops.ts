/*
 * Draws tea shop scenes, 750 by 420, as SVG text. drawShop makes a canvas, picks the street view
 * or the interior from the shop's inside flag and wraps the markup that comes back. Both views are
 * layered from back to front and share the shelves of tins and the potted plants, while three
 * colours per shop give the variety.
 */
import { emblem, wordmark } from './brand';
import { at, box, Canvas, darker, each, lighter, line, mix, oval, path, times } from './canvas';
import { piece } from './pieces';
import { type DrinkName, served } from './served';
import { drum } from './solids';

/**
 * Both views read the same three colours but use them differently.
 */
interface Shop {
  wall: string;
  /**
   * Colours the striped awning and sign board outside, and the counter and lampshades inside.
   */
  awning: string;
  /**
   * Fills the background of the street view, or the window of the interior.
   */
  sky: string;
  /**
   * Leaving this out selects the street view.
   */
  inside?: boolean;
}

/**
 * The point x,y is the foot of the pot, so scaling keeps the plant on the ground. Leaves sit on a
 * circle of radius 50 around 0,-66 and point outwards: a turn of -90 puts one at 0,-116. The pot
 * follows them and covers their lower ends.
 */
const plant = (canvas: Canvas, x: number, y: number, scale: number) => {
  const blade = piece(canvas, 'teaLeaf');
  return at(
    x,
    y,
    each([-160, -135, -112, -90, -68, -45, -20], (turn, i) =>
      blade(
        Math.cos((turn * Math.PI) / 180) * 50,
        -66 + Math.sin((turn * Math.PI) / 180) * 50,
        i % 2 ? 1 : 0.85,
        turn,
      ),
    ) + drum(canvas, { x: 0, top: -52, bottom: 0, wide: 34, narrow: 25, color: '#f3ebe0' }),
    scale,
  );
};

/**
 * Hangs from the top edge of the picture. The glow fades to transparent and is painted before the
 * shade, which stays solid against it.
 */
const lamp = (canvas: Canvas, x: number, length: number, color: string) =>
  line(`M${x} 0 V${length}`, '#5a4a3c', 2.5) +
  oval(
    x,
    length + 34,
    96,
    84,
    canvas.radial([
      [0, '#fff0c2', 0.85],
      [1, '#fff0c2', 0],
    ]),
  ) +
  path(
    `M${x - 30} ${length + 24} C${x - 26} ${length - 10} ${x + 26} ${length - 10} ${x + 30} ${length + 24}Z`,
    color,
  ) +
  oval(x, length + 24, 30, 5, '#fff6da');

function bar(canvas: Canvas, x: number, y: number, width: number, color: string): string {
  const tins = ['#b9793b', '#a5d785', '#d7798a', '#f7f3ee', '#dba871', '#7fae5c'];
  // Tins stand 34 apart, as many as fit: a width of 326 gives 9, the last ending at 302. Their
  // heights cycle through 27, 32 and 37. Steps of 5 through six colours visit all six before
  // repeating, and top shifts the start, so shelves at 246 and 304 begin with colours 0 and 4.
  // Rounding keeps the index whole.
  const shelf = (top: number) =>
    box(x, top, width, 7, darker(color, 0.35)) +
    times(Math.floor(width / 34), (i) =>
      drum(canvas, {
        x: x + 20 + i * 34,
        top: top - 28 - (i % 3) * 5,
        bottom: top - 1,
        wide: 10,
        color: tins[(i * 5 + Math.round(top)) % tins.length] ?? color,
      }),
    );
  // The 58 between shelves leaves room for the tallest tin, which starts 38 above its own shelf.
  return shelf(y) + shelf(y + 58);
}

function shopFront(canvas: Canvas, { wall, awning, sky }: Shop): string {
  // An odd count lets the awning colour finish both ends.
  const stripes = times(13, (i) => {
    const x = 92 + i * 43.5;
    const color = i % 2 ? '#fffaf2' : awning;
    // The lower edges fan out from the middle. Each stripe's foot moves 43.5 + 2.4 = 45.9 from the
    // last, almost exactly the scallop's width of 46, so neighbours meet without gaps; change
    // these numbers together.
    return path(`M${x} 142 h43.5 l${(i - 5.5) * 2.4} 56 a22 14 0 0 1 -46 0Z`, color);
  });
  // Drinks are placed before the pale glare and the window frame so they appear behind glass. The
  // awning comes later because it hangs over the tops of the window and door, and the plants go
  // last, in front of the pavement.
  return (
    box(
      0,
      0,
      750,
      420,
      canvas.linear([
        [0, sky],
        [1, lighter(sky, 0.7)],
      ]),
    ) +
    box(-20, 92, 130, 280, lighter(mix(sky, wall, 0.5), 0.2)) +
    box(660, 60, 130, 310, lighter(mix(sky, wall, 0.6), 0.1)) +
    box(
      64,
      34,
      622,
      340,
      canvas.linear([
        [0, lighter(wall, 0.25)],
        [1, wall],
      ]),
      6,
    ) +
    box(84, 52, 582, 78, darker(awning, 0.15), 8) +
    at(270, 91, emblem('#fffaf2'), 0.85) +
    at(418, 92, wordmark('#fffaf2'), 1.4) +
    box(
      100,
      186,
      350,
      158,
      canvas.linear([
        [0, '#ffe9b8'],
        [1, '#f3c98a'],
      ]),
      4,
    ) +
    bar(canvas, 112, 246, 326, '#a8713a') +
    box(
      112,
      312,
      326,
      32,
      canvas.linear([
        [0, '#c9925a'],
        [1, '#8f6334'],
      ]),
    ) +
    each(
      [
        ['grape-cheese', 168],
        ['orange-sunrise', 226],
        ['matcha-cheese', 284],
      ] as const,
      ([name, x]) => served(canvas, name, x, 314, 0.1),
    ) +
    path(
      'M130 186 H200 L120 344 H100 V246Z M240 186 H270 L190 344 H160Z',
      '#ffffff',
      'fill-opacity=".25"',
    ) +
    line('M275 186 V344 M100 186 H450 V344 H100Z', '#6b4a2e', 7) +
    box(
      492,
      186,
      128,
      186,
      canvas.linear([
        [0, '#ffe2a6'],
        [1, '#dfa964'],
      ]),
      4,
    ) +
    line('M492 372 V186 H620 V372 M556 190 V372', '#6b4a2e', 8) +
    line('M546 270 V306 M566 270 V306', '#f7e3c0', 5) +
    stripes +
    box(
      0,
      372,
      750,
      48,
      canvas.linear([
        [0, '#cfc4b6'],
        [1, '#ebe3d8'],
      ]),
    ) +
    box(64, 366, 622, 10, darker(wall, 0.25)) +
    plant(canvas, 470, 386, 0.48) +
    plant(canvas, 646, 390, 0.6) +
    plant(canvas, 76, 394, 0.68)
  );
}

function shopInside(canvas: Canvas, { wall, awning, sky }: Shop): string {
  // The leg comes first so the table top hides its upper end, and the drink stands 1 below the
  // top's upper line to avoid floating.
  const table = (x: number, y: number, drink: DrinkName) =>
    line(`M${x} ${y} V${y + 62} M${x - 26} ${y + 64} H${x + 26}`, '#6b4a2e', 7) +
    drum(canvas, { x, top: y, bottom: y + 7, wide: 66, color: '#dfb98a' }) +
    served(canvas, drink, x, y + 1, 0.13);
  // Floor lines spread from the middle to suggest depth: x = 340 stays upright at 375, while x =
  // 60 runs from 151 to -45, off the picture. The counter must follow the shelves and precede the
  // drinks standing on it.
  return (
    box(
      0,
      0,
      750,
      420,
      canvas.linear([
        [0, lighter(wall, 0.35)],
        [1, wall],
      ]),
    ) +
    box(
      0,
      318,
      750,
      102,
      canvas.linear([
        [0, '#c69a6a'],
        [1, '#e6c59c'],
      ]),
    ) +
    each([60, 200, 340, 480, 620], (x) =>
      line(`M${375 + (x - 340) * 0.8} 318 L${375 + (x - 340) * 1.5} 420`, '#b0824f', 2),
    ) +
    box(
      36,
      76,
      190,
      200,
      canvas.linear([
        [0, sky],
        [1, lighter(sky, 0.7)],
      ]),
      95,
    ) +
    line('M131 76 V276 M36 176 H226', '#fffaf2', 6) +
    box(300, 60, 410, 190, lighter(wall, 0.18), 10) +
    bar(canvas, 316, 124, 378, wall) +
    box(
      300,
      236,
      410,
      112,
      canvas.linear([
        [0, lighter(awning, 0.25)],
        [1, awning],
      ]),
      8,
    ) +
    times(16, (i) => line(`M${318 + i * 25} 252 V344`, darker(awning, 0.18), 2)) +
    box(290, 226, 430, 16, '#fffaf2', 6) +
    at(438, 296, emblem('#fffaf2'), 0.7) +
    at(538, 298, wordmark('#fffaf2'), 0.95) +
    each(
      [
        ['strawberry-cheese', 340],
        ['muscat-cheese', 386],
        ['brown-sugar-boba', 668],
      ] as const,
      ([name, x]) => served(canvas, name, x, 230, 0.11),
    ) +
    lamp(canvas, 390, 26, awning) +
    lamp(canvas, 505, 42, awning) +
    lamp(canvas, 620, 26, awning) +
    table(120, 330, 'peach-cheese') +
    plant(canvas, 250, 356, 0.72) +
    plant(canvas, 716, 400, 0.84)
  );
}

/**
 * Starts a new canvas per picture. The scene is an argument of svg, so it is painted completely,
 * with its gradients and clips requested, before svg runs.
 */
export function drawShop(shop: Shop): string {
  const canvas = new Canvas();
  return canvas.svg(750, 420, (shop.inside ? shopInside : shopFront)(canvas, shop));
}

/**
 * Entries come in pairs, a street view followed by the interior in related colours. They carry no
 * name, so position is what tells them apart.
 */
export const shops: readonly Shop[] = [
  { wall: '#f3e6d3', awning: '#dba871', sky: '#bfe0ee' },
  { wall: '#f1e4d4', awning: '#b9793b', sky: '#bfe0ee', inside: true },
  { wall: '#e6ecd9', awning: '#7fae5c', sky: '#cfe8f0' },
  { wall: '#e2ead6', awning: '#6f9f52', sky: '#cfe8f0', inside: true },
  { wall: '#f6dcd2', awning: '#d9776b', sky: '#fbd9c0' },
  { wall: '#f5dfd6', awning: '#c9665c', sky: '#fbd3b4', inside: true },
  { wall: '#d9d5ce', awning: '#4a4a4a', sky: '#8fa8c9' },
  { wall: '#dfe4ea', awning: '#4f6a92', sky: '#b9d3ee', inside: true },
];
