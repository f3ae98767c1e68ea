/*
 * Builds the pictures for the party pages and their prize draw. Pictures without words are made
 * once, and where needed listed under several names; pictures with words go through
 * inEachLanguage, whose callback looks up the text in drawWords. The draw pictures share one
 * gradient, one confetti routine and the same group of cups, so that head, foot, windows and
 * banner look like one set. Everything is gathered in a single map for the party folder.
 */
import { drawWords } from '../../../world/partyThemes';
import { at, box, type Canvas, chance, oval, times } from '../products/canvas';
import { drawing, inEachLanguage, lettering } from '../products/mallTools';
import {
  arrow,
  closeOnDim,
  icon,
  inFolder,
  type Pictures,
  picture,
  rounded,
  same,
  tick,
} from './kit';
import { mark, tones } from './lucide';
import {
  card,
  clock,
  cup,
  gift,
  type Placed,
  paint,
  postcard,
  scene,
  sign,
  sprig,
  still,
  things,
  wallet,
} from './props';

const { soft, gold, good, white } = tones;

/**
 * These endings complete the index_button2 names. The picture behind them has no words, so all
 * five names share one drawing.
 */
const languages = ['zh-CN', 'zh-HK', 'zh-MO', 'en-US', 'ja-JP'];

const together = picture(96, 96, (canvas) => {
  // This local ground is a gradient and hides the plain colour of the same name declared further
  // down.
  const ground = canvas.linear([
    [0, '#E8BE8E'],
    [1, '#CF9659'],
  ]);
  return (
    oval(48, 48, 48, 48, ground) + mark('users-round', 48, 48, 58, { color: white, stroke: 1.8 })
  );
});

/**
 * Positions are in stage units. At 160 by 160 the stage scale is 0.67 and its floor lies near y
 * 145, so the sparkles at 78, -150 land near 132, 45, in the upper right corner.
 */
const lottery = things(160, 160, [
  [gift, -6, 6, 1.9],
  [sign('sparkles', paint.moss), 78, -150, 1.3],
]);

/**
 * Order is depth: the gold cup comes last, so it stands in front of the other two, a little larger
 * and 6 units lower.
 */
const friends = [
  [cup(paint.leaf, 'happy'), -58, 0, 0.9],
  [cup(paint.rose, 'happy'), 58, 0, 0.9],
  [cup(paint.gold, 'happy'), 0, 6, 1.1],
] as const;

/**
 * Scatters 44 pieces over the given area. A piece may be centred right on an edge and reach past
 * it, which is why the banner clips its confetti to the rounded shape.
 */
const confetti = (canvas: Canvas, width: number, height: number) => {
  const random = chance('draw');
  // Both shapes are drawn around 0, 0, so the scale and turn given for each copy work about its
  // own middle.
  const piece = canvas.stamp(box(-4, -9, 8, 18, paint.white, 2, 'fill-opacity=".75"'));
  const dot = canvas.stamp(oval(0, 0, 5, 5, paint.gold, 'fill-opacity=".6"'));
  // An index divisible by three gives a gold dot, the other two of each three a white strip. The
  // four random values are position x, position y, scale and turn.
  return times(44, (index) =>
    (index % 3 ? piece : dot)(
      random(0, width),
      random(0, height),
      random(0.6, 1.4),
      random(0, 180),
    ),
  );
};

/**
 * The festive gradient ends in this colour and the foot picture is filled with it, so the page
 * keeps one tone from head to foot. Change it here, not in one of the two.
 */
const ground = '#FBEBD7';
const festive = (canvas: Canvas) =>
  canvas.linear([
    [0, '#F2BE8B'],
    [0.5, '#F8D9B6'],
    [1, ground],
  ]);

const celebrating = [...friends, [gift, 98, 6, 0.62], [gift, -100, 6, 0.5]] as const;

/** When the draw is over, the page shows only the upper half. */
const drawHead = picture(750, 1200, (canvas) => {
  // White at both stops, with only the opacity falling to 0, so the glow fades out without a
  // visible rim.
  const light = canvas.radial([
    [0, paint.white, 0.75],
    [1, paint.white, 0],
  ]);
  // The cups and their floor end at y 564, above the half line at 600, and the pale disc starts at
  // 626. The upper half can therefore be shown alone without cutting a shape. The floor is drawn
  // after the cups and veils their feet.
  return (
    box(0, 0, 750, 1200, festive(canvas)) +
    oval(375, 330, 340, 300, light) +
    confetti(canvas, 750, 560) +
    at(375, 540, still(canvas, celebrating), 2.6) +
    oval(375, 548, 330, 16, paint.wheat, 'fill-opacity=".7"') +
    oval(375, 794, 168, 168, paint.white, 'fill-opacity=".6"')
  );
});

const ink = '#8A4B1F';

const drawButton = (name: string, top: string, bottom: string) =>
  inEachLanguage(name, (say) =>
    drawing(280, 280, (canvas) => {
      const face = canvas.linear([
        [0, top],
        [1, bottom],
      ]);
      // At y 200 the inner ring is about 187 wide, so a room of 180 keeps the word inside it.
      const word = { x: 140, y: 200, size: 46, room: 180, color: paint.white };
      // The dark disc lies 8 units lower than the face and shows as a rim below it.
      return (
        oval(140, 146, 130, 130, '#8F4A1D') +
        oval(140, 138, 130, 130, face) +
        oval(140, 138, 112, 112, 'none', 'stroke="#FFF" stroke-opacity=".5" stroke-width="3"') +
        at(140, 138, gift(canvas), 0.8) +
        lettering(say(drawWords.go), { ...word, isBold: true, isCentred: true })
      );
    }),
  );

/** Window that tells a customer the result of a draw. */
const news = (
  name: string,
  items: readonly Placed[],
  [title, ...below]: (keyof typeof drawWords)[],
) =>
  inEachLanguage(name, (say) =>
    drawing(670, 640, (canvas) => {
      // Settings shared by the title and the lines below. A room of 570 around x 335 leaves 50
      // free on each side.
      const line = { x: 335, room: 570, color: ink, isCentred: true };
      // The first key is the title and the rest become smaller lines at y 546 and 592. A third
      // would fall at 638, on the very edge of the 640 high window, so pass at most two. An empty
      // list yields an empty title and no lines.
      return (
        box(0, 0, 670, 640, festive(canvas)) +
        confetti(canvas, 670, 380) +
        at(335, 390, still(canvas, items), 2.1) +
        lettering(title ? say(drawWords[title]) : '', { ...line, y: 488, size: 50, isBold: true }) +
        below
          .map((part, index) =>
            lettering(say(drawWords[part]), { ...line, y: 546 + index * 46, size: 30 }),
          )
          .join('')
      );
    }),
  );

export const party: Pictures = inFolder('party', {
  ...same(
    languages.map((language) => `index_button2_${language}`),
    together,
  ),
  ...same(['activity1', 'activity/tips_icon'], lottery),
  ...same(['activity/close', 'activity/close_white'], closeOnDim),
  close1: icon('x', 48, { color: soft }),
  'icon-arrow-gary': arrow('right', 28, soft),
  'icon-arrow-yellow': arrow('right', 28, gold),
  icon_clock: icon('clock', 36, { color: gold }),
  list_icon_mendian_gray1: icon('store', 48, { color: soft }),
  list_icon_waimai_gray1: icon('bike', 48, { color: soft }),
  content_icon_single_complete1: tick(96, good),
  content_img_placeholder1: scene(400, 400, [...friends, [clock, 74, -134, 0.7]]),
  'icon-lock': scene(400, 334, [
    [cup(paint.leaf), -44, 0, 0.84],
    [cup(paint.rose), 44, 0, 0.84],
    [sign('lock', paint.amber), 0, -44, 1.7],
  ]),
  'activity/model-a': postcard(560, 320, [
    [cup(paint.gold, 'happy'), -34, 0, 1],
    [gift, 52, 0, 0.8],
  ]),
  'activity/model-b': postcard(560, 320, [
    [cup(paint.leaf, 'sad'), -24, 0, 1],
    [card(paint.wheat), 62, 0, 0.56],
    [sprig, -92, 0, 0.9],
  ]),
  'activity/head': drawHead,
  'activity/foot': picture(
    750,
    220,
    (canvas) =>
      box(0, 0, 750, 220, ground) +
      at(375, 196, still(canvas, [...friends, [sprig, -104, 0, 0.8], [sprig, 104, 0, 0.8]]), 0.9),
  ),
  ...drawButton('activity/draw', '#E08E45', '#B9652C'),
  ...drawButton('activity/draw_pressed', '#C97A36', '#A45522'),
  'activity/drawing': things(280, 280, [
    [gift, 0, 0, 1.5],
    [sign('sparkles', paint.moss), 62, -128, 0.9],
    [sign('sparkles'), -66, -112, 0.7],
  ]),
  'activity/result': picture(670, 102, (canvas) => {
    // The four numbers after the stops are the start and end points, 0, 0 to 1, 0, so this
    // gradient runs from left to right.
    const band = canvas.linear(
      [
        [0, '#F2BE8B'],
        [1, '#E59C5B'],
      ],
      0,
      0,
      1,
      0,
    );
    // The two scales multiply: 0.9 times 0.9 makes the 74 high box about 60 high on the 102 high
    // band.
    return (
      box(0, 0, 670, 102, band) +
      confetti(canvas, 670, 102) +
      at(335, 92, still(canvas, [[gift, 0, 0, 0.9]]), 0.9)
    );
  }),
  'activity/nobody': scene(200, 200, [[cup(paint.leaf, 'sad'), 0, 0, 1.1]]),
  ...news('activity/won', celebrating, ['won', 'wonBelow']),
  ...news(
    'activity/way',
    [
      [cup(paint.gold, 'happy'), -46, 0, 1],
      [wallet, 52, 0, 0.84],
    ],
    ['way', 'wayFirst', 'wayThen'],
  ),
  ...news(
    'activity/sent',
    [
      [wallet, 0, 0, 1.1],
      [sign('check', paint.moss), 60, -96, 1],
    ],
    ['sent', 'sentBelow'],
  ),
  ...inEachLanguage('activity/banner', (say) =>
    drawing(
      670,
      160,
      (canvas) =>
        canvas.clipped(
          rounded(670, 160, 24),
          box(0, 0, 670, 160, festive(canvas)) + confetti(canvas, 670, 160),
        ) +
        at(556, 146, still(canvas, [...friends, [gift, 96, 2, 0.5]]), 0.92) +
        lettering(say(drawWords.title), {
          ...{ x: 40, y: 94, size: 42, room: 370, color: ink, isBold: true },
        }),
    ),
  ),
  share: postcard(500, 400, friends),
});
