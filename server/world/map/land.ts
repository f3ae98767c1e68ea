import type { Wording } from '../../wording';
import { places as shops } from '../shops/list';
import { latin, local } from '../shops/places';
import { chance, distance, type Point, toPlane } from './plane';

type At = [latitude: number, longitude: number];

const onPlane = ([latitude, longitude]: At) => toPlane({ latitude, longitude });

/** Each sea has its outline first, then the outlines of its islands. */
const coasts: At[][][] = [
  [
    // The Pearl River estuary: down the eastern shore, round the harbour, up the western shore.
    // biome-ignore format: a stretch of coast a line
    [
      [22.8, 113.7], [22.75, 113.755], [22.68, 113.788], [22.63, 113.797], [22.58, 113.835], [22.55, 113.865],
      [22.534, 113.886], [22.515, 113.888], [22.495, 113.895], [22.48, 113.902], [22.474, 113.917], [22.4775, 113.932],
      [22.49, 113.944], [22.5, 113.951], [22.512, 113.954], [22.519, 113.961], [22.523, 113.975], [22.521, 113.995],
      [22.511, 114.012], [22.505, 114.03], [22.495, 114.028], [22.486, 114.01], [22.47, 113.99], [22.455, 113.965],
      [22.43, 113.935], [22.405, 113.905], [22.37, 113.93], [22.365, 113.98], [22.36, 114.04], [22.355, 114.09],
      [22.34, 114.11], [22.325, 114.135], [22.305, 114.155], [22.2935, 114.165], [22.2925, 114.173], [22.298, 114.186],
      [22.303, 114.195], [22.29, 114.222], [22.285, 114.24], [22.26, 114.27], [22.15, 114.3], [21.9, 114.3],
      [21.9, 113.45], [22.0, 113.45], [22.1, 113.5], [22.17, 113.52], [22.184, 113.536], [22.187, 113.5475],
      [22.195, 113.553], [22.205, 113.555], [22.22, 113.555], [22.27, 113.585], [22.4, 113.61], [22.55, 113.59], [22.75, 113.62],
    ],
    // biome-ignore format: a stretch of coast a line
    [
      [22.285, 114.12], [22.2895, 114.14], [22.288, 114.156], [22.284, 114.168], [22.2845, 114.18], [22.2895, 114.192],
      [22.292, 114.202], [22.288, 114.215], [22.278, 114.232], [22.265, 114.245], [22.24, 114.25], [22.22, 114.25],
      [22.21, 114.215], [22.235, 114.19], [22.24, 114.165], [22.25, 114.135], [22.27, 114.118],
    ],
    // biome-ignore format: a stretch of coast a line
    [
      [22.3, 113.93], [22.29, 114], [22.31, 114.04], [22.28, 114.03], [22.25, 114], [22.2, 113.9], [22.21, 113.85],
      [22.25, 113.84], [22.28, 113.88],
    ],
    [
      [22.165, 113.55],
      [22.16, 113.575],
      [22.145, 113.58],
      [22.115, 113.565],
      [22.115, 113.55],
      [22.15, 113.54],
    ],
  ],
  [
    // biome-ignore format: a stretch of coast a line
    [
      [1.3, 103.6], [1.28, 103.7], [1.265, 103.75], [1.262, 103.8], [1.264, 103.82], [1.268, 103.845], [1.268, 103.862],
      [1.27, 103.872], [1.28, 103.875], [1.29, 103.874], [1.295, 103.885], [1.3, 103.91], [1.31, 103.95],
      [1.315, 103.98], [1.32, 104.03], [1.35, 104.1], [1, 104.1], [1, 103.6],
    ],
    [
      [1.2575, 103.815],
      [1.257, 103.828],
      [1.249, 103.84],
      [1.243, 103.836],
      [1.25, 103.818],
    ],
  ],
  [
    // biome-ignore format: a stretch of coast a line
    [
      [35.45, 139.74], [35.55, 139.78], [35.6, 139.755], [35.63, 139.755], [35.645, 139.765], [35.653, 139.775],
      [35.648, 139.79], [35.64, 139.82], [35.635, 139.86], [35.64, 139.92], [35.66, 139.98], [35.6, 140.05], [35.45, 140.05],
    ],
  ],
  [
    // biome-ignore format: a stretch of coast a line
    [
      [34.5, 135.38], [34.55, 135.42], [34.62, 135.43], [34.65, 135.42], [34.68, 135.41], [34.7, 135.36], [34.72, 135.3],
      [34.7, 135.15], [34.5, 135.15],
    ],
  ],
];

interface River {
  /** In metres. */
  width: number;
  points: Point[];
}

const river = (width: number, ...points: At[]): River => ({ width, points: points.map(onPlane) });

// biome-ignore format: a river a line
export const rivers = [
  river(420, [23.1, 113.2], [23.115, 113.235], [23.107, 113.255], [23.112, 113.275], [23.113, 113.3], [23.108, 113.325], [23.105, 113.35], [23.098, 113.39], [23.08, 113.43], [23.06, 113.5]),
  river(480, [31.1, 121.47], [31.14, 121.466], [31.17, 121.463], [31.19, 121.472], [31.205, 121.492], [31.218, 121.503], [31.232, 121.495], [31.243, 121.492], [31.248, 121.505], [31.25, 121.53], [31.262, 121.55], [31.29, 121.565], [31.33, 121.545], [31.39, 121.505]),
  river(70, [31.245, 121.49], [31.243, 121.475], [31.249, 121.462], [31.243, 121.445], [31.235, 121.43], [31.225, 121.4], [31.215, 121.37]),
  river(50, [39.953, 116.4], [39.946, 116.44], [39.949, 116.47], [39.952, 116.52]),
  river(90, [30.7, 104.03], [30.678, 104.06], [30.672, 104.085], [30.655, 104.094], [30.645, 104.082], [30.642, 104.06], [30.62, 104.07], [30.58, 104.06]),
  river(60, [22.58, 113.97], [22.562, 113.957], [22.545, 113.955], [22.53, 113.957], [22.518, 113.961]),
  river(60, [22.57, 114.142], [22.553, 114.134], [22.538, 114.124], [22.53, 114.1], [22.527, 114.08], [22.515, 114.055], [22.505, 114.03]),
  river(110, [22.366, 114.175], [22.379, 114.193], [22.392, 114.205], [22.41, 114.215]),
  river(60, [1.288, 103.835], [1.2905, 103.845], [1.288, 103.852]),
  river(220, [35.8, 139.75], [35.75, 139.78], [35.72, 139.8], [35.7, 139.792], [35.68, 139.787], [35.665, 139.775], [35.65, 139.768]),
  river(600, [34.76, 135.56], [34.73, 135.51], [34.7, 135.46], [34.685, 135.4]),
  river(60, [34.6688, 135.485], [34.6688, 135.495], [34.669, 135.512]),
  river(150, [34.73, 135.524], [34.693, 135.515], [34.692, 135.49], [34.675, 135.46], [34.665, 135.41]),
];

export interface Green {
  name?: Wording;
  centre: Point;
  /** In metres. */
  radius: number;
  outline: Point[];
}

function blob(centre: Point, radius: number): Point[] {
  return Array.from({ length: 12 }, (_, index) => {
    const angle = (index / 12) * 2 * Math.PI;
    const reach =
      radius * (0.78 + 0.22 * chance(Math.round(centre.x), Math.round(centre.y), index));
    return { x: centre.x + reach * Math.cos(angle), y: centre.y + reach * Math.sin(angle) };
  });
}

const green = (name: Wording, at: At, radius: number): Green & { name: Wording } => {
  const centre = onPlane(at);
  return { name, centre, radius, outline: blob(centre, radius) };
};

/** The well-known parks and hills of each city. */
export const greens = [
  green(local('海岸公园', 'Coast Park'), [22.5212, 113.9362], 260),
  green(local('荔香公园', 'Lixiang Park'), [22.5345, 113.9268], 330),
  green(local('塘朗山', 'Tanglang Hill'), [22.568, 113.988], 2100),
  green(local('莲湖公园', 'Lianhu Park'), [22.553, 114.058], 900),
  green(local('大南山', 'Danan Hill'), [22.499, 113.912], 900),
  green(local('东湖公园', 'East Lake Park'), [22.566, 114.15], 1200),
  green(local('天河公园', 'Tianhe Park'), [23.127, 113.366], 600),
  green(local('越秀公园', 'Yuexiu Park'), [23.141, 113.264], 700),
  green(local('静安公园', "Jing'an Park"), [31.2235, 121.4465], 240),
  green(local('人民公园', "People's Park"), [31.2325, 121.473], 260),
  green(local('朝阳公园', 'Chaoyang Park'), [39.943, 116.481], 900),
  green(local('海淀公园', 'Haidian Park'), [39.986, 116.294], 600),
  green(local('人民公园', "People's Park"), [30.6595, 104.057], 380),
  green(local('九龍公園', 'Kowloon Park'), [22.3012, 114.1698], 250),
  green(local('維多利亞公園', 'Victoria Park'), [22.2823, 114.1893], 260),
  green(local('太平山', 'The Peak'), [22.267, 114.15], 1700),
  green(local('獅子山', 'Lion Rock'), [22.352, 114.187], 1700),
  green(local('城門谷公園', 'Shing Mun Park'), [22.387, 114.155], 1500),
  green(local('松山', 'Guia Hill'), [22.1965, 113.5497], 260),
  green(latin('福康宁公园', 'Fort Canning Park'), [1.2948, 103.8462], 330),
  green(latin('植物园', 'Botanic Gardens'), [1.3138, 103.8159], 700),
  green(latin('滨海湾花园', 'Gardens by the Bay'), [1.2805, 103.8655], 420),
  green(local('代々木公園', 'Yoyogi Park'), [35.6717, 139.6949], 650),
  green(local('新宿御苑', 'Shinjuku Gyoen'), [35.6848, 139.7105], 560),
  green(local('大阪城公園', 'Osaka Castle Park'), [34.6873, 135.5259], 700),
  green(local('靱公園', 'Utsubo Park'), [34.6844, 135.494], 260),
];

export const seas = coasts.map((outlines) => outlines.map((points) => points.map(onPlane)));

function isInside({ x, y }: Point, outline: Point[]): boolean {
  let inside = false;
  outline.forEach((a, index) => {
    const b = outline.at(index - 1) as Point;
    if (a.y > y !== b.y > y && x < ((b.x - a.x) * (y - a.y)) / (b.y - a.y) + a.x) inside = !inside;
  });
  return inside;
}

function fromLine(point: Point, a: Point, b: Point): number {
  const length = distance(a, b) ** 2;
  const along = ((point.x - a.x) * (b.x - a.x) + (point.y - a.y) * (b.y - a.y)) / length;
  const share = Math.min(1, Math.max(0, along));
  return distance(point, { x: a.x + share * (b.x - a.x), y: a.y + share * (b.y - a.y) });
}

const isSea = (point: Point) =>
  seas.some((outlines) => outlines.filter((outline) => isInside(point, outline)).length % 2 === 1);

const isRiver = (point: Point) =>
  rivers.some(({ width, points }) =>
    points.some(
      (to, index) => index > 0 && fromLine(point, points[index - 1] as Point, to) < width,
    ),
  );

/** Whether a point lies in the sea or in a river, where no address can be. */
export const isWet = (point: Point) => isSea(point) || isRiver(point);

const shopsAt = shops.map(({ at }) => onPlane(at));
const forests = new Map<string, Green[]>();

/** Average distance between two hills, in metres. */
const apart = 5200;

/** The hill in one cell of the land, if it has any. Hills keep away from shops. */
function hillIn(column: number, row: number): Green[] {
  const key = `${column}:${row}`;
  const found = forests.get(key);
  if (found) return found;
  const share = (seed: number) => chance(column, row, seed);
  const centre = { x: (column + share(41)) * apart, y: (row + share(42)) * apart };
  const radius = 500 + 1900 * share(43) ** 2;
  const isFree =
    share(44) < 0.5 && !isSea(centre) && !shopsAt.some((at) => distance(at, centre) < radius + 700);
  const hill = isFree ? [{ centre, radius, outline: blob(centre, radius) }] : [];
  forests.set(key, hill);
  return hill;
}

/** Finds the parks and hills that may reach within `reach` metres of a point. */
export function greensNear(point: Point, reach: number): Green[] {
  const range = (at: number) => {
    const from = Math.floor((at - reach) / apart) - 1;
    const to = Math.floor((at + reach) / apart) + 1;
    return Array.from({ length: to - from + 1 }, (_, index) => from + index);
  };
  const hills = range(point.x).flatMap((x) => range(point.y).flatMap((y) => hillIn(x, y)));
  return [...greens, ...hills].filter(
    ({ centre, radius }) => distance(centre, point) < reach * 1.5 + radius,
  );
}

export const isGreen = (point: Point) =>
  greensNear(point, 0).some(({ outline }) => isInside(point, outline));
