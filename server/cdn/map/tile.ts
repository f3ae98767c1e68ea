import { renderAsync } from '@resvg/resvg-js';
import type { Wording } from '../../wording';
import { type Green, greensNear, isGreen, isWet, rivers, seas } from '../../world/map/land';
import { quarterAt } from '../../world/map/names';
import { type Point, toPlane, worldSide } from '../../world/map/plane';
import {
  type Axis,
  gap,
  isThere,
  lineBefore,
  placeOfLine,
  rankOf,
  ranks,
  toGrid,
  toMap,
} from '../../world/map/streets';
import { isPark, middleOf, nameOfStreet, regionAt, sightIn } from '../../world/map/town';
import { cities } from '../../world/shops/places';
import type { Language } from '../texts';
import { drawLabel, type Label, withRoom } from './labels';

/** Points of a tile's side; it is drawn with twice as many pixels. */
const side = 256;
/** Points around a tile from which a name may reach into it, and those from where another may displace that one. */
const reach = 110;
const known = 2 * reach;

const colors = {
  land: '#F5F1EA',
  house: '#ECE5D9',
  houseEdge: '#E2D9CA',
  park: '#D5E8C8',
  tree: '#BEDAAE',
  water: '#B4D9EA',
  shore: '#9FCBE0',
  street: '#FFFFFF',
  edge: '#E0D7C8',
  wide: '#FDE9BE',
  wideEdge: '#EBCB8B',
  motorway: '#F9D08A',
  motorwayEdge: '#E3AC5C',
};

/** The first zoom at which a rank of streets is drawn. */
const firstZoom = [11, 13, 14, 15, 15] as const;
/** Before that, only every so many lines. */
const farApart = 64;

/** A window of the map, as a tile shows it. */
class View {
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

  metres = (points: number) => points / this.scale;
  points = (metres: number) => metres * this.scale;

  place = ({ x, y }: Point): Point => ({
    x: (x + worldSide / 2) * this.scale - this.column * side,
    y: (y + worldSide / 2) * this.scale - this.row * side,
  });

  at = ({ x, y }: Point): Point => ({
    x: (x + this.column * side) / this.scale - worldSide / 2,
    y: (y + this.row * side) / this.scale - worldSide / 2,
  });

  /** The lines of the grid that pass through the tile, and through so many points around it. */
  lines(around: number) {
    const steps = [-around, side / 2, side + around];
    const corners = steps.flatMap((x) => steps.map((y) => toGrid(this.at({ x, y }))));
    const range = (axis: Axis, values: number[]) => ({
      from: lineBefore(axis, Math.min(...values)) - 1,
      to: lineBefore(axis, Math.max(...values)) + 2,
    });
    return [
      range(
        0,
        corners.map(({ x }) => x),
      ),
      range(
        1,
        corners.map(({ y }) => y),
      ),
    ] as const;
  }

  /** Parks and hills in the tile and around it. */
  greens(): Green[] {
    return greensNear(this.at({ x: side / 2, y: side / 2 }), this.metres(side / 2 + known));
  }

  isNear({ x, y }: Point, around: number) {
    return x > -around && y > -around && x < side + around && y < side + around;
  }
}

const written = ({ x, y }: Point) => `${x.toFixed(1)} ${y.toFixed(1)}`;
const line = (points: Point[]) => `M${points.map(written).join('L')}`;

/** A soft line through all points, closed or open. */
function curve(points: Point[], isClosed: boolean): string {
  const at = (index: number) =>
    points.at(
      isClosed ? index % points.length : Math.min(Math.max(index, 0), points.length - 1),
    ) as Point;
  const bow = (from: Point, to: Point, near: Point, way: 1 | -1) => ({
    x: near.x + (way * (to.x - from.x)) / 6,
    y: near.y + (way * (to.y - from.y)) / 6,
  });
  const count = isClosed ? points.length : points.length - 1;
  const parts = Array.from({ length: count }, (_, index) => {
    const [before, from, to, after] = [at(index - 1), at(index), at(index + 1), at(index + 2)];
    return `C${written(bow(before, to, from, 1))} ${written(bow(from, after, to, -1))} ${written(to)}`;
  });
  return `M${written(at(0))}${parts.join('')}${isClosed ? 'Z' : ''}`;
}

function nature(view: View) {
  const lakes = seas
    .map((outlines) => outlines.map((points) => curve(points.map(view.place), true)).join(''))
    .map(
      (path) =>
        `<path d="${path}" fill-rule="evenodd" fill="${colors.water}" stroke="${colors.shore}" stroke-width="1"/>`,
    );
  const streams = rivers.map(({ width, points }) => {
    const path = curve(points.map(view.place), false);
    const wide = Math.max(view.points(width), 1.5);
    const draw = (color: string, more: number) =>
      `<path d="${path}" fill="none" stroke="${color}" stroke-width="${wide + more}" stroke-linecap="round" stroke-linejoin="round"/>`;
    return draw(colors.shore, 2) + draw(colors.water, 0);
  });
  const parks = view
    .greens()
    .filter(({ centre, radius }) => view.isNear(view.place(centre), view.points(radius)))
    .map(
      ({ outline }) => `<path d="${curve(outline.map(view.place), true)}" fill="${colors.park}"/>`,
    );
  return { sea: lakes.join(''), streams: streams.join(''), parks: parks.join('') };
}

/** The four corners of a part of a block; its sides are shares of the block. */
function corner(column: number, row: number, x: number, y: number): Point {
  const between = (axis: Axis, first: number, share: number) => {
    const from = placeOfLine(axis, first);
    return from + share * (placeOfLine(axis, first + 1) - from);
  };
  return toMap({ x: between(0, column, x), y: between(1, row, y) });
}

const houses = [
  [0.14, 0.14, 0.46, 0.44],
  [0.56, 0.14, 0.86, 0.36],
  [0.14, 0.56, 0.38, 0.86],
  [0.5, 0.5, 0.86, 0.86],
] as const;

function blocks(view: View) {
  if (view.zoom < 14) return '';
  const [columns, rows] = view.lines(0);
  const shapes: string[] = [];
  for (let column = columns.from; column <= columns.to; column += 1) {
    for (let row = rows.from; row <= rows.to; row += 1) {
      const shape = ([left, top, right, bottom]: readonly [number, number, number, number]) =>
        line(
          [
            corner(column, row, left, top),
            corner(column, row, right, top),
            corner(column, row, right, bottom),
            corner(column, row, left, bottom),
          ].map(view.place),
        );
      if (isPark(column, row)) {
        shapes.push(`<path d="${shape([-0.02, -0.02, 1.02, 1.02])}Z" fill="${colors.park}"/>`);
      } else if (view.zoom > 15) {
        const path = houses.map((house) => `${shape(house)}Z`).join('');
        shapes.push(
          `<path d="${path}" fill="${colors.house}" stroke="${colors.houseEdge}" stroke-width=".6"/>`,
        );
      }
    }
  }
  return shapes.join('');
}

interface Street {
  axis: Axis;
  line: number;
  rank: number;
  path: string;
}

const crossing = (axis: Axis, own: number, across: number) =>
  axis === 0 ? { x: own, y: across } : { x: across, y: own };

function streets(view: View): Street[] {
  const ranges = view.lines(6);
  const found: Street[] = [];
  for (const axis of [0, 1] as const) {
    const [own, other] = axis === 0 ? ranges : [ranges[1], ranges[0]];
    for (let number = own.from; number <= own.to; number += 1) {
      const rank = rankOf(number);
      const isDrawn =
        view.zoom < 11 ? number % farApart === 0 : view.zoom >= (firstZoom[rank] ?? 0);
      if (!isDrawn) continue;
      const at = placeOfLine(axis, number);
      const step = view.zoom < 12 ? 8 : 1;
      const parts: Point[][] = [[]];
      // Each tile bends a street at the same places.
      const first = Math.floor(other.from / step) * step;
      for (let across = first; across <= other.to; across += step) {
        const otherAxis = axis === 0 ? 1 : 0;
        const [from, to] = [placeOfLine(otherAxis, across), placeOfLine(otherAxis, across + step)];
        const inPark =
          rank > 2 &&
          (axis === 0
            ? isPark(number, across) && isPark(number - 1, across)
            : isPark(across, number) && isPark(across, number - 1));
        if (inPark || !isThere(axis, number, across)) parts.push([]);
        else {
          const part = parts.at(-1) as Point[];
          if (!part.length) part.push(view.place(toMap(crossing(axis, at, from))));
          part.push(
            view.place(toMap(crossing(axis, at, (from + to) / 2))),
            view.place(toMap(crossing(axis, at, to))),
          );
        }
      }
      const path = parts
        .filter((part) => part.length > 1)
        .map(line)
        .join('');
      if (path) found.push({ axis, line: number, rank, path });
    }
  }
  return found;
}

function drawStreets(view: View, all: Street[], wanted: (rank: number) => boolean) {
  const drawn = all.filter(({ rank }) => wanted(rank)).sort((a, b) => b.rank - a.rank);
  const width = (rank: number) =>
    Math.max(view.points(ranks[rank]?.width ?? 0), [2.2, 1.8, 1.4, 1, 0.8][rank] ?? 1);
  const stroke = ({ path, rank }: Street, [motorway, wide, usual]: string[], more: number) =>
    `<path d="${path}" fill="none" stroke="${[motorway, wide][rank] ?? usual}" stroke-width="${(width(rank) + more).toFixed(1)}" stroke-linecap="round" stroke-linejoin="round"/>`;
  const edges = [colors.motorwayEdge, colors.wideEdge, colors.edge];
  const fills = [colors.motorway, colors.wide, colors.street];
  return [
    ...drawn.map((street) => stroke(street, edges, 1.4)),
    ...drawn.map((street) => stroke(street, fills, 0)),
  ].join('');
}

/** Along the street, and never upside down. */
function angleOf(a: Point, b: Point) {
  const angle = (Math.atan2(b.y - a.y, b.x - a.x) * 180) / Math.PI;
  return angle > 90 ? angle - 180 : angle <= -90 ? angle + 180 : angle;
}

function streetLabels(view: View): Label[] {
  if (view.zoom < 14) return [];
  const ranges = view.lines(known);
  /** The narrowest that are named. */
  const last = view.zoom < 15 ? 1 : view.zoom < 16 ? 2 : 3;
  const every = view.zoom < 15 ? 16 : view.zoom < 17 ? 8 : 4;
  const labels: Label[] = [];
  for (const axis of [0, 1] as const) {
    const [own, other] = axis === 0 ? ranges : [ranges[1], ranges[0]];
    for (let number = own.from; number <= own.to; number += 1) {
      if (rankOf(number) > last) continue;
      const at = placeOfLine(axis, number);
      const first = Math.floor(other.from / every) * every;
      for (let across = first; across <= other.to; across += every) {
        const middle = across + every / 2 + (number % 4 === 0 ? 0 : 1);
        if (!isThere(axis, number, middle)) continue;
        const otherAxis = axis === 0 ? 1 : 0;
        const place = (share: number) =>
          view.place(toMap(crossing(axis, at, placeOfLine(otherAxis, middle) + share * gap)));
        const name = nameOfStreet(axis, number, middle);
        const middleOfStreet = view.at(place(0.5));
        const isHidden = isWet(middleOfStreet) || (rankOf(number) > 1 && isGreen(middleOfStreet));
        if (!name || isHidden) continue;
        labels.push({
          text: view.say(name),
          at: place(0.5),
          size: rankOf(number) < 2 ? 10.5 : 9.5,
          color: '#8A7F70',
          rank: 40 - 5 * rankOf(number),
          angle: angleOf(place(0.3), place(0.7)),
        });
      }
    }
  }
  return labels;
}

function sightLabels(view: View): Label[] {
  if (view.zoom < 16) return [];
  const [columns, rows] = view.lines(known);
  const labels: Label[] = [];
  for (let column = columns.from; column <= columns.to; column += 1) {
    for (let row = rows.from; row <= rows.to; row += 1) {
      const isShown = view.zoom > 16 || (column + 2 * row) % 3 === 0;
      const sight = isShown && sightIn(column, row);
      if (!sight) continue;
      const { x, y } = view.place(sight.at);
      const text = view.say(sight.name);
      const at = { x, y: y + 6 };
      labels.push({ text, at, size: 10, color: '#6E675D', rank: 10, dot: sight.color });
    }
  }
  return labels;
}

/** Parts of the town, where no single houses are named yet. */
function quarterLabels(view: View): Label[] {
  if (view.zoom < 13 || view.zoom > 15) return [];
  const [columns, rows] = view.lines(known);
  const labels: Label[] = [];
  const every = 8;
  for (let x = Math.floor(columns.from / every); x <= columns.to / every; x += 1) {
    for (let y = Math.floor(rows.from / every); y <= rows.to / every; y += 1) {
      const middle = middleOf(x * every + 4, y * every + 4);
      const region = regionAt(middle)?.region;
      if (!region || isWet(middle) || (view.zoom === 13 && (x + y) % 2)) continue;
      const text = view.say(quarterAt(region, x, y));
      labels.push({ text, at: view.place(middle), size: 12, color: '#7C7263', rank: 20 });
    }
  }
  return labels;
}

function cityLabels(view: View): Label[] {
  if (view.zoom > 13) return [];
  return Object.values(cities).map(({ name, at: [latitude, longitude] }) => ({
    text: view.say(name),
    at: view.place(toPlane({ latitude, longitude })),
    size: 16,
    color: '#4A443C',
    rank: 90,
  }));
}

const greenLabels = (view: View): Label[] =>
  view.greens().flatMap(({ name, centre, radius }) =>
    name && view.points(radius) > 18
      ? {
          text: view.say(name),
          at: view.place(centre),
          size: 11,
          color: '#4E8A4B',
          rank: 80,
        }
      : [],
  );

function draw(view: View): string {
  const { sea, streams, parks } = nature(view);
  const all = streets(view);
  const labels = withRoom(
    [
      ...cityLabels(view),
      ...greenLabels(view),
      ...quarterLabels(view),
      ...streetLabels(view),
      ...sightLabels(view),
    ].filter(({ at }) => view.isNear(at, known)),
  ).filter(({ at }) => view.isNear(at, reach));
  return [
    `<svg xmlns="http://www.w3.org/2000/svg" width="${2 * side}" height="${2 * side}" viewBox="0 0 ${side} ${side}">`,
    `<rect width="${side}" height="${side}" fill="${colors.land}"/>`,
    blocks(view),
    drawStreets(view, all, (rank) => rank > 1),
    parks,
    // Wide streets have bridges.
    streams,
    drawStreets(view, all, (rank) => rank <= 1),
    sea,
    ...labels.map(drawLabel),
    '</svg>',
  ].join('');
}

const zooms = { first: 9, last: 19 };
const drawn = new Map<string, Promise<Uint8Array<ArrayBuffer>>>();
/** Some megabytes. */
const kept = 600;

/** A square of the map as PNG. */
export function tile(zoom: number, column: number, row: number, language: Language) {
  const isOnMap = [column, row].every(
    (one) => Number.isInteger(one) && one >= 0 && one < 2 ** zoom,
  );
  if (!isOnMap || zoom < zooms.first || zoom > zooms.last) return undefined;
  const key = [zoom, column, row, language].join();
  const found = drawn.get(key);
  if (found) return found;
  const svg = draw(new View(zoom, column, row, language));
  const png = renderAsync(svg, { font: { loadSystemFonts: false } }).then(
    (image) => new Uint8Array(image.asPng()),
  );
  drawn.set(key, png);
  const [oldest] = drawn.keys();
  if (drawn.size > kept && oldest) drawn.delete(oldest);
  return png;
}
