import { LocationAdapter, type LocationFix } from '#/adapter/location';

let asked: Promise<LocationFix | null> | undefined;

/** Both lists want to know at once where the customer is; the phone is asked once. */
export function findPosition() {
  asked ??= LocationAdapter.getLocation().finally(() => {
    asked = undefined;
  });
  return asked;
}

interface Position {
  longitude: number | string;
  latitude: number | string;
}

/** As the server reads a position. */
export const locationOf = ({ longitude, latitude }: Position) => `${longitude},${latitude}`;
