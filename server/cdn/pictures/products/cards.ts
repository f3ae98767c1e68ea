import { emblem, wordmark } from './brand';
import { at, box, Canvas, darker, each, lighter, oval, path } from './canvas';
import { type Piece, piece } from './pieces';
import { type DrinkName, served } from './served';

interface Card {
  colors: readonly [from: string, to: string];
  pieces: readonly Piece[];
  drink: DrinkName;
}

const cardSpots = [
  [88, 330, 1.1, -18],
  [230, 372, 0.8, 22],
  [604, 70, 1.1, 16],
  [350, 330, 0.66, -30],
  [430, 48, 0.6, 30],
  [640, 330, 0.8, -14],
  [330, 120, 0.5, 12],
] as const;

/** The face of a card, 670 × 420. */
export function cardFace(canvas: Canvas, { colors: [from, to], pieces, drink }: Card): string {
  const sheen = lighter(from, 0.5);
  return (
    box(
      0,
      0,
      670,
      420,
      canvas.linear(
        [
          [0, lighter(from, 0.18)],
          [0.5, from],
          [1, to],
        ],
        0,
        0,
        1,
        1,
      ),
    ) +
    at(500, 230, emblem(sheen, 'fill-opacity=".16"'), 6.4) +
    path('M0 250 C160 170 320 330 670 190 V420 H0Z', lighter(to, 0.3), 'fill-opacity=".28"') +
    path('M0 320 C200 250 400 400 670 280 V420 H0Z', lighter(to, 0.5), 'fill-opacity=".25"') +
    each(cardSpots, ([x, y, scale, turn], i) => {
      const name = pieces[i % pieces.length];
      return name ? piece(canvas, name)(x, y, scale, turn) : '';
    }) +
    served(canvas, drink, 510, 388, 0.5) +
    at(76, 66, emblem('#ffffff'), 0.9) +
    at(190, 66, wordmark('#ffffff'), 1)
  );
}

export function drawCard(card: Card): string {
  const canvas = new Canvas();
  return canvas.svg(670, 420, cardFace(canvas, card));
}

export const cards = {
  classic: {
    colors: ['#dba871', '#a8713a'],
    pieces: ['teaLeaf', 'osmanthus'],
    drink: 'osmanthus-milk',
  },
  birthday: {
    colors: ['#f7a9b4', '#e8707f'],
    pieces: ['strawberry', 'cranberry', 'strawberrySlice'],
    drink: 'strawberry-cheese',
  },
  thanks: {
    colors: ['#a5d785', '#5f9f4d'],
    pieces: ['jasmine', 'mintLeaf'],
    drink: 'jasmine-milk',
  },
  love: { colors: ['#f3a0b0', '#c94a6b'], pieces: ['rose', 'sakura'], drink: 'lychee-rose' },
  spring: {
    colors: ['#fbc6d2', '#ee92aa'],
    pieces: ['sakura', 'mintLeaf', 'sakura'],
    drink: 'sakura-strawberry',
  },
  summer: {
    colors: ['#ffc44d', '#f58a2b'],
    pieces: ['orange', 'lemon', 'mintLeaf', 'lime'],
    drink: 'orange-sunrise',
  },
  autumn: {
    colors: ['#d9924a', '#8f4a22'],
    pieces: ['chestnut', 'persimmon', 'osmanthus'],
    drink: 'chestnut-latte',
  },
  winter: {
    colors: ['#b8323f', '#6e1526'],
    pieces: ['anise', 'cranberry', 'cinnamon'],
    drink: 'cranberry-winter',
  },
  night: {
    colors: ['#4a5578', '#232a45'],
    pieces: ['blueberry', 'osmanthus'],
    drink: 'butterfly-pea-lemon',
  },
} satisfies Record<string, Card>;

export const levels = ['#a9b4bd', '#8fbf68', '#dba871', '#d7798a', '#4a4a4a'] as const;

/** The back of a membership card: quiet, the page writes on it. */
export function drawLevel(color: string): string {
  const canvas = new Canvas();
  const leaf = canvas.stamp(emblem(lighter(color, 0.6)));
  return canvas.svg(
    690,
    360,
    box(
      0,
      0,
      690,
      360,
      canvas.linear(
        [
          [0, lighter(color, 0.45)],
          [0.5, color],
          [1, darker(color, 0.2)],
        ],
        0,
        0,
        1,
        1,
      ),
    ) +
      oval(
        640,
        20,
        320,
        260,
        canvas.radial([
          [0, '#ffffff', 0.5],
          [1, '#ffffff', 0],
        ]),
      ) +
      path('M0 290 C180 210 380 370 690 230 V360 H0Z', '#ffffff', 'fill-opacity=".14"') +
      `<g opacity=".45">${leaf(560, 190, 3)}${leaf(420, 300, 1)}${leaf(660, 60, 1.2)}</g>`,
  );
}
