/*
 * Composes whole promotional pictures from a layout, a colour, some drinks and some loose pieces.
 * A layout holds only positions and a scene only content, so several scenes can share one layout.
 * `drawScene` matches the two by index, repeating pieces when there are more places than names. It
 * passes one canvas through every helper and lets that canvas wrap the joined layers at the end.
 */
import { at, Canvas, darker, each, lighter, path, times } from './canvas';
import { studio } from './drinks';
import { type Piece, piece, standing } from './pieces';
import { type DrinkName, served } from './served';
import { drum } from './solids';

/**
 * The turn is in degrees. Cups take only the first three values.
 */
type Place = readonly [x: number, y: number, scale: number, turn?: number];

/** Positions in one kind of picture. Those of cups are the middle of their foot. */
interface Layout {
  width: number;
  height: number;
  /**
   * The most important cup comes first: it gets the first drink and is drawn in front of the
   * others. A foot may lie below the picture, as in `strip`, where 236 exceeds the height of 200.
   */
  cups: readonly Place[];
  /**
   * Points where pieces touch the table, not their centres; `standing` raises each piece from
   * there.
   */
  ground: readonly Place[];
  /**
   * Centres of the floating pieces, which are drawn behind the cups.
   */
  air: readonly Place[];
  /** A stage with an arch behind it: its centre, its floor and half its width. */
  stage?: readonly [x: number, y: number, half: number];
}

interface Scene {
  layout: keyof typeof layouts;
  tone: string;
  /**
   * Matched with the layout's cups by index. A place without a drink stays empty, and a drink
   * without a place is not drawn.
   */
  drinks: readonly DrinkName[];
  /** Pieces in the air. They also lie on the ground, unless `ground` is set. */
  pieces: readonly Piece[];
  ground?: readonly Piece[];
}

/**
 * `satisfies` checks each layout and still keeps the names exact, so a scene can only name a
 * layout that exists.
 */
const layouts = {
  hero: {
    width: 750,
    height: 690,
    stage: [375, 514, 160],
    cups: [
      [375, 520, 0.67],
      [194, 534, 0.47],
      [556, 534, 0.47],
    ],
    ground: [
      [252, 548, 0.6, -10],
      [500, 550, 0.54, 12],
      [650, 550, 0.54, 20],
      [98, 554, 0.5, -14],
    ],
    air: [
      [98, 282, 0.86, -24],
      [660, 318, 0.86, 18],
      [214, 158, 0.58, 30],
      [542, 166, 0.52, -16],
    ],
  },
  strip: {
    width: 690,
    height: 200,
    cups: [
      [560, 236, 0.44],
      [430, 214, 0.34],
    ],
    ground: [
      [640, 190, 0.5, 12],
      [490, 194, 0.34, -12],
    ],
    air: [
      [348, 62, 0.38, -24],
      [654, 44, 0.46, 20],
      [306, 150, 0.24, 16],
    ],
  },
  wide: {
    width: 750,
    height: 420,
    cups: [
      [375, 380, 0.5],
      [190, 374, 0.4],
      [560, 374, 0.4],
    ],
    ground: [
      [284, 400, 0.5, -10],
      [468, 402, 0.5, 10],
      [82, 398, 0.5, 16],
      [668, 398, 0.5, -16],
    ],
    air: [
      [70, 110, 0.6, -24],
      [680, 100, 0.64, 18],
      [250, 60, 0.36, 30],
      [510, 56, 0.36, -30],
    ],
  },
  tall: {
    width: 750,
    height: 1200,
    stage: [375, 1030, 270],
    cups: [[375, 1036, 1.12]],
    ground: [
      [170, 1104, 1.1, -10],
      [580, 1110, 1.1, 12],
      [300, 1150, 0.72, 20],
      [450, 1156, 0.64, -14],
    ],
    air: [
      [96, 420, 1.2, -24],
      [664, 380, 1.3, 18],
      [150, 170, 0.9, 30],
      [600, 140, 0.8, -16],
      [60, 700, 0.8, -40],
      [694, 720, 0.8, 30],
    ],
  },
  poster: {
    width: 750,
    height: 1040,
    stage: [375, 800, 236],
    cups: [
      [375, 808, 0.96],
      [156, 836, 0.68],
      [594, 836, 0.68],
    ],
    ground: [
      [236, 872, 0.84, -10],
      [500, 876, 0.78, 12],
      [690, 884, 0.7, 20],
      [66, 888, 0.7, -14],
    ],
    air: [
      [104, 440, 1.2, -24],
      [654, 470, 1.16, 18],
      [176, 220, 0.84, 30],
      [588, 236, 0.76, -16],
    ],
  },
  square: {
    width: 600,
    height: 600,
    stage: [300, 516, 176],
    cups: [[300, 522, 0.68]],
    ground: [
      [150, 552, 0.66, -10],
      [458, 556, 0.66, 12],
    ],
    air: [
      [84, 256, 0.8, -24],
      [520, 230, 0.84, 18],
      [156, 92, 0.6, 30],
      [466, 84, 0.54, -16],
    ],
  },
  share: {
    width: 500,
    height: 400,
    cups: [
      [250, 356, 0.48],
      [112, 350, 0.36],
      [390, 350, 0.36],
    ],
    ground: [
      [182, 376, 0.4, -10],
      [322, 378, 0.4, 10],
    ],
    air: [
      [56, 96, 0.5, -20],
      [446, 90, 0.5, 20],
    ],
  },
} satisfies Record<string, Layout>;

/** The shadow of a branch on the wall. */
export function branch(x: number, y: number, scale: number, turn: number, color: string): string {
  // A single leaf that starts at 0, 0 and points right, so each turn below swings it about its
  // base.
  const blade = 'M0 0 C20 -26 70 -30 112 -6 C72 14 24 18 0 0Z';
  // Each step puts two leaves on one point, one turned up and one down. The points follow a curve
  // that bends ever more: step 3 is at 138, 18 with turns of -34 and 44. The angles narrow towards
  // the tip.
  const leaves = times(
    6,
    (i) =>
      `<path d="${blade}" transform="translate(${i * 46} ${i * i * 2}) rotate(${-58 + i * 8})"/><path d="${blade}" transform="translate(${i * 46} ${i * i * 2}) rotate(${62 - i * 6})"/>`,
  );
  // The opacity applies to each leaf and not to the group, so leaves that overlap look darker
  // there.
  return at(x, y, `<g fill="${color}" fill-opacity=".4">${leaves}</g>`, scale, turn);
}

function stage(
  canvas: Canvas,
  tone: string,
  [x, y, half]: readonly [number, number, number],
): string {
  // Straight sides of 1.75 times the half width carry a half circle. In `hero`, with 375, 514 and
  // 160, the sides stand at 215 and 535 and rise to 234, and the top is at 74.
  const arch = `M${x - half} ${y} V${y - half * 1.75} A${half} ${half} 0 0 1 ${x + half} ${y - half * 1.75} V${y}Z`;
  return (
    path(
      arch,
      canvas.linear([
        [0, lighter(tone, 0.75)],
        [1, lighter(tone, 0.1)],
      ]),
    ) +
    drum(canvas, {
      x,
      top: y,
      bottom: y + half * 0.2,
      wide: half * 0.92,
      color: lighter(tone, 0.3),
    })
  );
}

export function drawScene(scene: Scene): string {
  // The wider type is needed because some layouts have no stage, and reading `stage` from the
  // exact type of `layouts` would not compile.
  const layout: Layout = layouts[scene.layout];
  const { width, height } = layout;
  const { tone, pieces, ground = pieces } = scene;
  const canvas = new Canvas();
  // The names repeat when there are more places: two pieces in four places alternate. An empty
  // list gives no name and so draws nothing.
  const flying = each(layout.air, ([x, y, scale, turn], i) => {
    const name = pieces[i % pieces.length];
    return name ? piece(canvas, name)(x, y, scale, turn) : '';
  });
  // Starts with the second name, so the ground does not repeat the order of the air. For peach,
  // slice and mint the places get slice, mint, peach and slice. A list of one name still works,
  // since the remainder is then 0.
  const lying = each(layout.ground, ([x, y, scale, turn], i) => {
    const name = ground[(i + 1) % ground.length];
    return name ? standing(canvas, name, x, y, scale, turn) : '';
  });
  // Stays an array, because the order has to be reversed before the parts are joined.
  const cups = layout.cups.map(([x, y, scale], i) => {
    const name = scene.drinks[i];
    return name ? served(canvas, name, x, y, scale) : '';
  });
  // Layers run from back to front. Reversing the cups draws the first one last, in front of its
  // neighbours, and the pieces on the ground come after all cups. The branch grows with the
  // shorter side: 690 / 420 gives about 1.64 in `hero`, and 200 / 420 about 0.48 in `strip`.
  return canvas.svg(
    width,
    height,
    studio(canvas, tone, width, height) +
      branch(width * 0.66, -10, Math.min(width, height) / 420, 24, darker(tone, 0.12)) +
      (layout.stage ? stage(canvas, tone, layout.stage) : '') +
      flying +
      cups.reverse().join('') +
      lying,
  );
}

/**
 * Shared by two scenes that differ only in layout. Naming the flower twice makes it appear twice
 * as often as the tea leaf in each round of three.
 */
const osmanthus = {
  tone: '#ecd2ae',
  drinks: ['osmanthus-milk', 'high-mountain-oolong', 'brown-sugar-cheese'],
  pieces: ['osmanthus', 'teaLeaf', 'osmanthus'],
} satisfies Partial<Scene>;

/**
 * Scenes with their own `ground` list put heaps and piles on the table that would look odd in the
 * air. The others reuse their floating pieces there.
 */
export const scenes = {
  'home-hero-1': {
    layout: 'hero',
    tone: '#dccbe8',
    drinks: ['grape-cheese', 'muscat-cheese', 'mulberry-cheese'],
    pieces: ['grapes', 'grape', 'mintLeaf', 'greenGrape'],
  },
  'home-hero-2': {
    layout: 'hero',
    tone: '#fbd3c0',
    drinks: ['peach-cheese', 'peach-oolong', 'cold-brew-peach'],
    pieces: ['peach', 'peachSlice', 'mintLeaf'],
  },
  'home-hero-3': {
    layout: 'hero',
    tone: '#fbdcab',
    drinks: ['full-fruit-tea', 'orange-sunrise', 'passion-fruit-tea'],
    pieces: ['orange', 'lemon', 'kiwi', 'mintLeaf', 'strawberry'],
  },
  'home-hero-4': {
    layout: 'hero',
    tone: '#e6cfb4',
    drinks: ['brown-sugar-boba', 'pearl-milk-tea', 'cocoa-hot'],
    pieces: ['pearl', 'teaLeaf'],
    ground: ['teaLeaf', 'pearls', 'sugarHeap'],
  },
  'home-hero-5': {
    layout: 'hero',
    tone: '#d5e3bb',
    drinks: ['matcha-cheese', 'matcha-latte', 'muscat-cheese'],
    pieces: ['teaLeaf', 'mintLeaf', 'greenGrape'],
    ground: ['sprig', 'matchaHeap', 'teaLeaf', 'greenGrape'],
  },
  'home-hero-6': {
    layout: 'hero',
    tone: '#f9cccc',
    drinks: ['strawberry-cheese', 'sakura-strawberry', 'lychee-rose'],
    pieces: ['strawberry', 'sakura', 'strawberrySlice', 'rose'],
  },
  osmanthus: { layout: 'hero', ...osmanthus },
  'members-abroad': { layout: 'poster', ...osmanthus },
  wallet: {
    layout: 'wide',
    tone: '#dcb88a',
    drinks: ['brown-sugar-cheese', 'pearl-milk-tea', 'osmanthus-milk'],
    pieces: ['teaLeaf', 'osmanthus'],
    ground: ['teaLeaf', 'pearls', 'osmanthus', 'sugarHeap'],
  },
  'menu-banner-1': {
    layout: 'strip',
    tone: '#fbdcb0',
    drinks: ['orange-sunrise', 'grapefruit-green'],
    pieces: ['orange', 'grapefruit', 'mintLeaf'],
  },
  'menu-banner-2': {
    layout: 'strip',
    tone: '#e8d3bb',
    drinks: ['brown-sugar-boba', 'taro-boba'],
    pieces: ['pearl'],
    ground: ['sugarHeap', 'pearls'],
  },
  'group-order': {
    layout: 'wide',
    tone: '#d8e6c6',
    drinks: ['full-fruit-tea', 'pearl-milk-tea', 'matcha-cheese'],
    pieces: ['mintLeaf', 'orange', 'lime', 'strawberry'],
  },
  'landing-1': {
    layout: 'tall',
    tone: '#fbd6bd',
    drinks: ['peach-cheese'],
    pieces: ['peach', 'peachSlice', 'mintLeaf'],
  },
  'landing-2': {
    layout: 'tall',
    tone: '#d6e4c0',
    drinks: ['muscat-cheese'],
    pieces: ['greenGrapes', 'greenGrape', 'mintLeaf'],
  },
  'landing-3': {
    layout: 'tall',
    tone: '#f6cbc6',
    drinks: ['cranberry-winter'],
    pieces: ['cranberries', 'orange', 'anise', 'cinnamon'],
  },
  'take-tea': {
    layout: 'square',
    tone: '#fbdcab',
    drinks: ['orange-sunrise'],
    pieces: ['orange', 'mintLeaf', 'teaLeaf'],
  },
  share: {
    layout: 'share',
    tone: '#f3ddc0',
    drinks: ['brown-sugar-boba', 'grape-cheese', 'orange-sunrise'],
    pieces: ['teaLeaf', 'orange', 'mintLeaf'],
  },
} satisfies Record<string, Scene>;
