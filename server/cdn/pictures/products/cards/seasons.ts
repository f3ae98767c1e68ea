/*
 * Draws seven scenes as SVG markup. Each exported function takes a canvas and returns one string
 * of joined shapes. SVG paints later shapes over earlier ones, so the order of the terms is the
 * depth of the picture: first the ground and its glow, then the distance, then the foreground.
 * Shapes that repeat are made once through the canvas and then placed by position, size and turn.
 * The rabbit needs no canvas because it has only plain colours, so it can be a constant outside
 * the functions.
 */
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
import { around, piece } from '../pieces';
import { fade, ginkgo, glow, ground, ridge, sparkle, stars, strewn } from './motifs';

/** A cherry branch in front of hazy hills. */
export function spring(canvas: Canvas): string {
  const sakura = piece(canvas, 'sakura');
  const petal = canvas.stamp(path('M0 -10 C-9 -4 -8 8 0 10 C8 8 9 -4 0 -10Z', '#f7a8c0'));
  // Each row is x, y, size and turn. The rows follow the curve of the branch path below, so a
  // change to that path means moving the blossoms too.
  const blossoms = [
    [300, 128, 0.5, 0],
    [338, 156, 0.66, 20],
    [378, 122, 0.56, 50],
    [420, 158, 0.8, 10],
    [470, 118, 0.66, 30],
    [500, 166, 0.74, 0],
    [452, 196, 0.5, 40],
    [548, 110, 0.84, 20],
    [600, 148, 0.7, 60],
    [620, 78, 0.9, 5],
    [560, 54, 0.56, 44],
    [654, 128, 0.7, 14],
    [396, 214, 0.5, 10],
    [352, 236, 0.4, 30],
  ] as const;
  // The bird is drawn around 0, 0 and then moved, scaled and turned. The second one is drawn at
  // 0.4 instead of 0.62, which makes it look farther away.
  const swallow = (x: number, y: number, size: number, turn: number) =>
    at(
      x,
      y,
      path(
        'M0 6 C-14 -10 -34 -18 -56 -16 C-36 -8 -22 4 -12 14 L-34 34 L-6 20 C8 26 22 22 30 12 L40 10 L30 4 C28 -12 40 -30 56 -38 C32 -34 10 -18 0 6Z',
        '#4a4a6a',
      ),
      size,
      turn,
    );
  // These petals are strewn last and outside the lifted group of the branch, so they lie in front
  // of everything else and do not share its shadow colour.
  const fallen = [
    [150, 190, 1, 30],
    [270, 262, 1.2, 80],
    [330, 300, 1, 10],
    [150, 280, 0.8, 120],
    [430, 290, 1.2, 60],
    [512, 250, 0.9, 20],
    [96, 210, 0.7, 50],
    [560, 300, 1, 140],
  ] as const;
  // The three ridges go from far to near, with opacity .55, then .7, then solid, which gives the
  // haze. Branch and blossoms are lifted as one group, not one by one.
  return (
    ground(canvas, '#f9c3d2', '#fdeee6', 0.2) +
    glow(canvas, 320, 216, 210, '#ffffff', 0.8) +
    oval(320, 216, 92, 92, '#fffaf2') +
    path(ridge([300, 262, 310, 270, 320, 280]), '#f3b6c4', 'opacity=".55"') +
    path(ridge([350, 318, 300, 350, 310, 340]), '#a9cfa4', 'opacity=".7"') +
    path(ridge([372, 380, 346, 362, 382, 356]), '#86b987') +
    canvas.lifted(
      path(
        'M690 60 C600 84 560 132 480 146 C410 156 350 136 284 124 C350 146 400 170 470 162 C440 190 390 206 340 238 C400 216 460 206 500 164 C580 146 620 112 690 100Z',
        '#7a4a3c',
      ) + strewn(sakura, blossoms),
      6,
      '#b0506e',
    ) +
    swallow(196, 176, 0.62, -10) +
    swallow(256, 214, 0.4, 8) +
    strewn(petal, fallen)
  );
}

/** A melon as a boat on the sea, with an orange as the sun. */
export function summer(canvas: Canvas): string {
  // Each of the ten repeats is 92 wide: a crest of 46, then a trough of 46 that the t command
  // mirrors from it. The crests therefore run 920 from the start. With a shift of -56 they go from
  // -136 to 784, so a larger negative shift would bring the right end closer to the picture. The
  // shift also keeps the crests of the three waves from lining up.
  const wave = (y: number, shift: number, color: string) =>
    canvas.lifted(
      path(
        `M${-80 + shift} ${y} ${times(10, () => 'q23 -24 46 0 t46 0')} V460 H-80Z`,
        fade(canvas, color, darker(color, 0.12)),
      ),
      6,
      '#0d5a66',
    );
  const melon = piece(canvas, 'watermelon');
  const sail = fade(canvas, '#f2607a', '#d93f5c');
  // The boat stands between the first wave and the other two, so the nearer waves, from 300 and
  // 344 down, cover the lower part of the melon. Within the boat the melon comes last and hides
  // the foot of the mast. Moving a wave past the boat would lift the boat out of the water.
  return (
    ground(canvas, '#ffb24a', '#ffe3a0', 0) +
    glow(canvas, 410, 220, 330, '#fff6cf') +
    piece(canvas, 'orange')(420, 216, 2.9, 8) +
    each(
      [
        [196, 150, 1],
        [250, 176, 0.7],
        [590, 96, 0.9],
      ] as const,
      ([x, y, size]) => at(x, y, line('M-16 -4 Q-8 -12 0 0 Q8 -12 16 -4', '#ffffff', 3.4), size),
    ) +
    wave(262, 0, '#86d9d0') +
    canvas.lifted(
      at(
        340,
        272,
        line('M0 -6 V-136', '#8a5a34', 5) +
          path('M6 -134 C60 -96 72 -50 68 -26 H6Z', sail) +
          path('M-6 -118 C-40 -80 -48 -50 -46 -26 H-6Z', '#fffaf0') +
          melon(0, 4, 1.6),
        1,
        -6,
      ),
    ) +
    wave(300, -30, '#41b9bb') +
    wave(344, -56, '#1c93a0')
  );
}

/** A cup of tea from above, surrounded by ginkgo leaves. */
export function autumn(canvas: Canvas): string {
  const gold = ginkgo(canvas, '#f5b83d');
  const amber = ginkgo(canvas, '#e88a2e');
  const chestnut = piece(canvas, 'chestnut');
  const anise = piece(canvas, 'anise');
  // Cup and saucer are discs around the same centre, 410, 214, seen from straight above. The
  // gradient runs from a lighter upper left to a darker lower right, so they all appear lit from
  // the same side.
  const round = (size: number, color: string) =>
    oval(
      410,
      214,
      size,
      size,
      canvas.linear(
        [
          [0, lighter(color, 0.4)],
          [1, darker(color, 0.12)],
        ],
        0,
        0,
        1,
        1,
      ),
    );
  // The discs go from large to small: 152 and 140 for the saucer, 104 for the cup and 93 for the
  // tea, which leaves a rim of 11. The handle is drawn before the cup. It starts at 496 while the
  // cup reaches 410 + 104 = 514, so its left end is hidden and looks attached.
  return (
    ground(canvas, '#b8582f', '#7c3219', 1) +
    glow(canvas, 330, 60, 460, '#f0a05a', 0.6) +
    canvas.lifted(
      gold(250, 150, 0.9, -64) +
        amber(560, 100, 1.1, 50) +
        gold(236, 300, 1.1, -110) +
        amber(330, 356, 0.9, 200) +
        gold(590, 316, 1.1, 120) +
        amber(110, 236, 0.9, -20) +
        gold(60, 350, 0.9, 60) +
        gold(470, 30, 0.7, 10),
      6,
    ) +
    canvas.lifted(round(152, '#efe0cb'), 12) +
    round(140, '#f7ecdc') +
    canvas.lifted(box(496, 200, 74, 30, '#f3e4ce', 15), 5) +
    canvas.lifted(round(104, '#fbf3e6'), 10) +
    oval(
      410,
      214,
      93,
      93,
      canvas.radial(
        [
          [0, '#e8953a'],
          [0.7, '#c56a1e'],
          [1, '#8a4210'],
        ],
        0.4,
        0.36,
        0.7,
      ),
    ) +
    path('M330 190 A84 84 0 0 1 390 134 A110 110 0 0 0 330 190Z', '#fff3d8', 'opacity=".6"') +
    canvas.lifted(gold(424, 214, 0.6, 30), 3) +
    canvas.lifted(
      chestnut(274, 214, 0.56, -20) + anise(508, 328, 0.62, 10) + chestnut(306, 262, 0.46, 30),
    )
  );
}

/** A house with lit windows in a snowy wood. */
export function winter(canvas: Canvas): string {
  // The three tiers are drawn from the lowest up, so each one overlaps the tier below. A tier has
  // its tip at y - 62 and its corners at y - 4. The snow ends at y - 33, exactly halfway, which is
  // why its corners use half * 0.5: they then lie on the sloping sides.
  const tree = (color: string) =>
    canvas.stamp(
      box(-5, -10, 10, 16, '#5a4438') +
        each(
          [
            [0, 50],
            [-34, 42],
            [-66, 32],
          ] as const,
          ([y, half]) =>
            path(
              `M0 ${y - 62} L${half} ${y - 4} Q0 ${y + 8} ${-half} ${y - 4}Z`,
              fade(canvas, lighter(color, 0.3), color),
            ) +
            path(
              `M0 ${y - 62} L${half * 0.5} ${y - 33} Q${half * 0.2} ${y - 38} 0 ${y - 30} Q${-half * 0.2} ${y - 38} ${-half * 0.5} ${y - 33}Z`,
              '#ffffff',
            ),
        ),
    );
  const near = tree('#2f7a78');
  // The paler trees stand behind the first bank of snow and the darker ones in front of the house,
  // so colour and order together give the distance.
  const far = tree('#6fa9b4');
  // The fill fades from white at the top to the given colour, so a bank stands out from the one
  // behind it.
  const snow = (heights: readonly number[], color: string) =>
    canvas.lifted(path(ridge(heights), fade(canvas, '#ffffff', color)), 5, '#2a5a78');
  // Here x is the left edge of the pane. The bars cross in its middle, 12 from the left and 13
  // from the top. The calls with -46 and 22 cover -46 to -22 and 22 to 46, symmetrical about the
  // door.
  const window = (x: number) =>
    box(x, -52, 24, 26, '#ffd98a', 3) + line(`M${x + 12} -52 v26 M${x} -39 h24`, '#a8613a', 2.5);
  // The chimney comes before the roof, so the roof hides its foot. The near trees come after the
  // house, and the last two banks of snow cover the feet of both.
  return (
    ground(canvas, '#4f8fb0', '#cfe6ea', 0.1) +
    glow(canvas, 410, 230, 260, '#fff0cf', 0.8) +
    strewn(far, [
      [210, 262, 0.8],
      [262, 250, 1],
      [540, 246, 1.05],
      [600, 254, 0.8],
      [150, 270, 0.6],
      [486, 238, 0.7],
    ]) +
    snow([276, 250, 236, 262, 244, 270], '#cfe3ec') +
    at(
      410,
      302,
      glow(canvas, 0, -36, 130, '#ffd98a', 0.8) +
        box(-62, -76, 124, 80, fade(canvas, '#c9784a', '#9a4f2e')) +
        window(-46) +
        window(22) +
        box(-12, -46, 24, 50, '#7a3b24', 4) +
        box(30, -142, 20, 44, '#8a4a30') +
        box(26, -146, 28, 10, '#ffffff', 5) +
        canvas.lifted(
          path(
            'M-84 -68 L-8 -136 Q0 -142 8 -136 L84 -68 Q86 -56 74 -58 Q60 -48 46 -58 Q30 -46 14 -58 Q0 -48 -16 -58 Q-32 -46 -46 -58 Q-62 -48 -74 -58 Q-86 -56 -84 -68Z',
            '#ffffff',
          ),
          3,
        ),
      1.05,
    ) +
    strewn(near, [
      [292, 318, 1.15],
      [540, 320, 1.3],
      [236, 330, 0.8],
      [604, 336, 0.9],
    ]) +
    snow([330, 300, 312, 298, 322, 306], '#dfeef3') +
    snow([352, 372, 346, 366, 350, 376], '#ffffff') +
    stars('snow', 90, '#ffffff')
  );
}

/** A cup whose steam becomes the Milky Way. */
export function night(canvas: Canvas): string {
  // The glows and the small stars below both take their numbers from this source, in the order of
  // the calls. An extra draw in the first loop would move the stars in the second.
  const random = chance('steam');
  // Centre of the band, from 0 at the cup to 1 beyond the top edge. At 0 it is 410, 286, just
  // above the rim of the cup at 372 - 84 = 288. At 1 it is about 468, -34. The swing of the sine
  // grows with the part, so the band leaves the cup without a jump.
  const way = (part: number) =>
    [410 + Math.sin(part * 5.2) * 70 * part + part * part * 120, 286 - part * 320] as const;
  return (
    ground(canvas, '#1d1c4a', '#5a4a94', 0.3) +
    stars('night', 120, '#fff6dc', 330) +
    times(46, (i) => {
      // Dividing by 45, not 46, lets the last glow reach exactly 1.
      const part = i / 45;
      const [x, y] = way(part);
      // The index is 0, 1 or 2, so the fallback is never used; it only satisfies the type checker.
      const color = ['#f3b9e0', '#9fb6ff', '#fff0d0'][i % 3] ?? '';
      return glow(canvas, x + random(-14, 14) * part, y, 16 + part * 80, color, 0.3);
    }) +
    times(150, () => {
      // The sideways spread is multiplied by the part, up to 60 at the top but only 3 at 0.05, so
      // the stars widen like steam.
      const part = random(0.05, 1);
      const [x, y] = way(part);
      const size = random(0.8, 2.8);
      return oval(x + random(-60, 60) * part, y + random(-10, 10), size, size, '#ffffff');
    }) +
    each(
      [
        [300, 150, 15],
        [560, 190, 12],
        [520, 40, 18],
        [250, 250, 9],
        [352, 60, 9],
      ] as const,
      ([x, y, size]) => sparkle(x, y, size, '#fff3cf'),
    ) +
    glow(canvas, 410, 330, 230, '#f6c98a', 0.5) +
    at(
      410,
      372,
      oval(0, 0, 130, 14, '#15143a', 'opacity=".5"') +
        oval(0, -6, 118, 13, '#e9dccb') +
        oval(0, -8, 104, 10, '#fbf3e6') +
        line('M72 -66 C116 -76 116 -26 60 -28', '#f3e6d4', 11) +
        path(
          'M-82 -84 C-80 -30 -50 -10 -34 -8 H34 C50 -10 80 -30 82 -84Z',
          canvas.linear(
            [
              [0, '#d9c8b4'],
              [0.3, '#fffaf2'],
              [1, '#c7b19b'],
            ],
            0,
            0,
            1,
            0,
          ),
        ) +
        oval(0, -84, 82, 14, '#fffaf2') +
        oval(0, -83, 74, 11, fade(canvas, '#8a4a1e', '#e09a4a')),
    )
  );
}

/**
 * Bursts of fireworks over rows of overlapping scales. The thin trails come before the bursts and
 * end near the centres of the three largest ones, so moving one of those bursts means moving its
 * trail.
 */
export function fireworks(canvas: Canvas): string {
  // A burst is built around 0, 0 and stamped once for each colour, then reused at several sizes.
  const burst = (color: string, rays: number) => {
    // One wedge that points up: sharp at the inner distance, 3.6 wide with a round tip at the
    // outer one. It becomes a ring when repeated around the centre.
    const ray = (from: number, to: number) =>
      path(
        `M0 ${-from} L-1.8 ${-to} A1.8 1.8 0 0 1 1.8 ${-to}Z`,
        fade(canvas, lighter(color, 0.7), color, 0.2),
      );
    // The shorter rays are turned by half a step to fill the gaps between the long ones. With 18
    // rays the step is 20 degrees and the turn 180 / 18 = 10. The innermost ring has half as many,
    // here 9.
    return canvas.stamp(
      glow(canvas, 0, 0, 110, color, 0.55) +
        around(rays, ray(30, 96) + oval(0, -102, 3, 3, lighter(color, 0.6))) +
        around(rays, ray(20, 66) + oval(0, -72, 2.2, 2.2, '#ffffff'), 180 / rays) +
        around(Math.round(rays / 2), ray(8, 36)),
    );
  };
  const gold = burst('#ffc85a', 22);
  const rose = burst('#ff8f8f', 18);
  const cream = burst('#ffe9c4', 16);
  // The circles must go from large to small, since each one covers the middle of the one before it
  // and leaves only a ring visible.
  const wave = canvas.stamp(
    each([38, 29, 20, 11] as const, (size, i) =>
      oval(0, 0, size, size, i % 2 ? '#c9313c' : '#a81d30', 'stroke="#f3c77c" stroke-width="1.8"'),
    ),
  );
  // Scales in a row are 76 apart, twice the largest radius, so they just touch. Odd rows move by
  // 38, half a scale. Rows are only 20 apart and drawn downwards, so each row hides the lower part
  // of the one above and leaves arches.
  return (
    ground(canvas, '#5a0f2a', '#c22a3a', 0.1) +
    stars('sparks', 70, '#ffdf9f', 300) +
    line(
      'M410 420 Q404 300 410 170 M560 420 Q556 260 556 100 M268 420 Q276 320 270 230',
      '#ffd98a',
      2.4,
      'opacity=".5"',
    ) +
    gold(410, 160, 1.42) +
    rose(566, 92, 0.86) +
    cream(262, 216, 0.74) +
    rose(330, 60, 0.4) +
    cream(520, 250, 0.44) +
    times(3, (row) => times(11, (i) => wave(i * 76 + (row % 2) * 38 - 40, 372 + row * 20)))
  );
}

/** A sitting rabbit that looks up, with its feet at 0, 0. */
const rabbit =
  path(
    'M-44 0 C-62 -20 -50 -62 -16 -70 C-4 -74 2 -80 6 -88 C-8 -106 -20 -134 -8 -138 C4 -138 14 -116 18 -102 C18 -122 24 -142 36 -138 C44 -130 36 -108 30 -96 C46 -92 56 -82 54 -72 C50 -62 40 -60 32 -58 C36 -40 32 -20 30 -8 Q40 -8 40 0Z',
    '#ffffff',
  ) +
  oval(-50, -10, 11, 11, '#ffffff') +
  oval(40, -80, 2.6, 3.2, '#5a3a24');

/** The full moon of the Mid-Autumn Festival behind osmanthus flowers. */
export function moon(canvas: Canvas): string {
  const osmanthus = piece(canvas, 'osmanthus');
  const leaf = piece(canvas, 'teaLeaf');
  // A cloud of three bars, each higher, shorter and further right than the last: -110 to 60, then
  // -66 to 80, then -22 to 100. The corner of 7.5 is half the height of 15, which makes the ends
  // round.
  const mist = (x: number, y: number, size: number) =>
    at(
      x,
      y,
      each([0, 1, 2], (i) =>
        box(-110 + i * 44, -i * 15, 170 - i * 24, 15, '#f7e3b4', 7.5, 'opacity=".85"'),
      ),
      size,
    );
  // The rabbit is drawn over the moon and its spots, and the first cloud comes after it, so that
  // cloud passes over the rabbit's feet. In the branch group the leaves come before the flowers,
  // which keeps the flowers visible. The last few flowers are much smaller and not part of that
  // group, so they seem to drift loose.
  return (
    ground(canvas, '#0f3b4a', '#2f7a78', 0.3) +
    stars('moon', 60, '#fff3cf', 300) +
    glow(canvas, 400, 206, 330, '#ffe6a8', 0.7) +
    oval(
      400,
      206,
      150,
      150,
      canvas.radial(
        [
          [0, '#fffbe6'],
          [0.7, '#ffe9a8'],
          [1, '#f7c964'],
        ],
        0.4,
        0.36,
        0.7,
      ),
    ) +
    each(
      [
        [340, 150, 30],
        [450, 130, 18],
        [470, 230, 34],
        [370, 250, 20],
        [410, 190, 12],
      ] as const,
      ([x, y, size]) => oval(x, y, size, size * 0.9, '#eec061', 'opacity=".28"'),
    ) +
    at(388, 300, rabbit) +
    mist(300, 320, 1) +
    mist(520, 292, 0.8) +
    mist(226, 170, 0.6) +
    canvas.lifted(
      line(
        'M690 20 C620 60 560 70 486 70 M610 62 C590 110 560 130 520 142 M690 150 C650 160 620 190 600 236',
        '#5a3a24',
        7,
      ) +
        strewn(leaf, [
          [500, 62, 0.6, 190],
          [548, 50, 0.7, 150],
          [556, 92, 0.7, 220],
          [530, 130, 0.6, 170],
          [590, 116, 0.7, 100],
          [620, 34, 0.8, 140],
          [650, 80, 0.8, 200],
          [612, 214, 0.7, 110],
          [640, 190, 0.7, 30],
          [660, 140, 0.7, 200],
        ]) +
        strewn(osmanthus, [
          [520, 74, 0.34, 0],
          [540, 66, 0.3, 30],
          [574, 72, 0.4, 10],
          [592, 58, 0.32, 40],
          [546, 136, 0.34, 0],
          [566, 122, 0.36, 20],
          [616, 62, 0.42, 0],
          [640, 48, 0.36, 20],
          [606, 224, 0.32, 0],
          [622, 186, 0.4, 30],
          [652, 164, 0.36, 0],
        ]),
    ) +
    strewn(osmanthus, [
      [250, 260, 0.2, 0],
      [300, 90, 0.16, 40],
      [480, 330, 0.2, 10],
      [200, 220, 0.14, 0],
      [560, 300, 0.16, 0],
    ])
  );
}
