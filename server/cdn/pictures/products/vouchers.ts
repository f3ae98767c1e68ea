import { emblem, wordmark } from './brand';
import { at, box, Canvas, darker, each, lighter, line, oval, path, times } from './canvas';
import { studio } from './drinks';
import { type Piece, standing } from './pieces';
import { branch } from './scenes';
import { type DrinkName, served } from './served';
import { block, shadow } from './solids';

interface Voucher {
  tone: string;
  color: string;
  /** From back to front. x, y is the middle of the foot. */
  drinks: readonly (readonly [name: DrinkName, x: number, y: number, scale: number])[];
  pieces: readonly Piece[];
  thing?: keyof typeof things;
}

const gold = (canvas: Canvas) =>
  canvas.linear(
    [
      [0, '#fbe6b8'],
      [0.5, '#e0ae52'],
      [1, '#a8752a'],
    ],
    0,
    0,
    1,
    1,
  );

/** Objects that explain a voucher if a drink alone doesn't. */
const things = {
  stopwatch: (canvas) => {
    const metal = gold(canvas);
    return (
      shadow(canvas, 214, 566, 104) +
      at(214, 418, box(-17, -172, 34, 40, metal, 6) + box(-30, -188, 60, 26, metal, 9)) +
      at(214, 418, box(-14, -164, 28, 30, metal, 6), 1, 42) +
      oval(220, 424, 138, 138, '#8a5a1e') +
      oval(214, 418, 138, 138, metal) +
      oval(214, 418, 112, 112, '#fffaf2') +
      path('M214 418 V312 A106 106 0 0 1 306 471Z', '#f5a93a', 'opacity=".32"') +
      times(12, (i) =>
        at(214, 418, line(`M0 -98 V${i % 3 ? -90 : -82}`, '#8a6a4a', i % 3 ? 4 : 7), 1, i * 30),
      ) +
      line('M214 418 V338 M214 418 L262 446', '#4a3426', 10) +
      oval(214, 418, 11, 11, '#e5634d') +
      path('M120 366 A108 108 0 0 1 182 314 A150 150 0 0 0 120 366Z', '#ffffff')
    );
  },
  courierBag: (canvas) => {
    const color = '#dba871';
    return (
      shadow(canvas, 262, 574, 200) +
      line('M170 262 C170 188 330 188 330 262', '#5b4030', 17) +
      block(canvas, { x: 96, y: 566, width: 270, height: 284, depth: 96, color }) +
      box(96, 300, 270, 20, '#fff3dc', 0, 'opacity=".85"') +
      path('M366 300 l96 -40 v20 l-96 40Z', '#fff3dc', 'opacity=".6"') +
      line('M126 340 V546 M336 340 V546', darker(color, 0.3), 4, 'stroke-dasharray="10 8"') +
      at(231, 398, emblem('#ffffff') + at(0, 58, wordmark('#ffffff')), 1.3)
    );
  },
  coins: (canvas) => {
    const metal = gold(canvas);
    const coin = canvas.stamp(
      path('M-62 0 V16 A62 17 0 0 0 62 16 V0Z', '#b07c2c') +
        oval(0, 0, 62, 17, metal) +
        oval(0, 0, 48, 12, 'none', 'stroke="#fff1c9" stroke-width="3"'),
    );
    const piles = [
      [104, 560, 6],
      [210, 590, 3],
    ] as const;
    return (
      each(
        piles,
        ([x, y, count]) => shadow(canvas, x, y + 14, 70) + times(count, (i) => coin(x, y - i * 17)),
      ) +
      at(
        150,
        372,
        oval(6, 6, 66, 66, '#a8752a') +
          oval(0, 0, 66, 66, metal) +
          oval(0, 0, 53, 53, 'none', 'stroke="#fff1c9" stroke-width="4"') +
          at(0, 2, emblem('#fff7e0'), 1.1),
        1,
        -14,
      )
    );
  },
  crown: (canvas) => {
    const metal = gold(canvas);
    return at(
      375,
      118,
      path(
        'M-92 44 L-108 -40 L-50 2 L0 -66 L50 2 L108 -40 L92 44 Q0 66 -92 44Z',
        metal,
        'stroke="#fff1c9" stroke-width="4" stroke-linejoin="round"',
      ) +
        each(
          [
            [-108, -46],
            [0, -74],
            [108, -46],
          ] as const,
          ([x, y]) => oval(x, y, 12, 12, '#fff1c9'),
        ) +
        each([-46, 0, 46], (x) => oval(x, 32 + (x ? 0 : 4), 9, 9, '#e5634d')),
      0.86,
    );
  },
} satisfies Record<string, (canvas: Canvas) => string>;

/** A paper ticket centred on 0, 0, with its stub on the right. */
function ticket(canvas: Canvas, color: string): string {
  const outline =
    'M-230 -92 Q-230 -106 -216 -106 H92 A19 19 0 0 0 130 -106 H216 Q230 -106 230 -92 V92 Q230 106 216 106 H130 A19 19 0 0 0 92 106 H-216 Q-230 106 -230 92Z';
  return (
    at(8, 12, path(outline, '#3a2413', 'opacity=".22"')) +
    path(
      outline,
      canvas.linear(
        [
          [0, lighter(color, 0.34)],
          [0.55, color],
          [1, darker(color, 0.14)],
        ],
        0,
        0,
        1,
        1,
      ),
    ) +
    canvas.clipped(outline, at(-20, 30, emblem('#ffffff', 'fill-opacity=".14"'), 5, 14)) +
    box(-212, -88, 290, 176, 'none', 10, 'stroke="#ffffff" stroke-width="3" stroke-opacity=".7"') +
    line('M111 -74 V78', '#ffffff', 5, 'stroke-dasharray="1 15"') +
    at(-67, -16, emblem('#ffffff') + at(0, 58, wordmark('#ffffff')), 1.34) +
    oval(171, 0, 36, 36, '#ffffff', 'fill-opacity=".92"') +
    at(171, 1, emblem(color), 0.8)
  );
}

/** A voucher as a gift: what it is for, with its ticket in front. */
export function drawVoucher({ tone, color, drinks, pieces, thing }: Voucher): string {
  const canvas = new Canvas();
  const spots = [
    [82, 700, 0.86, -12],
    [676, 706, 0.94, 14],
    [610, 726, 0.54, -20],
    [142, 726, 0.5, 20],
  ] as const;
  return canvas.svg(
    750,
    750,
    studio(canvas, tone) +
      branch(500, -10, 1.6, 24, darker(tone, 0.12)) +
      (thing ? things[thing](canvas) : '') +
      each(drinks, ([name, ...place]) => served(canvas, name, ...place)) +
      shadow(canvas, 375, 706, 220) +
      at(375, 610, ticket(canvas, color), 0.9, -5) +
      each(spots, ([x, y, scale, turn], i) => {
        const piece = pieces[i % pieces.length];
        return piece ? standing(canvas, piece, x, y, scale, turn) : '';
      }),
  );
}

export const vouchers = {
  'gift-priority': {
    tone: '#fbe0b4',
    color: '#f2994a',
    thing: 'stopwatch',
    drinks: [['orange-sunrise', 500, 590, 0.86]],
    pieces: ['orange', 'lemon', 'mintLeaf'],
  },
  'gift-delivery': {
    tone: '#dce7e6',
    color: '#6fa3a0',
    thing: 'courierBag',
    drinks: [['cold-brew-white-tea', 566, 596, 0.68]],
    pieces: ['mintLeaf', 'lime', 'teaLeaf'],
  },
  'gift-fruit': {
    tone: '#fbd9cc',
    color: '#ee7d6b',
    drinks: [
      ['mango-cheese', 196, 566, 0.66],
      ['muscat-cheese', 554, 566, 0.66],
      ['full-fruit-tea', 375, 588, 0.86],
    ],
    pieces: ['strawberry', 'orange', 'kiwi', 'greenGrape'],
  },
  'gift-money': {
    tone: '#f3e2c6',
    color: '#c98f52',
    thing: 'coins',
    drinks: [
      ['osmanthus-milk', 604, 560, 0.62],
      ['brown-sugar-boba', 414, 586, 0.84],
    ],
    pieces: ['pearls', 'sugarHeap', 'osmanthus'],
  },
  'gift-pair': {
    tone: '#f9d6dc',
    color: '#e0758a',
    drinks: [
      ['strawberry-cheese', 246, 588, 0.86],
      ['peach-cheese', 508, 588, 0.86],
    ],
    pieces: ['strawberry', 'peach', 'strawberrySlice'],
  },
  'gift-drink': {
    tone: '#ddd0ea',
    color: '#8d62ad',
    drinks: [['grape-cheese', 375, 592, 0.88]],
    pieces: ['grapes', 'grape', 'mintLeaf', 'grape'],
  },
  'gift-star': {
    tone: '#cfa873',
    color: '#3e3029',
    thing: 'crown',
    drinks: [['osmanthus-latte', 375, 562, 0.78]],
    pieces: ['osmanthus', 'osmanthus', 'osmanthus'],
  },
} satisfies Record<string, Voucher>;
