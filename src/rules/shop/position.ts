export interface Position {
  longitude: number | string;
  latitude: number | string;
}

export const locationOf = ({ longitude, latitude }: Position) => `${longitude},${latitude}`;

/** About a hundred metres. */
const degrees = 0.001;

export const isSamePlace = (one: Position, other: Position) =>
  Math.abs(Number(one.latitude) - Number(other.latitude)) < degrees &&
  Math.abs(Number(one.longitude) - Number(other.longitude)) < degrees;
