import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { OrderRecord, OrderWait, RiderPosition } from '#/api/records/order';
import { ShopMap } from '#/components/map/ShopMap';
import { AppConfig } from '#/config/appConfig';
import { useEvery } from '#/framework/shown';
import { u } from '#/framework/units';
import type { Position } from '#/platform/mapProps';
import { useLang } from '#/store/context';
import { type Frame, isFramedBy, mapViewOf, type RideView, rideView } from './riderMarkers';

interface Props {
  orderInfo?: OrderRecord;
  deliveryLocation?: RiderPosition;
  exceptTime?: OrderWait;
  /** Called every 30 seconds while the page is in view. */
  refreshData: () => Promise<boolean>;
  /** Changes whenever the map should show the rider again, even if the customer has moved it. */
  isMapRefresh: number;
  openTrackModal: () => void;
}

const period = 30_000;

export const TakeawayRiderMap = observer((props: Props) => {
  const { orderInfo, refreshData, isMapRefresh, openTrackModal } = props;
  useEvery(period, refreshData);
  // Redraws the callouts when the language changes.
  useLang('code');
  if (!orderInfo) return null;
  const { shop } = orderInfo;
  const view = rideView({
    order: orderInfo,
    position: props.deliveryLocation,
    wait: props.exceptTime,
  });
  return (
    <RideMap
      view={view}
      visit={isMapRefresh}
      shopPlace={shop && { latitude: Number(shop.latitude), longitude: Number(shop.longitude) }}
      isGeneral={AppConfig.isSingapore(shop?.country_code)}
      onCalloutTap={openTrackModal}
    />
  );
});

interface MapProps {
  view: RideView;
  visit: number;
  shopPlace?: Position;
  isGeneral: boolean;
  onCalloutTap: () => void;
}

/** Invisible shift in degrees. The map ignores points that are the same as before. */
const nudge = 0.000_002;

const RideMap = ({ view, visit, shopPlace, isGeneral, onCalloutTap }: MapProps) => {
  const [shown, setShown] = useState<{ visit: number; frame: Frame; shift: number }>({
    visit,
    frame: view,
    shift: 0,
  });
  const { frame, shift } = shown;
  if (visit !== shown.visit || !isFramedBy(frame, view)) {
    setShown({ visit, frame: view, shift: visit === shown.visit ? shift : nudge - shift });
  }
  return (
    <ShopMap
      {...shopPlace}
      useGoogle={isGeneral}
      height={u(420)}
      markers={view.markers}
      {...mapViewOf(frame, shift)}
      isClose
      onCalloutTap={onCalloutTap}
    />
  );
};
