/*
 * Holds the painters for fruit, pearls, leaves and other small things, and turns a name into
 * something that can be placed in a picture. Most painters come from factories such as `citrus` or
 * `ball`, which take colours and return a painter; the rest are written out one by one. A painter
 * gets its gradients from the canvas and returns markup around 0, 0, which `piece` stamps so that
 * callers choose position, scale and turn. `standing` builds on `piece` and adds a shadow and the
 * distance to the table. Within each painter later shapes cover earlier ones, so their order
 * matters.
 */
import { at, type Canvas, darker, each, lighter, line, mix, oval, path, times } from './canvas';

/** Draws a piece centred on 0, 0 with a radius of about 50, lit from the upper left. */
type Painter = (canvas: Canvas) => string;

/**
 * Repeats the content at equal angles about 0, 0, so it should be drawn away from the centre,
 * usually straight up with negative y. With a count of 9 the copies are 40 degrees apart. The
 * offset in degrees turns the whole ring, for example to put one ring's marks between those of
 * another.
 */
export const around = (count: number, content: string, offset = 0) =>
  times(count, (i) => `<g transform="rotate(${(360 / count) * i + offset})">${content}</g>`);

/**
 * A cut fruit seen from the front. The outer call fixes the colours and the inner one paints, so
 * one factory serves all four citrus fruits.
 */
const citrus =
  (rind: string, flesh: string): Painter =>
  (canvas) => {
    const pulp = canvas.linear([
      [0, lighter(flesh, 0.1)],
      [0.6, flesh],
      [1, lighter(flesh, 0.55)],
    ]);
    // One wedge pointing up. Its corners at 12, -35 lie about 19 degrees off the middle line,
    // which just fits the 20 degrees on either side that nine segments leave. A wider wedge or a
    // higher count would make them overlap.
    const segment =
      path(
        'M0 -7 L12 -35 Q0 -42 -12 -35 Z',
        pulp,
        `stroke="${flesh}" stroke-width="3" stroke-linejoin="round"`,
      ) +
      line(
        'M-5 -31 L-2 -18 M3 -35 L1 -22 M7 -30 L4 -21',
        lighter(flesh, 0.6),
        1.4,
        'opacity=".75"',
      );
    // The discs shrink from 50 to 45.5, so 4.5 of the rind stays visible. The pale disc must come
    // before the segments, because it shows through between them as pith.
    return (
      oval(
        0,
        0,
        50,
        50,
        canvas.linear([
          [0, lighter(rind, 0.25)],
          [1, darker(rind, 0.12)],
        ]),
      ) +
      oval(0, 0, 45.5, 45.5, lighter(flesh, 0.86)) +
      around(9, segment) +
      oval(0, 0, 4, 4, lighter(flesh, 0.9)) +
      path('M-40 -16 A43 43 0 0 1 -8 -42 A60 60 0 0 0 -40 -16Z', '#fff', 'opacity=".55"')
    );
  };

/**
 * A glossy sphere made of a shaded disc, a light rim and two highlights. `bloom` is the opacity of
 * the rim, which starts at 0.7 of its gradient with no opacity, so the middle keeps its full
 * colour. Grapes and blueberries get a strong bloom of 0.5 or more, dark pearls only 0.25.
 */
const ball =
  (color: string, deep: string, bloom = 0.35): Painter =>
  (canvas) =>
    oval(
      0,
      0,
      50,
      50,
      canvas.radial(
        [
          [0, lighter(color, 0.45)],
          [0.35, color],
          [0.8, deep],
          [1, mix(deep, color, 0.35)],
        ],
        0.36,
        0.32,
        0.72,
      ),
    ) +
    oval(
      0,
      0,
      46,
      46,
      canvas.radial(
        [
          [0.7, '#fff', 0],
          [1, lighter(color, 0.4), bloom],
        ],
        0.4,
        0.38,
        0.66,
      ),
    ) +
    `<g transform="rotate(-38 -18 -22)">${oval(-18, -22, 13, 7, '#fff', 'opacity=".75"')}</g>` +
    oval(-2, -34, 3, 2.4, '#fff', 'opacity=".6"');

/**
 * A cube seen from a corner, with three faces meeting at 0, -2. `see` is the opacity of the whole
 * group, not of each face, so the overlapping outlines of a translucent jelly do not show as
 * darker seams.
 */
const cube =
  (color: string, see = 1): Painter =>
  (canvas) => {
    // An outline in the face's own colour rounds its corners and widens it by 3.5 on each side. It
    // must match the fill, or the faces would look framed.
    const round = (fill: string) => `stroke="${fill}" stroke-width="7" stroke-linejoin="round"`;
    const top = lighter(color, 0.38);
    const left = lighter(color, 0.06);
    // The side away from the light is mixed with brown, so it looks warmer as well as darker than
    // the left one.
    const right = mix(color, '#c2601a', 0.22);
    return `<g opacity="${see}">${
      path('M0 -2 L-38 -20 L-36 22 L0 42Z', left, round(left)) +
      path('M0 -2 L38 -20 L36 22 L0 42Z', right, round(right)) +
      path('M0 -2 L-38 -20 L0 -38 L38 -20Z', top, round(top)) +
      path(
        'M-34 -12 L-5 2 L-5 34 L-32 19Z',
        canvas.linear([
          [0, '#fff', 0.5],
          [1, '#fff', 0],
        ]),
      ) +
      line('M-36 -18 L0 0 L36 -18 M0 0 V38', '#fff', 3, 'opacity=".45"')
    }</g>`;
  };

/**
 * Lies on its side with one end at -50 and the other at 50, so a turn of about -90 makes it point
 * up. The second path repeats the lower edge and follows the midrib above, which darkens only the
 * lower half. Change the midrib in both that path and the line after it.
 */
const leaf =
  (color: string): Painter =>
  (canvas) =>
    path(
      'M-50 6 C-34 -30 16 -36 50 -4 C20 30 -28 34 -50 6Z',
      canvas.linear([
        [0, lighter(color, 0.35)],
        [0.5, color],
        [1, darker(color, 0.3)],
      ]),
    ) +
    path('M-50 6 C-20 2 18 -2 50 -4 C20 30 -28 34 -50 6Z', darker(color, 0.35), 'opacity=".28"') +
    line('M-50 6 C-20 2 18 -2 48 -4', lighter(color, 0.55), 2, 'opacity=".8"') +
    line(
      'M-26 3 L-14 -15 M-6 1 L8 -19 M14 -1 L27 -16 M-26 4 L-10 18 M-4 2 L12 16 M16 0 L30 10',
      lighter(color, 0.5),
      1.3,
      'opacity=".5"',
    );

const sprig =
  (color: string): Painter =>
  (canvas) => {
    // The leaf is painted once and placed three times: 200 points it left, -30 right and -88
    // almost straight up, each slightly raised.
    const blade = canvas.stamp(leaf(color)(canvas));
    return (
      line('M6 50 C4 30 0 14 0 -4', darker(color, 0.2), 4) +
      blade(-26, 4, 0.6, 200) +
      blade(28, 8, 0.62, -30) +
      blade(0, -28, 0.5, -88)
    );
  };

const mintTop: Painter = (canvas) => {
  // Stretching the leaf by 1.3 across its length makes it broader. The scaling happens inside the
  // stamp, before a blade is turned, so each blade is widened across its own midrib.
  const blade = canvas.stamp(`<g transform="scale(1 1.3)">${leaf('#5fb04c')(canvas)}</g>`);
  // Goes from the stem and the lower pair up to the top leaf, so the higher leaves cover the lower
  // ones.
  return (
    line('M0 50 V6', '#4d8f3a', 5) +
    blade(-28, 20, 0.56, 172) +
    blade(28, 20, 0.56, 8) +
    blade(-20, -8, 0.58, 226) +
    blade(21, -8, 0.58, -46) +
    blade(0, -22, 0.54, -88)
  );
};

/**
 * Halfway out a petal is about 33 wide. Eight petals are about 25 apart there and overlap, as in
 * the rose, while four are about 49 apart and leave gaps, as in osmanthus. The seven stamens keep
 * their number whatever the number of petals.
 */
const flower =
  (petals: number, color: string, heart: string): Painter =>
  (canvas) =>
    around(
      petals,
      path(
        'M0 -4 C-24 -18 -20 -48 0 -49 C20 -48 24 -18 0 -4Z',
        canvas.linear([
          [0, color],
          [1, mix(color, heart, 0.35)],
        ]),
        `stroke="${darker(color, 0.14)}" stroke-width=".8"`,
      ),
    ) +
    around(7, oval(0, -9, 2.6, 4, heart), 12) +
    oval(0, 0, 5, 5, darker(heart, 0.15));

/**
 * Shared by the whole berry and the slice, so both keep the same outline.
 */
const strawberryBody =
  'M0 49 C-26 36 -46 2 -38 -20 C-30 -38 -12 -36 0 -30 C12 -36 30 -38 38 -20 C46 2 26 36 0 49Z';
/**
 * Each sepal is drawn hanging down from 0, 0. The translation stands before the rotation, so the
 * sepals fan out around the point 0, -31 where the stalk begins, and not around the middle of the
 * berry.
 */
const calyx = (canvas: Canvas) =>
  each(
    [-64, -34, 0, 34, 64],
    (turn) =>
      `<g transform="translate(0 -31) rotate(${turn})">${path(
        'M-7 0 Q-6 16 0 24 Q6 16 7 0Z',
        canvas.linear([
          [0, '#8cc95c'],
          [1, '#4d8f35'],
        ]),
      )}</g>`,
  ) + line('M0 -31 Q2 -42 8 -47', '#5f9c3f', 4);

/**
 * The seeds lie on the body and the calyx comes last, so that its sepals cover the top of the
 * fruit. The defaults in the seed callback are for the type checker, since each pair has both
 * numbers; the other lists of points here do the same.
 */
const strawberry: Painter = (canvas) =>
  path(
    strawberryBody,
    canvas.radial(
      [
        [0, '#ff8a7a'],
        [0.35, '#ee3b3a'],
        [1, '#a8141f'],
      ],
      0.34,
      0.3,
      0.8,
    ),
  ) +
  each(
    [
      [-22, -12],
      [-4, -14],
      [16, -12],
      [-28, 4],
      [-12, 4],
      [8, 4],
      [26, 2],
      [-18, 19],
      [0, 20],
      [18, 18],
      [-6, 34],
      [8, 34],
    ],
    ([x = 0, y = 0]) => oval(x, y, 1.9, 3, '#ffd98a'),
  ) +
  `<g transform="rotate(24 -23 -14)">${oval(-23, -14, 6, 13, '#fff', 'opacity=".5"')}</g>` +
  calyx(canvas);

/**
 * The outline is drawn twice, the second time at 0.9 of its size, so a red rim is left around the
 * pale flesh. Twelve short rays, 30 degrees apart, surround the core.
 */
const strawberrySlice: Painter = (canvas) =>
  path(strawberryBody, '#d8202c') +
  `<g transform="scale(.9)">${path(
    strawberryBody,
    canvas.radial(
      [
        [0, '#fff3ee'],
        [0.34, '#ffc2b5'],
        [0.7, '#fb6a5f'],
        [1, '#e93440'],
      ],
      0.5,
      0.42,
      0.6,
    ),
  )}</g>` +
  around(12, line('M0 -14 V-24', '#fff', 1.4, 'opacity=".6"')) +
  path('M0 18 C-9 6 -8 -14 0 -18 C8 -14 9 6 0 18Z', '#fff', 'opacity=".75"');

/**
 * The highlight's rotation names the oval's own centre, -22, -14, as its pivot. Move both
 * together, or the highlight swings away from its place. The same holds for the turned highlights
 * of the other fruits.
 */
const peach: Painter = (canvas) =>
  path(
    'M0 47 C-34 50 -54 18 -46 -12 C-38 -38 -14 -42 0 -32 C14 -42 40 -38 47 -12 C54 18 34 50 0 47Z',
    canvas.radial(
      [
        [0, '#ffe9c4'],
        [0.35, '#ffc59a'],
        [0.75, '#f58a7c'],
        [1, '#d95a63'],
      ],
      0.34,
      0.3,
      0.82,
    ),
  ) +
  line('M0 -32 C-13 -12 -12 16 -2 38', '#d7605f', 3, 'opacity=".5"') +
  path(
    'M4 -34 C14 -56 40 -54 50 -44 C38 -30 18 -28 4 -34Z',
    canvas.linear([
      [0, '#9ed36a'],
      [1, '#4f8f3a'],
    ]),
  ) +
  line('M0 -32 Q0 -42 5 -48', '#8a6238', 4) +
  oval(-22, -14, 12, 8, '#fff', 'opacity=".4" transform="rotate(-35 -22 -14)"');

/**
 * The curve's lowest point is at about 32, well short of a round piece's 50, which is why `feet`
 * has its own entry for this piece.
 */
const peachSlice: Painter = (canvas) =>
  path(
    'M-50 -16 C-44 48 44 48 50 -16 C30 -2 -30 -2 -50 -16Z',
    canvas.linear([
      [0, '#ffe9b0'],
      [0.5, '#ffd07e'],
      [0.8, '#ffad78'],
      [1, '#f0605a'],
    ]),
  ) +
  path('M-42 -11 Q0 20 42 -11 Q0 2 -42 -11Z', '#e2503f', 'opacity=".75"') +
  line(
    'M-30 2 L-25 15 M-11 8 L-9 22 M11 8 L9 22 M29 2 L24 15',
    '#fff1c9',
    2.2,
    'stroke-opacity=".7"',
  ) +
  line('M-49 -12 C-41 45 41 45 49 -12', '#d93f4c', 3.5);

const mango: Painter = (canvas) =>
  path(
    'M-48 10 C-50 -22 -14 -42 18 -36 C46 -30 54 -4 42 16 C28 40 -8 46 -30 36 C-42 30 -48 22 -48 10Z',
    canvas.radial(
      [
        [0, '#fff0a0'],
        [0.4, '#ffc93f'],
        [0.75, '#f79a2b'],
        [1, '#d9562f'],
      ],
      0.36,
      0.32,
      0.8,
    ),
  ) +
  oval(-20, -12, 16, 8, '#fff', 'opacity=".45" transform="rotate(-32 -20 -12)"') +
  line('M28 -34 Q32 -42 38 -44', '#8a6238', 4);

/**
 * A half peeled fruit: the white flesh comes first, then the red peel over its lower half, then
 * the bumps on the peel.
 */
const lychee: Painter = (canvas) => {
  const scale =
    oval(0, 0, 7, 6, '#b02742', 'opacity=".6"') + oval(-1, -1.5, 4, 3, '#ff8d93', 'opacity=".7"');
  // The bump is stamped once for its fourteen places. The points stay below the wavy edge of the
  // peel, because a bump above it would lie on the bare flesh.
  const bump = canvas.stamp(scale);
  return (
    oval(
      0,
      -3,
      43,
      42,
      canvas.radial(
        [
          [0, '#ffffff'],
          [0.5, '#fbf3ee'],
          [1, '#dcc5bd'],
        ],
        0.36,
        0.3,
        0.75,
      ),
    ) +
    oval(-16, -20, 10, 6, '#fff', 'transform="rotate(-35 -16 -20)"') +
    path(
      'M-48 0 Q-24 12 0 4 Q26 -4 48 0 C50 34 24 50 0 50 C-24 50 -50 34 -48 0Z',
      canvas.linear([
        [0, '#f06a72'],
        [1, '#a41d3b'],
      ]),
    ) +
    each(
      [
        [-36, 14],
        [-20, 18],
        [-4, 14],
        [12, 10],
        [28, 8],
        [40, 14],
        [-28, 30],
        [-12, 32],
        [4, 28],
        [20, 25],
        [34, 27],
        [-2, 43],
        [16, 40],
        [-16, 43],
      ],
      ([x = 0, y = 0]) => bump(x, y),
    )
  );
};

/**
 * Returns a function that places the seed, not the markup itself, so a caller makes it once and
 * then calls it with a position.
 */
const seed = (canvas: Canvas) =>
  canvas.stamp(
    oval(0, 0, 5.6, 7.6, '#ffb01f', 'opacity=".75"') +
      oval(0, 0, 3.6, 5.6, '#2a1a14') +
      oval(-1, -2, 1, 1.6, '#fff', 'opacity=".8"'),
  );

/**
 * Two rings of seeds lie on the pulp, six at a distance of 12 and eleven at 27. The outer seeds
 * are tilted by 8 degrees and their ring is turned by 14, so the two rings do not line up.
 */
const passionFruit: Painter = (canvas) => {
  const pip = seed(canvas);
  return (
    oval(
      0,
      0,
      50,
      50,
      canvas.linear([
        [0, '#8d4a72'],
        [1, '#4b1c3f'],
      ]),
    ) +
    oval(0, 0, 44, 44, '#f7dfd2') +
    oval(
      0,
      0,
      38,
      38,
      canvas.radial([
        [0, '#ffd24a'],
        [0.7, '#f8a51b'],
        [1, '#df7c10'],
      ]),
    ) +
    around(6, pip(0, -12)) +
    around(11, pip(0, -27, 1, 8), 14) +
    path('M-30 -18 A36 36 0 0 1 0 -35 A50 50 0 0 0 -30 -18Z', '#fff', 'opacity=".6"')
  );
};

/**
 * Rays and seeds both come 18 to the circle, 20 degrees apart. The offset of 10 puts every seed
 * midway between two rays, so both counts and the offset have to change together.
 */
const kiwi: Painter = (canvas) =>
  oval(0, 0, 50, 50, '#8a6a3c') +
  oval(
    0,
    0,
    46.5,
    46.5,
    canvas.radial([
      [0, '#f6f7cf'],
      [0.25, '#e7efad'],
      [0.4, '#a9d048'],
      [0.9, '#7fb52c'],
      [1, '#9fca4a'],
    ]),
  ) +
  around(18, line('M0 -17 V-40', '#dcea9a', 1.6, 'opacity=".7"')) +
  around(18, oval(0, -20, 1.8, 3.6, '#2b2a16'), 10);

/**
 * The green tips start at a distance of 42, under the disc of 48 drawn over them, so only their
 * points show. The seed rings hold 8, 15 and 19 at distances of 14, 25 and 35, which keeps
 * neighbours about 11 apart in each.
 */
const dragonFruit: Painter = (canvas) =>
  around(9, path('M-10 -42 L2 -58 L10 -42Z', '#8fc04f')) +
  oval(
    0,
    0,
    48,
    48,
    canvas.linear([
      [0, '#f2649b'],
      [1, '#c01f66'],
    ]),
  ) +
  oval(
    0,
    0,
    42,
    42,
    canvas.radial([
      [0, '#f14f9a'],
      [1, '#c81c72'],
    ]),
  ) +
  around(8, oval(0, -14, 1.6, 2.4, '#2b1420')) +
  around(15, oval(0, -25, 1.6, 2.4, '#2b1420'), 9) +
  around(19, oval(0, -35, 1.5, 2.2, '#2b1420'), 4);

/**
 * Skin, pale rind and flesh share the flat edge at -12 and are 50, 46 and 42 wide to each side, so
 * a band of 4 stays visible at each step.
 */
const watermelon: Painter = (canvas) =>
  path(
    'M-50 -12 A52 52 0 0 0 50 -12Z',
    canvas.linear([
      [0, '#5aa552'],
      [1, '#2c6b35'],
    ]),
  ) +
  path('M-46 -12 A47 47 0 0 0 46 -12Z', '#eef5cf') +
  path(
    'M-42 -12 A43 42 0 0 0 42 -12Z',
    canvas.linear([
      [0, '#ff7d72'],
      [1, '#ea3345'],
    ]),
  ) +
  each(
    [
      [-24, -1],
      [-8, 4],
      [9, 2],
      [25, -2],
      [-15, 14],
      [1, 18],
      [17, 13],
    ],
    ([x = 0, y = 0]) => oval(x, y, 2.1, 3.5, '#2a1714'),
  );

/**
 * The twelve points reach 52 and stick out behind the disc of 46, which gives the slice its jagged
 * skin.
 */
const pineapple: Painter = (canvas) =>
  around(12, path('M-9 -43 L0 -52 L9 -43Z', '#c98a2b')) +
  oval(
    0,
    0,
    46,
    46,
    canvas.radial([
      [0, '#fff2a8'],
      [0.5, '#ffd84f'],
      [1, '#f0ae26'],
    ]),
  ) +
  around(14, line('M0 -17 V-38', '#f3b430', 2, 'opacity=".6"')) +
  oval(0, 0, 12, 12, '#ffeeb0', 'stroke="#f3bd3e" stroke-width="2"');

const avocado: Painter = (canvas) =>
  path(
    'M0 -50 C18 -50 22 -24 32 -6 C46 18 32 50 0 50 C-32 50 -46 18 -32 -6 C-22 -24 -18 -50 0 -50Z',
    '#3f5a2a',
  ) +
  path(
    'M0 -44 C14 -44 18 -22 27 -4 C40 18 26 44 0 44 C-26 44 -40 18 -27 -4 C-18 -22 -14 -44 0 -44Z',
    canvas.radial(
      [
        [0, '#fdf6b2'],
        [0.6, '#e8eb93'],
        [1, '#a9c552'],
      ],
      0.5,
      0.6,
      0.55,
    ),
  ) +
  oval(
    0,
    16,
    17,
    17,
    canvas.radial(
      [
        [0, '#c98a55'],
        [1, '#6d3b1e'],
      ],
      0.35,
      0.3,
      0.8,
    ),
  );

const coconut: Painter = (canvas) =>
  oval(
    0,
    4,
    50,
    46,
    canvas.linear([
      [0, '#8f6742'],
      [1, '#4c301b'],
    ]),
  ) +
  oval(0, -6, 48, 34, '#fffdf7') +
  oval(
    0,
    -4,
    38,
    25,
    canvas.linear([
      [0, '#cfd2cc'],
      [0.5, '#f1f1ec'],
      [1, '#ffffff'],
    ]),
  );

/**
 * A slice of a root or fruit with 5 of skin around it. The three small strokes are repeated nine
 * times, at different distances from the centre, so the speckles look scattered.
 */
const roundSlice =
  (skin: string, flesh: string, speckle: string): Painter =>
  (canvas) =>
    oval(0, 0, 50, 50, skin) +
    oval(
      0,
      0,
      45,
      45,
      canvas.radial([
        [0, lighter(flesh, 0.25)],
        [1, flesh],
      ]),
    ) +
    around(9, line('M-3 -13 L1 -17 M4 -30 L7 -27 M-5 -36 L-2 -39', speckle, 2.4, 'opacity=".65"'));

/**
 * Wider than it is high, 50 by 36, so `feet` gives beans 35 and not the usual 48.
 */
const bean =
  (color: string): Painter =>
  (canvas) =>
    oval(
      0,
      0,
      50,
      36,
      canvas.radial(
        [
          [0, lighter(color, 0.5)],
          [0.4, color],
          [1, darker(color, 0.5)],
        ],
        0.35,
        0.28,
        0.8,
      ),
    ) + oval(-18, -14, 12, 5, '#fff', 'opacity=".55" transform="rotate(-14 -18 -14)"');

/**
 * Paints an ordinary bean on the same canvas and lays the crease over it.
 */
const coffeeBean: Painter = (canvas) =>
  bean('#7a4526')(canvas) + line('M-44 4 C-20 -14 16 18 44 -4', '#2f170b', 5);

/**
 * The stick is drawn level and then turned as a whole by -24 degrees, so its right end rises. The
 * lower left corner comes down to about 31, close to its 30 in `feet`.
 */
const cinnamon: Painter = (canvas) =>
  `<g transform="rotate(-24)">${
    path(
      'M-50 -11 H48 V12 H-50Z',
      canvas.linear([
        [0, '#c98450'],
        [0.35, '#a05a2c'],
        [0.5, '#6f381a'],
        [0.6, '#b06a3a'],
        [1, '#713a1b'],
      ]),
    ) +
    oval(48, 0, 5, 12, '#d99a68') +
    oval(48, -4, 2.6, 4.5, '#5f2f17') +
    oval(48, 6, 2.4, 4, '#5f2f17')
  }</g>`;

/**
 * The seed is part of the repeated content, so each of the eight pods carries its own. The middle
 * comes last and covers the pods' inner ends.
 */
const anise: Painter = (canvas) =>
  around(
    8,
    path(
      'M0 -4 C-12 -18 -9 -38 0 -50 C9 -38 12 -18 0 -4Z',
      canvas.linear([
        [0, '#8a4a24'],
        [1, '#4f2410'],
      ]),
    ) + oval(0, -26, 3.4, 7, '#d69558'),
  ) + oval(0, 0, 5, 5, '#5b2c14');

/**
 * The three layers are shifted upwards from 5 to 2 to -3, so the lower biscuit and the cream show
 * beneath the top one.
 */
const cookie: Painter = (canvas) =>
  oval(0, 5, 50, 47, '#1f1512') +
  oval(0, 2, 48, 45, '#f6efe6') +
  oval(
    0,
    -3,
    50,
    46,
    canvas.radial(
      [
        [0, '#5a433a'],
        [1, '#2b1d18'],
      ],
      0.35,
      0.3,
      0.8,
    ),
  ) +
  around(20, line('M0 -38 V-42', '#79604f', 3)) +
  oval(0, -3, 26, 24, 'none', 'stroke="#79604f" stroke-width="2.5"');

/**
 * The mound lies mostly below the centre, with its crumbs down to about 50. That is near a round
 * piece's lower edge, so it needs no entry in `feet`.
 */
const heap =
  (color: string): Painter =>
  (canvas) =>
    path(
      'M-58 34 C-42 26 -24 -16 -2 -18 C20 -18 40 26 58 34 C36 46 -36 46 -58 34Z',
      canvas.radial(
        [
          [0, lighter(color, 0.4)],
          [0.5, color],
          [1, darker(color, 0.25)],
        ],
        0.36,
        0.25,
        0.8,
      ),
    ) +
    each(
      [
        [-60, 42],
        [-46, 46],
        [50, 45],
        [64, 40],
        [14, 48],
        [-18, 49],
      ],
      ([x = 0, y = 0]) => oval(x, y, 2.6, 1.8, color),
    );

/**
 * Turns a painter for one thing into a painter for six of them, stacked in rows of three, two and
 * one. At a scale of 0.39 each has a radius of about 20. The different turns keep pieces with a
 * visible direction, such as beans and cubes, from looking copied.
 */
const pile =
  (one: Painter): Painter =>
  (canvas) => {
    // The single thing is painted once here and only placed six times below.
    const stamp = canvas.stamp(one(canvas));
    return each(
      [
        [-36, 32, 10],
        [0, 33, -30],
        [36, 31, 60],
        [-18, 3, 25],
        [19, 4, -12],
        [1, -24, 40],
      ],
      ([x = 0, y = 0, turn = 0]) => stamp(x, y, 0.39, turn),
    );
  };

/**
 * Like `pile`, but with eleven fruits in a hanging cluster. Stalk and leaf come first, so the
 * fruits cover their lower ends.
 */
const bunch =
  (one: Painter): Painter =>
  (canvas) => {
    const stamp = canvas.stamp(one(canvas));
    return (
      line('M2 -34 Q0 -50 12 -58', '#8a6a3c', 4) +
      at(26, -40, leaf('#6fae4a')(canvas), 0.5, -14) +
      each(
        [
          [-30, -24],
          [30, -20],
          [0, -30],
          [-38, 4],
          [36, 8],
          [-12, -4],
          [16, -2],
          [-24, 28],
          [22, 32],
          [-1, 24],
          [0, 46],
        ],
        ([x = 0, y = 0]) => stamp(x, y, 0.4),
      )
    );
  };

/**
 * The skin shows below the flesh because its curve reaches further down. Each point is roughly the
 * middle of a cube, hence the shift by 9 and 8 for a rectangle of 17 by 14.
 */
const mangoCut: Painter = (canvas) =>
  path(
    'M-50 6 C-44 -34 44 -34 50 6 C40 40 -40 40 -50 6Z',
    canvas.linear([
      [0, '#f2912a'],
      [1, '#cf5a26'],
    ]),
  ) +
  path('M-46 4 C-38 -32 38 -32 46 4 C34 24 -34 24 -46 4Z', '#ffb021') +
  each(
    [
      [-28, -7],
      [-9, -14],
      [11, -14],
      [30, -6],
      [-33, 5],
      [-13, 1],
      [8, 1],
      [28, 6],
      [-17, 13],
      [3, 14],
      [20, 13],
    ],
    ([x = 0, y = 0]) =>
      `<rect x="${x - 9}" y="${y - 8}" width="17" height="14" rx="4" fill="${canvas.linear([
        [0, '#fff0a6'],
        [0.5, '#ffcb45'],
        [1, '#f7a01f'],
      ])}"/>`,
  );

/**
 * The pale base repeats the lower outline of the shell, so a change to one curve needs the same
 * change in the other.
 */
const chestnut: Painter = (canvas) =>
  path(
    'M0 -46 C14 -34 48 -22 46 12 C44 40 20 44 0 44 C-20 44 -44 40 -46 12 C-48 -22 -14 -34 0 -46Z',
    canvas.radial(
      [
        [0, '#c67a45'],
        [0.5, '#8a4521'],
        [1, '#4d210e'],
      ],
      0.36,
      0.3,
      0.8,
    ),
  ) +
  path('M-44 20 Q0 6 44 20 C40 42 20 44 0 44 C-20 44 -40 42 -44 20Z', '#d8ad7d') +
  oval(-20, -12, 6, 14, '#fff', 'opacity=".4" transform="rotate(28 -20 -12)"');

/**
 * The four sepals turn about their common point at 0, -28, and the stalk is drawn over them to
 * hide where they meet.
 */
const persimmon: Painter = (canvas) =>
  oval(
    0,
    6,
    50,
    42,
    canvas.radial(
      [
        [0, '#ffc27a'],
        [0.4, '#f98a2b'],
        [1, '#c24d12'],
      ],
      0.34,
      0.28,
      0.8,
    ),
  ) +
  each(
    [-70, -25, 25, 70],
    (turn) =>
      `<g transform="translate(0 -28) rotate(${turn})">${path('M-10 0 Q0 26 10 0Z', '#76904a')}</g>`,
  ) +
  line('M0 -28 V-42', '#6b5a34', 5) +
  oval(-22, -8, 12, 7, '#fff', 'opacity=".5" transform="rotate(-30 -22 -8)"');

/**
 * Every entry is a function, so nothing is painted until `piece` asks for it. `satisfies` checks
 * each entry but keeps the exact names, from which `Piece` is derived. Single things and their
 * piles repeat the same colours, so a grape and a bunch of grapes must be recoloured together.
 */
const pieces = {
  orange: citrus('#f58a1f', '#ff9f2e'),
  lemon: citrus('#f4c921', '#ffe052'),
  lime: citrus('#5c9e2f', '#b5d957'),
  grapefruit: citrus('#f3943f', '#f4675a'),
  grape: ball('#7d4a9e', '#33144f', 0.5),
  grapes: bunch(ball('#7d4a9e', '#33144f', 0.5)),
  greenGrapes: bunch(ball('#b7d766', '#6a9a2c', 0.5)),
  pearls: pile(ball('#5b3320', '#1c0c06', 0.25)),
  amberPearls: pile(ball('#d9993f', '#8a4c12', 0.4)),
  blueberries: pile(ball('#5a6fb0', '#1f2a5c', 0.55)),
  cranberries: pile(ball('#e23b45', '#8c0f22')),
  mulberries: pile(ball('#7a2a4f', '#2e0a1f')),
  taroBalls: pile(ball('#b59ad6', '#7a5da6', 0.3)),
  redBeans: pile(bean('#8f2b2b')),
  oats: pile(bean('#dcb877')),
  coffeeBeans: pile(coffeeBean),
  mangoCubes: pile(cube('#ffb92e')),
  jellyCubes: pile(cube('#3a2c28', 0.92)),
  mangoCut,
  peeledGrape: ball('#dcd7a4', '#9a7d97', 0.5),
  greenGrape: ball('#b7d766', '#6a9a2c', 0.5),
  blueberry: ball('#5a6fb0', '#1f2a5c', 0.55),
  cranberry: ball('#e23b45', '#8c0f22'),
  mulberry: ball('#7a2a4f', '#2e0a1f'),
  pearl: ball('#5b3320', '#1c0c06', 0.25),
  amberPearl: ball('#d9993f', '#8a4c12', 0.4),
  whitePearl: ball('#f7f2ea', '#cfc4b4', 0.5),
  pinkPearl: ball('#f7a3b5', '#cf5b79', 0.5),
  taroBall: ball('#b59ad6', '#7a5da6', 0.3),
  mangoCube: cube('#ffb92e'),
  melonCube: cube('#f4585c'),
  coconutJelly: cube('#eef3ee', 0.85),
  grassJelly: cube('#3a2c28', 0.92),
  pudding: cube('#ffd56b'),
  mint: mintTop,
  mintLeaf: leaf('#5fae4e'),
  teaLeaf: leaf('#5d9440'),
  sprig: sprig('#62a648'),
  jasmine: flower(6, '#fffdf8', '#f3d97a'),
  osmanthus: flower(4, '#ffc24a', '#e58a12'),
  rose: flower(8, '#f48fa4', '#c93a5e'),
  sakura: flower(5, '#ffd3df', '#ec7a9c'),
  strawberry,
  strawberrySlice,
  peach,
  peachSlice,
  mango,
  lychee,
  passionFruit,
  kiwi,
  dragonFruit,
  watermelon,
  pineapple,
  avocado,
  coconut,
  taro: roundSlice('#7d5b46', '#e3d5ec', '#9a6fb0'),
  persimmonSlice: roundSlice('#d9561a', '#f9a04a', '#ffd39a'),
  ginger: roundSlice('#c99a55', '#f8e3a2', '#e0b95c'),
  sweetPotato: roundSlice('#8f3b52', '#f3a548', '#ffcf87'),
  redBean: bean('#8f2b2b'),
  coffeeBean,
  cinnamon,
  anise,
  cookie,
  matchaHeap: heap('#7fae3c'),
  cocoaHeap: heap('#6b3d24'),
  sugarHeap: heap('#a8672f'),
  chestnut,
  persimmon,
} satisfies Record<string, Painter>;

export type Piece = keyof typeof pieces;

/**
 * Runs the painter on this canvas and returns a function that takes x, y, scale and turn. Keep the
 * result when placing the same piece several times, because every call here paints it again.
 */
export const piece = (canvas: Canvas, name: Piece) => canvas.stamp(pieces[name](canvas));

/** Distance from a piece's centre to the table, where it differs from the radius. */
const feet: Partial<Record<Piece, number>> = {
  mintLeaf: 26,
  teaLeaf: 26,
  peachSlice: 34,
  cinnamon: 30,
  mangoCut: 34,
  watermelon: 40,
  redBean: 35,
  coffeeBean: 35,
};

/** A piece standing on the table at x, y. */
export function standing(canvas: Canvas, name: Piece, x: number, y: number, scale = 1, turn = 0) {
  // Shared colour with falling opacity, so the shadow fades out instead of ending in an edge.
  const shadow = canvas.radial([
    [0, '#3a2413', 0.5],
    [1, '#3a2413', 0],
  ]);
  // The shadow comes first and lies a little to the right, away from the light. The piece is
  // raised by its foot distance times the scale: a tea leaf at y 550 with scale 0.5 has its centre
  // at 550 - 26 * 0.5 = 537. The turn does not enter into this distance.
  return (
    oval(x + 12 * scale, y - 2, 64 * scale, 12 * scale, shadow) +
    piece(canvas, name)(x, y - (feet[name] ?? 48) * scale, scale, turn)
  );
}
