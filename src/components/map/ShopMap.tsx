import { View } from 'react-native';
import { createStyles } from '#/framework/units';
import type { Position } from '#/platform/mapProps';
import { ShopMapBackend } from './ShopMapBackend';

export interface ShopMarker extends Position {
  /** Without one, or with 0, the marker itself tells of no taps. */
  id?: number;
  iconPath: string;
  width?: number;
  height?: number;
  /** From 0 to 1. */
  alpha?: number;
  callout?: {
    content: string;
    /** "BYCLICK": a tap on the marker opens it. */
    display: 'ALWAYS' | 'BYCLICK';
  };
  clickDisabled?: boolean;
}

interface Props extends Partial<Position> {
  /** In points; 0 folds the map away. Without it the map fills its container. */
  height?: number;
  markers?: ShopMarker[];
  /** The zoom. */
  scale?: number;
  /** The first two are brought into sight. */
  includePoints?: Position[];
  /** The phone's general map, also on Android. */
  useGoogle?: boolean;
  onMarkerTap?: (markerId: number) => void;
  onCalloutTap?: (markerId: number | undefined) => void;
}

/** Shown where nobody names a place. */
export const defaultPlace: Position = { latitude: 22.519635, longitude: 113.942118 };

/** Drags belong to the map, not to what scrolls around it. */
const claimMoves = () => true;
const keepMoves = () => false;

/** Shops, or a place, on a map. */
export const ShopMap = ({
  height,
  latitude = defaultPlace.latitude,
  longitude = defaultPlace.longitude,
  markers,
  scale = 16,
  includePoints = [],
  useGoogle = false,
  onMarkerTap,
  onCalloutTap,
}: Props) => (
  <View
    style={height === undefined ? styles.filling : [styles.wide, { height }]}
    onMoveShouldSetResponder={claimMoves}
    onResponderTerminationRequest={keepMoves}
  >
    <ShopMapBackend
      latitude={latitude}
      longitude={longitude}
      markers={markers}
      scale={scale}
      includePoints={includePoints}
      useGoogle={useGoogle}
      handleMarkerTap={({ detail }) => detail.markerId && onMarkerTap?.(detail.markerId)}
      handleCalloutTap={({ detail }) => onCalloutTap?.(detail.markerId)}
    />
  </View>
);

const styles = createStyles({
  filling: { flex: 1, overflow: 'hidden' },
  wide: { width: '100%', overflow: 'hidden' },
});
