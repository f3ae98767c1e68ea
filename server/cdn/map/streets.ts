import type { Point } from '../../world/map/plane';
import { type Axis, isThere, onStreet, rankOf, ranks } from '../../world/map/streets';
import { isPark } from '../../world/map/town';
import { colors, drawn, line } from './paths';
import { steps, type View } from './view';

/** By rank: the zoom from which such streets are drawn, and their minimum width in points. */
const looks = [
  { zoom: 11, thinnest: 2.2, fill: colors.motorway, edge: colors.motorwayEdge },
  { zoom: 13, thinnest: 1.8, fill: colors.avenue, edge: colors.avenueEdge },
  { zoom: 14, thinnest: 1.4, fill: colors.street, edge: colors.streetEdge },
  { zoom: 15, thinnest: 1, fill: colors.street, edge: colors.streetEdge },
  { zoom: 15, thinnest: 0.8, fill: colors.street, edge: colors.streetEdge },
] as const;

/** At the lowest zooms, only every 64th line is drawn. */
const farApart = 64;

const isDrawn = (number: number, zoom: number) =>
  zoom < looks[0].zoom ? number % farApart === 0 : zoom >= (looks[rankOf(number)]?.zoom ?? 0);

/** Whether a small street runs through a park, where it isn't drawn. */
function isInPark(axis: Axis, number: number, across: number) {
  if (rankOf(number) < 3) return false;
  return [number, number - 1].every((side) =>
    axis === 0 ? isPark(side, across) : isPark(across, side),
  );
}

export interface Street {
  rank: number;
  path: string;
}

export function streetsOf(view: View): Street[] {
  const step = view.zoom < 12 ? 8 : 1;
  return view
    .streets(6)
    .filter((street) => isDrawn(street.line, view.zoom))
    .map(({ axis, line: number, crossed }) => {
      const piece = (across: number): Point[] =>
        [across, across + step / 2, across + step].map((at) =>
          view.place(onStreet(axis, number, at)),
        );
      const path = steps(crossed, step)
        .filter((across) => isThere(axis, number, across) && !isInPark(axis, number, across))
        .map((across) => line(piece(across)));
      return { rank: rankOf(number), path: path.join('') };
    });
}

/** Draws all edges below all fills, so that crossings have no lines through them. */
export function drawStreets(view: View, streets: Street[], isWanted: (rank: number) => boolean) {
  const all = streets
    .filter(({ rank, path }) => path && isWanted(rank))
    .sort((a, b) => b.rank - a.rank)
    .map(({ rank, path }) => {
      const { thinnest, fill, edge } = looks[rank] ?? looks[0];
      const width = Math.max(view.length(ranks[rank]?.width ?? 0), thinnest);
      return { edge: drawn(path, edge, width + 1.4), fill: drawn(path, fill, width) };
    });
  return [...all.map(({ edge }) => edge), ...all.map(({ fill }) => fill)].join('');
}
