import { chance, type Point } from '../../world/map/plane';
import { written } from './letters';

/** Stroke width of the halo around letters, in units of the font. */
const haloWidth = 260;

export interface Label {
  text: string;
  /** Centre of the label, in points of the tile. */
  at: Point;
  size: number;
  color: string;
  /** Where labels overlap, the higher rank stays. */
  rank: number;
  /** Rotation in degrees, for names along a street. */
  angle?: number;
  /** Colour of the dot above the label. */
  dot?: string;
}

const boxOf = ({ text, at, size, angle = 0, dot }: Label) => {
  const length = written(text).width * size + 6;
  const turn = (Math.abs(angle) * Math.PI) / 180;
  const width = length * Math.cos(turn) + size * Math.sin(turn);
  const height = length * Math.sin(turn) + size * 1.4 * Math.cos(turn);
  return { ...at, width, height: height + (dot ? 16 : 0) };
};

type Box = ReturnType<typeof boxOf>;

const meet = (a: Box, b: Box) =>
  Math.abs(a.x - b.x) * 2 < a.width + b.width && Math.abs(a.y - b.y) * 2 < a.height + b.height;

/** Breaks ties between equal ranks in the same way on every tile. */
const weight = ({ rank, text }: Label) =>
  rank + chance(text.length, text.codePointAt(0) ?? 0, text.codePointAt(1));

/**
 * Removes labels that overlap more important ones. The result depends only on a label's neighbours,
 * so that a name across the edge of two tiles is drawn on both or on neither.
 */
export function withRoom(labels: Label[]): Label[] {
  const boxes = labels.map((label) => ({ label, box: boxOf(label), weight: weight(label) }));
  return boxes
    .filter(
      (one) =>
        !boxes.some(
          (other) => other !== one && other.weight >= one.weight && meet(one.box, other.box),
        ),
    )
    .map(({ label }) => label);
}

/** Draws a label with a halo, so that it is legible over streets. */
export function drawLabel({ text, at, size, color, angle = 0, dot }: Label): string {
  const { width, shapes } = written(text);
  const place = `translate(${at.x.toFixed(2)} ${at.y.toFixed(2)}) rotate(${angle.toFixed(1)})`;
  const letters = `translate(${((-width * size) / 2).toFixed(2)} ${(size * 0.36).toFixed(2)}) scale(${size})`;
  const above = -size * 0.5 - 6;
  const mark = dot
    ? `<circle cy="${above}" r="4.2" fill="#fff"/><circle cy="${above}" r="3" fill="${dot}"/>`
    : '';
  const halo = `<g stroke="#FFFDFA" stroke-opacity=".9" stroke-width="${haloWidth}" stroke-linejoin="round">${shapes}</g>`;
  return `<g transform="${place}">${mark}<g transform="${letters}" fill="${color}">${halo}${shapes}</g></g>`;
}
