/*
 * Holds the map's colours and writes its SVG: `line` and `curve` turn points into path data, which
 * `filled` and `drawn` wrap in a path element. Coordinates are rounded to one decimal.
 */
import type { Point } from '../../world/map/plane';

export const colors = {
  land: '#F5F1EA',
  house: '#ECE5D9',
  houseEdge: '#E2D9CA',
  park: '#D5E8C8',
  water: '#B4D9EA',
  shore: '#9FCBE0',
  street: '#FFFFFF',
  streetEdge: '#E0D7C8',
  avenue: '#FDE9BE',
  avenueEdge: '#EBCB8B',
  motorway: '#F9D08A',
  motorwayEdge: '#E3AC5C',
};

const written = ({ x, y }: Point) => `${x.toFixed(1)} ${y.toFixed(1)}`;

export const line = (points: Point[]) => `M${points.map(written).join('L')}`;

/**
 * Needs at least one point, since the path starts by writing the first.
 */
export function curve(points: Point[], isClosed: boolean): string {
  const last = points.length - 1;
  // On a closed curve, index -1 stays -1 after the remainder and `points.at` takes the last point.
  // On an open one, the end points stand in for missing neighbours.
  const at = (index: number) =>
    points.at(isClosed ? index % points.length : Math.min(Math.max(index, 0), last)) as Point;
  /** Control point next to `near`, for a tangent parallel to the line between its neighbours. */
  const bow = (near: Point, from: Point, to: Point) =>
    written({ x: near.x + (to.x - from.x) / 6, y: near.y + (to.y - from.y) / 6 });
  // Five points give five pieces when closed, the last leading back to the start, and four when
  // open.
  const parts = Array.from({ length: isClosed ? points.length : last }, (_, index) => {
    const [before, from, to, after] = [at(index - 1), at(index), at(index + 1), at(index + 2)];
    return `C${bow(from, before, to)} ${bow(to, after, from)} ${written(to)}`;
  });
  return `M${written(at(0))}${parts.join('')}${isClosed ? 'Z' : ''}`;
}

export const filled = (path: string, color: string, edge = 'none', width = 0) =>
  `<path d="${path}" fill="${color}" fill-rule="evenodd" stroke="${edge}" stroke-width="${width}"/>`;

export const drawn = (path: string, color: string, width: number) =>
  `<path d="${path}" fill="none" stroke="${color}" stroke-width="${width.toFixed(1)}" stroke-linecap="round" stroke-linejoin="round"/>`;
