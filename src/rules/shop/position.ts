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

/** The places of a list that is in use, in their order, with the distances of a newer one. */
export const measuredAnew = <Place extends { id: number }>(
  shown: readonly Place[],
  newer: readonly Place[],
) => shown.map((place) => newer.find(({ id }) => id === place.id) ?? place);
