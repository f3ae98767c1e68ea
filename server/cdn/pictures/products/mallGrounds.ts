/*
 * Paints the backgrounds behind advertised products in three moods: daylight, a festive red and an
 * evening room. Each painter has the same signature and returns markup that fills the given width
 * and height, with a disc of light where the sun says. The exported record pairs each with text
 * colours that suit it, so a caller picks both with one name.
 */
import { box, type Canvas, chance, darker, each, lighter, line, oval, path, times } from './canvas';
import { studio } from './drinks';

/** Centre and radius of the light behind the products. */
export type Sun = readonly [x: number, y: number, radius: number];

/**
 * The same parameters for each painter let callers swap one for another without knowing which they
 * have.
 */
type Ground = (canvas: Canvas, tone: string, width: number, height: number, sun: Sun) => string;

/** A disc whose radius is `part` times that of the light. */
const disc = ([x, y, radius]: Sun, part: number, fill: string) =>
  oval(x, y, radius * part, radius * part, fill);

/**
 * Like disc, but an outline only; the stroke width stays the same whatever the radius.
 */
const ring = ([x, y, radius]: Sun, part: number, color: string, width = 2) =>
  oval(
    x,
    y,
    radius * part,
    radius * part,
    'none',
    `stroke="${color}" stroke-width="${width}" opacity=".6"`,
  );

const day: Ground = (canvas, tone, width, height, sun) =>
  studio(canvas, tone, width, height) +
  disc(
    sun,
    1,
    canvas.linear([
      [0, lighter(tone, 0.85)],
      [1, lighter(tone, 0.2)],
    ]),
  ) +
  ring(sun, 0.82, '#ffffff');

const gold = '#f3c77c';

/** Golden waves on red below a moon, as on festive paper. */
const feast: Ground = (canvas, tone, width, height, sun) => {
  // The width is part of the text given to chance, so pictures of different widths start from
  // different text.
  const random = chance(`feast ${width}`);
  const size = 34;
  // The filled circle lies under the rings so that each wave hides those behind it; with rings
  // alone the rows would show through one another.
  const wave = canvas.stamp(
    oval(0, 0, size, size, darker(tone, 0.1)) +
      each([1, 0.74, 0.48, 0.22], (part) => ring([0, 0, size], part, gold, 1.6)),
  );
  const paper = canvas.linear(
    [
      [0, lighter(tone, 0.12)],
      [1, darker(tone, 0.22)],
    ],
    0,
    0,
    0.4,
    1,
  );
  const moon = canvas.linear([
    [0, '#fff1d2'],
    [1, gold],
  ]);
  // Waves come last and cover the foot of the moon and any low specks. Rows step down by half a
  // size, from 44.2 above the lower edge to 6.8 below it, and every other row shifts by one
  // radius. For a width of 702 a row has 11 + 2 = 13 waves, from x -34 to 782 at the widest, so
  // both sides are covered.
  return (
    box(0, 0, width, height, paper) +
    times(26, () => {
      // Drawn once and used for both radii, which keeps the speck round.
      const spot = random(1.2, 3);
      return oval(random(0, width), random(0, height * 0.8), spot, spot, gold, 'opacity=".55"');
    }) +
    disc(sun, 1, moon) +
    ring(sun, 1.12, gold) +
    times(4, (row) =>
      times(Math.ceil(width / size / 2) + 2, (i) =>
        wave((i * 2 + (row % 2) - 1) * size, height + (row * 0.5 - 1.3) * size),
      ),
    )
  );
};

const evening: Ground = (canvas, tone, width, height, sun) => {
  const random = chance(`evening ${width}`);
  // The top of the floor, at four fifths of the height. Stars stop at 0.66, so they stay in the
  // sky.
  const floor = height * 0.8;
  const sky = canvas.linear([
    [0, darker(tone, 0.25)],
    [1, lighter(tone, 0.18)],
  ]);
  const glow = canvas.radial([
    [0, '#ffe9bd', 0.6],
    [1, '#ffe9bd', 0],
  ]);
  const moon = canvas.linear([
    [0, '#fff6df'],
    [1, '#f6d698'],
  ]);
  // The glow is wider than the moon and goes beneath it, leaving a soft rim. The floor follows, so
  // it would cover a moon that hangs low.
  return (
    box(0, 0, width, height, sky) +
    times(40, () =>
      oval(random(0, width), random(0, height * 0.66), 1.6, 1.6, '#fff3d8', 'opacity=".6"'),
    ) +
    disc(sun, 1.3, glow) +
    disc(sun, 1, moon) +
    path(`M0 ${floor} H${width} V${height} H0Z`, lighter(tone, 0.3)) +
    line(`M0 ${floor} H${width}`, lighter(tone, 0.5), 2)
  );
};

/** Backgrounds, each with matching text colours. */
export const grounds = {
  day: { draw: day, ink: '#4a3424', quiet: '#7a5f4a', tag: '#343434', onTag: '#ffffff' },
  feast: { draw: feast, ink: '#fff3dc', quiet: '#fbdcab', tag: '#f7d79a', onTag: '#9c2a28' },
  evening: { draw: evening, ink: '#fff3dc', quiet: '#f2dfc2', tag: '#f7d79a', onTag: '#343c5c' },
};
