/*
 * Builds SVG markup for sweets in tins, bags, boxes and jars, coloured from the look passed in.
 * Repeated items are mostly prepared with canvas.stamp, whose result is a function taking x, y and
 * optionally scale and turn; the drawing then joins shadow, container, contents and lettering with
 * +. SVG paints in document order, so the order of the terms is the depth order, and moving one
 * changes what hides what. Paints, stamps and clips are requested from the one canvas handed down
 * to the helpers. Nuts and jam share the glass jar and lay their own cover over its neck.
 */
import { emblem, wordmark } from '../brand';
import {
  at,
  box,
  type Canvas,
  chance,
  darker,
  each,
  lighter,
  line,
  oval,
  path,
  times,
} from '../canvas';
import { piece } from '../pieces';
import { block, drum, plate, rounded, shadow } from '../solids';
import { centre, glint, mark, type Shape } from './look';

/**
 * The cookie tin picks from these with a literal % 4, so a fifth colour would not reach the rows
 * until that number changes, and with one fewer some places would fall back to an empty string.
 */
const doughs = ['#d99a4e', '#8fae4f', '#e6c388', '#6b4226'] as const;

/**
 * Returns a placing function for one cookie centred on 0,0. The darker oval, 10 lower and painted
 * first, stays visible under the top face as the cookie's thickness.
 */
const cookie = (canvas: Canvas, color: string) =>
  canvas.stamp(
    oval(0, 10, 46, 30, darker(color, 0.42)) +
      oval(
        0,
        0,
        46,
        30,
        canvas.radial(
          [
            [0, lighter(color, 0.5)],
            [0.6, color],
            [1, darker(color, 0.2)],
          ],
          0.4,
          0.3,
          0.75,
        ),
      ) +
      times(12, (i) => {
        // Twelve grooves lie 30 degrees apart. Their ends use smaller y factors than x factors, 20
        // by 12 inside and 40 by 25 outside, to follow the flattened 46 by 30 face: for i = 3 the
        // line runs from 0,12 straight down to 0,25.
        const angle = (i / 12) * Math.PI * 2;
        const [x, y] = [Math.cos(angle), Math.sin(angle)];
        return line(
          `M${(x * 20).toFixed(1)} ${(y * 12).toFixed(1)} L${(x * 40).toFixed(1)} ${(y * 25).toFixed(1)}`,
          darker(color, 0.35),
          2.6,
          'stroke-opacity=".55"',
        );
      }) +
      oval(0, 0, 12, 7.4, darker(color, 0.3), 'opacity=".6"'),
  );

/**
 * Stands the round lid up behind the open tin, so the lid is painted first and the tin's body
 * covers its lower part.
 */
export const cookieTin: Shape = (canvas, { color, second }) => {
  const kinds = doughs.map((dough) => cookie(canvas, dough));
  // Pairs of y and cookie count, listed from back to front because later rows overlap earlier
  // ones. Counts are centred by (i - (count - 1) / 2) * 90: five cookies sit at -180 to 180 around
  // the centre, four at -135, -45, 45 and 135.
  const rows = [
    [460, 3],
    [488, 5],
    [520, 5],
    [554, 4],
  ] as const;
  // One side-to-side metal paint serves both the lid and the body, so the two keep matching.
  const tin = canvas.linear(
    [
      [0, darker(color, 0.3)],
      [0.2, lighter(color, 0.35)],
      [0.5, color],
      [1, darker(color, 0.35)],
    ],
    0,
    0,
    1,
    0,
  );
  // The clip around the cookies is straight at the sides and top but follows the front arc of the
  // opening below. Cookies may therefore rise above the rim without spilling over the front wall.
  // The light rim line comes after them and covers their cut edges; the two loose cookies come
  // last, in front of everything.
  return (
    shadow(canvas, centre, 656, 250) +
    oval(centre + 18, 306, 196, 196, darker(color, 0.4)) +
    oval(centre + 8, 300, 196, 196, tin) +
    oval(centre + 8, 300, 172, 172, lighter(color, 0.12), `stroke="${second}" stroke-width="5"`) +
    times(36, (i) =>
      at(centre + 8, 300, line('M0 -158 V-146', second, 3, 'stroke-opacity=".7"'), 1, i * 10),
    ) +
    at(centre + 8, 262, emblem('#fff3dc') + at(0, 58, wordmark('#fff3dc')), 1.5) +
    path('M123 516 V592 A252 74 0 0 0 627 592 V516Z', tin) +
    line('M126 574 A250 72 0 0 0 624 574', second, 6) +
    oval(centre, 516, 252, 80, lighter(color, 0.5)) +
    oval(centre, 519, 240, 72, darker(color, 0.6)) +
    canvas.clipped(
      'M135 300 H615 V519 A240 72 0 0 1 135 519Z',
      each(rows, ([y, count], row) =>
        times(
          count,
          (i) =>
            kinds[(i + row) % 4]?.(centre + (i - (count - 1) / 2) * 90, y, 1, (i - row) * 9) ?? '',
        ),
      ),
    ) +
    line('M129 517 A246 76 0 0 0 621 517', lighter(color, 0.5), 8) +
    (kinds[0]?.(96, 672, 1, -8) ?? '') +
    (kinds[1]?.(660, 676, 0.94, 10) ?? '')
  );
};

/**
 * Wrapped sweets lie partly over and partly in front of a paper bag, so they are placed after the
 * bag and its label.
 */
export const nougat: Shape = (canvas, { color, ink }) => {
  const random = chance('nougat pieces');
  // The ranges keep specks inside the sweet without a clip: x reaches 36 plus a radius of 8, which
  // is 44 of the body's 48, and y reaches 18 plus 5, which is 23 of 27. The string is built once,
  // so the five sweets carry the same specks.
  const specks = times(16, () =>
    oval(
      random(-36, 36),
      random(-18, 18),
      random(3, 8),
      random(2, 5),
      random() < 0.5 ? '#b9793b' : '#6f7f3a',
    ),
  );
  // The wrapper's twisted ends go under the body, and the specks go between two boxes of the same
  // size. The upper box is a translucent gradient, which makes the specks look set inside rather
  // than lying on top.
  const sweet = canvas.stamp(
    path('M-44 -4 L-86 -28 Q-74 0 -88 26 L-44 6Z', '#fff8ea', 'stroke="#dcc9a8" stroke-width="2"') +
      path('M44 -4 L86 -28 Q74 0 88 26 L44 6Z', '#f6e9d2', 'stroke="#dcc9a8" stroke-width="2"') +
      line('M-48 0 L-78 -12 M-48 2 L-78 14 M48 0 L78 -12 M48 2 L78 14', '#dcc9a8', 2) +
      box(-48, -27, 96, 54, '#f3dfba', 14) +
      specks +
      box(
        -48,
        -27,
        96,
        54,
        canvas.linear([
          [0, '#ffffff', 0.85],
          [0.35, '#ffffff', 0.1],
          [1, '#8a5a32', 0.3],
        ]),
        14,
        'stroke="#e6d3b0" stroke-width="2"',
      ),
  );
  // Dark edges with lighter bands just inside them make the flat bag outline look full.
  const paper = canvas.linear(
    [
      [0, darker(color, 0.16)],
      [0.14, lighter(color, 0.28)],
      [0.5, color],
      [0.84, lighter(color, 0.12)],
      [1, darker(color, 0.24)],
    ],
    0,
    0,
    1,
    0,
  );
  // The 26 crimp lines run from x = 220 to 530, inside the top strip's 212 to 538. The dashed
  // frame is the label inset by 10 on each side, with its corner radius cut from 107 to 97 to stay
  // parallel; change both boxes together.
  return (
    shadow(canvas, centre, 652, 190) +
    path(
      'M214 128 H536 L530 196 C546 340 566 520 560 636 Q375 670 190 636 C184 520 204 340 220 196Z',
      paper,
    ) +
    box(212, 126, 326, 46, darker(color, 0.12), 4) +
    times(26, (i) =>
      line(`M${220 + i * 12.4} 130 V168`, lighter(color, 0.3), 2, 'stroke-opacity=".6"'),
    ) +
    path(
      'M232 220 C216 360 204 500 212 620 L246 628 C226 500 236 340 232 220Z',
      '#ffffff',
      'opacity=".28"',
    ) +
    box(254, 236, 242, 214, '#fffaf2', 107) +
    box(
      264,
      246,
      222,
      194,
      'none',
      97,
      `stroke="${color}" stroke-width="3" stroke-dasharray="2 8"`,
    ) +
    mark(ink, 318, 1.12) +
    each(
      [
        [304, 592, 1.05, -10],
        [460, 606, 1.05, 14],
        [214, 664, 1.12, 12],
        [386, 676, 1.12, -6],
        [560, 672, 1.08, -18],
      ] as const,
      ([x, y, scale, turn]) => shadow(canvas, x, y + 26, 56) + sweet(x, y, scale, turn),
    )
  );
};

/**
 * The lid leans behind an open tray of three rows by four. The colour is part of the name given to
 * chance, so the powder is tied to the colour drawn.
 */
export const chocolates: Shape = (canvas, { color, second, ink }) => {
  const random = chance(`powder ${color}`);
  // The top face ends at y = 16 and the darker box beneath at 30, leaving 14 units visible as the
  // front side. Powder is kept within the face by its ranges, for example 36 plus 3.4 against a
  // half-width of 42.
  const square = canvas.stamp(
    box(-42, -12, 84, 42, darker(color, 0.42), 9) +
      box(
        -42,
        -28,
        84,
        44,
        canvas.linear(
          [
            [0, lighter(color, 0.42)],
            [1, lighter(color, 0.04)],
          ],
          0,
          0,
          1,
          1,
        ),
        10,
      ) +
      times(20, () =>
        oval(
          random(-36, 36),
          random(-24, 12),
          random(1.4, 3.4),
          random(1, 2.4),
          random() < 0.6 ? lighter(color, 0.62) : darker(color, 0.2),
        ),
      ),
  );
  // Runs corner to corner, unlike the side-to-side paints used for round tins.
  const lid = canvas.linear(
    [
      [0, lighter(color, 0.3)],
      [0.5, color],
      [1, darker(color, 0.2)],
    ],
    0,
    0,
    1,
    1,
  );
  // The lid's dark copy, offset down and to the right, gives it an edge. The tray's dark floor
  // must precede the chocolates, and the front lip must follow them.
  return (
    shadow(canvas, centre, 662, 270) +
    path(
      'M206 130 H566 L590 462 H186Z',
      darker(color, 0.4),
      `stroke="${darker(color, 0.4)}" stroke-width="12" stroke-linejoin="round"`,
    ) +
    path(
      'M198 122 H556 L578 456 H178Z',
      lid,
      `stroke="${color}" stroke-width="8" stroke-linejoin="round"`,
    ) +
    path('M440 118 L492 118 L510 458 L454 458Z', second, 'opacity=".92"') +
    mark(ink, 262, 1.5, 318) +
    path(
      'M178 446 H572 L642 622 H108Z',
      second,
      `stroke="${second}" stroke-width="14" stroke-linejoin="round"`,
    ) +
    path('M186 452 H564 L626 614 H124Z', darker(second, 0.55)) +
    times(3, (row) =>
      times(4, (i) => {
        // Nearer rows are larger and wider apart to suggest depth. Scale goes 0.98, 1.09, 1.2
        // while spacing goes 93, 105, 117, so the 84-wide piece grows to about 101 in the front
        // row and still leaves a gap.
        const scale = 0.98 + row * 0.11;
        return square(centre + (i - 1.5) * (93 + row * 12), 480 + row * 52, scale);
      }),
    ) +
    path('M101 618 H649 L646 654 Q644 664 632 664 H118 Q106 664 104 654Z', rounded(canvas, second))
  );
};

/** A glass jar with its contents, open at the top for any lid. */
function jar(canvas: Canvas, content: string, ink: string) {
  // The same outline backs the glass, clips the content and carries the reflections, so callers
  // can pass content that overshoots the jar.
  const wall =
    'M268 282 C244 296 226 318 226 350 V608 Q226 654 272 654 H478 Q524 654 524 608 V350 C524 318 506 296 482 282Z';
  // Reflections lie over the content and fade to nothing in the middle, where it should show
  // clearly. The label follows them and is not tinted.
  return (
    shadow(canvas, centre, 658, 166) +
    path(wall, '#ffffff', 'opacity=".7"') +
    canvas.clipped(wall, content) +
    path(
      wall,
      canvas.linear(
        [
          [0, '#ffffff', 0.75],
          [0.1, '#ffffff', 0.12],
          [0.5, '#ffffff', 0],
          [0.9, '#3a2413', 0.16],
          [1, '#ffffff', 0.5],
        ],
        0,
        0,
        1,
        0,
      ),
      'stroke="#ffffff" stroke-width="5"',
    ) +
    glint(246, 356, 240, 14) +
    box(284, 408, 182, 176, '#fffaf2', 16) +
    mark(ink, 478, 1.06)
  );
}

export const nuts: Shape = (canvas, { color, second, ink }) => {
  // The highlight sits up and to the left, giving the three kinds of nut one light direction.
  const shell = (tone: string) =>
    canvas.radial(
      [
        [0, lighter(tone, 0.5)],
        [0.5, tone],
        [1, darker(tone, 0.35)],
      ],
      0.36,
      0.28,
      0.8,
    );
  const almond =
    path('M-34 4 C-22 -24 16 -26 36 0 C18 24 -20 28 -34 4Z', shell(color)) +
    line(
      'M-24 2 C-8 -8 10 -8 26 0 M-18 10 C-4 6 10 8 20 6',
      darker(color, 0.4),
      1.8,
      'stroke-opacity=".6"',
    );
  const cashew = path(
    'M-32 12 C-40 -22 30 -40 36 -2 C38 16 20 18 14 6 C6 -8 -10 -4 -12 12 C-14 26 -30 24 -32 12Z',
    shell('#ecc98e'),
  );
  const walnut =
    oval(0, 0, 32, 28, shell('#c48a4e')) +
    line(
      'M0 -26 C-6 -10 6 8 0 26 M-8 -20 C-26 -16 -14 0 -26 4 M-8 -2 C-20 8 -8 16 -16 20 M8 -20 C26 -14 12 -2 27 4 M8 0 C20 6 8 16 18 18',
      '#8a5224',
      3.4,
      'stroke-opacity=".75"',
    );
  // The kinds are stamped once and then placed many times; their order fixes what the indexes 0, 1
  // and 2 mean for the loose nuts below.
  const kinds = [almond, cashew, walnut].map((content) => canvas.stamp(content));
  const random = chance('nuts');
  // Takes a fresh random turn per call. The remainder lets a running count serve as the kind.
  const one = (i: number, x: number, y: number, scale = 1) =>
    kinds[i % 3]?.(x, y, scale, random(-80, 80)) ?? '';
  // The 56 nuts form 8 rows of 7, from 240 to 516 across and 330 to 631 down before a shift of up
  // to 8. Those crossing the glass are cut by the jar's clip, and the dark box behind fills the
  // gaps.
  return (
    jar(
      canvas,
      box(220, 318, 320, 350, darker(color, 0.5)) +
        times(56, (i) =>
          one(
            i * 2 + Math.floor(i / 7),
            240 + (i % 7) * 46 + random(-8, 8),
            330 + Math.floor(i / 7) * 43 + random(-8, 8),
          ),
        ),
      ink,
    ) +
    drum(canvas, { x: centre, top: 216, bottom: 290, wide: 122, color: second }) +
    line('M254 244 A122 18 0 0 0 496 244', darker(second, 0.2), 2.5, 'stroke-opacity=".6"') +
    each(
      [
        [120, 672, 0],
        [172, 690, 1],
        [598, 684, 2],
        [650, 668, 0],
      ] as const,
      ([x, y, kind]) => shadow(canvas, x, y + 20, 26) + one(kind, x, y, 1.1),
    )
  );
};

export const jam: Shape = (canvas, { color, second, ink }) => {
  const random = chance('peel');
  // Used both as the filled shape and as the clip for the check pattern, so the stripes stop
  // exactly at the ragged hem.
  const cloth =
    'M258 238 C290 196 460 196 492 238 C500 262 512 290 520 318 L496 306 L474 322 L448 308 L422 326 L398 310 L375 328 L352 310 L328 326 L302 308 L276 322 L254 306 L230 318 C238 290 250 262 258 238Z';
  // The cloth starts above the jar's neck and is painted after it, hiding the open top. The
  // strings follow the cloth they tie.
  return (
    jar(
      canvas,
      box(
        220,
        306,
        320,
        360,
        canvas.linear([
          [0, lighter(color, 0.35)],
          [0.6, color],
          [1, darker(color, 0.18)],
        ]),
      ) +
        each(
          [
            [262, 384, 0.9, 20],
            [494, 420, 0.9, -20],
            [256, 560, 1, 50],
            [500, 590, 1, 10],
            [380, 352, 0.8, 34],
            [372, 630, 0.9, 0],
          ] as const,
          ([x, y, scale, turn], i) =>
            `<g opacity=".8">${piece(canvas, i % 2 ? 'lemon' : 'orange')(x, y, scale, turn)}</g>`,
        ) +
        times(26, () => {
          // The start is rounded and the curve is relative to it. Strands may run past the glass,
          // since the jar clips them.
          const [x, y] = [Math.round(random(236, 510)), Math.round(random(330, 640))];
          return line(
            `M${x} ${y} q${Math.round(random(6, 16))} ${Math.round(random(-14, 14))} ${Math.round(random(18, 34))} 2`,
            '#fff0b8',
            5,
            'stroke-opacity=".75"',
          );
        }),
      ink,
    ) +
    path(
      cloth,
      canvas.linear([
        [0, lighter(second, 0.5)],
        [1, darker(second, 0.14)],
      ]),
    ) +
    canvas.clipped(
      cloth,
      times(9, (i) =>
        line(`M${240 + i * 34} 190 L${218 + i * 39} 340`, color, 9, 'stroke-opacity=".4"'),
      ) +
        times(5, (i) =>
          line(
            `M220 ${214 + i * 28} Q375 ${196 + i * 30} 530 ${214 + i * 28}`,
            color,
            9,
            'stroke-opacity=".4"',
          ),
        ),
    ) +
    line('M252 268 Q375 292 498 268', '#a8672f', 7) +
    line(
      'M410 282 C440 250 470 270 420 284 C372 250 366 290 410 282 L392 336 M414 284 L440 330',
      '#a8672f',
      5,
    ) +
    shadow(canvas, 612, 668, 34) +
    at(
      612,
      648,
      line('M0 0 L44 -196', '#c9925a', 14) +
        each([0, 1, 2, 3, 4], (i) =>
          at(
            -2 + i * 3.6,
            4 - i * 17,
            oval(0, 0, 30 - Math.abs(i - 2) * 5, 9, i % 2 ? '#a8672f' : '#d9a86a'),
            1,
            12,
          ),
        ),
      1,
      8,
    )
  );
};

export const cakes: Shape = (canvas, { color, second, ink }) => {
  // Made once here and used inside the stamp below at several small sizes.
  const blossom = piece(canvas, 'osmanthus');
  // Two blocks are stacked: the lower one's front ends at y = -34 and the upper one stands at -36.
  // The upper is slightly transparent, and the blossoms are painted after it so they stay crisp.
  const one = canvas.stamp(
    block(canvas, { x: -62, y: 0, width: 100, height: 34, depth: 46, color: '#fbf4e4' }) +
      `<g opacity=".93">${block(canvas, { x: -62, y: -36, width: 100, height: 32, depth: 46, color: '#f2b544' })}</g>` +
      blossom(-28, -76, 0.2, 10) +
      blossom(12, -80, 0.24, 40) +
      blossom(44, -76, 0.17) +
      blossom(-34, -50, 0.2, 20) +
      blossom(8, -54, 0.17, 60) +
      line('M-56 -62 V-44', '#ffffff', 5, 'stroke-opacity=".8"'),
  );
  // The last cake, at y = 582, is the highest on the plate yet painted last because it rests on
  // the others; sorting the list by y would bury it.
  return (
    shadow(canvas, 330, 520, 210) +
    block(canvas, { x: 138, y: 512, width: 330, height: 226, depth: 120, color }) +
    box(270, 286, 58, 226, second) +
    path('M270 286 l120 -50 h58 l-120 50Z', lighter(second, 0.35)) +
    oval(299, 396, 74, 74, '#fffaf2') +
    at(299, 384, emblem(ink) + at(0, 52, wordmark(ink), 0.74), 1.08) +
    at(24, 40, plate(canvas)) +
    each(
      [
        [330, 652],
        [476, 650],
        [266, 690],
        [404, 694],
        [542, 688],
        [396, 582],
      ] as const,
      ([x, y]) => one(x, y, 1),
    )
  );
};
