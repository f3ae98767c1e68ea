/*
 * Draws dishes as SVG markup on a 750 by 750 canvas, from a shape name, a few colours and optional
 * small pieces. The shape name selects a function from a lookup record; that function builds the
 * food in its own coordinates, and the result is then enlarged around a point near the bottom. The
 * full picture puts a studio background behind the dish and up to two standing props in front.
 * Markup is joined in paint order, so moving a term changes what covers what. One canvas is passed
 * through all steps, because gradients, stamps and clips are requested from it along the way.
 */
import {
  at,
  box,
  Canvas,
  chance,
  darker,
  each,
  lighter,
  line,
  mix,
  oval,
  path,
  soft,
  times,
} from './canvas';
import { studio } from './drinks';
import { type Piece, piece, standing } from './pieces';
import { block, plate, rounded, shadow } from './solids';

interface Colors {
  /** Colour of the crust, sponge, shell or dough. */
  dough: string;
  /** Colour of the cream, filling or scoop. */
  cream: string;
  /**
   * Small pieces set in a row on the food. Egg rolls, mochi and donut do not read this.
   */
  top?: readonly Piece[];
  /**
   * A colour, not a flag: leaving it out skips the sprinkling. Most shapes scatter crumbs in it,
   * while the donut uses it for its sprinkles.
   */
  dust?: string;
}

export interface Food extends Colors {
  /**
   * The allowed names follow the keys of the lookup record below, so registering a function there
   * also extends this type.
   */
  shape: keyof typeof shapes;
  tone: string;
  /**
   * Only the first two are drawn, because there are two spots for them.
   */
  beside?: readonly Piece[];
}

type Shape = (canvas: Canvas, colors: Colors) => string;

/**
 * Scatters 90 specks in an ellipse around the given centre, half wide and half times flat high on
 * each side. The cake passes 150 and 0.1, which gives a patch reaching 150 sideways but only 15 up
 * and down, as seen on a top face at a shallow angle.
 */
const crumbs = (color: string, x: number, y: number, half: number, flat: number) => {
  const random = chance(color);
  return times(90, () => {
    const angle = random(0, Math.PI * 2);
    // The square root keeps the specks from crowding the centre. A draw of 0.25 becomes 0.5 of the
    // radius, so a quarter of an even range lands in the inner half, which also holds a quarter of
    // the area.
    const far = Math.sqrt(random()) * half;
    return oval(
      x + Math.cos(angle) * far,
      y + Math.sin(angle) * far * flat,
      random(1.5, 4),
      random(1.2, 3),
      mix(color, '#ffffff', random(0, 0.3)),
    );
  });
};

/**
 * Centres the row on x whatever its length: three pieces at the default step sit at -86, 0 and 86
 * from it, two at -43 and 43, and a single one exactly on it. Neighbours lean in opposite
 * directions so the row looks less rigid.
 */
const onTop = (canvas: Canvas, names: readonly Piece[], x: number, y: number, step = 86) =>
  each(names, (name, i) =>
    piece(canvas, name)(x + (i - (names.length - 1) / 2) * step, y, 0.86, i % 2 ? 14 : -12),
  );

const cake: Shape = (canvas, { dough, cream, top = [], dust }) => {
  // Here y is the bottom edge, so the front face runs from 636 up to 436. The cream layers reuse
  // these numbers, but the top face further down is written out by hand and has to be changed
  // along with them.
  const front = { x: 206, y: 636, width: 290, height: 200, depth: 84 };
  // Paints one cream band across the front and around the right side. It sticks out 2 units at
  // each end, from 204 to 498, and the side part rises by 0.42 of the depth, about 35 units over
  // 84, to follow the slant of the block.
  const layer = (y: number, height: number, color: string) =>
    box(front.x - 2, y, front.width + 4, height, color, 5) +
    path(
      `M${front.x + front.width + 2} ${y} l${front.depth} ${-front.depth * 0.42} v${height} l${-front.depth} ${front.depth * 0.42}Z`,
      darker(color, 0.14),
    );
  const random = chance(dough);
  return (
    plate(canvas) +
    block(canvas, { ...front, color: dough }) +
    layer(570, 20, cream) +
    layer(502, 20, cream) +
    layer(432, 22, lighter(cream, 0.3)) +
    times(70, () =>
      oval(
        random(front.x + 8, front.x + front.width - 8),
        random(462, 630),
        random(1.5, 4),
        random(1, 2.4),
        darker(dough, 0.18),
        'opacity=".5"',
      ),
    ) +
    path(
      `M204 434 l86 -38 H582 L498 434Z`,
      canvas.linear([
        [0, darker(cream, 0.04)],
        [1, lighter(cream, 0.6)],
      ]),
      `stroke="${lighter(cream, 0.4)}" stroke-width="10" stroke-linejoin="round"`,
    ) +
    (dust ? crumbs(dust, 392, 414, 150, 0.1) : '') +
    onTop(canvas, top, 388, 368)
  );
};

const roll: Shape = (canvas, { dough, cream, top = [], dust }) => {
  // Stroked twice below, first 34 wide in a darker cream and then 26 wide in a lighter one, which
  // leaves a 4 unit dark rim along both sides.
  const spiral =
    'M375 500 C400 478 428 506 408 534 C382 566 326 546 326 500 C326 446 392 420 440 452 C492 490 476 578 410 600';
  return (
    plate(canvas) +
    path(
      'M330 372 H500 C600 380 604 610 500 634 H350Z',
      canvas.linear([
        [0, lighter(dough, 0.3)],
        [0.5, dough],
        [1, darker(dough, 0.35)],
      ]),
    ) +
    oval(375, 504, 134, 132, darker(dough, 0.12)) +
    oval(371, 504, 128, 128, lighter(dough, 0.25)) +
    line(spiral, darker(cream, 0.1), 34) +
    line(spiral, lighter(cream, 0.35), 26) +
    (dust ? crumbs(dust, 470, 386, 76, 0.12) : '') +
    onTop(canvas, top, 440, 346)
  );
};

const toast: Shape = (canvas, { dough, cream, top = [], dust }) => {
  // Outline of the melted topping. The first points go around the top face, then the rest run back
  // from right to left, dipping to 548, 530 and 556 for the drips down the front.
  const melt = soft([
    [186, 426],
    [292, 372],
    [580, 372],
    [560, 436],
    [516, 470],
    [500, 548],
    [470, 500],
    [430, 462],
    [396, 476],
    [380, 530],
    [350, 476],
    [300, 462],
    [276, 520],
    [250, 556],
    [226, 486],
  ]);
  // The crust strokes repeat the edges of this block as literal numbers: 636 - 210 gives the top
  // at 426, and 490 + 90 gives the far right at 580. Changing the block means changing those
  // strokes too.
  return (
    plate(canvas) +
    block(canvas, {
      x: 210,
      y: 636,
      width: 280,
      height: 210,
      depth: 90,
      color: lighter(dough, 0.5),
    }) +
    line('M210 636 V426 M490 426 V636 M210 636 H490', dough, 15) +
    line('M494 634 L580 597 V388', darker(dough, 0.14), 13) +
    path(
      melt,
      canvas.linear([
        [0, lighter(cream, 0.45)],
        [0.5, cream],
        [1, darker(cream, 0.14)],
      ]),
    ) +
    line('M286 398 C340 386 440 384 520 388', '#ffffff', 7, 'stroke-opacity=".7"') +
    (dust ? crumbs(dust, 382, 410, 130, 0.14) : '') +
    onTop(canvas, top, 384, 366)
  );
};

const eggRolls: Shape = (canvas, { dough, cream }) => {
  // Drawn around the origin, so a single drawing can be placed four times with its own position,
  // scale and tilt.
  const stick = canvas.stamp(
    box(
      -170,
      -32,
      320,
      64,
      canvas.linear([
        [0, lighter(dough, 0.55)],
        [0.4, dough],
        [1, darker(dough, 0.4)],
      ]),
      12,
    ) +
      times(6, (i) =>
        line(`M${-140 + i * 46} -31 q20 30 4 62`, darker(dough, 0.3), 2.5, 'stroke-opacity=".6"'),
      ) +
      oval(150, 0, 15, 32, lighter(dough, 0.35)) +
      oval(151, 0, 10, 23, cream) +
      line('M149 -12 q8 10 0 22', darker(cream, 0.4), 3),
  );
  // The pile is built from the bottom up, so the upper sticks overlap the ones they rest on.
  return (
    plate(canvas) +
    stick(290, 604, 0.94) +
    stick(436, 612, 0.94, 4) +
    stick(352, 548, 0.94, -3) +
    stick(404, 488, 0.94, -14)
  );
};

const mochi: Shape = (canvas, { dough, cream, dust }) => {
  const ball = (x: number, y: number, scale: number) =>
    at(
      x,
      y,
      shadow(canvas, 0, 62, 92) +
        path(
          'M-100 30 C-108 -40 -62 -84 0 -84 C62 -84 108 -40 100 30 C92 76 -92 76 -100 30Z',
          canvas.radial(
            [
              [0, '#ffffff'],
              [0.4, lighter(dough, 0.2)],
              [1, mix(dough, '#b98a6a', 0.45)],
            ],
            0.36,
            0.26,
            0.85,
          ),
        ) +
        (dust ? crumbs(dust, -4, -40, 66, 0.5) : ''),
      scale,
    );
  // The halved piece shows its filling as smaller outlines nested inside the dough, and is added
  // last so that it stands in front of the two whole ones.
  const cut = at(
    478,
    600,
    shadow(canvas, 0, 54, 92) +
      path('M-96 26 C-102 -44 -60 -80 0 -80 C60 -80 102 -44 96 26 C88 66 -88 66 -96 26Z', dough) +
      path(
        'M-76 22 C-82 -32 -46 -60 0 -60 C46 -60 82 -32 76 22 C68 50 -68 50 -76 22Z',
        canvas.radial([
          [0, lighter(cream, 0.2)],
          [1, cream],
        ]),
      ) +
      oval(0, 4, 34, 28, lighter(cream, 0.55)),
  );
  return plate(canvas) + ball(390, 508, 0.95) + ball(272, 590, 1.05) + cut;
};

const iceCream: Shape = (canvas, { dough, cream, top = [], dust }) => {
  // Serves both as the filled cone and as the clip for the waffle lines, whose ends run past the
  // edge and would otherwise show outside it.
  const cone = 'M262 372 L352 656 Q375 676 398 656 L488 372Z';
  // One scoop layer, centred on x = 375, where half is its half width. The calls go from the
  // widest and lowest to the narrowest and highest, each covering the top of the one below. The
  // first spans 237 to 513 and so hides the cone rim, which runs from 262 to 488.
  const swirl = (y: number, half: number) =>
    path(
      `M${375 - half} ${y} C${375 - half - 26} ${y - 44} ${375 - half * 0.5} ${y - 66} 375 ${y - 62} C${375 + half * 0.6} ${y - 74} ${375 + half + 24} ${y - 52} ${375 + half} ${y - 6} C${375 + half * 0.6} ${y + 34} ${375 - half * 0.7} ${y + 36} ${375 - half} ${y}Z`,
      canvas.radial(
        [
          [0, lighter(cream, 0.75)],
          [0.45, cream],
          [1, darker(cream, 0.2)],
        ],
        0.34,
        0.24,
        0.85,
      ),
    );
  return (
    shadow(canvas, 375, 664, 90) +
    path(cone, rounded(canvas, dough)) +
    canvas.clipped(
      cone,
      line(
        'M282 430 L400 642 M304 390 L428 590 M352 390 L456 520 M404 390 L474 448 M468 430 L350 642 M446 390 L322 590 M398 390 L294 520 M346 390 L276 448',
        darker(dough, 0.3),
        4,
        'stroke-opacity=".55"',
      ),
    ) +
    swirl(370, 138) +
    swirl(302, 110) +
    swirl(240, 78) +
    path(
      `M316 206 C316 160 372 158 384 96 C424 132 446 176 430 208 C400 232 340 230 316 206Z`,
      lighter(cream, 0.3),
    ) +
    (dust ? crumbs(dust, 372, 250, 84, 1) : '') +
    onTop(canvas, top, 452, 196)
  );
};

const cookieBox: Shape = (canvas, { dough, cream, top = [] }) => {
  const cookie = canvas.stamp(
    oval(0, 7, 54, 54, darker(dough, 0.32)) +
      oval(
        0,
        0,
        54,
        54,
        canvas.radial(
          [
            [0, lighter(dough, 0.45)],
            [1, dough],
          ],
          0.38,
          0.32,
          0.7,
        ),
      ) +
      each(
        [
          [-20, -16],
          [14, -24],
          [24, 10],
          [-8, 20],
          [-30, 12],
          [2, -2],
        ],
        ([x = 0, y = 0]) => oval(x, y, 7, 6, cream),
      ),
  );
  // The front panel is painted after the cookies and toppings, so its top edge at 428 cuts off the
  // lower part of the front row and they appear to sit inside the box. The topping step of 136
  // equals the spacing of that front row.
  return (
    shadow(canvas, 375, 652, 240) +
    path('M150 400 L196 280 H554 L600 400Z', '#b98a55') +
    path(
      'M150 400 L196 282 H554 L600 400Z',
      canvas.linear([
        [0, '#6f4a28'],
        [1, '#a87846'],
      ]),
    ) +
    each(
      [0, 1, 2],
      (column) => cookie(262 + column * 112, 344, 0.92) + cookie(236 + column * 136, 402, 1.06),
    ) +
    onTop(canvas, top, 375, 388, 136) +
    box(
      146,
      428,
      458,
      216,
      canvas.linear(
        [
          [0, '#f3dfc2'],
          [1, '#dba871'],
        ],
        0,
        0,
        1,
        1,
      ),
      12,
    ) +
    box(146, 428, 458, 14, '#fff', 6, 'opacity=".5"') +
    path(
      'M375 484 C402 506 404 546 375 572 C346 546 348 506 375 484Z M330 512 C352 514 366 538 368 572 C340 566 326 544 330 512Z M420 512 C398 514 384 538 382 572 C410 566 424 544 420 512Z',
      '#fffaf2',
    )
  );
};

/**
 * The four slashes fan out with the dome. For x = 96 the line starts at about 500, 459 and ends at
 * about 529, 576, while for x = 32 it starts higher, at about 417, 440; negative values mirror
 * this around 375.
 */
const bun: Shape = (canvas, { dough, cream, top = [], dust }) =>
  plate(canvas) +
  path(
    'M176 560 C168 430 268 366 375 366 C482 366 582 430 574 560 C566 650 184 650 176 560Z',
    canvas.radial(
      [
        [0, lighter(dough, 0.5)],
        [0.45, dough],
        [1, darker(dough, 0.42)],
      ],
      0.36,
      0.22,
      0.85,
    ),
  ) +
  each([-96, -32, 32, 96], (x) =>
    line(
      `M${375 + x * 1.3} ${430 + Math.abs(x) * 0.3} Q${375 + x * 1.9} 500 ${375 + x * 1.6} 576`,
      cream,
      15,
      'stroke-opacity=".9"',
    ),
  ) +
  path('M262 420 C300 388 350 380 396 384 C350 396 300 414 268 446Z', '#ffffff', 'opacity=".5"') +
  (dust ? crumbs(dust, 375, 430, 130, 0.34) : '') +
  onTop(canvas, top, 375, 352);

const tart: Shape = (canvas, { dough, cream, top = [] }) => {
  // The ridges are 20 apart at the top and 15.6 at the bottom, so they lean inwards with the
  // tapered shell: the outermost go from 100 to 78 on either side.
  const one = canvas.stamp(
    path('M-112 -14 L-84 62 Q0 84 84 62 L112 -14Z', rounded(canvas, dough)) +
      times(11, (i) =>
        line(
          `M${-100 + i * 20} -2 L${-78 + i * 15.6} 62`,
          darker(dough, 0.3),
          4,
          'stroke-opacity=".5"',
        ),
      ) +
      oval(0, -14, 114, 34, lighter(dough, 0.25)) +
      oval(
        0,
        -15,
        96,
        26,
        canvas.radial(
          [
            [0, lighter(cream, 0.4)],
            [0.7, cream],
            [1, darker(cream, 0.15)],
          ],
          0.4,
          0.4,
          0.6,
        ),
      ) +
      oval(24, -18, 20, 6, '#8a3f14', 'opacity=".55"') +
      oval(-34, -10, 12, 4, '#8a3f14', 'opacity=".45"') +
      line('M-76 -24 Q-40 -36 4 -36', '#ffffff', 5, 'stroke-opacity=".7"'),
  );
  return (
    plate(canvas) +
    one(378, 512, 0.94) +
    one(264, 588, 1) +
    one(494, 592, 1) +
    onTop(canvas, top, 378, 462)
  );
};

const donut: Shape = (canvas, { dough, cream, dust }) => {
  // Dough and icing are each one path with an inner ellipse, and the even-odd rule turns that
  // ellipse into a hole. Without it the middle could be filled in. Each sprinkle is a box centred
  // on the origin, so its turn spins it in place.
  const ring = canvas.stamp(
    path(
      'M-128 6 A128 74 0 1 0 128 6 A128 74 0 1 0 -128 6Z M-36 0 A36 17 0 1 1 36 0 A36 17 0 1 1 -36 0Z',
      canvas.linear([
        [0, lighter(dough, 0.3)],
        [1, darker(dough, 0.25)],
      ]),
      'fill-rule="evenodd"',
    ) +
      path(
        'M-122 -10 C-118 -90 118 -90 122 -10 C126 24 96 16 84 34 C66 54 40 30 16 42 C-12 58 -34 34 -56 42 C-84 50 -92 22 -108 20 C-118 16 -124 6 -122 -10Z M-40 -6 A40 18 0 1 1 40 -6 A40 18 0 1 1 -40 -6Z',
        canvas.linear([
          [0, lighter(cream, 0.4)],
          [0.6, cream],
          [1, darker(cream, 0.14)],
        ]),
        'fill-rule="evenodd"',
      ) +
      line('M-96 -30 Q-60 -64 -8 -64', '#ffffff', 8, 'stroke-opacity=".7"') +
      (dust
        ? each(
            [
              [-80, 2, 30],
              [-50, -44, -20],
              [-20, 26, 70],
              [36, 24, 10],
              [76, -8, -50],
              [48, -44, 40],
              [6, -52, 80],
              [92, -30, 0],
              [-96, -20, 60],
            ],
            ([x = 0, y = 0, turn = 0]) => at(x, y, box(-9, -3, 18, 6, dust, 3), 1, turn),
          )
        : ''),
  );
  return plate(canvas) + ring(382, 484, 0.98, -4) + ring(276, 578, 1) + ring(488, 584, 1);
};

/**
 * Must stay below the shape functions, since they are constants and reading one before it is
 * initialised throws when the module loads.
 */
const shapes = {
  cake,
  roll,
  toast,
  eggRolls,
  mochi,
  iceCream,
  cookieBox,
  bun,
  tart,
  donut,
};

/** A dish on a canvas of 750 × 750, without a background. */
export function dish(canvas: Canvas, food: Food): string {
  // At 1.24 anything drawn above about y = 124 leaves the canvas. The tip of the ice cream reaches
  // up to 96 and would land near -35, so that shape keeps its own size.
  const near = food.shape === 'iceCream' ? 1 : 1.24;
  // The offset keeps the point 375, 640 fixed while scaling: 375 * (1 - 1.24) is -90, and -90 +
  // 375 * 1.24 is 375 again. The food therefore grows upwards and sideways from its base.
  return at(375 * (1 - near), 640 * (1 - near), shapes[food.shape](canvas, food), near);
}

const besideSpots = [
  [82, 704, 1],
  [676, 704, 1],
] as const;

export function drawFood(food: Food): string {
  const canvas = new Canvas();
  // A missing list gives a slice of length zero and no props; a third name or later is ignored.
  // The first prop gets -10 as its last argument and the second 10, so they tilt opposite ways.
  const props = each(besideSpots.slice(0, food.beside?.length ?? 0), ([x, y, scale], i) => {
    const name = food.beside?.[i];
    return name ? standing(canvas, name, x, y, scale, i * 20 - 10) : '';
  });
  // The props were built earlier but are joined last, which places them in front of the dish.
  return canvas.svg(750, 750, studio(canvas, food.tone) + dish(canvas, food) + props);
}
