export interface Position {
  latitude: number;
  longitude: number;
}

/** A picture on the map; its foot stands on the position. */
export interface Pin extends Position {
  /** Differs from those of the other pins. */
  key: string;
  icon: string;
  width: number;
  height: number;
  opacity?: number;
  /** What it is called, for who doesn't see it. */
  label?: string;
  /** Stands above it while it is open. */
  bubble?: string;
  ignoresTaps?: boolean;
}

export interface MapProps {
  centre: Position;
  zoom: number;
  /**
   * So many degrees are shown in both directions, and `zoom` is the nearest that the customer comes. Without
   * it the map shows the centre at `zoom`.
   */
  span?: number;
  /** Address of the pictures, with {z}, {x} and {y}. */
  tiles: string;
  pins: Pin[];
  onPinTap: (key: string) => void;
  onBubbleTap: (key: string) => void;
  /** A tap beside all pins. */
  onMapTap: () => void;
}

/** Between them there are pictures. */
export const zooms = { first: 9, last: 19 };

/** How the map looks where it has no pictures yet. */
export const ground = '#F5F1EA';

/** Between a pin and its bubble. */
export const bubbleGap = 4;
