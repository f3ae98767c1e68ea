import { chance, type Point } from '../../world/map/plane';
import { written } from './letters';

/** Lines around letters are measured as the letters are: in the units of their font. */
const halfEm = 260;

export interface Label {
  text: string;
  /** Its middle, in points of the tile. */
  at: Point;
  size: number;
  color: string;
  /** Who is more important keeps the place. */
  rank: number;
  /** In degrees: along a street. */
  angle?: number;
  /** Of the dot above it. */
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

/** Of two that are equal, every tile must choose the same. */
const weight = ({ rank, text }: Label) =>
  rank + chance(text.length, text.codePointAt(0) ?? 0, text.codePointAt(1));

/**
 * Those that have room. Who gives way depends on the neighbours alone, never on what a tile happens to
 * know: so a name that lies over an edge is on both tiles or on none.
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

/** With a halo, so that it can be read over streets. */
export function drawLabel({ text, at, size, color, angle = 0, dot }: Label): string {
  const { width, shapes } = written(text);
  const place = `translate(${at.x.toFixed(2)} ${at.y.toFixed(2)}) rotate(${angle.toFixed(1)})`;
  const letters = `translate(${((-width * size) / 2).toFixed(2)} ${(size * 0.36).toFixed(2)}) scale(${size})`;
  const above = -size * 0.5 - 6;
  const mark = dot
    ? `<circle cy="${above}" r="4.2" fill="#fff"/><circle cy="${above}" r="3" fill="${dot}"/>`
    : '';
  const halo = `<g stroke="#FFFDFA" stroke-opacity=".9" stroke-width="${halfEm}" stroke-linejoin="round">${shapes}</g>`;
  return `<g transform="${place}">${mark}<g transform="${letters}" fill="${color}">${halo}${shapes}</g></g>`;
}
