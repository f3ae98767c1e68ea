import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { platformName } from '#/config/platformName';
import { settings } from '#/config/settings';
import { MapView } from '#/platform/MapView';
import type { Position } from '#/platform/mapProps';
import { useStores } from '#/store/context';

export interface ShopMarker extends Position {
  /** Without an id, or with 0, `onMarkerTap` isn't called. */
  id?: number;
  iconPath: string;
  width?: number;
  height?: number;
  alpha?: number;
  callout?: {
    content: string;
    /** "BYCLICK": a tap on the marker opens it. */
    display: 'ALWAYS' | 'BYCLICK';
    /** Opens it below the marker instead of above it. */
    isBelow?: boolean;
  };
  clickDisabled?: boolean;
}

interface TapEvent {
  detail: { markerId?: number };
}

interface Props extends Position {
  markers?: ShopMarker[];
  scale: number;
  includePoints: Position[];
  useGoogle: boolean;
  isClose: boolean;
  handleMarkerTap: (event: TapEvent) => void;
  handleCalloutTap: (event: TapEvent) => void;
}

const rounded = (degrees: number) => Number(degrees.toFixed(6));

/** Centres a single point, or zooms out until the first two points are visible. */
export function viewOf({
  latitude,
  longitude,
  scale,
  includePoints: [a, b],
}: Pick<Props, 'latitude' | 'longitude' | 'scale' | 'includePoints'>) {
  if (!a || !b) return { centre: { latitude, longitude }, zoom: scale };
  const span = Math.max(Math.abs(a.latitude - b.latitude), Math.abs(a.longitude - b.longitude));
  return {
    centre: {
      latitude: rounded((a.latitude + b.latitude) / 2),
      longitude: rounded((a.longitude + b.longitude) / 2),
    },
    zoom: scale - Math.round(20 * span),
  };
}

/** Height of the visible area on the general map, in degrees. */
const generalSpan = { usual: 0.01, close: 0.0005 };
/** Milliseconds without a change before the general map opens the callouts that are always open. */
const calm = 1000;

/** Identifies markers with an id by it, since they may move. */
const keyOf = ({ id, latitude, longitude }: ShopMarker, index: number) =>
  [index, ...(id ? [id] : [latitude, longitude])].join();

/** Chooses centre, zoom and open callouts for the platform's map. */
export const ShopMapBackend = observer((props: Props) => {
  const { markers = [], useGoogle, isClose, handleMarkerTap, handleCalloutTap } = props;
  const { user } = useStores();
  const isGeneral = useGoogle || platformName() === 'ios';
  const { centre, zoom } = viewOf(props);

  /** Key of the marker whose callout the customer opened. */
  const [tapped, setTapped] = useState('');
  const [isCalm, setIsCalm] = useState(false);
  useEffect(() => {
    if (!isGeneral || isCalm) return undefined;
    const timer = setTimeout(() => setIsCalm(true), calm);
    return () => clearTimeout(timer);
  });

  const isOpen = (marker: ShopMarker, key: string) => {
    if (key === tapped) return true;
    if (marker.callout?.display !== 'ALWAYS') return false;
    return !isGeneral || (isCalm && !!marker.id);
  };
  const keyed = markers.map((marker, index) => ({ marker, key: keyOf(marker, index) }));
  const markerAt = (key: string) => keyed.find((one) => one.key === key)?.marker;

  const onPinTap = (key: string) => {
    const marker = markerAt(key);
    if (marker?.callout) setTapped(key);
    if (marker?.id) handleMarkerTap({ detail: { markerId: marker.id } });
  };

  return (
    <MapView
      centre={centre}
      zoom={zoom}
      span={isGeneral ? generalSpan[isClose ? 'close' : 'usual'] : undefined}
      tiles={settings.mapTiles.replace('{lang}', user.lang)}
      pins={keyed.map(({ marker, key }) => ({
        key,
        latitude: Number(marker.latitude),
        longitude: Number(marker.longitude),
        icon: marker.iconPath,
        width: Number(marker.width) || 30,
        height: Number(marker.height) || 35,
        opacity: marker.alpha,
        label: marker.callout?.content,
        bubble: isOpen(marker, key) ? marker.callout?.content : undefined,
        isBubbleBelow: marker.callout?.isBelow,
        ignoresTaps: marker.clickDisabled && !isGeneral,
      }))}
      onPinTap={onPinTap}
      onBubbleTap={(key) => handleCalloutTap({ detail: { markerId: markerAt(key)?.id } })}
      onMapTap={() => setTapped('')}
    />
  );
});
