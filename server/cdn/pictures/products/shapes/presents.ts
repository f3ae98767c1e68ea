/*
 * Builds SVG markup for small gifts and stationery, one string per picture, with later parts
 * painted over earlier ones. One figure, drawn at full canvas size, is shared by several pictures,
 * which shrink it and shift it so that a chosen point of it lands where they need it. Flat goods
 * are built round 0 and then moved and tilted as a whole, so their parts keep their places
 * relative to each other.
 */
import { emblem, wordmark } from '../brand';
import { at, box, darker, each, lighter, line, oval, path, times } from '../canvas';
import { type Piece, piece } from '../pieces';
import { block, rounded, shadow } from '../solids';
import { centre, mark, type Shape } from './look';

/**
 * Draws the figure without a shadow, since callers put it on the floor, on a ring or on a sticker.
 * Feet and arms come before the body, which covers their inner ends. Arms turn by 32 degrees in
 * opposite directions, but both eye highlights sit 5 to the left because they share one light.
 * Without a motif nothing is put on the head.
 */
const doll: Shape = (canvas, look) =>
  each([-94, 94], (x) => oval(centre + x, 640, 56, 36, darker(look.color, 0.12))) +
  each(
    [-1, 1],
    (side) =>
      `<g transform="rotate(${side * 32} ${centre + side * 176} 470)">${oval(centre + side * 176, 470, 36, 64, rounded(canvas, look.color))}</g>`,
  ) +
  path(
    'M196 470 C186 330 262 240 375 240 C488 240 564 330 554 470 C552 610 492 656 375 656 C258 656 198 610 196 470Z',
    canvas.radial(
      [
        [0, lighter(look.color, 0.6)],
        [0.5, look.color],
        [1, darker(look.color, 0.28)],
      ],
      0.38,
      0.28,
      0.8,
    ),
  ) +
  oval(centre, 560, 106, 78, look.second, 'opacity=".75"') +
  each(
    [-66, 66],
    (x) => oval(centre + x, 424, 15, 19, '#2c1a12') + oval(centre + x - 5, 417, 5, 6, '#ffffff'),
  ) +
  each([-108, 108], (x) => oval(centre + x, 464, 28, 17, '#f58f8f', 'opacity=".55"')) +
  line('M349 456 Q362 474 375 456 Q388 474 401 456', '#2c1a12', 6) +
  (look.motif ? piece(canvas, look.motif)(centre, 208, 1.25) : '');

export const plush: Shape = (canvas, look) => shadow(canvas, centre, 664, 190) + doll(canvas, look);

export const keyring: Shape = (canvas, look) => {
  const metal = canvas.linear([
    [0, '#fbe6b8'],
    [0.5, '#d9a441'],
    [1, '#9a6a1c'],
  ]);
  // A stamp, so the four links of the chain reuse one drawing with their own position and turn.
  const link = canvas.stamp(
    oval(0, 0, 9, 14, 'none', `stroke="${metal}" stroke-width="6"`) +
      line('M-8 -6 A9 14 0 0 1 2 -13', '#fff6dc', 2.5),
  );
  // The bright arc covers just the upper left of the ring and is a quarter of its thickness: 3.25
  // for a width of 13.
  const ring = (x: number, y: number, size: number, width: number) =>
    oval(x, y, size, size, 'none', `stroke="${metal}" stroke-width="${width}"`) +
    line(
      `M${x - size * 0.9} ${y - size * 0.4} A${size} ${size} 0 0 1 ${x - size * 0.2} ${y - size * 0.97}`,
      '#fff6dc',
      width / 4,
    );
  // Links alternate between a turn of 78 and 0, so that they look hooked into each other. The soft
  // oval replaces a floor shadow because the figure hangs. The figure's middle stays on the
  // centre: 375 × 0.66 + 375 × 0.34 = 375.
  return (
    oval(
      centre + 40,
      486,
      210,
      220,
      canvas.radial([
        [0, '#3a2413', 0.3],
        [0.5, '#3a2413', 0.16],
        [1, '#3a2413', 0],
      ]),
    ) +
    ring(centre, 138, 74, 13) +
    times(4, (i) => link(centre, 222 + i * 20, 1, i % 2 ? 0 : 78)) +
    box(centre - 15, 288, 30, 34, metal, 8) +
    at(centre * 0.34, 155, doll(canvas, look), 0.66)
  );
};

/**
 * The lid is 14 wider than the box on both sides and comes down 30 over it. The ribbon's slanted
 * piece on top uses the lid's depth of 104, so the two must change together. The logo sits at 236,
 * in the space left of the ribbon.
 */
export const giftBox: Shape = (canvas, look) =>
  shadow(canvas, centre, 654, 240) +
  block(canvas, { x: 166, y: 640, width: 336, height: 250, depth: 96, color: look.color }) +
  block(canvas, {
    x: 152,
    y: 420,
    width: 364,
    height: 62,
    depth: 104,
    color: lighter(look.color, 0.08),
  }) +
  box(308, 358, 52, 284, look.second) +
  path('M308 358 l104 -44 h52 l-104 44Z', lighter(look.second, 0.35)) +
  path(
    'M386 330 C300 200 190 250 236 314 C262 346 330 340 386 330Z',
    rounded(canvas, look.second),
  ) +
  path(
    'M386 330 C440 190 566 226 534 296 C512 336 444 338 386 330Z',
    rounded(canvas, look.second),
  ) +
  path('M380 330 L322 398 L356 392 L368 420 L398 336Z', darker(look.second, 0.08)) +
  path('M390 330 L452 388 L428 390 L424 416 L380 336Z', darker(look.second, 0.18)) +
  oval(386, 328, 30, 24, lighter(look.second, 0.2)) +
  mark(look.ink, 520, 0.8, 236);

/**
 * Back cover, pages and front cover are each shifted a little, so that strips of the pages and the
 * back show at the right and at the foot. The pencil is placed apart from the book because it
 * leans the other way.
 */
export const notebook: Shape = (canvas, look) =>
  shadow(canvas, 370, 664, 220) +
  at(
    360,
    420,
    box(-146, -210, 322, 440, darker(look.color, 0.35), 16) +
      box(-150, -216, 316, 436, '#fffdf8', 12) +
      box(
        -160,
        -224,
        316,
        438,
        canvas.linear(
          [
            [0, lighter(look.color, 0.25)],
            [1, darker(look.color, 0.08)],
          ],
          0,
          0,
          1,
          1,
        ),
        16,
      ) +
      box(-160, -224, 38, 438, darker(look.color, 0.22), 10) +
      box(104, -224, 16, 438, look.second) +
      at(-10, -20, emblem(look.ink) + at(0, 60, wordmark(look.ink)), 1.3),
    1,
    -6,
  ) +
  at(
    584,
    440,
    box(-12, -180, 24, 330, rounded(canvas, look.second), 6) +
      path('M-12 150 L0 194 L12 150Z', '#f0d2a6') +
      path('M-4 180 L0 194 L4 180Z', '#343434') +
      box(-12, -206, 24, 30, '#e8897c', 6),
    1,
    8,
  );

/**
 * The cards fan out from left to right with turns of -18, -2 and 14 degrees, each lying over the
 * one before. Only the third can show the motif.
 */
export const cards: Shape = (canvas, look) =>
  times(3, (i) =>
    at(
      252 + i * 122,
      420 + i * 8,
      shadow(canvas, 0, 196, 120) +
        box(
          -132,
          -186,
          264,
          372,
          [look.color, look.second, '#fffaf2'][i] ?? look.color,
          18,
          'stroke="#ffffff" stroke-width="6"',
        ) +
        (look.motif && i === 2
          ? piece(canvas, look.motif)(0, -40, 1.8) + at(0, 110, wordmark(look.ink))
          : at(0, -10, emblem('#ffffff'), 1.8)),
      1,
      -18 + i * 16,
    ),
  );

const dolls = ['#8a5a3c', '#f9b09a', '#a5d785'] as const;

export const stickers: Shape = (canvas, look) => {
  // Makes one stamp per body colour, in the order of `dolls`, which the calls of `face` below rely
  // on.
  const faces = dolls.map((color) => {
    // The overrides must follow the spread, or the look's own colours and motif would win.
    const small = doll(canvas, { ...look, color, second: '#ffe6d0', motif: 'mint' });
    // Puts the figure's point 375, 450 at 0, 0 so that the stamp is placed by its middle.
    return canvas.stamp(at(-375 * 0.2, -450 * 0.2, small, 0.2));
  });
  // The radii of 52 and 45 leave a white border of 7, like a cut edge.
  const cut = (content: string, color: string) =>
    oval(0, 0, 52, 52, '#ffffff') + oval(0, 0, 45, 45, color) + content;
  const fruit = (name: Piece, color: string) => cut(piece(canvas, name)(0, 0, 0.66, -8), color);
  const face = (i: number, color: string) => cut(faces[i]?.(0, 4, 0.98) ?? '', color);
  // The order fills the sheet row by row, three to a row. Twelve fill four rows; a thirteenth
  // would land at 292, past the paper's end at 268. The second entry is used again as the loose
  // sticker.
  const all = [
    face(0, '#fbe9cf'),
    fruit('strawberry', '#ffe3e0'),
    fruit('orange', '#fff0cc'),
    fruit('grapes', '#ebe0f6'),
    face(1, '#fff0ea'),
    cut(at(0, 3, emblem('#ffffff'), 1), '#dba871'),
    fruit('peach', '#ffe9dc'),
    fruit('sakura', '#fdebf0'),
    face(2, '#eef6e2'),
    fruit('lemon', '#fdf6cf'),
    fruit('kiwi', '#edf4d6'),
    fruit('rose', '#fde6ea'),
  ];
  const paper = canvas.linear(
    [
      [0, lighter(look.color, 0.55)],
      [1, lighter(look.color, 0.2)],
    ],
    0,
    0,
    1,
    1,
  );
  return (
    shadow(canvas, 380, 676, 220) +
    at(
      360,
      380,
      box(-186, -258, 388, 536, darker(look.color, 0.3), 24, 'opacity=".35"') +
        box(-194, -268, 388, 536, paper, 24, 'stroke="#ffffff" stroke-width="6"') +
        each(all, (sticker, i) => {
          // Sticker 11, for example, is in column 2 and row 3, at 122, 170.
          const [x, y] = [-122 + (i % 3) * 122, -196 + Math.floor(i / 3) * 122] as const;
          return (
            oval(x + 3, y + 5, 52, 52, darker(look.color, 0.35), 'opacity=".22"') +
            at(x, y, sticker, 1, (i % 2 ? 1 : -1) * 5)
          );
        }) +
        at(0, 240, wordmark(look.ink), 0.8),
      1,
      -6,
    ) +
    shadow(canvas, 618, 668, 60) +
    at(614, 594, oval(4, 6, 52, 52, '#3a2413', 'opacity=".18"') + (all[1] ?? ''), 1.4, 12)
  );
};

export const calendar: Shape = (canvas, { color, second, ink }) => {
  // Three weeks of seven dots. Day 9 falls in column 2 of the second week and gets the logo
  // instead; columns 5 and 6 take the second colour.
  const days = times(21, (i) => {
    const [x, y] = [-120 + (i % 7) * 40, 62 + Math.floor(i / 7) * 36] as const;
    return i === 9
      ? oval(x, y, 15, 15, color) + at(x, y + 1, emblem('#ffffff'), 0.3)
      : oval(x, y, 7, 7, i % 7 > 4 ? second : '#dccfbd');
  });
  // The five sheets get shorter by 5 each, so the lower edges of those beneath stay visible. The
  // top page is cut away at the lower right, where the next path adds the curled corner. The
  // header bar comes after the pages to cover their upper edges, and the rings go over it.
  return (
    shadow(canvas, centre, 668, 230) +
    at(
      centre,
      400,
      box(-186, -214, 384, 462, darker(color, 0.5), 14) +
        times(5, (i) =>
          box(-184 + i * 2, -200, 366, 444 - i * 5, i % 2 ? '#efe4d2' : '#fffaf0', 8),
        ) +
        path(
          'M-182 -196 H184 V146 C170 196 120 214 84 222 H-182Z',
          canvas.linear([
            [0, '#fffdf8'],
            [1, '#f7eddd'],
          ]),
        ) +
        path(
          'M84 222 C100 204 104 184 96 160 C130 168 164 164 184 146 C172 190 128 214 84 222Z',
          darker('#f3e6d2', 0.06),
        ) +
        oval(0, -58, 78, 78, lighter(second, 0.6)) +
        piece(canvas, 'sprig')(0, -56, 1.24) +
        `<g transform="translate(-4 0) scale(.94 1)">${days}</g>` +
        box(-194, -256, 388, 84, rounded(canvas, color), 14) +
        each(
          [-120, 120],
          (x) =>
            oval(x, -214, 15, 15, darker(color, 0.5)) +
            line(`M${x} -214 C${x - 12} -290 ${x + 16} -290 ${x + 6} -232`, '#e8d3a0', 8),
        ) +
        at(0, -214, wordmark(ink), 1),
      1,
      -4,
    )
  );
};
