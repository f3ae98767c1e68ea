export interface Position {
  longitude: number | string;
  latitude: number | string;
}

export const locationOf = ({ longitude, latitude }: Position) => `${longitude},${latitude}`;

/** About a hundred metres. */
const degrees = 0.001;

const differs = (one: number | string, other: number | string) =>
  Math.abs(Number(one) - Number(other)) >= degrees;

/** Also true if one of them is unknown. */
export const isSamePlace = (one: Position, other: Position) =>
  !differs(one.latitude, other.latitude) && !differs(one.longitude, other.longitude);

/** The places of a newer list. Those that a customer has seen keep their order, and come first. */
export function measuredAnew<Place extends { id: number }>(
  seen: readonly Place[],
  newer: readonly Place[],
) {
  const places = seen.flatMap(({ id }) => newer.find((place) => place.id === id) ?? []);
  return [...places, ...newer.filter((place) => !places.includes(place))];
}
