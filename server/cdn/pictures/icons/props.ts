/*
 * Holds the palette and the reusable figures from which the illustrations are composed. A figure
 * is a function that takes a canvas and returns SVG text in its own small coordinates, with y
 * growing downwards, so standing figures have negative heights. The still function places several
 * figures, staged scales them to the picture size, and things, scene and postcard wrap the result
 * in a picture with or without a background. Gradients are requested from the canvas of the
 * picture being drawn, which is why figures are functions and not finished strings.
 */
import { emblem } from '../products/brand';
import { at, box, type Canvas, darker, each, lighter, line, oval, path } from '../products/canvas';
import { type Draw, picture, rounded } from './kit';
import { mark } from './lucide';

/** Colours of the drawings that are more than line icons. */
export const paint = {
  white: '#FFFFFF',
  cream: '#FBF5EE',
  sand: '#F1E5D7',
  wheat: '#E6D0B4',
  gold: '#DBA871',
  amber: '#C48A55',
  bark: '#7B5138',
  leaf: '#BCD2AB',
  moss: '#8FB085',
  rose: '#EDBBA8',
  sky: '#D6E3E4',
} as const;

/** A drawing about 120 high. It stands on the point 0, 0 or floats around it. */
export type Prop = (canvas: Canvas) => string;

/**
 * Gives a fill that goes from a lighter tint to the colour itself. It needs the canvas of the
 * current picture, so call it while drawing and do not keep the result for another picture.
 */
const shade = (canvas: Canvas, color: string) =>
  canvas.linear([
    [0, lighter(color, 0.28)],
    [1, color],
  ]);

/**
 * Returns finished SVG text, not a Prop, so callers put it straight into at. The evenodd rule
 * leaves holes where parts of the outline lie inside one another.
 */
export const leaves = (color: string) => emblem(color, 'fill-rule="evenodd"');

type Mood = 'happy' | 'sad' | 'asleep';

/**
 * Each mouth is one curve. As y grows downwards, a control point at 13 below ends at 6 bends into
 * a smile, and one at 4 above ends at 10 into a frown.
 */
const mouths = {
  happy: 'M-6 6 Q0 13 6 6',
  sad: 'M-5 10 Q0 4 5 10',
  asleep: 'M-3 8 Q0 10 3 8',
};

/**
 * Drawn around the point midway between the eyes, so the caller chooses where the face sits. A new
 * mood needs a row in mouths; without a branch here it gets open eyes.
 */
function face(mood: Mood): string {
  const eyes =
    mood === 'asleep'
      ? line('M-16 0 Q-12 4 -8 0 M8 0 Q12 4 16 0', paint.bark, 2.4)
      : oval(-12, 0, 2.6, 3.2, paint.bark) + oval(12, 0, 2.6, 3.2, paint.bark);
  const cheeks = oval(-19, 7, 4, 2.6, paint.rose) + oval(19, 7, 4, 2.6, paint.rose);
  return cheeks + eyes + line(mouths[mood], paint.bark, 2.4);
}

/** A takeaway cup with pearls. With a mood, it has a face instead of the logo. */
export const cup =
  (tea: string = paint.gold, mood?: Mood): Prop =>
  (canvas) => {
    // The outline is used twice, as the white cup and as the clip for the drink, so the tea
    // follows the slanted sides when the shape is changed.
    const body = 'M-36 -92 H36 L28 -8 Q27 0 19 0 H-19 Q-27 0 -28 -8Z';
    // The box is 80 wide, more than the cup, and relies on the clip to cut it to shape. The wave
    // along its top is a lighter tint of the same tea, and the pearls lie in two rows near the
    // bottom.
    const drink =
      box(-40, -74, 80, 80, shade(canvas, tea)) +
      path('M-40 -74 Q-20 -82 0 -74 T40 -74 V-66 H-40Z', lighter(tea, 0.35)) +
      each(
        [
          [-19, -7],
          [-7, -5],
          [6, -7],
          [18, -5],
          [-13, -17],
          [0, -16],
          [13, -17],
        ] as const,
        ([x, y]) => oval(x, y, 5, 5, paint.bark),
      );
    // The face or the logo goes on the same spot of the cup, never both.
    const front = mood
      ? at(0, -48, face(mood))
      : oval(0, -46, 17, 17, paint.white) + at(0, -46, leaves(paint.gold), 0.34);
    // Later parts cover earlier ones. The straw comes first so that the lid, drawn near the end,
    // hides its lower end at y -100.
    return (
      line('M4 -100 L12 -134 L25 -138', paint.moss, 6) +
      path(body, paint.white) +
      canvas.clipped(body, drink) +
      path('M-30 -88 L-24 -12', 'none', 'stroke="#FFF" stroke-width="4" stroke-opacity=".45"') +
      box(-41, -102, 82, 12, paint.wheat, 6) +
      front
    );
  };

/**
 * The handle is drawn before the body, which hides its ends. The drink is an ellipse slightly
 * smaller than the rim, 37 against 44, so a ring of the rim stays visible.
 */
export const mug: Prop = (canvas) =>
  line('M-12 -84 Q-20 -94 -12 -104 T-12 -122 M10 -84 Q2 -94 10 -104 T10 -122', paint.wheat, 4) +
  line('M38 -56 Q62 -58 56 -38 Q50 -24 30 -24', paint.wheat, 7) +
  oval(0, -4, 62, 8, paint.wheat) +
  path('M-44 -70 H44 Q44 -10 12 -8 H-12 Q-44 -10 -44 -70Z', shade(canvas, paint.sand)) +
  oval(0, -70, 44, 8, paint.wheat) +
  oval(0, -69, 37, 5.6, paint.amber) +
  at(0, -40, leaves(paint.gold), 0.4);

export const bag: Prop = (canvas) =>
  line('M-18 -92 V-104 Q-18 -120 0 -120 T18 -104 V-92', paint.amber, 5) +
  path('M-42 -94 H42 L46 -6 Q46 0 40 0 H-40 Q-46 0 -46 -6Z', shade(canvas, paint.wheat)) +
  path('M-42 -94 H42 L43 -82 H-43Z', paint.gold, 'fill-opacity=".5"') +
  at(0, -44, leaves(paint.white), 0.62);

/**
 * The two arcs of radius 8 span 16 units and bend inwards, cutting half circles into the upper and
 * lower edges between x 16 and 32. The dotted tear line at x 24 runs between their middles, so
 * move all three together.
 */
export const ticket =
  (color: string = paint.gold): Prop =>
  (canvas) =>
    path(
      'M-66 -62 Q-66 -70 -58 -70 H16 A8 8 0 0 0 32 -70 H58 Q66 -70 66 -62 V-8 Q66 0 58 0 H32 A8 8 0 0 0 16 0 H-58 Q-66 0 -66 -8Z',
      shade(canvas, color),
    ) +
    line('M24 -56 V-12', paint.white, 2.4, 'stroke-dasharray="1 7"') +
    at(-24, -35, leaves(paint.white), 0.62) +
    line('M40 -42 H52 M40 -28 H52', paint.white, 4);

/**
 * The pale shine repeats the card's corner of 10 at the upper right. With another corner radius on
 * the box it would stick out there.
 */
export const card =
  (color: string = paint.gold): Prop =>
  (canvas) =>
    box(-66, -84, 132, 84, shade(canvas, color), 10) +
    path('M20 -84 C0 -50 30 -30 66 -34 V-74 Q66 -84 56 -84Z', paint.white, 'fill-opacity=".22"') +
    at(-36, -54, leaves(paint.white), 0.5) +
    line('M-50 -16 H-10 M38 -16 H50', paint.white, 5, 'stroke-opacity=".8"');

/**
 * The lower edge zigzags between -9 and -2 to look torn. The paper has its own gradient from white
 * to sand, since shade would only lighten a single colour.
 */
export const receipt: Prop = (canvas) =>
  path(
    'M-40 -118 Q-40 -124 -34 -124 H34 Q40 -124 40 -118 V-2 L30 -9 L20 -2 L10 -9 L0 -2 L-10 -9 L-20 -2 L-30 -9 L-40 -2Z',
    canvas.linear([
      [0, paint.white],
      [1, paint.sand],
    ]),
  ) +
  at(0, -98, leaves(paint.gold), 0.4) +
  line('M-24 -70 H24 M-24 -54 H24 M-24 -38 H4 M16 -38 H24', paint.wheat, 5);

/**
 * Left edges of the awning's strips. Each strip is 24 wide, so the five cover -60 to 60 without a
 * gap; a changed width needs new steps here.
 */
const awning = [-60, -36, -12, 12, 36] as const;

/**
 * Even strips are gold and odd ones white, so both outer strips are gold. They are drawn after the
 * walls and overhang them by 6 on each side.
 */
export const shop: Prop = (canvas) =>
  box(-54, -84, 108, 84, shade(canvas, paint.sand), 4) +
  box(-42, -48, 44, 30, paint.sky, 4) +
  box(12, -52, 30, 52, paint.gold, 4) +
  oval(35, -26, 2.4, 2.4, paint.white) +
  each(awning, (x, i) =>
    path(`M${x} -108 H${x + 24} V-80 A12 12 0 0 1 ${x} -80Z`, i % 2 ? paint.white : paint.gold),
  ) +
  box(-60, -114, 120, 10, paint.amber, 5);

/**
 * Both wheels have radius 14 and their centres at -14, so they touch the ground line at 0. The
 * body follows them and covers their upper parts.
 */
export const scooter: Prop = (canvas) =>
  oval(-42, -14, 14, 14, paint.bark) +
  oval(-42, -14, 6, 6, paint.sand) +
  oval(44, -14, 14, 14, paint.bark) +
  oval(44, -14, 6, 6, paint.sand) +
  line('M30 -84 H42 M34 -84 L46 -30', paint.bark, 5) +
  path(
    'M-60 -26 Q-60 -50 -36 -50 H-8 Q2 -50 4 -38 L6 -28 H22 L30 -66 H40 L48 -30 Q34 -30 28 -14 H-26 Q-28 -30 -44 -30Z',
    shade(canvas, paint.moss),
  ) +
  box(-40, -58, 40, 8, paint.bark, 4) +
  box(-64, -100, 50, 42, shade(canvas, paint.gold), 6) +
  at(-39, -78, leaves(paint.white), 0.42);

/** A phone. `inside` is drawn around the middle of its screen. */
export const phone =
  (inside: string): Prop =>
  (canvas) =>
    box(-37, -130, 74, 130, paint.bark, 12) +
    box(-32, -124, 64, 118, shade(canvas, paint.sand), 8) +
    box(-9, -121, 18, 4, paint.bark, 2) +
    at(0, -64, inside);

/**
 * Floats around the middle of the glass instead of standing on the ground line. The handle starts
 * at 20, 20, under the ring that is drawn over it, so no gap shows. No gradient is used, hence no
 * canvas.
 */
export const lens: Prop = () =>
  line('M20 20 L40 40', paint.amber, 11) +
  oval(0, 0, 27, 27, paint.sky, `fill-opacity=".7" stroke="${paint.gold}" stroke-width="8"`) +
  line('M-14 -8 Q-10 -15 -2 -16', paint.white, 4);

/**
 * Floats around its centre, so a caller must give a height to lift it off the floor. Both hands
 * are one line bent at the centre.
 */
export const clock: Prop = (canvas) =>
  oval(0, 0, 32, 32, shade(canvas, paint.gold)) +
  oval(0, 0, 24, 24, paint.white) +
  line('M0 -14 V0 L10 6', paint.bark, 4.6);

/**
 * The upright ribbon is drawn last so that it crosses both the box and the lid. The lid is 6 wider
 * on each side and a little darker.
 */
export const gift: Prop = (canvas) =>
  line('M0 -74 C-30 -104 -44 -70 0 -74 C44 -70 30 -104 0 -74', paint.amber, 6) +
  box(-42, -56, 84, 56, shade(canvas, paint.rose), 5) +
  box(-48, -74, 96, 20, darker(paint.rose, 0.06), 5) +
  box(-8, -74, 16, 74, paint.gold);

export const parcel: Prop = (canvas) =>
  box(-48, -72, 96, 72, shade(canvas, paint.wheat), 5) +
  path('M-48 -67 Q-48 -72 -43 -72 H43 Q48 -72 48 -67 V-54 H-48Z', paint.gold) +
  box(-9, -72, 18, 28, paint.sand) +
  at(26, -20, leaves(paint.white), 0.34);

/**
 * Upper left corners of the closed doors in a grid of two columns and three rows, 42 apart across
 * and 38 down. The place 0, -74 is left out on purpose: the open compartment with the cup is drawn
 * there.
 */
const doors = [
  [-42, -112],
  [0, -112],
  [-42, -74],
  [-42, -36],
  [0, -36],
] as const;

/** Locker for finished drinks, with one door open. */
export const cupboard: Prop = (canvas) =>
  box(-50, -122, 100, 122, shade(canvas, paint.wheat), 8) +
  each(
    doors,
    ([x, y]) =>
      box(x + 2, y + 2, 38, 34, paint.sand, 4) + oval(x + 34, y + 19, 2.4, 2.4, paint.gold),
  ) +
  box(2, -72, 38, 34, paint.bark, 4) +
  at(20, -40, cup()(canvas), 0.22) +
  path('M40 -72 L62 -80 V-32 L40 -38Z', paint.gold);

/**
 * The green sheet comes first and shows only above the wallet, from -86 to -72. The clasp reaches
 * 4 units past the right edge.
 */
export const wallet: Prop = (canvas) =>
  box(-44, -86, 84, 50, shade(canvas, paint.moss), 6) +
  box(-54, -72, 108, 72, shade(canvas, paint.gold), 12) +
  box(14, -48, 44, 26, paint.amber, 13) +
  oval(28, -35, 5, 5, paint.white);

export const cloud: Prop = (canvas) =>
  path(
    'M-50 0 A26 26 0 0 1 -46 -50 A36 36 0 0 1 22 -62 A30 30 0 0 1 52 0Z',
    canvas.linear([
      [0, paint.white],
      [1, paint.sky],
    ]),
  );

/**
 * The tip is the point 0, 0, so placing the pin at a position makes it point exactly there at any
 * scale.
 */
export const pin: Prop = (canvas) =>
  path(
    'M0 0 C-14 -24 -34 -38 -34 -62 A34 34 0 0 1 34 -62 C34 -38 14 -24 0 0Z',
    shade(canvas, paint.gold),
  ) +
  oval(0, -62, 20, 20, paint.white) +
  at(0, -61, leaves(paint.gold), 0.4);

/** A marker for all maps, whose tip is at the middle of the lower edge. */
export const mapMark = picture(78, 86, (canvas) => at(39, 84, pin(canvas), 0.84));

/**
 * The pale panel uses the same fold points as the outline, x -22 and 20 to 22, so the middle third
 * looks folded. Move these points in both paths.
 */
export const map: Prop = (canvas) =>
  path(
    'M-70 -10 L-62 -62 L-22 -50 L20 -64 L62 -52 L70 0 L22 -12 L-22 2Z',
    shade(canvas, paint.leaf),
  ) +
  path('M-22 2 L-22 -50 L20 -64 L22 -12Z', paint.white, 'fill-opacity=".35"') +
  line('M-52 -24 Q-20 -40 4 -22 T56 -26', paint.white, 5, 'stroke-dasharray="1 9"');

/** A small line icon on a disc. */
export const sign =
  (name: string, color: string = paint.gold): Prop =>
  (canvas) =>
    oval(0, 0, 26, 26, paint.white) +
    oval(0, 0, 22, 22, shade(canvas, color)) +
    mark(name, 0, 0, 26, { color: paint.white, stroke: 2.4 });

interface Person {
  skin: string;
  hair: string;
  coat: string;
  /**
   * Adds hair down to the shoulders, drawn behind the figure; it is off when left out.
   */
  long?: boolean;
}

/**
 * Layers run from back to front: long hair, coat, neck, head, fringe, eyes and mouth. Long hair
 * must stay first or it would cover the face. The neck is a darker skin tone, which sets it off
 * from the head.
 */
const person =
  ({ skin, hair, coat, long = false }: Person): Prop =>
  (canvas) =>
    (long ? path('M-32 -78 A32 34 0 0 1 32 -78 V-34 H-32Z', hair) : '') +
    path('M-50 0 Q-50 -38 -14 -38 H14 Q50 -38 50 0Z', shade(canvas, coat)) +
    path('M-11 -50 H11 V-36 Q0 -24 -11 -36Z', darker(skin, 0.08)) +
    oval(0, -70, 25, 28, skin) +
    path('M-27 -70 Q-30 -104 2 -104 Q32 -102 27 -70 Q22 -88 8 -90 Q-14 -92 -27 -70Z', hair) +
    oval(-9, -67, 2.2, 2.8, paint.bark) +
    oval(9, -67, 2.2, 2.8, paint.bark) +
    line('M-6 -56 Q0 -51 6 -56', paint.bark, 2.2);

export const guest = person({ skin: '#F3CDB2', hair: '#5B3D2E', coat: paint.moss });
export const lady = person({ skin: '#F6D6BF', hair: '#7B4A32', coat: paint.rose, long: true });
export const clerk = person({ skin: '#F3CDB2', hair: '#4A3228', coat: paint.gold });

/**
 * The default corner of half the size gives a round portrait. The figure's base lies 2 percent
 * below the lower edge, so no gap opens under the coat: at size 120 the scale is 1, the base is at
 * 122.4 and the hair starts near 18.
 */
export const portrait = (
  size: number,
  who: Prop,
  ground: string = paint.wheat,
  corner = size / 2,
) =>
  picture(size, size, (canvas) =>
    canvas.clipped(
      rounded(size, size, corner),
      box(0, 0, size, size, ground) + at(size / 2, size * 1.02, who(canvas), size / 120),
    ),
  );

/**
 * The scale grows with the size, so the emblem keeps its proportion in the disc; it is 1 at size
 * 102. The factor 1.03 sets it slightly below the middle.
 */
export const seal = (size: number) =>
  picture(size, size, () => {
    const middle = size / 2;
    return (
      oval(middle, middle, middle, middle, paint.gold) +
      at(middle, middle * 1.03, leaves(paint.white), size / 102)
    );
  });

/**
 * Centred on 0, 0, unlike the standing figures. The outline keeps the plain colour while the fill
 * is its gradient.
 */
export const star =
  (color: string = paint.gold): Prop =>
  (canvas) =>
    mark('star', 0, 0, 60, { color, fill: shade(canvas, color), stroke: 1.2 });

/**
 * Each row is x, y and turn of a leaf. The leaf path starts at 0, 0 and points up, so it turns
 * about its joint with the stem. Scale 1 is written out because the turn comes after it.
 */
export const sprig: Prop = () =>
  line('M0 0 Q6 -30 0 -60', paint.moss, 3) +
  each(
    [
      [0, -58, 0],
      [2, -40, 52],
      [2, -40, -50],
      [3, -20, 62],
      [3, -20, -58],
    ] as const,
    ([x, y, turn]) =>
      at(x, y, path('M0 0 C-12 -10 -10 -24 0 -32 C10 -24 12 -10 0 0Z', paint.leaf), 1, turn),
  );

/**
 * Scale and turn may be left out; still then hands on undefined, as if the arguments had not been
 * given. In a list of these, later entries lie in front.
 */
export type Placed = readonly [prop: Prop, x: number, y: number, scale?: number, turn?: number];

/** Places drawings on a stage 240 wide and 200 high. The point 0, 0 is the middle of its floor. */
export const still = (canvas: Canvas, items: readonly Placed[]) =>
  each(items, ([prop, x, y, scale, turn]) => at(x, y, prop(canvas), scale, turn));

/**
 * The smaller ratio wins, so the whole stage fits. For 560 by 316 the ratios are 2.33 and 1.58;
 * the scale is 1.58 and the floor lies at about y 281, with x 280 as its middle. The 22 stage
 * units below the floor leave room for shadows, and spare height stays above the drawing.
 */
const staged = (width: number, height: number, content: string) => {
  const scale = Math.min(width / 240, height / 200);
  return at(width / 2, height - 22 * scale, content, scale);
};

/** Drawings without a background. */
export const things = (width: number, height: number, items: readonly Placed[]): Draw =>
  picture(width, height, (canvas) => staged(width, height, still(canvas, items)));

/** A quiet illustration for an empty page or a message. */
export const scene = (
  width: number,
  height: number,
  items: readonly Placed[],
  tone: string = paint.sand,
): Draw =>
  picture(width, height, (canvas) => {
    const light = canvas.linear([
      [0, tone, 0.9],
      [1, tone, 0.15],
    ]);
    // The backdrop is written in stage units, with its large oval resting on the floor line at 0.
    // It therefore scales together with the figures.
    const air =
      oval(0, -84, 92, 84, light) +
      oval(0, 2, 96, 9, tone) +
      oval(-92, -118, 5, 5, tone) +
      oval(98, -128, 7, 7, tone) +
      oval(104, -60, 4, 4, paint.wheat);
    // The backdrop is joined first, so the figures stand in front of it.
    return staged(width, height, air + still(canvas, items));
  });

/** The picture of a shared link: drawings on a filled background. */
export const postcard = (
  width: number,
  height: number,
  items: readonly Placed[],
  tone: string = paint.wheat,
): Draw =>
  picture(width, height, (canvas) => {
    const wall = canvas.linear([
      [0, paint.cream],
      [1, tone],
    ]);
    const [x, y] = [width / 2, height / 2];
    // The curve starts and ends at 82 percent of the height and is pulled towards 74 percent. At
    // 500 by 400 the ends are at y 328 and the middle rises to 312.
    const floor = `M0 ${height * 0.82} Q${x} ${height * 0.74} ${width} ${height * 0.82} V${height} H0Z`;
    // The stage gets 94 percent of the height, which lifts its floor. At 500 by 400 the figures
    // stand near y 335, on the pale ground and not on its horizon.
    return (
      box(0, 0, width, height, wall) +
      at(width * 0.9, height * 0.16, leaves('#FFFFFF88'), height / 130) +
      oval(x, y, height * 0.38, height * 0.38, paint.white, 'fill-opacity=".55"') +
      path(floor, paint.white, 'fill-opacity=".6"') +
      staged(width, height * 0.94, still(canvas, items))
    );
  });
