/*
 * Draws the ground of a map tile as SVG strings: seas, rivers, greens and, from zoom 14, parks and
 * houses in the blocks. Each function moves world points into the tile with `view.place` and has
 * paths.ts write the path.
 */
import { rivers, seas } from '../../world/map/land';
import { crossingAt } from '../../world/map/streets';
import { isPark } from '../../world/map/town';
import { colors, curve, drawn, filled, line } from './paths';
import type { View } from './view';

/**
 * The outlines of one sea share a path, so with the even-odd fill an outline inside another stays
 * open, as an island.
 */
export const drawSea = (view: View) =>
  seas
    .map((outlines) => outlines.map((points) => curve(points.map(view.place), true)).join(''))
    .map((path) => filled(path, colors.water, colors.shore, 1))
    .join('');

export const drawRivers = (view: View) =>
  rivers
    .map(({ width, points }) => {
      const path = curve(points.map(view.place), false);
      const wide = Math.max(view.length(width), 1.5);
      // The shore goes first and 2 points wider, which leaves a bank of 1 point on each side of
      // the water.
      return drawn(path, colors.shore, wide + 2) + drawn(path, colors.water, wide);
    })
    .join('');

export const drawGreens = (view: View) =>
  view
    .greens(0)
    .map(({ outline }) => filled(curve(outline.map(view.place), true), colors.park))
    .join('');

type Part = [left: number, top: number, right: number, bottom: number];

/** Edges of the houses, as fractions of their block. */
const houses: Part[] = [
  [0.14, 0.14, 0.46, 0.44],
  [0.56, 0.14, 0.86, 0.36],
  [0.14, 0.56, 0.38, 0.86],
  [0.5, 0.5, 0.86, 0.86],
];
/**
 * Reaches slightly past the block, so that neighbouring parks overlap without a seam.
 */
const wholeBlock: Part = [-0.02, -0.02, 1.02, 1.02];

/** Draws small parks and, at close zooms, houses. */
export function drawBlocks(view: View): string {
  if (view.zoom < 14) return '';
  const blocks = view.blocks(0).map(([column, row]) => {
    const shape = ([left, top, right, bottom]: Part) => {
      const corners = [
        crossingAt(column + left, row + top),
        crossingAt(column + right, row + top),
        crossingAt(column + right, row + bottom),
        crossingAt(column + left, row + bottom),
      ];
      return `${line(corners.map(view.place))}Z`;
    };
    if (isPark(column, row)) return filled(shape(wholeBlock), colors.park);
    // Parks have already returned, so below zoom 16 only the other blocks stay empty.
    if (view.zoom < 16) return '';
    return filled(houses.map(shape).join(''), colors.house, colors.houseEdge, 0.6);
  });
  return blocks.join('');
}
