/*
 * Builds SVG markup for bags, textiles and other goods for the home, each as one string made from
 * the colours of a look. Parts are concatenated from back to front, so moving a term changes what
 * covers what. Outlines that serve both as a fill and as a clip are kept in one constant, and
 * gradients are made once and passed on as fills. Some shapes print the look's motif through
 * `printed`, while others draw just the logo or a fixed label. The cooler bag also places finished
 * drinks from the menu inside itself.
 */
import { emblem, wordmark } from '../brand';
import { at, box, chance, darker, each, lighter, line, oval, path, times } from '../canvas';
import { served } from '../served';
import { block, drum, inside, rounded, shadow } from '../solids';
import { centre, glint, mark, printed, type Shape } from './look';

/**
 * The handles end at 300, below the bag's upper edge at 282, and are drawn first so that the cloth
 * hides their ends. A darker, wider stroke under each handle stroke gives it an edge. The two
 * faint shapes near the sides are creases, so they go over the cloth but under the print.
 */
export const tote: Shape = (canvas, look) =>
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

export const umbrella: Shape = (canvas, look) => {
  // Offsets of the rib ends from the pole at 375, from left to right. Five ribs bound four panels,
  // and the outer gaps are narrower (122 against 140) to make the canopy look round.
  const ribs = [-262, -140, 0, 140, 262];
  // One panel runs from the tip at 138 down to a hem at 386 that curves up between its two ribs.
  // Even panels take the main colour and odd ones the second; the lower shade grows by 0.05 a
  // panel, from 0 on the left to 0.15 on the right.
  const panel = (from: number, to: number, i: number) =>
    path(
      `M375 138 C${375 + from * 0.6} 160 ${375 + from * 0.98} 250 ${375 + from} 386 Q${375 + (from + to) / 2} 340 ${375 + to} 386 C${375 + to * 0.98} 250 ${375 + to * 0.6} 160 375 138Z`,
      canvas.linear([
        [0, lighter(i % 2 ? look.second : look.color, 0.3)],
        [1, darker(i % 2 ? look.second : look.color, i * 0.05)],
      ]),
    );
  // Dropping the first rib shifts the index by one, so `ribs[i]` is the left neighbour of `to`:
  // panel 0 spans -262 to -140. The pole is drawn earlier, so the canopy hides its upper part. The
  // logo's x of 306 is close to the middle of panel 1, between -140 and 0.
  return (
    shadow(canvas, centre, 684, 100) +
    line('M375 150 V616 C375 672 448 672 446 612', '#8a5a32', 14) +
    line('M372 360 V616', '#c9925a', 4) +
    line('M375 138 V108', '#8a5a32', 9) +
    each(ribs.slice(1), (to, i) => panel(ribs[i] ?? 0, to, i)) +
    mark(look.ink, 254, 0.75, 306)
  );
};

/**
 * The light centre of the gradient lies up and to the left, at 0.38 and 0.32, which makes the
 * cushion look padded. The second colour is used just for the piping round the edge.
 */
export const cushion: Shape = (canvas, look) =>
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

export const coolerBag: Shape = (canvas, { color, second, ink }) => {
  // x is the left side of the front, y its foot, and the depth runs to the right. Most other parts
  // derive their position from these numbers, so the bag can be moved by changing x or y here.
  const body = { x: 156, y: 650, width: 360, height: 300, depth: 104, color };
  const { x, y, width, height, depth } = body;
  // Upper edge of the front: 650 - 300 = 350.
  const top = y - height;
  const front = canvas.linear(
    [
      [0, lighter(color, 0.45)],
      [0.6, color],
      [1, darker(color, 0.14)],
    ],
    0,
    0,
    1,
    1,
  );
  const silver = canvas.linear(
    [
      [0, '#f4f7f8'],
      [0.4, '#c3cdd2'],
      [0.6, '#eef2f4'],
      [1, '#aab6bc'],
    ],
    0,
    0,
    1,
    1,
  );
  // Six crosses of 60 units fill the width of 360 exactly. A new width needs a new count or step,
  // or the quilting stops short or is cut by the clip.
  const quilt = times(6, (i) =>
    line(
      `M${x + i * 60} ${top + 26} L${x + 60 + i * 60} ${y - 10} M${x + 60 + i * 60} ${top + 26} L${x + i * 60} ${y - 10}`,
      darker(color, 0.22),
      2.5,
      'stroke-dasharray="8 6" stroke-opacity=".6"',
    ),
  );
  // The raised lid and the dark opening come first, then the drinks, and last the front panel. The
  // drinks stand at 508 and 514, well below the front's edge at 350, so the panel must follow them
  // to make them look as if they were inside. The logo is centred on the front, at 156 + 180 =
  // 336, not on the canvas.
  return (
    shadow(canvas, centre + 10, 658, 260) +
    path(
      `M${x + depth - 6} ${top - 44} L${x + depth + 20} ${top - 196} Q${x + depth + 24} ${top - 214} ${x + depth + 44} ${top - 214} H${x + width + depth - 12} Q${x + width + depth + 8} ${top - 214} ${x + width + depth + 6} ${top - 194} L${x + width + depth} ${top - 44}Z`,
      silver,
      `stroke="${second}" stroke-width="9" stroke-linejoin="round"`,
    ) +
    block(canvas, body) +
    path(
      `M${x + 6} ${top} l${depth} ${-depth * 0.42} h${width - 12} l${-depth} ${depth * 0.42}Z`,
      '#7f8e96',
    ) +
    inside(
      canvas,
      body,
      served(canvas, 'cold-brew-peach', x + 152, top + 158, 0.5) +
        served(canvas, 'muscat-cheese', x + 290, top + 164, 0.5),
    ) +
    box(x - 3, top, width + 6, height + 3, front, 10) +
    canvas.clipped(`M${x} ${top} H${x + width} V${y} H${x}Z`, quilt) +
    box(x - 5, top - 5, width + 10, 20, second, 8) +
    line(
      `M${x + 6} ${top + 5} H${x + width - 6}`,
      lighter(second, 0.6),
      4,
      'stroke-dasharray="5 5"',
    ) +
    line(
      `M${x + 84} ${y - 4} V${top + 90} C${x + 84} ${top + 20} ${x + width - 84} ${top + 20} ${x + width - 84} ${top + 90} V${y - 4}`,
      darker(second, 0.1),
      22,
    ) +
    box(x + 106, top + 106, width - 212, 128, lighter(color, 0.62), 14) +
    mark(ink, top + 154, 0.94, x + width / 2)
  );
};

export const apron: Shape = (canvas, { color, second, ink }) => {
  // Used as the fill and again as the clip for the folds, some of which run to 668, past the hem
  // at 664.
  const body =
    'M288 206 Q375 232 462 206 C466 296 500 344 574 362 L596 640 Q598 662 576 664 H174 Q152 662 154 640 L176 362 C250 344 284 296 288 206Z';
  const fold = (d: string) => path(d, darker(color, 0.45), 'opacity=".2"');
  // Shared by the stitching along the neck, the hem and the pocket, so that the three match.
  const seam = 'stroke-dasharray="9 7" stroke-opacity=".9"';
  // The neck strap and the side ties come before the cloth, which covers their inner ends. The
  // spoon's handle reaches down to 486 and the pocket, which starts at 470, is painted after it,
  // so the spoon seems to stand in the pocket.
  return (
    shadow(canvas, centre, 674, 220) +
    oval(centre, 88, 15, 15, '#b9793b') +
    line('M296 214 C300 60 450 60 454 214', darker(second, 0.22), 19) +
    line('M296 212 C300 64 450 64 454 212', second, 13) +
    line('M182 372 C120 380 96 430 120 488 S110 580 84 606', second, 13) +
    line('M568 372 C632 384 652 440 628 492 S646 580 668 600', darker(second, 0.12), 13) +
    path(
      body,
      canvas.linear(
        [
          [0, lighter(color, 0.3)],
          [0.5, color],
          [1, darker(color, 0.18)],
        ],
        0,
        0,
        1,
        0.4,
      ),
    ) +
    canvas.clipped(
      body,
      fold('M212 370 C236 470 204 560 226 668 H186 C196 560 196 460 212 370Z') +
        fold('M540 366 C506 470 560 560 530 668 H572 C574 560 560 450 540 366Z') +
        fold('M330 226 C318 300 350 340 336 404 C356 340 352 290 330 226Z'),
    ) +
    line('M300 224 Q375 246 450 224', lighter(color, 0.55), 3, seam) +
    line('M170 648 H580', lighter(color, 0.55), 3, seam) +
    each([300, 450], (x) => oval(x, 222, 9, 9, '#e8c98f', 'stroke="#a8713a" stroke-width="3"')) +
    line('M458 486 L474 402', '#c9925a', 13) +
    oval(477, 390, 17, 25, '#c9925a', 'transform="rotate(12 477 390)"') +
    path('M236 470 H514 V584 Q514 610 488 610 H262 Q236 610 236 584Z', darker(color, 0.1)) +
    path('M236 470 H514 V492 H236Z', second) +
    line(
      'M248 500 V582 Q248 598 264 598 H486 Q502 598 502 582 V500 M375 500 V598',
      lighter(color, 0.5),
      3,
      seam,
    ) +
    mark(ink, 300, 0.86)
  );
};

export const candle: Shape = (canvas, { color, second, ink }) => {
  // The glass is drawn twice from this outline: a pale fill behind the wax and a gradient, clear
  // in the middle and bright at the sides, in front of it.
  const wall = 'M232 304 L240 632 A135 20 0 0 0 510 632 L518 304Z';
  // The last stop has no opacity, so the glow fades out without a visible rim.
  const halo = canvas.radial([
    [0, '#fff1b8', 0.95],
    [0.35, '#ffd98a', 0.45],
    [1, '#ffd98a', 0],
  ]);
  // The wax is 137 wide to each side at 366, a little less than the glass there, which leaves a
  // thin clear wall. The rim is two half ellipses: the near one is 7 thick and the far one 4, for
  // depth. The lid on the right comes last because it lies in front of the jar.
  return (
    shadow(canvas, centre, 654, 160) +
    oval(centre, 250, 250, 230, halo) +
    path(wall, '#ffffff', 'opacity=".55"') +
    oval(centre, 304, 143, 21, '#ffffff', 'opacity=".5"') +
    path('M238 366 L246 622 A129 19 0 0 0 504 622 L512 366Z', rounded(canvas, color)) +
    oval(
      centre,
      366,
      137,
      20,
      canvas.radial([
        [0, '#fffbe6'],
        [0.5, lighter(color, 0.6)],
        [1, lighter(color, 0.2)],
      ]),
    ) +
    line('M375 366 V322', '#4a3426', 6) +
    path(
      'M375 196 C404 244 412 284 398 312 Q375 338 352 312 C338 284 352 254 375 196Z',
      canvas.linear([
        [0, '#ffd25e'],
        [0.6, '#ffb02e'],
        [1, '#f58a2b'],
      ]),
    ) +
    path(
      'M376 250 C392 278 394 300 386 314 Q375 326 365 314 C358 298 364 276 376 250Z',
      '#fff8d8',
    ) +
    path(
      wall,
      canvas.linear(
        [
          [0, '#ffffff', 0.85],
          [0.1, '#ffffff', 0.12],
          [0.85, '#ffffff', 0],
          [1, '#ffffff', 0.55],
        ],
        0,
        0,
        1,
        0,
      ),
    ) +
    line('M232 304 A143 21 0 0 0 518 304', '#ffffff', 7) +
    line('M232 304 A143 21 0 0 1 518 304', '#ffffff', 4, 'stroke-opacity=".8"') +
    glint(258, 340, 270, 14) +
    box(294, 424, 162, 166, '#fffaf2', 12) +
    mark(ink, 488, 1) +
    shadow(canvas, 596, 690, 92) +
    drum(canvas, { x: 596, top: 658, bottom: 686, wide: 92, color: second }) +
    oval(
      596,
      658,
      64,
      8,
      'none',
      `stroke="${darker(second, 0.2)}" stroke-width="2.5" stroke-opacity=".6"`,
    ) +
    oval(
      596,
      658,
      34,
      4,
      'none',
      `stroke="${darker(second, 0.2)}" stroke-width="2.5" stroke-opacity=".6"`,
    )
  );
};

export const coasters: Shape = (canvas, { color, second, ink }) => {
  const random = chance('cork');
  // Scatters count specks over a disc with radius half; flat squashes them vertically for a disc
  // seen from the side. Each speck takes five numbers from the shared generator, so an added or
  // removed call also changes the specks that follow.
  const cork = (half: number, flat: number, count: number) =>
    times(count, () => {
      const angle = random(0, Math.PI * 2);
      // The square root spreads the specks evenly over the area; without it they would crowd the
      // middle. A draw of 0.25 gives half the largest distance, and a quarter of the disc lies
      // within that. The factor 0.96 keeps speck centres off the rim.
      const far = Math.sqrt(random()) * half * 0.96;
      return oval(
        Math.cos(angle) * far,
        Math.sin(angle) * far * flat,
        random(1.5, 5),
        random(1.2, 3),
        random() < 0.6 ? darker(color, 0.34) : lighter(color, 0.4),
        'opacity=".7"',
      );
    });
  const edge = canvas.linear(
    [
      [0, darker(second, 0.3)],
      [0.3, lighter(second, 0.2)],
      [1, darker(second, 0.36)],
    ],
    0,
    0,
    1,
    0,
  );
  // The coaster is built once and placed three times, so the three in the pile share the same
  // specks. With flat at 0.2 these stay within about 40 of the middle line, inside the oval's 46.
  const lying = canvas.stamp(
    path('M-214 0 V30 A214 46 0 0 0 214 30 V0Z', edge) +
      oval(0, 0, 214, 46, lighter(color, 0.16)) +
      cork(208, 0.2, 70),
  );
  // The pile grows from the bottom up in steps of 38, more than the rim's 30, and small shifts in
  // x make it look stacked by hand. The upright coaster comes last, in front of the pile; its edge
  // is the same disc moved by 14 and 12.
  return (
    shadow(canvas, 372, 668, 262) +
    lying(368, 614) +
    lying(382, 576) +
    lying(364, 538) +
    at(
      392,
      326,
      oval(14, 12, 208, 210, edge) +
        oval(
          0,
          0,
          208,
          210,
          canvas.linear(
            [
              [0, lighter(color, 0.42)],
              [0.6, color],
              [1, darker(color, 0.1)],
            ],
            0,
            0,
            1,
            1,
          ),
        ) +
        cork(206, 1, 190) +
        oval(0, 0, 182, 184, 'none', `stroke="${ink}" stroke-width="4" stroke-opacity=".7"`) +
        at(0, -26, emblem(ink, 'fill-opacity=".85"') + at(0, 52, wordmark(ink), 0.72), 2.5),
      1,
      -5,
    )
  );
};

export const blanket: Shape = (canvas, { color, second }) => {
  const wool = canvas.linear([
    [0, lighter(color, 0.7)],
    [0.5, color],
    [1, darker(color, 0.13)],
  ]);
  // A dash 1 long on a stroke 6 thick gives short upright ticks, 20 apart. Odd rows start 10
  // further right, half a step, so the ticks alternate like bricks. Only whole rows of 17 are
  // drawn: a height of 92 gives 5.
  const waffle = (y: number, height: number) =>
    times(Math.floor(height / 17), (row) =>
      line(
        `M${146 + (row % 2) * 10} ${y + 15 + row * 17} H604`,
        darker(color, 0.2),
        6,
        'stroke-dasharray="1 19" stroke-opacity=".55"',
      ),
    );
  // Each fold carries its own pattern, so a fold painted later also covers the ticks of the one
  // below.
  const layer = (x: number, y: number, width: number, height: number) =>
    path(
      `M${x + 40} ${y} H${x + width - 34} Q${x + width} ${y + 4} ${x + width} ${y + height / 2} T${x + width - 34} ${y + height} H${x + 40} Q${x} ${y + height - 4} ${x} ${y + height / 2} T${x + 40} ${y}Z`,
      wool,
      `stroke="${darker(color, 0.16)}" stroke-width="2"`,
    ) + waffle(y, height);
  const drape =
    'M172 300 C250 276 500 276 578 300 C594 306 598 322 596 340 L590 566 H160 L154 340 C152 322 156 306 172 300Z';
  // Folds are 92 high but 88 apart, so each overlaps the one below by 4 and no gap shows. The
  // stripes run wider than the cloth and need the clip. The fringe starts at 564, just above the
  // drape's hem at 566, so that it looks attached.
  return (
    shadow(canvas, centre, 664, 270) +
    layer(112, 566, 524, 92) +
    layer(122, 478, 506, 92) +
    layer(116, 390, 516, 92) +
    layer(126, 302, 498, 92) +
    path(drape, wool, `stroke="${darker(color, 0.14)}" stroke-width="2"`) +
    canvas.clipped(
      drape,
      waffle(292, 280) +
        each([326, 356, 512], (y, i) =>
          box(150, y, 460, i === 1 ? 8 : 18, second, 0, 'opacity=".9"'),
        ),
    ) +
    times(34, (i) =>
      line(
        `M${167 + i * 12.6} 564 q${i % 2 ? 3 : -3} 16 ${i % 3 ? 1 : -2} 32`,
        i % 2 ? second : darker(color, 0.1),
        5,
      ),
    ) +
    box(310, 394, 130, 104, '#b9793b', 10) +
    box(
      316,
      400,
      118,
      92,
      'none',
      7,
      'stroke="#f0d2a6" stroke-width="2.5" stroke-dasharray="6 5"',
    ) +
    at(centre, 438, emblem('#fff3dc') + at(0, 46, wordmark('#fff3dc'), 0.7), 0.8)
  );
};
