import {
  at,
  box,
  type Canvas,
  chance,
  darker,
  each,
  lighter,
  line,
  mix,
  oval,
  path,
  times,
} from '../canvas';
import { around } from '../pieces';

/** Size of a card. Pages may cover the lower edge and parts of the right one. */
export const [wide, high] = [670, 420];

export type Place = readonly [x: number, y: number, scale?: number, turn?: number];

/** Repeats a drawing in several places. */
export const strewn = (draw: (...place: Place) => string, places: readonly Place[]) =>
  each(places, (place) => draw(...place));

/** A gradient from top to bottom. `lean` tilts it to the right. */
export const fade = (canvas: Canvas, from: string, to: string, lean = 0) =>
  canvas.linear(
    [
      [0, from],
      [1, to],
    ],
    0,
    0,
    lean,
    1,
  );

export const ground = (canvas: Canvas, from: string, to: string, lean: number, width = wide) =>
  box(0, 0, width, high, fade(canvas, from, to, lean));

export const glow = (canvas: Canvas, x: number, y: number, size: number, color: string, see = 1) =>
  oval(
    x,
    y,
    size,
    size,
    canvas.radial([
      [0, color, see],
      [0.4, color, see * 0.45],
      [1, color, 0],
    ]),
  );

/** Fill for paper with light shining through. */
const paper = (canvas: Canvas, color: string) =>
  canvas.linear(
    [
      [0, lighter(color, 0.35)],
      [0.5, color],
      [1, darker(color, 0.2)],
    ],
    0,
    0,
    1,
    1,
  );

// What a feast needs

/** Fill for satin ribbons, either straight and 60 wide or tied in a bow around 0, 0. */
export const satin = (canvas: Canvas, color: string, y2 = 0) =>
  canvas.linear(
    [
      [0, darker(color, 0.14)],
      [0.22, lighter(color, 0.5)],
      [0.5, color],
      [0.78, lighter(color, 0.35)],
      [1, darker(color, 0.2)],
    ],
    0,
    0,
    y2 ? 0 : 1,
    y2,
  );

export function bow(canvas: Canvas, color: string): string {
  const shine = canvas.linear(
    [
      [0, lighter(color, 0.4)],
      [0.35, color],
      [0.6, lighter(color, 0.55)],
      [1, darker(color, 0.3)],
    ],
    0,
    0,
    1,
    0.5,
  );
  const hollow = canvas.linear(
    [
      [0, mix(color, '#a4552c', 0.24)],
      [1, mix(color, '#a4552c', 0.62)],
    ],
    0,
    0,
    1,
    0,
  );
  const half =
    path('M0 6 C-20 44 -50 82 -92 112 L-58 110 L-50 140 C-14 100 8 52 12 8Z', shine) +
    path('M0 0 C-34 -74 -128 -100 -146 -46 C-158 6 -76 38 0 8Z', shine) +
    path('M-12 -2 C-44 -34 -112 -58 -122 -34 C-126 -8 -66 14 -12 4Z', hollow) +
    line('M-20 -26 C-54 -68 -108 -80 -130 -54', lighter(color, 0.75), 2.5, 'opacity=".8"');
  return canvas.lifted(
    half +
      `<g transform="scale(-1 1)">${half}</g>` +
      box(-21, -20, 42, 42, shine, 14) +
      line('M-8 -12 Q-12 2 -7 14 M7 -12 Q11 2 8 14', darker(color, 0.3), 2, 'opacity=".5"'),
    7,
  );
}

export function balloon(canvas: Canvas, color: string): string {
  const skin = canvas.radial(
    [
      [0, lighter(color, 0.65)],
      [0.3, lighter(color, 0.16)],
      [0.75, color],
      [1, darker(color, 0.24)],
    ],
    0.34,
    0.28,
    0.8,
  );
  return (
    path('M-7 64 L0 52 L7 64Z', darker(color, 0.2)) +
    path(
      'M0 -60 C32 -60 50 -36 48 -6 C46 24 20 50 0 57 C-20 50 -46 24 -48 -6 C-50 -36 -32 -60 0 -60Z',
      skin,
    ) +
    oval(-20, -32, 7, 14, '#ffffff', 'opacity=".75" transform="rotate(32 -20 -32)"') +
    path('M34 18 C28 34 16 44 6 49 C20 38 28 28 34 18Z', '#ffffff', 'opacity=".4"')
  );
}

export function pennants(
  canvas: Canvas,
  [x1, y1, x2, y2]: readonly [number, number, number, number],
  sag: number,
  colors: readonly string[],
): string {
  const count = Math.round((x2 - x1) / 52);
  const curve = (part: number) => y1 + (y2 - y1) * part + sag * 4 * part * (1 - part);
  const flags = times(count, (i) => {
    const part = (i + 0.5) / count;
    const lean = (Math.atan2(curve(part + 0.05) - curve(part - 0.05), (x2 - x1) / 10) * 180) / 3.14;
    const color = colors[i % colors.length] ?? '#ffffff';
    return at(
      x1 + (x2 - x1) * part,
      curve(part),
      path('M-19 0 H19 L0 44Z', paper(canvas, color)),
      1,
      lean,
    );
  });
  const middle = [(x1 + x2) / 2, (y1 + y2) / 2 + sag * 2];
  return canvas.lifted(flags + line(`M${x1} ${y1} Q${middle} ${x2} ${y2}`, '#ffffff', 2.5), 5);
}

/** Scatters confetti over the card, except on the logo at the upper left. */
export function confetti(canvas: Canvas, colors: readonly string[], count = 60): string {
  const random = chance(colors.join());
  const bits = colors.flatMap((color) => [
    canvas.stamp(box(-4, -8, 8, 16, color, 2)),
    canvas.stamp(oval(0, 0, 5, 5, color)),
    canvas.stamp(line('M-10 4 Q-5 -8 0 0 T10 -4', color, 3.5)),
  ]);
  return times(count, (i) => {
    const [x, y] = [random(0, wide), random(0, high)];
    const place = [random(0.6, 1.2), random(0, 180)] as const;
    return x < 290 && y < 120 ? '' : (bits[i % bits.length]?.(x, y, ...place) ?? '');
  });
}

export const heart =
  'M0 40 C-62 2 -54 -44 -26 -44 C-10 -44 0 -32 0 -22 C0 -32 10 -44 26 -44 C54 -44 62 2 0 40Z';

export function rays(canvas: Canvas, x: number, y: number): string {
  const ray = canvas.stamp(path('M0 0 L-34 -620 H34Z', '#ffffff', 'opacity=".16"'));
  return times(14, (i) => ray(x, y, 1, i * 25.7));
}

export const sparkle = (x: number, y: number, size: number, color = '#ffffff') =>
  at(x, y, path('M0 -10 Q1 -1 10 0 Q1 1 0 10 Q-1 1 -10 0 Q-1 -1 0 -10Z', color), size / 10);

// What grows

/** A flower with many petals, about 100 wide. */
export function bloom(canvas: Canvas, color: string) {
  const rings = [
    [50, 9, 0],
    [38, 8, 24],
    [27, 7, 8],
    [17, 5, 30],
    [9, 3, 0],
  ] as const;
  return canvas.stamp(
    each(rings, ([size, count, turn], i) => {
      const deep = darker(color, 0.06 + i * 0.05);
      const petal = canvas.linear([
        [0, lighter(color, 0.62 - i * 0.09)],
        [0.55, color],
        [1, deep],
      ]);
      const edge = `stroke="${darker(color, 0.16)}" stroke-width=".8" stroke-opacity=".5"`;
      const shape = `M0 ${size * 0.1} C${-size * 0.62} ${-size * 0.3} ${-size * 0.5} ${-size} ${-size * 0.12} ${-size * 0.96} Q0 ${-size * 0.9} ${size * 0.12} ${-size * 0.96} C${size * 0.5} ${-size} ${size * 0.62} ${-size * 0.3} 0 ${size * 0.1}Z`;
      return around(count, path(shape, petal, edge), turn);
    }),
  );
}

export const ginkgo = (canvas: Canvas, color: string) =>
  canvas.stamp(
    line('M0 18 Q4 42 -6 62', darker(color, 0.2), 4) +
      path(
        'M0 20 C-18 8 -44 4 -56 -12 C-50 -36 -26 -48 -4 -44 L0 -26 L5 -44 C28 -48 50 -34 56 -12 C44 4 18 8 0 20Z',
        canvas.radial(
          [
            [0, darker(color, 0.14)],
            [0.6, color],
            [1, lighter(color, 0.4)],
          ],
          0.5,
          1,
          1,
        ),
      ) +
      each([-60, -40, -20, 20, 40, 60], (turn) =>
        at(0, 18, line('M0 0 V-54', lighter(color, 0.6), 1, 'opacity=".6"'), 1, turn),
      ),
  );

// What lies far away

export const cloud = (x: number, y: number, size: number, see = 0.9) =>
  at(
    x,
    y,
    path(
      'M-90 20 A26 26 0 0 1 -64 -16 A40 40 0 0 1 8 -32 A32 32 0 0 1 62 -12 A20 20 0 0 1 84 20Z',
      '#ffffff',
      `opacity="${see}"`,
    ),
    size,
  );

/** Outline of hills or waves, closed along the lower edge of the card. */
export const ridge = (heights: readonly number[]) => {
  const step = wide / (heights.length - 1);
  const tops = heights.slice(1).map((y, i) => {
    const [x, before] = [i * step, heights[i] ?? y];
    return `C${x + step / 2} ${before} ${x + step / 2} ${y} ${x + step} ${y}`;
  });
  return `M0 ${heights[0]} ${tops.join(' ')} V${high + 20} H0Z`;
};

export function stars(seed: string, count: number, color: string, depth = high): string {
  const random = chance(seed);
  return times(count, () => {
    const size = random(0.7, 2.3);
    return oval(
      random(0, wide),
      random(0, depth),
      size,
      size,
      color,
      `opacity="${random(0.4, 1).toFixed(2)}"`,
    );
  });
}
