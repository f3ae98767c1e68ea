import { emblem, wordmark } from './brand';
import { at, box, Canvas, darker, each, lighter, line, oval, path, times } from './canvas';
import { studio } from './drinks';
import { type Piece, piece, standing } from './pieces';
import { block, drum, rounded, shadow } from './solids';

interface Look {
  color: string;
  /** Lid, handle, ribbon or lining. */
  second: string;
  /** Mark of the brand. */
  ink: string;
  motif?: Piece;
}

export interface Good extends Look {
  shape: keyof typeof shapes;
  tone: string;
  beside?: readonly Piece[];
}

type Shape = (canvas: Canvas, look: Look) => string;

const centre = 375;

const mark = (color: string, y: number, scale = 1, x = centre) =>
  at(x, y, emblem(color) + at(0, 58, wordmark(color)), scale);

const glint = (x: number, y: number, height: number, width = 16) =>
  box(x, y, width, height, '#ffffff', width / 2, 'opacity=".55"');

const printed = (canvas: Canvas, { motif, ink }: Look, y: number, scale = 1) =>
  motif
    ? piece(canvas, motif)(centre, y, scale * 1.15) +
      at(centre, y + 96 * scale, wordmark(ink), scale)
    : mark(ink, y, scale * 1.2);

const tumbler: Shape = (canvas, look) =>
  shadow(canvas, centre, 664, 130) +
  drum(canvas, { x: centre, top: 224, bottom: 654, wide: 122, narrow: 98, color: look.color }) +
  drum(canvas, { x: centre, top: 178, bottom: 236, wide: 128, color: look.second }) +
  drum(canvas, { x: centre, top: 152, bottom: 180, wide: 62, color: darker(look.second, 0.08) }) +
  glint(283, 272, 320) +
  printed(canvas, look, 412, 0.84);

const thermos: Shape = (canvas, look) =>
  shadow(canvas, centre, 668, 106) +
  drum(canvas, { x: centre, top: 246, bottom: 660, wide: 94, color: look.color }) +
  drum(canvas, { x: centre, top: 224, bottom: 250, wide: 84, color: '#d8d4ce' }) +
  drum(canvas, { x: centre, top: 108, bottom: 226, wide: 82, color: look.second }) +
  glint(302, 286, 330, 13) +
  printed(canvas, look, 420, 0.68);

const strawCup: Shape = (canvas, look) =>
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

const mug: Shape = (canvas, look) =>
  shadow(canvas, centre, 650, 170) +
  line('M492 374 C630 344 640 560 484 552', darker(look.color, 0.2), 44) +
  line('M492 370 C618 344 628 548 484 544', lighter(look.color, 0.2), 26) +
  drum(canvas, {
    x: centre - 26,
    top: 300,
    bottom: 636,
    wide: 152,
    narrow: 140,
    color: look.color,
  }) +
  oval(centre - 26, 302, 138, 18, look.second) +
  oval(centre - 26, 309, 126, 12, '#a8622c') +
  glint(222, 346, 230) +
  at(-26, 0, printed(canvas, look, 440));

const tin: Shape = (canvas, look) =>
  shadow(canvas, centre, 656, 150) +
  drum(canvas, { x: centre, top: 300, bottom: 644, wide: 142, color: look.color }) +
  drum(canvas, { x: centre, top: 222, bottom: 306, wide: 146, color: look.second }) +
  path('M233 400 A142 21 0 0 0 517 400 V556 A142 21 0 0 1 233 556Z', '#fffaf2', 'opacity=".93"') +
  glint(262, 256, 360, 14) +
  printed(canvas, look, 464, 0.78);

const teaBags: Shape = (canvas, look) => {
  const bag = canvas.stamp(
    path(
      'M-50 60 L-56 -30 L-30 -62 H30 L56 -30 L50 60Z',
      canvas.linear([
        [0, '#fffdf7'],
        [1, '#eadfcd'],
      ]),
      'stroke="#d9cbb5" stroke-width="2"',
    ) +
      path('M-44 52 L-48 -4 Q0 -20 48 -4 L44 52Z', look.color, 'opacity=".6"') +
      line('M0 -58 C10 -110 44 -90 58 -120', '#ffffff', 3) +
      box(40, -152, 40, 40, look.color, 5) +
      at(60, -132, emblem('#ffffff'), 0.4),
  );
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

const tote: Shape = (canvas, look) =>
  shadow(canvas, centre, 668, 210) +
  line('M282 300 C276 92 474 92 468 300', darker(look.second, 0.2), 24) +
  line('M282 300 C276 96 474 96 468 300', look.second, 17) +
  path(
    'M184 282 H566 L592 646 Q594 664 574 664 H176 Q156 664 158 646Z',
    canvas.linear(
      [
        [0, lighter(look.color, 0.4)],
        [0.5, look.color],
        [1, darker(look.color, 0.16)],
      ],
      0,
      0,
      1,
      0.4,
    ),
  ) +
  line('M190 304 H560', darker(look.color, 0.2), 2.5, 'stroke-dasharray="9 7"') +
  path(
    'M204 320 C230 440 196 560 222 660 H184 C190 540 196 420 204 320Z',
    darker(look.color, 0.3),
    'opacity=".14"',
  ) +
  path(
    'M540 330 C500 440 556 560 520 660 H560 C566 540 556 420 540 330Z',
    darker(look.color, 0.3),
    'opacity=".16"',
  ) +
  printed(canvas, look, 452, 1.35);

const umbrella: Shape = (canvas, look) => {
  const ribs = [-262, -140, 0, 140, 262];
  const panel = (from: number, to: number, i: number) =>
    path(
      `M375 138 C${375 + from * 0.6} 160 ${375 + from * 0.98} 250 ${375 + from} 386 Q${375 + (from + to) / 2} 340 ${375 + to} 386 C${375 + to * 0.98} 250 ${375 + to * 0.6} 160 375 138Z`,
      canvas.linear([
        [0, lighter(i % 2 ? look.second : look.color, 0.3)],
        [1, darker(i % 2 ? look.second : look.color, i * 0.05)],
      ]),
    );
  return (
    shadow(canvas, centre, 684, 100) +
    line('M375 150 V616 C375 672 448 672 446 612', '#8a5a32', 14) +
    line('M372 360 V616', '#c9925a', 4) +
    line('M375 138 V108', '#8a5a32', 9) +
    each(ribs.slice(1), (to, i) => panel(ribs[i] ?? 0, to, i)) +
    mark(look.ink, 254, 0.75, 306)
  );
};

const plush: Shape = (canvas, look) =>
  shadow(canvas, centre, 664, 190) +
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

const notebook: Shape = (canvas, look) =>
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

const giftBox: Shape = (canvas, look) =>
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

const teapot: Shape = (canvas, look) =>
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

const cushion: Shape = (canvas, look) =>
  shadow(canvas, centre, 656, 240) +
  path(
    'M150 246 C260 214 490 214 600 246 C628 360 628 520 600 640 C490 668 260 668 150 640 C122 520 122 360 150 246Z',
    canvas.radial(
      [
        [0, lighter(look.color, 0.5)],
        [0.55, look.color],
        [1, darker(look.color, 0.24)],
      ],
      0.38,
      0.32,
      0.8,
    ),
    `stroke="${look.second}" stroke-width="7"`,
  ) +
  printed(canvas, look, 420, 1.7);

const cards: Shape = (canvas, look) =>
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

const shapes = {
  tumbler,
  thermos,
  strawCup,
  mug,
  tin,
  teaBags,
  tote,
  umbrella,
  plush,
  notebook,
  giftBox,
  teapot,
  cushion,
  cards,
};

export const goods = {
  'tumbler-white': {
    shape: 'tumbler',
    tone: '#e9e2d8',
    color: '#f7f3ee',
    second: '#dba871',
    ink: '#dba871',
    beside: ['teaLeaf'],
  },
  'tumbler-ink': {
    shape: 'tumbler',
    tone: '#dcdad6',
    color: '#4a4a4a',
    second: '#343434',
    ink: '#dba871',
    beside: ['teaLeaf'],
  },
  'tumbler-leaf': {
    shape: 'tumbler',
    tone: '#dfe9d2',
    color: '#a5d785',
    second: '#fbf8f2',
    ink: '#ffffff',
    beside: ['mintLeaf'],
  },
  'thermos-gold': {
    shape: 'thermos',
    tone: '#f0e0ca',
    color: '#dba871',
    second: '#fbf8f2',
    ink: '#ffffff',
    beside: ['sprig'],
  },
  'thermos-night': {
    shape: 'thermos',
    tone: '#d8dde8',
    color: '#3b4a6b',
    second: '#dba871',
    ink: '#f0d2a6',
    beside: ['osmanthus', 'osmanthus'],
  },
  'straw-cup-peach': {
    shape: 'strawCup',
    tone: '#fbdfd2',
    color: '#f9a58c',
    second: '#f2a7b5',
    ink: '#d2604f',
    motif: 'peach',
    beside: ['peachSlice'],
  },
  'straw-cup-grape': {
    shape: 'strawCup',
    tone: '#e2d8ee',
    color: '#a886c9',
    second: '#7d4a9e',
    ink: '#5a2a7a',
    motif: 'grapes',
    beside: ['grape'],
  },
  'mug-white': {
    shape: 'mug',
    tone: '#ebe3d8',
    color: '#faf7f2',
    second: '#efe7dc',
    ink: '#dba871',
    beside: ['coffeeBeans'],
  },
  'mug-leaf': {
    shape: 'mug',
    tone: '#e1ead4',
    color: '#9ccf7c',
    second: '#f3f7ec',
    ink: '#ffffff',
    beside: ['teaLeaf'],
  },
  'tea-tin-oolong': {
    shape: 'tin',
    tone: '#f0dfc6',
    color: '#b9793b',
    second: '#dba871',
    ink: '#8a4f2a',
    motif: 'sprig',
    beside: ['teaLeaf', 'teaLeaf'],
  },
  'tea-tin-jasmine': {
    shape: 'tin',
    tone: '#e0e9d4',
    color: '#7fae5c',
    second: '#a5d785',
    ink: '#4d7a35',
    motif: 'jasmine',
    beside: ['jasmine', 'jasmine'],
  },
  'tea-tin-rose': {
    shape: 'tin',
    tone: '#f8dadd',
    color: '#d7798a',
    second: '#f2a7b5',
    ink: '#a8455a',
    motif: 'rose',
    beside: ['rose', 'rose'],
  },
  'tea-bags-peach': {
    shape: 'teaBags',
    tone: '#fbdfd2',
    color: '#f59a7c',
    second: '#ffffff',
    ink: '#d2604f',
    motif: 'peach',
  },
  'tea-bags-green': {
    shape: 'teaBags',
    tone: '#e0e9d2',
    color: '#8fbf68',
    second: '#ffffff',
    ink: '#4d7a35',
    motif: 'sprig',
  },
  'tea-bags-citrus': {
    shape: 'teaBags',
    tone: '#fbe6b8',
    color: '#f5a93a',
    second: '#ffffff',
    ink: '#c2701a',
    motif: 'orange',
  },
  'tote-bag': {
    shape: 'tote',
    tone: '#e9e2d6',
    color: '#f5ecdc',
    second: '#dba871',
    ink: '#b9793b',
    beside: ['sprig'],
  },
  'tote-bag-grape': {
    shape: 'tote',
    tone: '#e4dbee',
    color: '#f4effa',
    second: '#8d55ab',
    ink: '#5a2a7a',
    motif: 'grapes',
  },
  umbrella: {
    shape: 'umbrella',
    tone: '#dfe6ea',
    color: '#dba871',
    second: '#f7f3ee',
    ink: '#dba871',
  },
  'umbrella-leaf': {
    shape: 'umbrella',
    tone: '#e6ead9',
    color: '#8fbf68',
    second: '#f7f3ee',
    ink: '#6fa04a',
  },
  'plush-boba': {
    shape: 'plush',
    tone: '#f0dcc8',
    color: '#8a5a3c',
    second: '#e6c29a',
    ink: '#ffffff',
    motif: 'mint',
  },
  'plush-peach': {
    shape: 'plush',
    tone: '#fbdcd6',
    color: '#f9b09a',
    second: '#ffe6d0',
    ink: '#ffffff',
    motif: 'mint',
  },
  'notebook-set': {
    shape: 'notebook',
    tone: '#e9e4da',
    color: '#6f8f5a',
    second: '#dba871',
    ink: '#f7f3ee',
    beside: ['teaLeaf'],
  },
  'postcard-set': {
    shape: 'cards',
    tone: '#f2e4d4',
    color: '#dba871',
    second: '#a5d785',
    ink: '#b9793b',
    motif: 'strawberry',
  },
  'gift-box': {
    shape: 'giftBox',
    tone: '#f3e3cf',
    color: '#f3e6d3',
    second: '#dba871',
    ink: '#b9793b',
  },
  'gift-box-red': {
    shape: 'giftBox',
    tone: '#f6d6cf',
    color: '#c9403f',
    second: '#f0c27a',
    ink: '#f7dca8',
  },
  'tea-set': {
    shape: 'teapot',
    tone: '#e2e6dc',
    color: '#f4f1ea',
    second: '#b9793b',
    ink: '#dba871',
  },
  cushion: {
    shape: 'cushion',
    tone: '#f9e2c4',
    color: '#fbf1de',
    second: '#f5a93a',
    ink: '#c2701a',
    motif: 'orange',
  },
  'mug-pair': {
    shape: 'mug',
    tone: '#fbe3da',
    color: '#f9b09a',
    second: '#fff3ec',
    ink: '#ffffff',
  },
  'glass-bottle': {
    shape: 'strawCup',
    tone: '#e3eadf',
    color: '#c9d99a',
    second: '#b9793b',
    ink: '#6f8f5a',
  },
  'tea-bags-mix': {
    shape: 'teaBags',
    tone: '#f4e6d2',
    color: '#dba871',
    second: '#ffffff',
    ink: '#b9793b',
  },
  'tea-strainer': {
    shape: 'mug',
    tone: '#e6e6e2',
    color: '#d8d8d4',
    second: '#f4f4f0',
    ink: '#ffffff',
  },
  'tea-tray': {
    shape: 'giftBox',
    tone: '#efe4cf',
    color: '#d9b27a',
    second: '#b98a4e',
    ink: '#8a5a32',
  },
  'lidded-bowl': {
    shape: 'teapot',
    tone: '#dfe9e6',
    color: '#bcd9d2',
    second: '#8fb8ae',
    ink: '#ffffff',
  },
  'lidded-bowl-plum': {
    shape: 'teapot',
    tone: '#dfe8da',
    color: '#9dbf9a',
    second: '#6f9a72',
    ink: '#ffffff',
  },
  'tea-scoop': {
    shape: 'notebook',
    tone: '#ece2d6',
    color: '#8a5a3c',
    second: '#dba871',
    ink: '#f7f3ee',
  },
  'cup-quartet': {
    shape: 'teapot',
    tone: '#f3e4e4',
    color: '#faf4ee',
    second: '#d7798a',
    ink: '#d7798a',
  },
  'cookie-tin': {
    shape: 'tin',
    tone: '#f4e2ca',
    color: '#c98f52',
    second: '#f0d2a6',
    ink: '#8a4f2a',
  },
  'nougat-bag': {
    shape: 'teaBags',
    tone: '#eee3d2',
    color: '#b98a5a',
    second: '#ffffff',
    ink: '#8a5a32',
  },
  'chocolate-box': {
    shape: 'giftBox',
    tone: '#e2e9d4',
    color: '#7fae3c',
    second: '#f0e6c8',
    ink: '#f7f3ee',
  },
  'chocolate-box-cocoa': {
    shape: 'giftBox',
    tone: '#ecdccf',
    color: '#6b3d24',
    second: '#dba871',
    ink: '#f0d2a6',
  },
  'nut-jar': { shape: 'tin', tone: '#efe3d3', color: '#a8672f', second: '#dba871', ink: '#8a4f2a' },
  'honey-jar': {
    shape: 'tin',
    tone: '#fbe9c2',
    color: '#f5b53a',
    second: '#fff3d6',
    ink: '#c2701a',
  },
  'cake-box': {
    shape: 'giftBox',
    tone: '#f9e8c8',
    color: '#f6d9a0',
    second: '#e58a12',
    ink: '#c2701a',
  },
  'keyring-boba': {
    shape: 'plush',
    tone: '#f0e0ce',
    color: '#8a5a3c',
    second: '#e6c29a',
    ink: '#ffffff',
  },
  'cooler-bag': {
    shape: 'tote',
    tone: '#dfe8ee',
    color: '#cfe0ea',
    second: '#5d86a0',
    ink: '#3b6078',
  },
  'cup-sleeve': {
    shape: 'strawCup',
    tone: '#efe6d8',
    color: '#dcc9a8',
    second: '#b9793b',
    ink: '#8a5a32',
  },
  'cup-sleeve-leaf': {
    shape: 'strawCup',
    tone: '#e3ead6',
    color: '#9cbf78',
    second: '#6f8f5a',
    ink: '#4d7a35',
  },
  'sticker-sheet': {
    shape: 'cards',
    tone: '#f7e6e0',
    color: '#f9b09a',
    second: '#a5d785',
    ink: '#b9793b',
  },
  'tea-calendar': {
    shape: 'notebook',
    tone: '#f4e4d6',
    color: '#c9403f',
    second: '#f0c27a',
    ink: '#f7dca8',
  },
  candle: { shape: 'tin', tone: '#efe4d2', color: '#e8d2a8', second: '#c98f52', ink: '#8a5a32' },
  'candle-rose': {
    shape: 'tin',
    tone: '#f6dde0',
    color: '#e9a5b0',
    second: '#c93a5e',
    ink: '#a8455a',
  },
  apron: { shape: 'tote', tone: '#e6e8df', color: '#6f8f5a', second: '#dba871', ink: '#f7f3ee' },
  coasters: {
    shape: 'cards',
    tone: '#f0e4d2',
    color: '#d2a679',
    second: '#c2935f',
    ink: '#8a5a32',
  },
  blanket: {
    shape: 'cushion',
    tone: '#f2ebe0',
    color: '#faf3e6',
    second: '#dba871',
    ink: '#b9793b',
  },
} satisfies Record<string, Good>;

/** An article in a field of 750 × 750, without surroundings. */
export function article(canvas: Canvas, name: keyof typeof goods): string {
  const good: Good = goods[name];
  return shapes[good.shape](canvas, good);
}

export function drawGood(good: Good): string {
  const canvas = new Canvas();
  const spots = [
    [112, 712, 1],
    [642, 716, 0.86],
  ] as const;
  return canvas.svg(
    750,
    750,
    studio(canvas, good.tone) +
      shapes[good.shape](canvas, good) +
      each(spots.slice(0, good.beside?.length ?? 0), ([x, y, scale], i) => {
        const name = good.beside?.[i];
        return name ? standing(canvas, name, x, y, scale, -10) : '';
      }),
  );
}
