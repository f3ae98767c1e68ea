interface Position {
  longitude: number | string;
  latitude: number | string;
}

/** As the server reads a position. */
export const locationOf = ({ longitude, latitude }: Position) => `${longitude},${latitude}`;
