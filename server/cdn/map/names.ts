/*
 * Finds the names to write on a map tile. Each finder returns labels for its own range of zooms,
 * and `namesOn` gathers them, lets `withRoom` remove those that overlap stronger ones and keeps
 * what lies near the tile. The ranks settle who wins: cities 90, greens 80, streets 40 down to 25,
 * quarters 20 and sights 10.
 */
import { isGreen, isWet } from '../../world/map/land';
import { quarterAt } from '../../world/map/names';
import { type Point, toPlane } from '../../world/map/plane';
import { crossingAt, isThere, onStreet, rankOf } from '../../world/map/streets';
import { nameOfStreet, regionAt, sightIn } from '../../world/map/town';
import { cities } from '../../world/shops/places';
import { type Label, withRoom } from './labels';
import { steps, type View } from './view';

/** Points around a tile whose labels may reach into it, or displace a label that does. */
const reach = 110;
/**
 * Twice `reach`, because a label 110 points outside the tile can itself be displaced by one that
 * lies as far out again.
 */
const known = 2 * reach;

/** Angle of a street's name, never upside down. */
function angleOf(a: Point, b: Point) {
  const angle = (Math.atan2(b.y - a.y, b.x - a.x) * 180) / Math.PI;
  // Turns by 180 degrees where needed, so the result is above -90 and at most 90: 135 becomes -45,
  // and -90 becomes 90.
  return angle > 90 ? angle - 180 : angle <= -90 ? angle + 180 : angle;
}

/** By zoom: the lowest rank of street that gets names, and the number of blocks between them. */
const streetNames = (zoom: number) => {
  if (zoom < 15) return { narrowest: 1, every: 16 };
  return { narrowest: zoom < 16 ? 2 : 3, every: zoom < 17 ? 8 : 4 };
};

function ofStreets(view: View): Label[] {
  if (view.zoom < 14) return [];
  const { narrowest, every } = streetNames(view.zoom);
  const wanted = view.streets(known).filter(({ line }) => rankOf(line) <= narrowest);
  return wanted.flatMap(({ axis, line, crossed }) =>
    steps(crossed, every).flatMap((first) => {
      const rank = rankOf(line);
      // Keeps names away from the crossings with wider streets.
      const across = first + every / 2 + (line % 4 === 0 ? 0 : 1);
      // With `first` 16 and `every` 8, the name sits at 20.5 on every fourth line and at 21.5 on
      // the others.
      const middle = onStreet(axis, line, across + 0.5);
      const name = isThere(axis, line, across) && nameOfStreet(axis, line, across);
      // Water drops any street name, greens only those of rank 2 and up, so wide streets keep
      // theirs in a park.
      if (!name || isWet(middle) || (rank > 1 && isGreen(middle))) return [];
      // Two points on either side of the middle give the tilt of the street just where the name
      // stands.
      const [from, to] = [0.3, 0.7].map((share) =>
        view.place(onStreet(axis, line, across + share)),
      ) as [Point, Point];
      return {
        text: view.say(name),
        at: view.place(middle),
        size: rank < 2 ? 10.5 : 9.5,
        color: '#8A7F70',
        rank: 40 - 5 * rank,
        angle: angleOf(from, to),
      };
    }),
  );
}

function ofSights(view: View): Label[] {
  if (view.zoom < 16) return [];
  // Zoom 16 shows a third of the blocks: column 4, row 1 gives 6 and stays, column 5, row 1 gives
  // 7 and goes.
  const isShown = ([column, row]: [number, number]) =>
    view.zoom > 16 || (column + 2 * row) % 3 === 0;
  return view
    .blocks(known)
    .filter(isShown)
    .flatMap(([column, row]) => {
      const sight = sightIn(column, row);
      if (!sight) return [];
      const { x, y } = view.place(sight.at);
      const look = { size: 10, color: '#6E675D', rank: 10, dot: sight.color };
      return { ...look, text: view.say(sight.name), at: { x, y: y + 6 } };
    });
}

/** Side of a quarter in blocks. */
const quarter = 8;

/** Names of quarters, for zooms at which buildings have no names yet. */
function ofQuarters(view: View): Label[] {
  if (view.zoom < 13 || view.zoom > 15) return [];
  return view.blocks(known, quarter).flatMap(([column, row]) => {
    const [x, y] = [column / quarter, row / quarter];
    const middle = crossingAt(column + quarter / 2, row + quarter / 2);
    const region = regionAt(middle)?.region;
    // At zoom 13 every other quarter is left out, like the squares of a chessboard.
    if (!region || isWet(middle) || (view.zoom === 13 && (x + y) % 2)) return [];
    const look = { size: 12, color: '#7C7263', rank: 20 };
    return { ...look, text: view.say(quarterAt(region, x, y)), at: view.place(middle) };
  });
}

function ofCities(view: View): Label[] {
  if (view.zoom > 13) return [];
  return Object.values(cities).map(({ name, at: [latitude, longitude] }) => ({
    text: view.say(name),
    at: view.place(toPlane({ latitude, longitude })),
    size: 16,
    color: '#4A443C',
    rank: 90,
  }));
}

const ofGreens = (view: View): Label[] =>
  view.greens(known).flatMap(({ name, centre, radius }) => {
    if (!name || view.length(radius) < 18) return [];
    const look = { size: 11, color: '#4E8A4B', rank: 80 };
    return { ...look, text: view.say(name), at: view.place(centre) };
  });

export function namesOn(view: View): Label[] {
  const all = [ofCities, ofGreens, ofQuarters, ofStreets, ofSights]
    .flatMap((find) => find(view))
    .filter(({ at }) => view.isNear(at, known));
  // Narrowing has to come after `withRoom`. Done earlier, it would hide competitors from labels
  // near the edge, and neighbouring tiles could disagree about a name.
  return withRoom(all).filter(({ at }) => view.isNear(at, reach));
}
