/** A point on the flat map, in metres at the equator. `x` grows eastward, `y` southward. */
export interface Point {
  x: number;
  y: number;
}

export interface Globe {
  latitude: number;
  longitude: number;
}

const radius = 6_378_137;
const radians = Math.PI / 180;

export const toPlane = ({ latitude, longitude }: Globe): Point => ({
  x: radius * longitude * radians,
  y: -radius * Math.log(Math.tan(Math.PI / 4 + (latitude * radians) / 2)),
});

export const toGlobe = ({ x, y }: Point): Globe => ({
  latitude: (2 * Math.atan(Math.exp(-y / radius)) - Math.PI / 2) / radians,
  longitude: x / radius / radians,
});

/** Side of the square that shows the whole world, in metres. */
export const worldSide = 2 * Math.PI * radius;

export const distance = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y);

/** A pseudo-random number from 0 to 1, always the same for the same arguments. */
export function chance(x: number, y: number, seed = 0): number {
  let mix = Math.imul(x, 374_761_393) ^ Math.imul(y, 668_265_263) ^ Math.imul(seed, 974_634_777);
  mix = Math.imul(mix ^ (mix >>> 13), 1_274_126_177);
  mix = Math.imul(mix ^ (mix >>> 16), 2_246_822_519);
  return ((mix ^ (mix >>> 15)) >>> 0) / 2 ** 32;
}
