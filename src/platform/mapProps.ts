export interface Position {
  latitude: number;
  longitude: number;
}

/** A picture on the map. The middle of its lower edge marks the position. */
export interface Pin extends Position {
  key: string;
  icon: string;
  width: number;
  height: number;
  opacity?: number;
  /** Accessibility label. */
  label?: string;
  /** Text of the pin's bubble, while it is open. */
  bubble?: string;
  /** Puts the bubble below the pin instead of above it. */
  isBubbleBelow?: boolean;
  ignoresTaps?: boolean;
}

export interface MapProps {
  centre: Position;
  zoom: number;
  /**
   * Degrees to show in both directions; `zoom` is then the closest that the customer can zoom in.
   * Without it, the map shows the centre at `zoom`.
   */
  span?: number;
  /** Address of the map tiles, with {z}, {x} and {y}. */
  tiles: string;
  pins: Pin[];
  onPinTap: (key: string) => void;
  onBubbleTap: (key: string) => void;
  /** Called for taps that hit no pin. */
  onMapTap: () => void;
}

/** The zoom levels that have map tiles. */
export const zooms = { first: 9, last: 19 };

/** Degrees of longitude below a point of the screen. */
export const degreesPerPoint = (zoom: number) => 360 / (256 * 2 ** zoom);

/** Colour of the map where no tiles have loaded. */
export const ground = '#F5F1EA';

/** Points between a pin and its bubble. */
export const bubbleGap = 4;
