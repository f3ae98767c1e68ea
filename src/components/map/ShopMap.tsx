import { View } from 'react-native';
import { createStyles } from '#/framework/units';
import type { Position } from '#/platform/mapProps';
import { ShopMapBackend, type ShopMarker } from './ShopMapBackend';

export type { ShopMarker };

interface Props extends Partial<Position> {
  /** Height in points; 0 folds the map away. By default the map fills its container. */
  height?: number;
  markers?: ShopMarker[];
  /** Zoom level. */
  scale?: number;
  /** The map zooms out until the first two points are visible. */
  includePoints?: Position[];
  /** Uses the general map on Android, too. */
  useGoogle?: boolean;
  /** Lets the general map open as close as `scale`, instead of showing a kilometre around. */
  isClose?: boolean;
  onMarkerTap?: (markerId: number) => void;
  onCalloutTap?: (markerId: number | undefined) => void;
}

/** Centre of the map if no place is given. */
export const defaultPlace: Position = { latitude: 22.519635, longitude: 113.942118 };

/** False for shops whose place the server doesn't know. */
const isPlace = ({ latitude, longitude }: Position) => !!latitude && !!longitude;

/** Lets drags move the map instead of the page around it. */
const claimMoves = () => true;
const keepMoves = () => false;

/** A map with markers, usually of shops. */
export const ShopMap = ({
  height,
  latitude = defaultPlace.latitude,
  longitude = defaultPlace.longitude,
  markers,
  scale = 16,
  includePoints = [],
  useGoogle = false,
  isClose = false,
  onMarkerTap,
  onCalloutTap,
}: Props) => (
  <View
    style={height === undefined ? styles.filling : [styles.wide, { height }]}
    onMoveShouldSetResponder={claimMoves}
    onResponderTerminationRequest={keepMoves}
  >
    <ShopMapBackend
      {...(isPlace({ latitude, longitude }) ? { latitude, longitude } : defaultPlace)}
      markers={markers?.filter(isPlace)}
      scale={scale}
      includePoints={includePoints}
      useGoogle={useGoogle}
      isClose={isClose}
      handleMarkerTap={({ detail }) => detail.markerId && onMarkerTap?.(detail.markerId)}
      handleCalloutTap={({ detail }) => onCalloutTap?.(detail.markerId)}
    />
  </View>
);

const styles = createStyles({
  filling: { flex: 1, overflow: 'hidden' },
  wide: { width: '100%', overflow: 'hidden' },
});
