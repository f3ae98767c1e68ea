import { getSrc } from '#/adapter/imageUtil';
import { scalePx2dp } from '#/adapter/systemUtil';
import type { OrderRecord, OrderWait, RiderPosition } from '#/api/records/order';
import type { ShopMarker } from '#/components/map/ShopMap';
import { viewOf } from '#/components/map/ShopMapBackend';
import { u } from '#/framework/units';
import { LangStore } from '#/lang/langStore';
import { together } from '#/lang/phrases';
import { getEstimateTime } from '#/pages/code/_order/orderState';
import { degreesPerPoint, type Position } from '#/platform/mapProps';
import { kilometres } from '#/rules/shop/distance';
import { getLang } from '#/store/orderConstants';
import { orderTexts } from '#/texts/order';

const earthRadius = 6378.137;
const radians = (degrees: number) => (degrees * Math.PI) / 180;

export function getDistanceKm(lat1: number, lng1: number, lat2: number, lng2: number) {
  const halfWidth = Math.sin(radians(lng1 - lng2) / 2);
  const halfHeight = Math.sin(radians(lat1 - lat2) / 2);
  const part = halfHeight ** 2 + Math.cos(radians(lat1)) * Math.cos(radians(lat2)) * halfWidth ** 2;
  return Math.round(2 * Math.asin(Math.sqrt(part)) * earthRadius * 10_000) / 10_000;
}

export interface Ride {
  order: OrderRecord;
  position?: RiderPosition;
  wait?: OrderWait;
}

/** Sizes are in design units; a screen is 750 units wide. */
const picture = (name: string, width: number, height: number) => ({
  iconPath: getSrc(`/img/code/detail/${name}.png`, 140),
  width: scalePx2dp(width),
  height: scalePx2dp(height),
});

/** Picture names by delivery company. All others use `sf`. */
const riders: Record<number, string> = { 2: 'mt', 4: 'jd', 5: 'dd' };

const placeOf = (place: { latitude?: number | string; longitude?: number | string }) => ({
  latitude: Number(place.latitude),
  longitude: Number(place.longitude),
});

const callout = (text = '', more = '') => ({
  content: `${text} >${more && `\n${more}`}`,
  display: 'ALWAYS' as const,
});

/** Callout of a rider who has the drinks, with distance and time of arrival. */
function onTheWay({ order, position, wait }: Ride) {
  const { take_away_you, take_estimate, take_arrived, take_rider_sending } = getLang();
  const metres = Number(position?.rider?.result?.distance);
  if (!metres) return callout(take_rider_sending);
  const distance = metres > 1000 ? `${kilometres(metres)}km` : `${metres}m`;
  const time = wait && getEstimateTime(order, wait);
  const { riderAway, riderArrives } = orderTexts;
  return callout(
    LangStore.template(riderAway, { distance }) || together(take_away_you, distance),
    time &&
      (LangStore.template(riderArrives, { time }) || together(take_estimate, time, take_arrived)),
  );
}

function riderMarker(ride: Ride): ShopMarker | undefined {
  const { delivery } = ride.order;
  const rider = ride.position?.rider?.result;
  const status = delivery?.delivery_status;
  // A rider at the shop has no marker of their own; the shop's callout mentions them.
  if (!rider?.rider_name || !status || status === 'REACHED') return undefined;
  const says = {
    CONFIRMED: () => callout(getLang().take_rider_running),
    DISPATCHED: () => onTheWay(ride),
  }[status as string];
  return {
    id: 200,
    latitude: Number(rider.rider_lat),
    longitude: Number(rider.rider_lng),
    ...picture(`ic_marker_rider_${riders[delivery.company ?? 0] ?? 'sf'}`, 144, 160),
    callout: says?.(),
  };
}

/** Marker of the rider's destination: the shop, or the customer once the drinks are picked up. */
function targetMarker({ order: { shop, delivery } }: Ride): ShopMarker | undefined {
  const status = delivery?.delivery_status;
  if (status === 'DISPATCHED') {
    const { address } = delivery ?? {};
    return (
      address && {
        id: 300,
        ...placeOf(address),
        ...picture('ic_user_avatar', 120, 138),
        clickDisabled: true,
      }
    );
  }
  return (
    shop && {
      id: 100,
      ...placeOf(shop),
      ...picture('ic_marker_zolvea3', 128, 136),
      clickDisabled: true,
      ...(status === 'REACHED' && {
        callout: callout(getLang('look_localtion').look_tip_arrive_store),
      }),
    }
  );
}

/** An area of the map with the rider and the destination. */
export interface Frame {
  /** Places of the rider and the destination; empty unless both are known. */
  includes: Position[];
  zoom: number;
}

export interface RideView extends Frame {
  markers: ShopMarker[];
}

const usualZoom = 14;
const closestZoom = 18;

/** Points of the screen between two places. */
function pointsApart(one: Position, other: Position, zoom: number) {
  const distance = getDistanceKm(one.latitude, one.longitude, other.latitude, other.longitude);
  const degree = radians(earthRadius) * Math.cos(radians(one.latitude));
  return distance / degree / degreesPerPoint(zoom);
}

/** The closest zoom at which both markers and the callout are in view. */
const zoomFor = (rider: Position, target: Position) =>
  Math.min(closestZoom, Math.floor(Math.log2(u(220) / pointsApart(rider, target, 0))));

/** Puts the marker of a rider who is almost there beside the destination, instead of over it. */
function besideTarget(rider: ShopMarker, target: ShopMarker): ShopMarker {
  if (pointsApart(target, rider, closestZoom) > u(110)) return rider;
  const width = ((rider.width ?? 0) + (target.width ?? 0)) / 2;
  const side = rider.longitude < target.longitude ? -1 : 1;
  return {
    ...rider,
    latitude: target.latitude,
    longitude: target.longitude + side * width * degreesPerPoint(closestZoom),
  };
}

/** The callout leaves the destination free: it opens on the other side of the rider. */
const opensBelow = (rider: Position, target: Position) => rider.latitude < target.latitude;

export function rideView(ride: Ride): RideView {
  const markers = [riderMarker(ride), targetMarker(ride)].flatMap((marker) =>
    marker?.latitude && marker.longitude ? marker : [],
  );
  const [found, target] = markers;
  if (!found || !target) return { markers, includes: [], zoom: usualZoom };
  const rider = besideTarget(found, target);
  if (rider.callout) {
    rider.callout = { ...rider.callout, isBelow: opensBelow(rider, target) };
  }
  const includes = [rider, target].map(placeOf);
  return { markers: [rider, target], includes, zoom: zoomFor(rider, target) };
}

/** What the map needs to show a frame. `shift` moves it north, in degrees. */
export function mapViewOf({ includes, zoom }: Frame, shift = 0) {
  const [rider, target] = includes;
  // Markers stand on their places. Unless the callout is below, what they cover reaches further up.
  const rise = u(rider && target && opensBelow(rider, target) ? 5 : 50) * degreesPerPoint(zoom);
  const includePoints = includes.map(({ latitude, longitude }) => ({
    latitude: latitude + rise * Math.cos(radians(latitude)) + shift,
    longitude,
  }));
  // The map zooms out for places that are far apart, which `zoom` already does.
  const zoomedOut = viewOf({ latitude: 0, longitude: 0, includePoints, scale: 0 }).zoom;
  return { includePoints, scale: zoom - zoomedOut };
}

/** Whether the shown area still fits the markers, so that the map needn't move with the rider. */
export function isFramedBy({ includes: [one, other], zoom }: Frame, view: RideView) {
  if (!one || !other || !view.includes.length) return !one && !view.includes.length;
  const reach = u(125) * degreesPerPoint(zoom);
  const isNear = (place: number, a: number, b: number) => Math.abs(place - (a + b) / 2) < reach;
  const [rider = one, target = other] = view.includes;
  return (
    view.zoom <= zoom &&
    opensBelow(rider, target) === opensBelow(one, other) &&
    view.includes.every(
      ({ latitude, longitude }) =>
        isNear(latitude, one.latitude, other.latitude) &&
        isNear(longitude, one.longitude, other.longitude),
    )
  );
}
