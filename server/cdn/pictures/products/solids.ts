import { box, type Canvas, darker, lighter, line, mix, oval, path, times } from './canvas';

/** Fill that makes an upright object look round, lit from the left. */
export const rounded = (canvas: Canvas, color: string) =>
  canvas.linear(
    [
      [0, darker(color, 0.26)],
      [0.15, lighter(color, 0.08)],
      [0.36, lighter(color, 0.5)],
      [0.58, color],
      [0.82, darker(color, 0.16)],
      [1, darker(color, 0.34)],
    ],
    0,
    0,
    1,
    0,
  );

export const shadow = (canvas: Canvas, x: number, y: number, half: number) =>
  oval(
    x + half * 0.2,
    y,
    half * 1.35,
    half * 0.2,
    canvas.radial([
      [0, '#3a2413', 0.5],
      [0.55, '#3a2413', 0.22],
      [1, '#3a2413', 0],
    ]),
  );

interface Round {
  x: number;
  top: number;
  bottom: number;
  /** Half the width at the top; `narrow` is that at the bottom. */
  wide: number;
  narrow?: number;
  color: string;
}

const tilt = 0.15;

/** An upright cylinder or cone, seen from slightly above. */
export function drum(canvas: Canvas, { x, top, bottom, wide, narrow = wide, color }: Round) {
  return (
    path(
      `M${x - wide} ${top} L${x - narrow} ${bottom} A${narrow} ${narrow * tilt} 0 0 0 ${x + narrow} ${bottom} L${x + wide} ${top}Z`,
      rounded(canvas, color),
    ) +
    oval(
      x,
      top,
      wide,
      wide * tilt,
      canvas.linear([
        [0, lighter(color, 0.12)],
        [1, lighter(color, 0.5)],
      ]),
    )
  );
}

/** A bowl, or a cup without a handle, that narrows towards its foot. */
export function bowl(
  canvas: Canvas,
  { x, top, bottom, wide, narrow = wide * 0.44, color }: Round,
  tea?: string,
) {
  const height = bottom - top;
  const wall = `M${x - wide} ${top} C${x - wide * 0.98} ${top + height * 0.55} ${x - narrow * 1.5} ${bottom - height * 0.08} ${x - narrow} ${bottom - height * 0.07} V${bottom} A${narrow} ${narrow * tilt} 0 0 0 ${x + narrow} ${bottom} V${bottom - height * 0.07} C${x + narrow * 1.5} ${bottom - height * 0.08} ${x + wide * 0.98} ${top + height * 0.55} ${x + wide} ${top}Z`;
  const hollow = canvas.linear([
    [0, darker(color, 0.2)],
    [1, lighter(color, 0.5)],
  ]);
  return (
    path(wall, rounded(canvas, color)) +
    oval(x, top, wide, wide * tilt, lighter(color, 0.6)) +
    oval(x, top + 1, wide * 0.95, wide * tilt * 0.88, hollow) +
    (tea ? oval(x, top + wide * 0.04, wide * 0.86, wide * tilt * 0.7, tea) : '')
  );
}

interface Block {
  x: number;
  y: number;
  width: number;
  height: number;
  /** Length of the side that runs towards the back. */
  depth: number;
  color: string;
}

/** A box whose front, right side and top are visible. x, y is its lower left corner. */
export function block(canvas: Canvas, { x, y, width, height, depth, color }: Block): string {
  const right = x + width;
  const top = y - height;
  const up = depth * 0.42;
  const joined = (fill: string) => `stroke="${fill}" stroke-width="5" stroke-linejoin="round"`;
  const front = canvas.linear(
    [
      [0, lighter(color, 0.24)],
      [1, darker(color, 0.05)],
    ],
    0,
    0,
    1,
    1,
  );
  const side = darker(color, 0.22);
  const lid = lighter(color, 0.42);
  return (
    path(`M${right} ${y} l${depth} ${-up} V${top - up} L${right} ${top}Z`, side, joined(side)) +
    path(`M${x} ${top} l${depth} ${-up} H${right + depth} L${right} ${top}Z`, lid, joined(lid)) +
    path(`M${x} ${y} V${top} H${right} V${y}Z`, front, joined(mix(color, '#ffffff', 0.1)))
  );
}

/** Draws the contents of an open box, clipped where its front and side hide them. */
export const inside = (canvas: Canvas, { x, y, width, height, depth }: Block, content: string) => {
  const top = y - height;
  const back = top - depth * 0.42;
  return canvas.clipped(
    `M${x} 0 H${x + width + depth} V${back} L${x + width} ${top} H${x}Z`,
    content,
  );
};

export function plate(canvas: Canvas): string {
  const color = '#fbf8f3';
  const half = 260;
  const y = 640;
  return (
    shadow(canvas, 375, y + 22, half) +
    oval(375, y + 8, half, half * 0.2, darker(color, 0.18)) +
    oval(
      375,
      y,
      half,
      half * 0.2,
      canvas.linear([
        [0, darker(color, 0.08)],
        [1, '#ffffff'],
      ]),
    ) +
    oval(375, y + 2, half * 0.76, half * 0.14, darker(color, 0.05)) +
    line(
      `M${375 - half + 16} ${y + 10} A${half - 12} ${half * 0.19} 0 0 0 ${375 + half * 0.4} ${y + half * 0.17}`,
      '#ffffff',
      3,
    )
  );
}

/** A wooden table, from the height `top` down to the lower edge of the picture. */
export function table(canvas: Canvas, width: number, height: number, top: number): string {
  const middle = width / 2;
  const seam = (i: number) => {
    const x = (i - 3.5) * width * 0.26;
    return line(
      `M${middle + x * 0.62} ${top} L${middle + x} ${height}`,
      '#7a4c28',
      width / 240,
      'stroke-opacity=".5"',
    );
  };
  const wood = canvas.linear([
    [0, '#8a5a34'],
    [0.25, '#b07a48'],
    [1, '#d9a871'],
  ]);
  return box(0, top, width, height - top, wood) + times(8, seam);
}
