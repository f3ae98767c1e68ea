import { useEffect, useState } from 'react';
import { LocationAdapter, type LocationFix } from '../../../adapter/location';
import { redoGetAddressList } from '../../../api/address';
import type { ApiResponse } from '../../../api/client';
import type { DeliveryAddress } from '../../../api/records/address';
import type { ShopRecord } from '../../../api/records/shop';
import { getClosetStoreWithAddress, getPartyShopList } from '../../../api/shop';
import { useStores } from '../../../store/context';
import { getShopState, ShopState } from '../../../store/shopState';
import { kilometres } from '../../shop/distance';

const shownAddresses = 2;
const farKilometres = 5;
/** The shops needn't wait for the position: without it they only come in another order. */
const positionPatience = 1500;

/** Asks whenever the places come into view. Until the first answer there are none; later ones replace them. */
function usePlaces<Place>(
  isInView: boolean,
  ask: () => Promise<ApiResponse<Place[]>>,
  about?: number,
) {
  const { user } = useStores();
  const [places, setPlaces] = useState<Place[]>();
  useEffect(() => user.onCustomerChange(() => setPlaces(undefined)), [user]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: `about` is what the question depends on.
  useEffect(() => {
    if (!isInView) return;
    let isLate = false;
    void ask().then(({ code, data }) => {
      if (!isLate && code === 0) setPlaces(data ?? []);
    });
    return () => {
      isLate = true;
    };
  }, [isInView, about]);
  return places;
}

/** Where a group can fetch its drinks. The first shop is chosen until the customer takes another. */
export function usePartyShops(isInView: boolean, shopId?: number) {
  const [picked, setPicked] = useState<{ id: number; besides?: number }>();
  const ask = async () => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const patience = new Promise<null>((resolve) => {
      timer = setTimeout(resolve, positionPatience, null);
    });
    const fix = await Promise.race([LocationAdapter.getLocation(), patience]);
    clearTimeout(timer);
    const user_location = fix ? `${fix.longitude},${fix.latitude}` : undefined;
    return getPartyShopList({ user_location, shopId });
  };
  const shops = usePlaces<ShopRecord>(isInView, ask, shopId);
  // In another shop, the customer begins anew.
  const own = picked?.besides === shopId && shops?.find(({ id }) => id === picked?.id);
  return {
    shops,
    selected: own || shops?.[0],
    select: ({ id }: ShopRecord) => setPicked({ id, besides: shopId }),
  };
}

export function usePartyAddresses(isInView: boolean) {
  const [pickedId, setPickedId] = useState<number>();
  const ask = async () => {
    const fix = await LocationAdapter.getLocation();
    const { longitude, latitude } = fix ?? {};
    return redoGetAddressList(fix ? { longitude, latitude } : {});
  };
  const addresses = usePlaces<DeliveryAddress>(isInView, ask)?.slice(0, shownAddresses);
  return {
    addresses,
    selected: addresses?.find(({ id }) => id === pickedId),
    select: ({ id }: DeliveryAddress) => setPickedId(id),
  };
}

/** Where the position fails, the customer is asked in any case. */
export const isFar = (fix: LocationFix | null, { distance = 0 }: DeliveryAddress) =>
  !!fix && (fix.latitude === 0 || Number(kilometres(distance)) >= farKilometres);

const { Busy, BusySupportPreMade, SupportTakeaway } = ShopState;

/** The shop that delivers to an address. Null: there is none; undefined: nobody knows. */
export async function findDeliveryShop(address: DeliveryAddress) {
  const { code, data } = await getClosetStoreWithAddress({
    address_id: address.id,
    latitude: Number(address.latitude),
    longitude: Number(address.longitude),
    address: address.address ?? '',
    complete_address: address.complete_address ?? '',
  });
  if (code !== 0) return undefined;
  const shop = data?.[0];
  const delivers =
    shop && [Busy, BusySupportPreMade, SupportTakeaway].includes(getShopState(shop, 1));
  return delivers ? shop : null;
}

/** "深圳市" of "广东省深圳市南山区…": what follows a province, a city or a district, and is a city itself. */
export const cityLabel = (address = '') => address.match(/[省市区]([^市盟]*[市盟])/)?.[1] ?? '';
