/*
 * Builds SVG markup for drink containers, one string per picture, from the colours and optional
 * motif of a look. Parts are joined with + and later ones paint over earlier ones, so the order of
 * the terms is the depth of the picture: what lies behind comes first, print or logo near the end.
 * Coordinates are canvas units, except where a part is built round 0 and then moved into place
 * with `at`.
 */
import { emblem, wordmark } from '../brand';
import { at, box, type Canvas, darker, each, lighter, line, oval, path, times } from '../canvas';
import { piece } from '../pieces';
import { served } from '../served';
import { drum, rounded, shadow } from '../solids';
import { centre, glint, mark, printed, type Shape } from './look';

/**
 * The lid reaches down to 236 while the body starts at 224, so the shared 12 units hide the seam.
 */
export const tumbler: Shape = (canvas, look) =>
  shadow(canvas, centre, 664, 130) +
  drum(canvas, { x: centre, top: 224, bottom: 654, wide: 122, narrow: 98, color: look.color }) +
  drum(canvas, { x: centre, top: 178, bottom: 236, wide: 128, color: look.second }) +
  drum(canvas, { x: centre, top: 152, bottom: 180, wide: 62, color: darker(look.second, 0.08) }) +
  glint(283, 272, 320) +
  printed(canvas, look, 412, 0.84);

export const thermos: Shape = (canvas, look) =>
  shadow(canvas, centre, 668, 106) +
  drum(canvas, { x: centre, top: 246, bottom: 660, wide: 94, color: look.color }) +
  drum(canvas, { x: centre, top: 224, bottom: 250, wide: 84, color: '#d8d4ce' }) +
  drum(canvas, { x: centre, top: 108, bottom: 226, wide: 82, color: look.second }) +
  glint(302, 286, 330, 13) +
  printed(canvas, look, 420, 0.68);

/**
 * The straw comes before the half-transparent wall and the drink, so it shows through both. The
 * surface oval at 446 has a radius of 113 because the drink is 226 wide there, from 262 to 488;
 * move one and the other must follow.
 */
export const strawCup: Shape = (canvas, look) =>
  shadow(canvas, centre, 664, 134) +
  at(centre + 34, 214, box(-11, -136, 22, 480, rounded(canvas, look.second), 6), 1, 6) +
  path(
    'M243 222 L278 646 A97 15 0 0 0 472 646 L507 222Z',
    canvas.linear(
      [
        [0, '#ffffff', 0.9],
        [0.2, look.color, 0.4],
        [0.7, look.color, 0.35],
        [1, '#ffffff', 0.85],
      ],
      0,
      0,
      1,
      0,
    ),
    'stroke="#ffffff" stroke-width="4"',
  ) +
  path('M262 446 L278 640 A97 15 0 0 0 472 640 L488 446Z', look.color, 'opacity=".55"') +
  oval(centre, 446, 113, 15, lighter(look.color, 0.4), 'opacity=".9"') +
  oval(centre, 222, 134, 21, lighter(look.second, 0.35), 'stroke="#ffffff" stroke-width="4"') +
  glint(274, 270, 300) +
  printed(canvas, look, 380, 0.9);

/** A mug centred on x. Its handle is on the right, or on the left if `side` is -1. */
function handled(canvas: Canvas, x: number, color: string, lining: string, side: 1 | -1 = 1) {
  // Multiplying the x offsets by side mirrors the curve. With x 349 and side 1 the first handle
  // starts at 492, bulges towards 640 and ends at 484.
  const handle = (from: number, to: number, bend: number, foot: number) =>
    `M${x + side * 143} ${from} C${x + side * to} 344 ${x + side * (to + 10)} ${bend} ${x + side * 135} ${foot}`;
  // The 26 wide stroke over the 44 wide one leaves a dark rim on the handle. The body follows, to
  // cover the handle's open ends.
  return (
    line(handle(374, 281, 560, 552), darker(color, 0.2), 44) +
    line(handle(370, 269, 548, 544), lighter(color, 0.2), 26) +
    drum(canvas, { x, top: 300, bottom: 636, wide: 152, narrow: 140, color }) +
    oval(x, 302, 138, 18, lining) +
    oval(x, 309, 126, 12, '#a8622c') +
    glint(x - 127, 346, 230)
  );
}

/**
 * The mug sits 26 left of the centre to make room for its handle, and the print, which centres
 * itself on the canvas, has to be moved by the same 26.
 */
export const mug: Shape = (canvas, look) =>
  shadow(canvas, centre, 650, 170) +
  handled(canvas, centre - 26, look.color, look.second) +
  at(-26, 0, printed(canvas, look, 440));

export const mugPair: Shape = (canvas, { color, second, ink }) => {
  // Everything is built round x 0 so that `at` can scale and place it, which is why `mark` gets 0
  // instead of its default centre.
  const one = (x: number, y: number, scale: number, tone: string, side: 1 | -1) =>
    at(
      x,
      y,
      shadow(canvas, 0, 650, 170) +
        handled(canvas, 0, tone, lighter(tone, 0.7), side) +
        mark(ink, 440, 1.1, 0),
      scale,
    );
  // The second mug overlaps the first, and the handles point outwards so that neither lies in the
  // overlap.
  return one(252, 132, 0.74, second, -1) + one(478, 122, 0.82, color, 1);
};

/**
 * Drawn twice by the bottle: as a faint back wall, then as a shiny front wall over the contents.
 */
const bottleWall =
  'M313 196 V232 C313 268 271 268 271 318 V628 Q271 660 303 660 H447 Q479 660 479 628 V318 C479 268 437 268 437 232 V196Z';

/** A bottle for cold brew, with leaves in the water and a filter in the neck. */
export const bottle: Shape = (canvas, { color, second, ink }) => {
  const deep = darker(color, 0.14);
  // The boxes are larger than the tea's outline and rely on the clip below. The leaves lie between
  // two fills, so the second one darkens those near the sides.
  const tea =
    box(
      260,
      330,
      230,
      340,
      canvas.linear([
        [0, lighter(color, 0.3)],
        [1, deep],
      ]),
    ) +
    each(
      [
        [312, 634, 0.66, -20],
        [376, 642, 0.72, 14],
        [440, 632, 0.64, -38],
        [342, 602, 0.6, 32],
        [412, 596, 0.62, -8],
      ] as const,
      ([x, y, scale, turn]) => piece(canvas, 'teaLeaf')(x, y, scale, turn),
    ) +
    box(
      260,
      330,
      230,
      340,
      canvas.linear(
        [
          [0, deep, 0.7],
          [0.2, deep, 0],
          [0.75, deep, 0],
          [1, deep, 0.75],
        ],
        0,
        0,
        1,
        0,
      ),
    );
  // Wires stand 12 apart at the top and 8.5 at the bottom, which follows the taper of the filter.
  const mesh = times(9, (i) => line(`M${327 + i * 12} 214 L${341 + i * 8.5} 414`, '#8f9a94', 1.4));
  const filter =
    path('M322 210 H428 L410 408 Q375 428 340 408Z', '#eef2ee', 'opacity=".5"') +
    `<g opacity=".75">${mesh}${times(13, (i) => line(`M${324 + i * 1.3} ${222 + i * 15} H${426 - i * 1.3}`, '#8f9a94', 1.2))}</g>`;
  // The tea fill starts at 330 but its clip at 326; the surface oval at 328 covers that gap.
  return (
    shadow(canvas, centre, 664, 118) +
    path(bottleWall, '#ffffff', 'opacity=".5"') +
    canvas.clipped('M281 326 H469 V624 Q469 648 445 648 H305 Q281 648 281 624Z', tea) +
    oval(centre, 328, 94, 12, lighter(color, 0.55)) +
    filter +
    path(
      bottleWall,
      canvas.linear(
        [
          [0, '#ffffff', 0.75],
          [0.14, '#ffffff', 0.1],
          [0.8, '#ffffff', 0],
          [1, '#ffffff', 0.6],
        ],
        0,
        0,
        1,
        0,
      ),
      'stroke="#ffffff" stroke-width="4"',
    ) +
    drum(canvas, { x: centre, top: 130, bottom: 204, wide: 72, color: second }) +
    line('M306 158 A72 11 0 0 0 444 158', darker(second, 0.25), 2, 'stroke-opacity=".5"') +
    glint(292, 320, 270, 14) +
    mark(ink, 458, 0.88)
  );
};

/** Half the width of a takeaway cup at a height, if the cup stands at 668. */
const cupHalf = (y: number) => 168 - ((y - 154) * 44) / 496;

/** A knitted cup sleeve with a strap, on a cup of milk tea. */
export const sleeve: Shape = (canvas, { color, second, ink }) => {
  const [top, bottom] = [314, 606];
  // The sleeve stands 12 out from the cup on each side: about 166 at height 314 and 140 at 606.
  const half = (y: number) => cupHalf(y) + 12;
  // Both arcs sag downwards, as edges round a cup seen from above. Each x radius is half its
  // chord, which makes the arc exactly half an ellipse.
  const band = (from: number, to: number) =>
    `M${centre - half(from)} ${from} A${half(from)} 25 0 0 0 ${centre + half(from)} ${from} L${centre + half(to)} ${to} A${half(to)} 21 0 0 1 ${centre - half(to)} ${to}Z`;
  const stitches = Array.from({ length: 14 }, (_, row) =>
    Array.from({ length: 19 }, (_, column) => {
      const y = top + 30 + row * 17;
      const side = (column - 9) / 9.4;
      // The sine crowds the columns towards the sides, as on a round surface. In row 0 the middle
      // stitch is at 375 and the next at 400, but the last two are at 529 and 535.
      const x = Math.round(centre + Math.sin(side * 1.45) * half(y));
      const low = Math.round(y + Math.cos(side * 1.5) * 22);
      const wide = Math.round(9 * Math.cos(side * 1.35));
      return `M${x - wide} ${low - 10} L${x} ${low} L${x + wide} ${low - 10}`;
    }).join(''),
  ).join('');
  const ribs = (y: number) =>
    times(25, (i) => {
      const side = (i - 12) / 12.4;
      const x = centre + Math.sin(side * 1.5) * half(y);
      return line(
        `M${Math.round(x)} ${Math.round(y + Math.cos(side * 1.5) * 23)} v20`,
        darker(color, 0.3),
        3,
      );
    });
  // The two cuffs are painted after the stitches to cover the ends of the knitting, and the ribs
  // go on top of the cuffs.
  const content =
    line('M214 350 C180 -66 570 -66 536 350', darker(second, 0.25), 26) +
    served(canvas, 'pearl-milk-tea', centre, 668, 1) +
    path(band(top, bottom), rounded(canvas, color)) +
    line(stitches, darker(color, 0.32), 4, 'stroke-opacity=".5"') +
    line(stitches, lighter(color, 0.5), 2, 'stroke-opacity=".6" transform="translate(0 -4)"') +
    path(band(top, top + 24), rounded(canvas, second)) +
    path(band(bottom - 22, bottom), rounded(canvas, second)) +
    `<g opacity=".4">${ribs(top)}${ribs(bottom - 22)}</g>` +
    box(317, 424, 116, 108, lighter(second, 0.78), 14, `stroke="${second}" stroke-width="3"`) +
    at(centre, 470, emblem(ink) + at(0, 42, wordmark(ink), 0.66), 0.96);
  // Shrinks the picture about the point 375, 668, so the cup's foot stays put: 375 × 0.84 + 375 ×
  // 0.16 = 375.
  return at(centre * 0.16, 668 * 0.16, content, 0.84);
};
