interface Position {
  longitude: number | string;
  latitude: number | string;
}

export const locationOf = ({ longitude, latitude }: Position) => `${longitude},${latitude}`;
