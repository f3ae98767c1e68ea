import type { Wording } from '../../wording';
import { type Green, greensNear } from '../../world/map/land';
import { type Point, worldSide } from '../../world/map/plane';
import { type Axis, lineBefore, toGrid } from '../../world/map/streets';
import type { Language } from '../texts';

/** Side of a tile in points. Tiles have two pixels per point. */
export const side = 256;

interface Range {
  from: number;
  to: number;
}

const span = (axis: Axis, places: number[], more: number): Range => ({
  from: lineBefore(axis, Math.min(...places)) - more,
  to: lineBefore(axis, Math.max(...places)) + 1 + more,
});

/** Every `step`th number of a range, the same numbers for each tile. */
export function steps({ from, to }: Range, step = 1): number[] {
  const first = Math.floor(from / step) * step;
  return Array.from(
    { length: Math.floor((to - first) / step) + 1 },
    (_, index) => first + index * step,
  );
}

/** The part of the map that a tile shows. */
export class View {
  private readonly scale: number;

  constructor(
    readonly zoom: number,
    private readonly column: number,
    private readonly row: number,
    private readonly language: Language,
  ) {
    this.scale = (side * 2 ** zoom) / worldSide;
  }

  say = (wording: Wording) => wording[this.language];

  length = (metres: number) => metres * this.scale;

  place = ({ x, y }: Point): Point => ({
    x: (x + worldSide / 2) * this.scale - this.column * side,
    y: (y + worldSide / 2) * this.scale - this.row * side,
  });

  private onMap = (x: number, y: number): Point => ({
    x: (x + this.column * side) / this.scale - worldSide / 2,
    y: (y + this.row * side) / this.scale - worldSide / 2,
  });

  /** The grid's columns and rows in the tile and `around` points beyond its edges. */
  grid(around: number): [columns: Range, rows: Range] {
    const places = [-around, side / 2, side + around];
    const points = places.flatMap((x) => places.map((y) => toGrid(this.onMap(x, y))));
    // Large tiles need more lines, because the streets bend far between the measured points.
    const more = this.zoom < 13 ? 20 : 1;
    return [
      span(
        0,
        points.map(({ x }) => x),
        more,
      ),
      span(
        1,
        points.map(({ y }) => y),
        more,
      ),
    ];
  }

  /** The blocks in the tile and `around` points beyond its edges. */
  blocks(around: number, step = 1): [column: number, row: number][] {
    const [columns, rows] = this.grid(around);
    return steps(columns, step).flatMap((column) =>
      steps(rows, step).map((row): [number, number] => [column, row]),
    );
  }

  /** The streets in the tile and around it, each with the range of lines that cross it. */
  streets(around: number): { axis: Axis; line: number; crossed: Range }[] {
    const [columns, rows] = this.grid(around);
    return [
      ...steps(columns).map((line) => ({ axis: 0 as const, line, crossed: rows })),
      ...steps(rows).map((line) => ({ axis: 1 as const, line, crossed: columns })),
    ];
  }

  /** Parks and hills that may be visible, at least by their name. */
  greens(around: number): Green[] {
    return greensNear(this.onMap(side / 2, side / 2), (side / 2 + around) / this.scale);
  }

  /** Whether a point lies in the tile, or within `around` points of it. */
  isNear({ x, y }: Point, around: number) {
    return x > -around && y > -around && x < side + around && y < side + around;
  }
}
