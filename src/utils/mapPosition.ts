interface Position {
  latitude: number;
  longitude: number;
}

/**
 * Outline of mainland China, as longitudes and latitudes. It is exact to about 200 metres where
 * Shenzhen meets Hong Kong and Zhuhai meets Macau, and rough where no shops are near.
 */
// biome-ignore format: lines of several points
const mainland: [longitude: number, latitude: number][] = [
  [73, 54], [73, 27], [97, 27], [98, 21.3], [106.7, 22], [108, 21.5], [108, 18], [113.3, 18],
  // Macau
  [113.549, 22.109], [113.549, 22.145], [113.541, 22.155], [113.527, 22.183], [113.536, 22.206],
  [113.533, 22.212], [113.541, 22.213], [113.543, 22.217], [113.551, 22.217], [113.569, 22.21],
  [113.571, 22.204], [113.605, 22.205], [113.63, 22.108],
  // Hong Kong
  [113.816, 22.216], [113.868, 22.43], [114.031, 22.506], [114.054, 22.503], [114.057, 22.511],
  [114.073, 22.519], [114.078, 22.53], [114.09, 22.537], [114.112, 22.529], [114.127, 22.54],
  [114.148, 22.541], [114.151, 22.552], [114.16, 22.56], [114.207, 22.557], [114.222, 22.553],
  [114.229, 22.544], [114.252, 22.56], [114.45, 22.56], [114.501, 22.15],
  // Taiwan, Japan and Korea
  [117.5, 23], [118.12, 24.4], [118.42, 24.55], [118.63, 24.46], [119.42, 25.09], [119.99, 25.38],
  [123, 30], [123, 38], [124.2, 39.9], [126.2, 41.1], [126.9, 41.7], [128.2, 41.4], [130.6, 42.5], [135, 48.4],
  [135, 54],
];

/** Also takes positions on Chinese maps. They are half a kilometre off, which only matters at the border. */
export function isInMainland({ latitude, longitude }: Position) {
  // From inside, the way east crosses the outline an odd number of times.
  const crossed = mainland.filter(([x, y], index) => {
    const [lastX, lastY] = mainland.at(index - 1) as [number, number];
    const isBeside = y > latitude !== lastY > latitude;
    return isBeside && longitude < x + ((lastX - x) * (latitude - y)) / (lastY - y);
  });
  return crossed.length % 2 === 1;
}

const { PI, abs, cos, sin, sqrt } = Math;

/** Half the longer axis of the ellipsoid (in metres) and its squared eccentricity. */
const axis = 6_378_245;
const eccentricity = 0.006_693_421_622_965_943;

/** Sum of the waves, each with its height and half its length. */
const waves = (at: number, ...all: [height: number, half: number][]) =>
  all.reduce((sum, [height, half]) => sum + (height * sin((at / half) * PI) * 2) / 3, 0);

/**
 * Converts a position from the phone (WGS-84) to Chinese maps (GCJ-02), which shift everything in
 * mainland China by about half a kilometre. The chain's servers use such maps, too.
 */
export function mapPosition(position: Position): Position {
  if (!isInMainland(position)) return position;
  const { latitude, longitude } = position;
  const x = longitude - 105;
  const y = latitude - 35;
  const both = 0.1 * x * y + waves(x, [20, 1 / 6], [20, 1 / 2]);
  const north =
    both -
    100 +
    2 * x +
    3 * y +
    0.2 * y * y +
    0.2 * sqrt(abs(x)) +
    waves(y, [20, 1], [40, 3], [160, 12], [320, 30]);
  const east =
    both +
    300 +
    x +
    2 * y +
    0.1 * x * x +
    0.1 * sqrt(abs(x)) +
    waves(x, [20, 1], [40, 3], [150, 12], [300, 30]);
  const radians = (latitude * PI) / 180;
  const bend = 1 - eccentricity * sin(radians) ** 2;
  const metresNorth = (axis * (1 - eccentricity)) / bend ** 1.5;
  const metresEast = (axis / sqrt(bend)) * cos(radians);
  return {
    latitude: latitude + (north * 180) / (metresNorth * PI),
    longitude: longitude + (east * 180) / (metresEast * PI),
  };
}
