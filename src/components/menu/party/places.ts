import { useEffect, useState } from 'react';
import { LocationAdapter } from '#/adapter/location';
import { redoGetAddressList } from '#/api/address';
import type { ApiResponse } from '#/api/client';
import type { DeliveryAddress } from '#/api/records/address';
import type { ShopRecord } from '#/api/records/shop';
import { getPartyShopList } from '#/api/shop';
import { locationOf } from '#/rules/shop/position';
import { useStores } from '#/store/context';
import { soon } from '#/utils/asyncUtil';

const shownAddresses = 2;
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
    const fix = await soon(LocationAdapter.getLocation(), null, positionPatience);
    const user_location = fix ? locationOf(fix) : undefined;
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
