/*
 * Builds SVG markup for tea tins, bags, pots, cups and tools from a canvas and a look that
 * supplies the colours. The drawings stack solids such as drums, bowls and blocks, then add
 * lettering, highlights and loose leaves. Terms joined later are painted on top, so handles and
 * spouts come before the bodies that hide their joints, and contents come before whatever should
 * cover them. Outlines that are needed twice, as a fill and as a clip, are kept in one constant.
 * Many label positions are literal numbers matched to the solid beneath, so a change of size
 * usually has to be made in both.
 */
import { emblem } from '../brand';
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
import { block, bowl, drum, inside, rounded, shadow } from '../solids';
import { centre, glint, mark, printed, type Shape } from './look';

/**
 * The lid is 146 in half-width against the body's 142 and reaches down to 306, past the body's top
 * at 300, so it overhangs with no gap. The label's arcs repeat the body's 142 radius from x = 233
 * to 517, which makes it wrap round the front; resizing the body means redrawing that path.
 */
export const tin: Shape = (canvas, look) =>
  shadow(canvas, centre, 656, 150) +
  drum(canvas, { x: centre, top: 300, bottom: 644, wide: 142, color: look.color }) +
  drum(canvas, { x: centre, top: 222, bottom: 306, wide: 146, color: look.second }) +
  path('M233 400 A142 21 0 0 0 517 400 V556 A142 21 0 0 1 233 556Z', '#fffaf2', 'opacity=".93"') +
  glint(262, 256, 360, 14) +
  printed(canvas, look, 464, 0.78);

/**
 * Returns a placing function for one bag whose colour tints both the tea and the tag. The thread
 * ends inside the tag's area and is painted before it. The emblem at 60,-132 is the middle of the
 * 40-unit tag, which starts at 40,-152.
 */
const teaBag = (canvas: Canvas, color: string) =>
  canvas.stamp(
    path(
      'M-50 60 L-56 -30 L-30 -62 H30 L56 -30 L50 60Z',
      canvas.linear([
        [0, '#fffdf7'],
        [1, '#eadfcd'],
      ]),
      'stroke="#d9cbb5" stroke-width="2"',
    ) +
      path('M-44 52 L-48 -4 Q0 -20 48 -4 L44 52Z', color, 'opacity=".6"') +
      line('M0 -58 C10 -110 44 -90 58 -120', '#ffffff', 3) +
      box(40, -152, 40, 40, color, 5) +
      at(60, -132, emblem('#ffffff'), 0.4),
  );

/**
 * The carton's front runs from 172 to 472, so its middle is 322. The printing is moved 53 to the
 * left to land there, and the white panel, 196 to 448, shares that middle.
 */
export const teaBags: Shape = (canvas, look) => {
  // One stamp serves both loose bags; the second placement is smaller, tilted and in front.
  const bag = teaBag(canvas, look.color);
  return (
    shadow(canvas, 350, 640, 220) +
    block(canvas, { x: 172, y: 632, width: 300, height: 330, depth: 100, color: look.color }) +
    box(196, 356, 252, 210, '#fffaf2', 12) +
    at(-53, 0, printed(canvas, look, 436, 0.9)) +
    shadow(canvas, 560, 690, 52) +
    bag(560, 632) +
    shadow(canvas, 452, 704, 50) +
    bag(446, 650, 0.9, -8)
  );
};

/**
 * Being a fixed tuple, this lets flavours[0] be used below without a fallback.
 */
const flavours = ['#f59a7c', '#8fbf68', '#f5a93a'] as const;

/** An open box with tea bags in three flavours. */
export const selection: Shape = (canvas, look) => {
  // One stamp per flavour. The shaded copy at 0.6 opacity lies over a flat light box, softening
  // the shading, and the band and emblem follow so they keep their full colour.
  const sachets = flavours.map((color) =>
    canvas.stamp(
      box(-46, -150, 92, 190, lighter(color, 0.1), 8) +
        box(-46, -150, 92, 190, rounded(canvas, color), 8, 'opacity=".6"') +
        box(-46, -150, 92, 16, lighter(color, 0.55), 6) +
        oval(0, -84, 27, 27, '#fffaf2') +
        at(0, -83, emblem(darker(color, 0.15)), 0.58),
    ),
  );
  // Kept in one object because the block and the call that places contents inside it must agree on
  // the geometry; the edge lines and the lettering are derived from it too.
  const carton = { x: 150, y: 644, width: 336, height: 226, depth: 110, color: look.color };
  const { x, y, width, height } = carton;
  // Rows go from back to front, each 34 further left and 14 lower, along the slant of the box. The
  // back row stands at x = 278, 382 and 486 with y = 430, the front row at 210, 314 and 418 with y
  // = 458. Sachets reach 40 below these points, past the front edge at 418, which is why they go
  // through inside with the same carton.
  return (
    shadow(canvas, 350, 652, 236) +
    block(canvas, carton) +
    path(`M${x + 10} ${y - height} l100 -41 h${width - 16} l-98 41Z`, darker(look.color, 0.5)) +
    inside(
      canvas,
      carton,
      times(3, (row) =>
        each(sachets, (sachet, i) =>
          sachet(x + 128 + i * 104 - row * 34, y - height + 12 + row * 14, 1),
        ),
      ),
    ) +
    line(`M${x} ${y - height} H${x + width}`, lighter(look.color, 0.55), 5) +
    mark(look.ink, 506, 1.3, x + width / 2) +
    shadow(canvas, 590, 696, 50) +
    teaBag(canvas, flavours[0])(586, 642, 0.9, 4)
  );
};

/**
 * The handle and spout both end within the body's outline and are painted before it, so the body
 * hides their ends. The lid and knob follow. Both cups are built around x = 0 and moved into
 * place, with their tea at 624, just under the rim at 622.
 */
export const teapot: Shape = (canvas, look) =>
  shadow(canvas, centre, 640, 220) +
  line('M508 384 C640 350 650 540 496 556', rounded(canvas, look.second), 26) +
  path(
    'M240 470 C180 470 176 372 116 352 L98 372 C136 420 150 560 262 572Z',
    darker(look.color, 0.08),
  ) +
  path(
    'M216 480 C216 380 300 344 375 344 C450 344 534 380 534 480 C534 590 480 632 375 632 C270 632 216 590 216 480Z',
    canvas.radial(
      [
        [0, lighter(look.color, 0.75)],
        [0.5, look.color],
        [1, darker(look.color, 0.3)],
      ],
      0.36,
      0.26,
      0.8,
    ),
  ) +
  path('M284 366 C290 310 460 310 466 366 Q375 392 284 366Z', rounded(canvas, look.color)) +
  oval(centre, 306, 24, 20, look.second) +
  line('M262 430 C280 396 310 380 340 374', '#ffffff', 12, 'stroke-opacity=".8"') +
  mark(look.ink, 476, 1) +
  each(
    [150, 610],
    (x) =>
      shadow(canvas, x, 690, 58) +
      at(
        x,
        0,
        drum(canvas, { x: 0, top: 622, bottom: 682, wide: 60, narrow: 40, color: look.color }) +
          oval(0, 624, 50, 6, '#c9832f'),
      ),
  );

export const strainer: Shape = (canvas, { color, second }) => {
  // Rim height, depth and half-width of the basket; the outline, mesh, handle and leaves are
  // worked out from them, though a few details keep literal numbers.
  const [rim, depth, half] = [404, 190, 158] as const;
  // The S command mirrors the previous control point, 84 left of centre, to 84 right of it. That
  // keeps the bottom smooth and the two halves symmetrical.
  const bowlShape = `M${centre - half} ${rim} C${centre - half} ${rim + depth * 0.72} ${centre - 84} ${rim + depth} ${centre} ${rim + depth} S${centre + half} ${rim + depth * 0.72} ${centre + half} ${rim}Z`;
  const mesh =
    times(25, (i) => {
      // Equal steps of angle crowd the wires towards the sides, as on a round basket. The middle
      // wire, i = 12, gives 0 and the outer ones about -0.997 and 0.997, so the square root on the
      // next line never gets a negative value.
      const side = Math.sin(((i - 12) / 12) * 1.5);
      // Starts each wire on the front curve of the rim: 30 below it in the middle, only about 2
      // below at the sides.
      const top = rim + Math.sqrt(1 - side * side) * 30;
      return line(
        `M${(centre + side * half).toFixed(1)} ${top.toFixed(1)} Q${(centre + side * half).toFixed(1)} ${rim + depth * 0.7} ${(centre + side * 50).toFixed(1)} ${rim + depth}`,
        '#ffffff',
        1.6,
      );
    }) +
    times(15, (i) => {
      const y = rim + 10 + i * 12;
      // An ellipse sets the width of each hoop, from about 158 at the top to about 69 at y = 582.
      // The root stays real only while y is within depth + 8, or 198, of the rim: a seventeenth
      // hoop would be 202 below and give NaN.
      const wide = half * Math.sqrt(1 - ((y - rim) / (depth + 8)) ** 2);
      return line(
        `M${(centre - wide).toFixed(1)} ${y} A${wide.toFixed(1)} ${(wide * 0.19).toFixed(1)} 0 0 0 ${(centre + wide).toFixed(1)} ${y}`,
        darker(color, 0.45),
        1.6,
      );
    });
  const random = chance('leaves');
  const blade = canvas.stamp(line('M-11 0 Q0 -6 11 1', '#4c5a2c', 6));
  // The basket ends at 594 and is painted over the bowl, whose top is at 572. The rim covers the
  // upper ends of the wires, then the dark opening goes on the rim and the leaves on the opening.
  return (
    shadow(canvas, centre, 650, 190) +
    bowl(canvas, { x: centre, top: 572, bottom: 644, wide: 188, narrow: 106, color: second }) +
    path(
      `M520 ${rim - 6} L694 ${rim - 44} Q716 ${rim - 46} 716 ${rim - 28} Q714 ${rim - 14} 694 ${rim - 10} L522 ${rim + 18}Z`,
      rounded(canvas, color),
    ) +
    line(`M528 ${rim - 2} L690 ${rim - 37}`, '#ffffff', 4, 'stroke-opacity=".8"') +
    oval(696, rim - 28, 7, 6, darker(color, 0.5)) +
    path(
      `M236 ${rim - 8} L186 ${rim - 2} Q172 ${rim + 4} 186 ${rim + 12} L236 ${rim + 14}Z`,
      rounded(canvas, color),
    ) +
    path(bowlShape, rounded(canvas, darker(color, 0.1))) +
    canvas.clipped(bowlShape, `<g opacity=".55">${mesh}</g>`) +
    oval(
      centre,
      rim,
      half + 6,
      34,
      lighter(color, 0.5),
      `stroke="${darker(color, 0.3)}" stroke-width="2"`,
    ) +
    oval(centre, rim + 2, half - 6, 27, darker(color, 0.42)) +
    times(46, () => {
      const angle = random(0, Math.PI * 2);
      // The square root spreads leaves evenly over the area; a plain random radius would crowd
      // them in the middle. The factor 0.82 holds them back from the edge. A draw of 0.25 gives
      // 0.5, then 0.41, about 60 units from the centre along x.
      const far = Math.sqrt(random()) * 0.82;
      return blade(
        centre + Math.cos(angle) * far * (half - 12),
        rim + 6 + Math.sin(angle) * far * 20,
        random(0.8, 1.3),
        random(-40, 40),
      );
    }) +
    line(
      `M${centre - 122} 446 C${centre - 112} 506 ${centre - 88} 540 ${centre - 60} 560`,
      '#ffffff',
      9,
      'stroke-opacity=".7"',
    )
  );
};

export const tray: Shape = (canvas, { color, second, ink }) => {
  // The y of the far and near edges. The near edge is also the top of the front board.
  const [back, front] = [432, 586] as const;
  // The part runs from 0 at the back to 1 at the front, moving the left edge from 176 to 80 while
  // the right edge goes from 574 to 670.
  const left = (part: number) => 176 - part * 96;
  const right = (part: number) => 574 + part * 96;
  // Turns a position on the tray top into x, with side running from 0 at the left to 1 at the
  // right. Lines of constant side fan out towards the viewer; side 0.5 gives 375 at any depth.
  const across = (side: number, part: number) => left(part) + (right(part) - left(part)) * side;
  const slats = times(11, (i) => {
    // Slats are 0.058 wide at steps of 0.082, leaving gaps of 0.024. The eleventh ends at 0.928,
    // inside the dark well's edge at 0.965.
    const [from, to] = [0.05 + i * 0.082, 0.05 + i * 0.082 + 0.058];
    // The offsets 16 and 15 are the parts 0.1 and 0.9 of the 154 between back and front, rounded.
    // Moving either edge requires recalculating them.
    return path(
      `M${across(from, 0.1)} ${back + 16} L${across(to, 0.1)} ${back + 16} L${across(to, 0.9)} ${front - 15} L${across(from, 0.9)} ${front - 15}Z`,
      canvas.linear([
        [0, lighter(color, 0.12)],
        [1, lighter(color, 0.48)],
      ]),
    );
  });
  const grain = times(7, (i) =>
    line(
      `M${92 + i * 12} ${front + 12 + i * 9} H${650 - i * 17}`,
      darker(color, 0.3),
      1.5,
      'stroke-opacity=".3"',
    ),
  );
  // Here y is the foot of the cup, and its height, rim and shadow all follow from wide.
  const cup = (x: number, y: number, wide: number) =>
    shadow(canvas, x, y, wide * 0.7) +
    bowl(canvas, { x, top: y - wide * 1.02, bottom: y, wide, color: '#f8f4ee' }, '#c9832f');
  // The dark well is painted before the slats so it shows through their gaps. The cups go last,
  // ending with the nearest one at y = 548.
  return (
    shadow(canvas, centre, 662, 280) +
    path(
      `M${left(0)} ${back} H${right(0)} L${right(1)} ${front} H${left(1)}Z`,
      lighter(color, 0.3),
      `stroke="${lighter(color, 0.3)}" stroke-width="10" stroke-linejoin="round"`,
    ) +
    path(
      `M${across(0.035, 0.08)} ${back + 13} H${across(0.965, 0.08)} L${across(0.965, 0.92)} ${front - 12} H${across(0.035, 0.92)}Z`,
      darker(second, 0.5),
    ) +
    slats +
    box(left(1) - 5, front, right(1) - left(1) + 10, 76, rounded(canvas, color), 8) +
    grain +
    box(
      left(1) + 40,
      front + 14,
      right(1) - left(1) - 80,
      50,
      'none',
      6,
      `stroke="${darker(color, 0.34)}" stroke-width="3"`,
    ) +
    oval(centre, front + 39, 17, 17, darker(second, 0.1)) +
    oval(centre - 3, front + 35, 8, 7, lighter(second, 0.5)) +
    at(186, front + 39, emblem(ink), 0.5) +
    cup(250, 508, 50) +
    cup(494, 500, 46) +
    cup(374, 548, 56)
  );
};

export const liddedBowl: Shape = (canvas, { color, second, ink }) => {
  const glaze = canvas.radial(
    [
      [0, lighter(color, 0.8)],
      [0.5, color],
      [1, darker(color, 0.26)],
    ],
    0.34,
    0.24,
    0.85,
  );
  // The rim is 177 in half-width and its dark opening 164, while the lid is 153, so a ring of 11
  // remains visible on each side and the lid seems to sit inside. The lid must therefore follow
  // both ovals.
  return (
    shadow(canvas, centre, 654, 190) +
    bowl(canvas, { x: centre, top: 592, bottom: 646, wide: 196, narrow: 92, color: second }) +
    oval(centre, 606, 96, 11, darker(second, 0.3), 'opacity=".5"') +
    path(
      'M198 372 C222 392 226 420 236 462 C252 528 288 578 312 586 V604 A63 10 0 0 0 438 604 V586 C462 578 498 528 514 462 C524 420 528 392 552 372Z',
      glaze,
    ) +
    oval(centre, 372, 177, 27, lighter(color, 0.66)) +
    oval(centre, 375, 164, 22, darker(color, 0.24)) +
    path(
      'M222 368 C236 300 312 262 375 262 C438 262 514 300 528 368 A153 22 0 0 1 222 368Z',
      glaze,
    ) +
    line('M222 368 A153 22 0 0 0 528 368', lighter(color, 0.75), 4) +
    path(
      'M338 270 L326 226 A49 8 0 0 1 424 226 L412 270 A37 6 0 0 1 338 270Z',
      rounded(canvas, color),
    ) +
    oval(centre, 226, 49, 8, lighter(color, 0.6)) +
    oval(centre, 227, 39, 5.4, darker(color, 0.16)) +
    line('M268 330 C284 306 308 292 336 284', '#ffffff', 11, 'stroke-opacity=".75"') +
    line('M252 434 C262 484 280 520 302 548', '#ffffff', 11, 'stroke-opacity=".5"') +
    mark(ink, 462, 0.95)
  );
};

export const scoop: Shape = (canvas, { color, second, ink }) => {
  const random = chance('oolong');
  const wood = canvas.linear([
    [0, lighter(color, 0.32)],
    [0.45, color],
    [1, darker(color, 0.42)],
  ]);
  // Filled dark first and then reused as the clip for the leaves, so shadow shows between them and
  // none crosses the edge.
  const hollow =
    'M-264 -22 C-262 -66 -150 -72 -30 -54 C50 -42 96 -30 112 -14 C92 14 20 34 -50 42 C-160 52 -264 30 -264 -22Z';
  const pellet = canvas.stamp(
    oval(0, 0, 12, 9, '#3f4a26') + oval(-3, -3, 6, 3.4, '#8a9a5c', 'opacity=".7"'),
  );
  // The 88 leaves form 4 rows of 22, from -236 to 58 across and -42 to 9 down. Shifts of up to 5,
  // with random size and turn, hide the grid.
  const leaves = times(88, (i) =>
    pellet(
      -236 + (i % 22) * 14 + random(-5, 5),
      -42 + Math.floor(i / 22) * 17 + random(-5, 5),
      random(0.8, 1.25),
      random(-60, 60),
    ),
  );
  const grain = each([0, 1, 2, 3], (i) =>
    line(
      `M${-190 + i * 30} ${60 - i * 3} C-40 ${66 - i * 10} 120 ${42 - i * 8} ${262 - i * 12} ${6 - i * 3}`,
      darker(color, 0.5),
      2,
      'stroke-opacity=".5"',
    ),
  );
  // Coordinates of the scoop are local, and at enlarges and tilts wood, grain, leaves and emblem
  // together. The loose leaves use their x as the turn, which varies them without random draws.
  return (
    at(384, 620, shadow(canvas, 0, 0, 230), 1, -6) +
    at(
      372,
      430,
      path(
        'M-284 -22 C-286 -84 -150 -92 -24 -72 C80 -56 180 -40 276 -26 C300 -20 300 16 276 20 C180 36 70 62 -50 72 C-170 82 -284 52 -284 -22Z',
        wood,
      ) +
        grain +
        path(hollow, darker(color, 0.55)) +
        canvas.clipped(hollow, leaves) +
        line(
          'M-272 -36 C-258 -76 -140 -80 -24 -62 C70 -48 170 -34 262 -20',
          lighter(color, 0.55),
          4,
          'stroke-opacity=".8"',
        ) +
        at(204, -2, emblem(ink), 0.44, 90),
      1.06,
      -17,
    ) +
    at(
      404,
      594,
      path(
        'M-250 6 L-60 -9 C0 -16 40 -14 90 -15 L240 -12 Q262 0 240 12 L90 15 C40 14 0 16 -60 10Z',
        wood,
      ) +
        box(76, -17, 16, 34, second, 4) +
        box(100, -17, 6, 34, second, 3) +
        line('M-60 -4 L230 -7', lighter(color, 0.6), 3, 'stroke-opacity=".6"'),
      1,
      -14,
    ) +
    each(
      [
        [128, 640],
        [158, 652],
        [184, 636],
        [108, 658],
      ] as const,
      ([x, y]) => pellet(x, y, 1.2, x),
    )
  );
};

/**
 * Matched by index with the cup positions below; the tone colours the rim and foot lines of the
 * cup that shows the flower.
 */
const seasons = [
  ['sakura', '#f4b6c6'],
  ['jasmine', '#a9cf9a'],
  ['osmanthus', '#f0c27a'],
  ['rose', '#d7798a'],
] as const;

/**
 * The two rear cups come first at 0.86 so the front pair can overlap them.
 */
export const fourCups: Shape = (canvas, { color }) =>
  each(
    [
      [248, 474, 0.86],
      [494, 474, 0.86],
      [204, 660, 1],
      [538, 660, 1],
    ] as const,
    ([x, y, scale], i) => {
      // The fallback repeats the first season if more positions than seasons are listed.
      const [flower, tone] = seasons[i] ?? seasons[0];
      // A cup is drawn with its foot at 0,0, so scaling shrinks it towards the ground and takes
      // the shadow and flowers along.
      return at(
        x,
        y,
        shadow(canvas, 0, 0, 92) +
          bowl(canvas, { x: 0, top: -186, bottom: 0, wide: 128, narrow: 58, color }, '#c9832f') +
          line('M-127 -184 A128 19 0 0 0 127 -184', tone, 7) +
          line('M-58 -8 A58 9 0 0 0 58 -8', tone, 6) +
          piece(canvas, flower)(-4, -98, 0.92, 12) +
          piece(canvas, flower)(56, -64, 0.42, -14) +
          line('M-104 -150 C-100 -110 -86 -72 -70 -48', '#ffffff', 9, 'stroke-opacity=".8"'),
        scale,
      );
    },
  );
