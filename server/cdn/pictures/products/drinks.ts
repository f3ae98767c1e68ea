/*
 * Draws a drink as SVG from a recipe. drawDrink puts a background, the cup with its shadows and
 * the pieces beside it on a new canvas; heldCup gives the cup alone. Paper cups show only the top
 * of the drink, while the others are see-through and are built up from the back of the rim to the
 * straw. The shapes share one horizontal centre and take the slope of the wall from halfAt, so the
 * contents follow the cup. One random source per drink is handed from step to step, so the order
 * of the calls affects the result as well as the depth.
 */
import { emblem, wordmark } from './brand';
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
  type Point,
  path,
  type Random,
  type Stop,
  soft,
  times,
} from './canvas';
import { type Piece, piece, standing } from './pieces';
import { rounded } from './solids';

/**
 * The optional parts are drawn only when given. A paper cup uses just the colour of the last
 * layer, foam, dust, crown and steam, and ignores the rest.
 */
export interface Drink {
  cup: Cup;
  /** From bottom to top. `share` is relative to the other layers. */
  layers: readonly (readonly [color: string, share: number])[];
  /** Whether light passes through, as in tea or juice but not in milk. */
  clear?: boolean;
  /** Colour of the syrup that runs down the wall of the cup. */
  streaks?: string;
  /** Toppings on the bottom of the cup, in `depth` rows. */
  toppings?: readonly Piece[];
  /**
   * Defaults to 4 and has no effect without toppings.
   */
  depth?: number;
  /** Large fruit slices against the wall, with small `bits` floating between them. */
  slices?: readonly Piece[];
  /**
   * The pieces are used in turn, so the first one comes back after the last.
   */
  bits?: readonly Piece[];
  /**
   * Adds cubes in the drink and drops on the wall, and also tips above the surface unless there is
   * foam.
   */
  ice?: boolean;
  /**
   * In a see-through cup this raises the drink to just below the rim and adds a band and a cap of
   * foam. In a paper cup it only colours the top.
   */
  foam?: string;
  /** Colour of a powder on top, such as cocoa or matcha. */
  dust?: string;
  /**
   * Pieces on top of the drink. There are five places, so further pieces are not drawn.
   */
  crown?: readonly Piece[];
  straw?: string;
  steam?: boolean;
}

/**
 * A drink together with its setting. Only the first six pieces beside the cup find a place.
 */
export interface Recipe extends Drink {
  tone: string;
  /** Pieces on the table next to the cup. */
  beside?: readonly Piece[];
}

interface Vessel {
  /** Heights, then half the width at the rim and at the bottom. */
  rim: number;
  /**
   * Height of the drink without foam. Heights grow downwards, so this is a larger number than the
   * rim.
   */
  surface: number;
  bottom: number;
  wide: number;
  narrow: number;
  /** Thickness of the cup's bottom. */
  foot: number;
  /**
   * Without a value the cup is open, and the straw starts at the drink instead of the lid.
   */
  lid?: 'dome' | 'flat';
}

/**
 * Shared by the open cup and the two cups with lids, so a change here affects all three.
 */
const takeaway = { rim: 154, surface: 190, bottom: 650, wide: 168, narrow: 124, foot: 7 };
const vessels = {
  open: takeaway,
  dome: { ...takeaway, lid: 'dome' },
  flat: { ...takeaway, lid: 'flat' },
  glass: { rim: 176, surface: 214, bottom: 628, wide: 158, narrow: 138, foot: 28 },
  paper: { rim: 226, surface: 248, bottom: 654, wide: 164, narrow: 118, foot: 0 },
} satisfies Record<string, Vessel>;

type Cup = keyof typeof vessels;

/** Horizontal centre of each cup, and the height of the table. */
const centre = 375;
const table = 668;
/**
 * Height of an ellipse as a part of its width, for looking at the cup slightly from above. A half
 * width of 168 gives 25.2.
 */
const tilt = 0.15;

/**
 * Half the width of the cup at a height, on a straight line between rim and bottom. For the
 * takeaway cup this gives 168 at 154, about 164.8 at the surface of 190 and 124 at 650. It is not
 * limited to that range: body also asks for heights below the bottom.
 */
const halfAt = ({ rim, bottom, wide, narrow }: Vessel, y: number) =>
  wide + ((narrow - wide) * (y - rim)) / (bottom - rim);

/** Outline of the cup from a height down to its rounded bottom. */
function body(vessel: Vessel, from: number, grow = 0, deeper = 0): string {
  // The top edge is the far half of an ellipse, so the outline includes the whole surface, not
  // just the wall below it. The sides end 14 above the foot and then curve to the lowest point,
  // the foot plus round, at the centre. Growing by 5 and going deeper by the foot turns the shape
  // of the drink into that of the cup around it.
  const top = halfAt(vessel, from) + grow;
  const foot = vessel.bottom + deeper;
  const low = halfAt(vessel, foot) + grow;
  const round = low * tilt;
  return `M${centre - top} ${from} A${top} ${top * tilt} 0 0 1 ${centre + top} ${from} L${centre + low} ${foot - 14} C${centre + low - 2} ${foot + round * 0.7} ${centre + low * 0.5} ${foot + round} ${centre} ${foot + round} S${centre - low + 2} ${foot + round * 0.7} ${centre - low} ${foot - 14}Z`;
}

const ring = (y: number, half: number, fill: string, more = '') =>
  oval(centre, y, half, half * tilt, fill, more);

/**
 * Layers go from bottom to top, so the last one is the surface. An empty list gives white.
 */
const topColor = ({ layers }: Drink) => layers.at(-1)?.[0] ?? '#ffffff';
const lowColor = ({ layers }: Drink) => layers[0]?.[0] ?? '#ffffff';

/** Layers with their start and height as fractions of the drink. */
function stacked({ layers }: Drink) {
  // Shares need not add up to 1. Shares of 1 and 3 give a start of 0 with a part of 0.25, then a
  // start of 0.25 with a part of 0.75.
  const total = layers.reduce((sum, [, share]) => sum + share, 0);
  let below = 0;
  return layers.map(([color, share]) => {
    const layer = { color, from: below / total, part: share / total };
    below += share;
    return layer;
  });
}

function liquid(canvas: Canvas, drink: Drink, vessel: Vessel): string {
  const stops = stacked(drink).flatMap(({ color, from, part }): Stop[] => {
    // Each layer has two stops of its own colour, set in from its ends, and the gradient blends
    // between neighbours. A part of 0.25 from 0 has stops at 0.08 and 0.17. The limit of a third
    // keeps the two stops of a thin layer in order, with plain colour between them.
    const blend = Math.min(0.08, part / 3);
    return [
      [from + blend, color],
      [from + part - blend, color],
    ];
  });
  // The gradient runs from bottom to top, in the same direction as the layers.
  return path(body(vessel, vessel.surface), canvas.linear(stops, 0, 1, 0, 0));
}

/** Clouds where two layers mix. */
function clouds(canvas: Canvas, drink: Drink, vessel: Vessel, random: Random): string {
  const height = vessel.bottom - vessel.surface;
  const layers = stacked(drink);
  // The lowest layer has no boundary under it and is left out, so a drink of one layer gets no
  // clouds.
  return each(layers.slice(1), ({ color, from }) => {
    // Fractions count from the bottom while heights count from the top. A start of 0.25 in a
    // takeaway cup is 650 - 0.25 * 460 = 535.
    const y = vessel.bottom - from * height;
    const cloud = canvas.radial([
      [0, color, 0.9],
      [0.5, color, 0.5],
      [1, color, 0],
    ]);
    // The clouds have the colour of the upper layer and are moved mostly downwards, by -4 to 34,
    // so it seems to sink into the layer below.
    return times(8, (i) =>
      oval(
        centre - 140 + i * 40 + random(-14, 14),
        y + random(-4, 34),
        random(22, 42),
        random(26, 72),
        cloud,
      ),
    );
  });
}

function syrup(canvas: Canvas, color: string, vessel: Vessel, random: Random): string {
  // The dense middle of a streak, which stays strong for more than half its length and then thins
  // out. The halo below is a browner, fainter mix around it.
  const core = canvas.linear([
    [0, color, 0.95],
    [0.6, color, 0.8],
    [1, color, 0.1],
  ]);
  const halo = canvas.linear([
    [0, mix(color, '#d08a4a', 0.5), 0.6],
    [1, mix(color, '#d08a4a', 0.7), 0],
  ]);
  const steps = 6;
  return times(7, (i) => {
    const start = centre - 146 + i * 49 + random(-14, 14);
    const length = random(130, 390);
    const width = random(8, 20);
    // Points down the middle of a streak. They start 20 above the surface, where the clip in
    // coldCup hides the blunt end, and drift 24 percent of the way to the centre as the cup
    // narrows. The width shrinks towards the last step, where the power gives 0 and only 1.5 is
    // left, so the tip never closes to nothing.
    const spine = Array.from({ length: steps + 1 }, (_, step) => ({
      x: start + ((centre - start) * 0.24 * step) / steps + random(-7, 7),
      y: vessel.surface - 20 + (length * step) / steps,
      half: width * (1 - step / steps) ** 0.6 * random(0.5, 1.25) + 1.5,
    }));
    // Goes down the left side and back up the right one to make a closed shape. The reverse works
    // in place, so each call leaves the spine turned around.
    const outline = (grow: number) =>
      soft([
        ...spine.map(({ x, y, half }): Point => [x - half * grow, y]),
        ...spine.reverse().map(({ x, y, half }): Point => [x + half * grow, y]),
      ]);
    const wide = path(outline(2.1), halo);
    // Restores the order from top to bottom, so that the second outline runs the same way as the
    // first.
    spine.reverse();
    return wide + path(outline(1), core);
  });
}

/** Toppings in rows on the bottom of the cup. */
function bed(
  canvas: Canvas,
  names: readonly Piece[],
  depth: number,
  vessel: Vessel,
  random: Random,
) {
  const stamps = names.map((name) => piece(canvas, name));
  const size = 19;
  // The first row is the highest and the last lies at the bottom, so lower rows are drawn in
  // front. With a depth of 4 the first row is 85.5 above the bottom.
  return times(depth, (row) => {
    const y = vessel.bottom - (depth - 1 - row) * size * 1.5;
    const half = halfAt(vessel, y) - size * 0.6;
    // How many steps of 1.9 sizes fit between the walls. At the bottom of a takeaway cup half is
    // 124 - 11.4 = 112.6, and 225.2 / 36.1 gives 6. The pieces then spread evenly over the full
    // width.
    const count = Math.floor((half * 2) / (size * 1.9));
    return times(count + 1, (i) => {
      const x = centre - half + ((i + (row % 2) / 2) * half * 2) / count;
      // Odd rows move by half a step to sit in the gaps, which takes their last piece past the
      // wall.
      if (x > centre + half) return '';
      // Follows the rounded bottom: 0 at the walls and half * tilt, about 16.9 for a half of
      // 112.6, in the middle.
      const curve = (1 - ((x - centre) / half) ** 2) * half * tilt;
      const stamp = stamps[Math.floor(random(0, stamps.length))];
      const scale = (size / 50) * random(0.95, 1.12);
      return (
        stamp?.(x + random(-3, 3), y + curve - 8 + random(-4, 4), scale, random(-25, 25)) ?? ''
      );
    });
  });
}

/**
 * Offset from the centre, depth as a fraction of the drink, scale and turn. A depth of 0.3 in a
 * takeaway cup is 190 + 0.3 * 460 = 328.
 */
const sliceSpots = [
  [-72, 0.3, 1.62, -18],
  [78, 0.47, 1.7, 24],
  [-62, 0.71, 1.5, 10],
  [62, 0.88, 1.3, -30],
] as const;

function slices(canvas: Canvas, names: readonly Piece[], vessel: Vessel): string {
  return each(sliceSpots, ([x, depth, scale, turn], i) => {
    // All four places are filled by using the names in turn, so two fruits alternate. An empty
    // list gives no name and draws nothing.
    const name = names[i % names.length];
    const y = vessel.surface + depth * (vessel.bottom - vessel.surface);
    return name ? piece(canvas, name)(centre + x, y, scale, turn) : '';
  });
}

function bits(canvas: Canvas, names: readonly Piece[], vessel: Vessel, random: Random): string {
  const stamps = names.map((name) => piece(canvas, name));
  const rows = 5;
  return times(rows * 3, (i) => {
    // Five rows of three, 84 apart, of which the first is 90 below the surface. Alternate rows
    // move to the left or the right, so that no columns show.
    const y = vessel.surface + 90 + Math.floor(i / 3) * 84 + random(-16, 16);
    const x = centre + ((i % 3) - 1) * 88 + (Math.floor(i / 3) % 2 ? 30 : -16) + random(-12, 12);
    return stamps[i % stamps.length]?.(x, y, random(0.56, 0.78), random(-60, 60)) ?? '';
  });
}

/**
 * One cube around 0, 0, mostly transparent so that the drink shows through. The inner shape is
 * darker at its top and suggests thickness, and the two white lines are glints on opposite
 * corners.
 */
function iceCube(canvas: Canvas, tint: string): string {
  const pale = lighter(tint, 0.55);
  return (
    path(
      'M-40 -30 Q-38 -46 -22 -45 L30 -42 Q45 -40 45 -24 L43 28 Q42 44 26 44 L-28 45 Q-44 44 -44 28Z',
      canvas.linear(
        [
          [0, '#ffffff', 0.9],
          [0.4, pale, 0.5],
          [0.7, pale, 0.3],
          [1, '#ffffff', 0.7],
        ],
        0,
        0,
        1,
        1,
      ),
    ) +
    path(
      'M-24 -20 Q-24 -28 -14 -28 L22 -26 Q30 -25 29 -16 L27 18 Q26 28 16 28 L-18 28 Q-28 27 -27 17Z',
      canvas.linear([
        [0, darker(tint, 0.1), 0.22],
        [1, '#ffffff', 0.55],
      ]),
    ) +
    line('M-34 -6 L-33 -26 Q-32 -37 -20 -37 L-2 -36', '#ffffff', 4) +
    line('M38 16 L36 26 Q34 37 22 37', '#ffffff', 2.5)
  );
}

/**
 * Offsets from the centre and from the surface, so the ice stays near the top in any cup and rises
 * with it when there is foam.
 */
const iceSpots = [
  [-104, 34],
  [-8, 46],
  [92, 30],
  [-58, 124],
  [44, 136],
  [124, 118],
  [-122, 186],
] as const;

function ice(canvas: Canvas, drink: Drink, vessel: Vessel, random: Random): string {
  const cube = canvas.stamp(iceCube(canvas, topColor(drink)));
  return each(iceSpots, ([x, y]) =>
    cube(
      centre + x + random(-6, 6),
      vessel.surface + y + random(-8, 8),
      random(0.92, 1.12),
      random(-32, 32),
    ),
  );
}

/** Tips of ice cubes above the surface. */
function floes(canvas: Canvas, drink: Drink, vessel: Vessel): string {
  // These are placed without random numbers and drawn outside the clip, after the surface, so they
  // can stick out above it.
  const cube = canvas.stamp(iceCube(canvas, topColor(drink)));
  return (
    cube(centre - 78, vessel.surface - 10, 0.62, 12) +
    cube(centre + 66, vessel.surface - 12, 0.68, -16) +
    cube(centre - 4, vessel.surface - 2, 0.6, 30)
  );
}

/** Shading that makes the drink look round: dark edges, and light opposite the window. */
function roundness(canvas: Canvas, drink: Drink, vessel: Vessel): string {
  // The shade comes from the lowest layer and the light from the top one. A clear drink gets a
  // weaker shade and twice the light, as if light passed through it.
  const deep = darker(lowColor(drink), drink.clear ? 0.35 : 0.5);
  const glow = lighter(topColor(drink), 0.35);
  const edges = canvas.linear(
    [
      [0, deep, 0.6],
      [0.09, deep, 0.22],
      [0.28, deep, 0],
      [0.64, deep, 0],
      [0.88, deep, 0.26],
      [1, deep, 0.62],
    ],
    0,
    0,
    1,
    0,
  );
  const light = canvas.radial([
    [0, glow, drink.clear ? 0.6 : 0.3],
    [1, glow, 0],
  ]);
  return (
    path(body(vessel, vessel.surface), edges) +
    oval(centre + 40, vessel.bottom - 100, 100, 150, light)
  );
}

/** The foam as seen through the wall, with a soft lower edge. */
function foamBand(canvas: Canvas, color: string, vessel: Vessel, random: Random): string {
  // The lower edge of the foam. coldCup has already raised the surface to 4 below the rim, so the
  // band starts from there.
  const depth = vessel.surface + 84;
  // Ten points from right to left, moved down by 26 at alternate ones to make waves, then two
  // corners far outside the cup. The clip removes what lies beyond the wall. Each call draws new
  // random numbers, so the faded edge 62 lower is not a copy of the solid one.
  const edge = (drop: number) => [
    ...Array.from(
      { length: 10 },
      (_, i): Point => [centre + 180 - i * 40, depth + drop + (i % 2 ? 26 : 0) + random(-10, 16)],
    ),
    [centre - 220, vessel.surface - 60] as const,
    [centre + 220, vessel.surface - 60] as const,
  ];
  const melt = canvas.linear([
    [0.55, color, 0.9],
    [1, color, 0],
  ]);
  return (
    path(soft(edge(62)), melt) +
    path(
      soft(edge(0)),
      canvas.linear([
        [0, lighter(color, 0.4)],
        [1, color],
      ]),
    )
  );
}

function foamCap(canvas: Canvas, color: string, vessel: Vessel): string {
  // The same height that coldCup gives the surface when there is foam, so the cap meets the band
  // inside the cup. Its lower edge is the near half of the rim's ellipse.
  const top = vessel.rim + 4;
  const half = vessel.wide - 4;
  const under = mix(color, '#cf9f72', 0.5);
  const left = centre - half;
  const right = centre + half;
  return (
    path(
      `M${left} ${top} C${left + 2} ${top - 44} ${centre - 100} ${top - 68} ${centre - 18} ${top - 62} C${centre + 60} ${top - 72} ${right - 4} ${top - 50} ${right} ${top} A${half} ${half * tilt} 0 0 1 ${left} ${top}Z`,
      canvas.radial(
        [
          [0, '#ffffff'],
          [0.5, color],
          [1, under],
        ],
        0.36,
        0.2,
        0.8,
      ),
    ) +
    path(
      `M${left + 34} ${top - 6} C${centre - 90} ${top - 34} ${centre + 10} ${top - 42} ${centre + 66} ${top - 28} S${right - 40} ${top - 8} ${right - 22} ${top - 2} C${right - 70} ${top - 2} ${centre + 70} ${top - 18} ${centre + 20} ${top - 22} S${centre - 90} ${top - 12} ${left + 34} ${top - 6}Z`,
      under,
      'opacity=".3"',
    )
  );
}

function dust(color: string, y: number, half: number, random: Random): string {
  return times(120, () => {
    const angle = random(0, Math.PI * 2);
    // The square root spreads the grains evenly over the disc. Without it they would crowd at the
    // centre: half the radius holds only a quarter of the area, and a random value of 0.25 gives
    // exactly half the radius.
    const far = Math.sqrt(random()) * half;
    const x = centre + Math.cos(angle) * far;
    const grain = mix(color, '#ffffff', random(0, 0.3));
    return oval(x, y + Math.sin(angle) * far * tilt, random(1.6, 4.6), random(1.2, 3.2), grain);
  });
}

function surface(canvas: Canvas, drink: Drink, vessel: Vessel): string {
  const color = topColor(drink);
  // Darker at the far edge and lighter at the near one.
  const fill = canvas.linear([
    [0, darker(color, 0.14)],
    [0.5, lighter(color, 0.2)],
    [1, lighter(color, 0.5)],
  ]);
  const edge = `stroke="${lighter(color, 0.65)}" stroke-width="2.5"`;
  return ring(vessel.surface, halfAt(vessel, vessel.surface) - 2, fill, edge);
}

/**
 * Offset from the centre, offset from the given height, scale and turn. Pieces fill the places in
 * this order, two at the back and then the smaller ones in front, so a single piece sits left of
 * the middle.
 */
const crownSpots = [
  [-40, -24, 1.02, -14],
  [42, -22, 0.98, 16],
  [2, 0, 0.72, 6],
  [92, 0, 0.56, 30],
  [-96, 0, 0.56, -24],
] as const;

function crown(canvas: Canvas, names: readonly Piece[], y: number): string {
  return each(crownSpots.slice(0, names.length), ([x, up, scale, turn], i) => {
    const name = names[i];
    // The shadow shrinks with its piece: at a scale of 0.72 it lies about 30 below the middle of
    // the piece.
    const shadow = oval(
      centre + x,
      y + up + 42 * scale,
      46 * scale,
      9 * scale,
      '#5b3a1c',
      'opacity=".18"',
    );
    return name ? shadow + piece(canvas, name)(centre + x, y + up, scale, turn) : '';
  });
}

function straw(canvas: Canvas, color: string, y: number): string {
  const fill = canvas.linear(
    [
      [0, darker(color, 0.25)],
      [0.3, lighter(color, 0.5)],
      [0.6, color],
      [1, darker(color, 0.35)],
    ],
    0,
    0,
    1,
    0,
  );
  // The given height is the foot of the straw. Only the part above it is drawn, and the small
  // ellipse rounds off the lower end.
  const tube = box(-14, -108, 28, 110, fill) + oval(0, 2, 14, 4, color);
  return at(centre + 34, y, tube + oval(0, -108, 14, 5, darker(color, 0.5)), 1, 9);
}

/** Reflections on the cup's wall: the window on the left, a bright edge on the right. */
function shine(canvas: Canvas, vessel: Vessel): string {
  const { rim, bottom, wide } = vessel;
  // The part is a fraction of the half width, from -1 at the left wall to 1 at the right one. Both
  // ends of a band use it, so the reflections lean with the wall of any cup.
  const side = (y: number, part: number) => centre + halfAt(vessel, y) * part;
  const band = (from: number, to: number, top: number, low: number) =>
    `M${side(top, from)} ${top} Q${side(top, (from + to) / 2)} ${top + 8} ${side(top, to)} ${top + 6} L${side(low, to)} ${low} Q${side(low, (from + to) / 2)} ${low + 10} ${side(low, from)} ${low - 6}Z`;
  const fading = (from: number, to: number) =>
    canvas.linear([
      [0, '#ffffff', from],
      [0.6, '#ffffff', (from + to) / 2],
      [1, '#ffffff', to],
    ]);
  // The near half of the rim is drawn here, after the drink, to match the far half that coldCup
  // draws before it. Together they put the drink inside the cup.
  return (
    path(band(-0.86, -0.66, rim + 46, bottom - 40), fading(0.7, 0.06)) +
    path(band(-0.6, -0.56, rim + 52, bottom - 150), fading(0.55, 0)) +
    path(band(0.87, 0.93, rim + 42, bottom - 24), fading(0.6, 0.15)) +
    edge(rim, wide + 4, 'front')
  );
}

function edge(y: number, half: number, side: 'front' | 'back'): string {
  // The sweep flag picks the half of the ellipse: 0 passes below the centre for the front, 1 above
  // it for the back.
  const arc = (lower: number) =>
    `M${centre - half} ${y + lower} A${half} ${half * tilt} 0 0 ${side === 'front' ? 0 : 1} ${centre + half} ${y + lower}`;
  return (
    line(arc(4), '#8a7767', 2, 'stroke-opacity=".35"') +
    line(arc(0), '#ffffff', 8, 'stroke-opacity=".85"')
  );
}

function drops(canvas: Canvas, vessel: Vessel, random: Random): string {
  const drop = canvas.stamp(
    oval(
      0,
      0,
      5,
      6,
      canvas.linear([
        [0, '#3b2a1c', 0.26],
        [0.5, '#ffffff', 0.14],
        [1, '#ffffff', 0.8],
      ]),
    ) + oval(-1.6, -2.4, 1.5, 1.7, '#ffffff'),
  );
  return times(54, () => {
    // The height is chosen first because the width available depends on it. Drops stay within 94
    // percent of the way to the wall and start 60 below the surface.
    const y = random(vessel.surface + 60, vessel.bottom - 8);
    return drop(centre + halfAt(vessel, y) * random(-0.94, 0.94), y, random(0.4, 1.5));
  });
}

function lid(canvas: Canvas, vessel: Vessel): string {
  const { rim, wide } = vessel;
  // The lid is 8 wider than the rim on each side.
  const left = centre - wide - 8;
  const right = centre + wide + 8;
  const clear = canvas.linear(
    [
      [0, '#ffffff', 0.6],
      [0.25, '#ffffff', 0.14],
      [0.75, '#ffffff', 0.1],
      [1, '#ffffff', 0.5],
    ],
    0,
    0,
    1,
    0,
  );
  const collar = canvas.linear(
    [
      [0, '#ffffff', 0.95],
      [0.4, '#f2ece5', 0.75],
      [0.7, '#ffffff', 0.65],
      [1, '#d9cfc4', 0.95],
    ],
    0,
    0,
    1,
    0,
  );
  const edge = 'stroke="#ffffff" stroke-opacity=".8" stroke-width="3"';
  // Any value but the dome gives the flat shape. coldCup calls this only for a cup with a lid.
  const cap =
    vessel.lid === 'dome'
      ? path(
          `M${left + 10} ${rim - 6} C${left + 12} ${rim - 86} ${centre - 80} ${rim - 112} ${centre} ${rim - 112} S${right - 12} ${rim - 86} ${right - 10} ${rim - 6}Z`,
          clear,
          edge,
        ) +
        line(
          `M${left + 38} ${rim - 38} C${left + 48} ${rim - 70} ${left + 74} ${rim - 88} ${left + 104} ${rim - 95}`,
          '#ffffff',
          10,
          'stroke-opacity=".75"',
        ) +
        line(
          `M${right - 32} ${rim - 34} C${right - 40} ${rim - 58} ${right - 54} ${rim - 70} ${right - 68} ${rim - 78}`,
          '#ffffff',
          5,
          'stroke-opacity=".6"',
        )
      : path(
          `M${left + 14} ${rim - 4} L${left + 22} ${rim - 28} A${wide - 14} 22 0 0 1 ${right - 22} ${rim - 28} L${right - 14} ${rim - 4}Z`,
          clear,
        ) +
        oval(
          centre,
          rim - 28,
          wide - 14,
          22,
          canvas.linear([
            [0, '#ffffff', 0.4],
            [1, '#ffffff', 0.8],
          ]),
          edge,
        );
  // The collar comes last and covers the lower edge of the cap. It is 17 high and curves like the
  // front of the rim.
  return (
    cap +
    path(
      `M${left} ${rim - 10} A${wide + 8} 25 0 0 0 ${right} ${rim - 10} V${rim + 7} A${wide + 8} 25 0 0 1 ${left} ${rim + 7}Z`,
      collar,
    )
  );
}

function paperCup(canvas: Canvas, vessel: Vessel): string {
  const { rim, bottom, wide } = vessel;
  // The sleeve goes from 352 to 562 on the paper cup, and the emblem and wordmark are placed from
  // its middle, at 459 and 515.
  const upper = rim + 126;
  const lower = bottom - 92;
  // Slightly wider than the cup, so the sleeve appears wrapped around it.
  const sleeve = (y: number) => halfAt(vessel, y) + 5;
  return (
    path(body(vessel, rim), rounded(canvas, '#f6efe6')) +
    path(
      `M${centre - sleeve(upper)} ${upper} A${sleeve(upper)} 24 0 0 0 ${centre + sleeve(upper)} ${upper} L${centre + sleeve(lower)} ${lower} A${sleeve(lower)} 19 0 0 1 ${centre - sleeve(lower)} ${lower}Z`,
      rounded(canvas, '#dba871'),
    ) +
    at(centre, (upper + lower) / 2 + 2, emblem('#fffaf2'), 1.1) +
    at(centre, (upper + lower) / 2 + 58, wordmark('#fffaf2'), 0.9) +
    ring(
      rim,
      wide + 5,
      canvas.linear([
        [0, '#e9dfd2'],
        [1, '#ffffff'],
      ]),
    ) +
    ring(rim + 1, wide - 5, '#c9b69f')
  );
}

function steam(canvas: Canvas, y: number): string {
  // Transparent at both ends, so a wisp has no visible start where it meets the cup.
  const fade = canvas.linear([
    [0, '#ffffff', 0],
    [0.5, '#ffffff', 0.75],
    [1, '#ffffff', 0],
  ]);
  const wisp = path('M-8 0 C-52 -50 40 -88 -6 -170 C62 -96 -14 -56 18 0Z', fade);
  return (
    at(centre - 62, y, wisp, 0.85) + at(centre + 6, y, wisp, 1.15) + at(centre + 70, y, wisp, 0.8)
  );
}

function hotCup(canvas: Canvas, drink: Drink, vessel: Vessel, random: Random): string {
  // Smaller than the dark inner ring of paperCup, which has wide - 5, so a narrow strip of the
  // inside stays visible around the drink.
  const half = vessel.wide - 12;
  const color = topColor(drink);
  // Without foam the top takes a lighter shade of the drink itself.
  const cream = drink.foam ?? lighter(color, 0.25);
  const y = vessel.rim + 4;
  const top = canvas.radial(
    [
      [0, lighter(cream, 0.6)],
      [0.62, cream],
      [1, mix(cream, color, 0.8)],
    ],
    0.45,
    0.5,
    0.56,
  );
  return (
    paperCup(canvas, vessel) +
    ring(y, half, top) +
    (drink.dust ? dust(drink.dust, y, half * 0.66, random) : '') +
    (drink.crown ? crown(canvas, drink.crown, y - 6) : '')
  );
}

function coldCup(canvas: Canvas, drink: Drink, empty: Vessel, random: Random): string {
  // Makes a copy, so the shared vessel keeps its own surface. In a takeaway cup foam moves the
  // surface from 190 to 158, and all steps below use the new height.
  const vessel = drink.foam ? { ...empty, surface: empty.rim + 4 } : empty;
  const { rim, wide, foot } = vessel;
  // Where powder, crown and an open cup's straw rest: on the foam, 34 above the rim, or on the
  // drink.
  const peak = drink.foam ? rim - 34 : vessel.surface;
  // The emblem and wordmark appear only when nothing else competes for the wall, and never on the
  // glass. An empty list of slices or bits still counts as given.
  const bare = !(drink.slices || drink.bits || drink.streaks || drink.cup === 'glass');
  // The terms go from the middle of the drink to the wall, with the shading last so that it
  // darkens everything before it. They also use up the random numbers in this order, so swapping
  // two of them changes how later ones are scattered.
  const inside =
    liquid(canvas, drink, vessel) +
    clouds(canvas, drink, vessel, random) +
    (drink.ice ? ice(canvas, drink, vessel, random) : '') +
    (drink.slices ? slices(canvas, drink.slices, vessel) : '') +
    (drink.bits ? bits(canvas, drink.bits, vessel, random) : '') +
    (drink.streaks ? syrup(canvas, drink.streaks, vessel, random) : '') +
    (drink.toppings ? bed(canvas, drink.toppings, drink.depth ?? 4, vessel, random) : '') +
    (drink.foam ? foamBand(canvas, drink.foam, vessel, random) : '') +
    roundness(canvas, drink, vessel);
  const wall = canvas.linear(
    [
      [0, '#ffffff', 0.8],
      [0.12, '#ffffff', 0.3],
      [0.88, '#ffffff', 0.3],
      [1, '#ffffff', 0.75],
    ],
    0,
    0,
    1,
    0,
  );
  // The wall and the far rim lie behind the drink, and only the contents are clipped to its
  // outline. Surface, ice tips and crown may rise above it. Reflections, drops and lid follow, as
  // they belong to the near side. The straw is last so that it comes out of the lid, at the height
  // of the flat lid's top, 28 above the rim.
  return (
    path(
      body(vessel, rim, 5, foot),
      wall,
      'stroke="#8d7a68" stroke-opacity=".3" stroke-width="1.5"',
    ) +
    edge(rim, wide + 4, 'back') +
    canvas.clipped(body(vessel, vessel.surface), inside) +
    (drink.foam ? foamCap(canvas, drink.foam, vessel) : surface(canvas, drink, vessel)) +
    (drink.ice && !drink.foam ? floes(canvas, drink, vessel) : '') +
    (drink.dust ? dust(drink.dust, peak, wide * 0.62, random) : '') +
    (drink.crown ? crown(canvas, drink.crown, peak - 14) : '') +
    (bare
      ? at(centre, rim + 236, emblem('#ffffff'), 1.25) + at(centre, rim + 298, wordmark('#ffffff'))
      : '') +
    shine(canvas, vessel) +
    (drink.ice ? drops(canvas, vessel, random) : '') +
    (vessel.lid ? lid(canvas, vessel) : '') +
    (drink.straw ? straw(canvas, drink.straw, vessel.lid ? rim - 28 : peak) : '')
  );
}

/** A cup on a canvas of 750 × 750, without table or shadow. */
export function heldCup(canvas: Canvas, drink: Drink): string {
  // The key is the text of the whole object. When a recipe is passed on by cup, its tone and the
  // pieces beside it are part of the key too, so changing them changes the key.
  const random = chance(JSON.stringify(drink));
  // The wider type is needed because not all entries of vessels have a lid.
  const vessel: Vessel = vessels[drink.cup];
  return (
    (drink.cup === 'paper' ? hotCup : coldCup)(canvas, drink, vessel, random) +
    (drink.steam ? steam(canvas, vessel.rim - 4) : '')
  );
}

/** A cup standing on the table, without a background. */
export function cup(canvas: Canvas, drink: Drink): string {
  const cast = canvas.radial([
    [0, '#3a2413', 0.4],
    [0.5, '#3a2413', 0.18],
    [1, '#3a2413', 0],
  ]);
  const colored = canvas.radial([
    [0, lowColor(drink), 0.6],
    [1, lowColor(drink), 0],
  ]);
  // The shadows come first and lie to the right, away from the light. The tint of the lowest
  // layer, as if light fell through the drink, is left out for the paper cup. A narrow dark
  // shadow, 14 wider than the cup's bottom, fixes it to the table.
  return (
    oval(centre + 84, table + 8, 250, 30, cast) +
    (drink.cup === 'paper' ? '' : oval(centre + 130, table + 8, 130, 15, colored)) +
    oval(centre, table + 3, vessels[drink.cup].narrow + 14, 22, cast) +
    heldCup(canvas, drink)
  );
}

/** A plain background in one colour, lit from the upper left. */
export function studio(canvas: Canvas, tone: string, width = 750, height = 750): string {
  // The floor takes the lower 24 percent, from 570 in a height of 750, so the table line at 668
  // falls on it. It starts fully transparent, which avoids a hard edge against the wall.
  return (
    box(
      0,
      0,
      width,
      height,
      canvas.radial(
        [
          [0, lighter(tone, 0.82)],
          [0.55, lighter(tone, 0.35)],
          [1, tone],
        ],
        0.4,
        0.5,
        0.8,
      ),
    ) +
    box(
      0,
      height * 0.76,
      width,
      height * 0.24,
      canvas.linear([
        [0, darker(tone, 0.08), 0],
        [0.25, darker(tone, 0.08), 0.9],
        [1, lighter(tone, 0.5)],
      ]),
    )
  );
}

/**
 * Offset from the centre, height, scale and turn. The places alternate between left and right and
 * move steadily lower, so later and smaller pieces stand in front of earlier ones. Names beyond
 * the sixth are dropped.
 */
const besideSpots = [
  [-222, 676, 1.24, -8],
  [226, 682, 1.16, 10],
  [-290, 706, 0.8, 8],
  [292, 712, 0.74, -20],
  [-172, 724, 0.62, 24],
  [178, 726, 0.58, -8],
] as const;

const beside = (canvas: Canvas, names: readonly Piece[]) =>
  each(besideSpots.slice(0, names.length), ([x, y, scale, turn], i) => {
    const name = names[i];
    return name ? standing(canvas, name, centre + x, y, scale, turn) : '';
  });

/**
 * Each picture gets its own canvas. The shapes are built as an argument, so they have all been
 * made with this canvas before it puts the document together.
 */
export function drawDrink(recipe: Recipe): string {
  const canvas = new Canvas();
  return canvas.svg(
    750,
    750,
    studio(canvas, recipe.tone) + cup(canvas, recipe) + beside(canvas, recipe.beside ?? []),
  );
}
