import { useEffect, useState } from 'react';
import { LocationAdapter, type LocationFix } from '#/adapter/location';
import { redoGetAddressList } from '#/api/address';
import type { ApiResponse } from '#/api/client';
import type { DeliveryAddress } from '#/api/records/address';
import type { ShopRecord } from '#/api/records/shop';
import { getPartyShopList } from '#/api/shop';
import { useRounds } from '#/kit/useRounds';
import { locationOf } from '#/rules/shop/position';
import { useStores } from '#/store/context';
import { soon } from '#/utils/asyncUtil';

const shownAddresses = 2;
/** Milliseconds to wait for the position, which only affects the order of the shops. */
const positionPatience = 1500;

interface Question<Place> {
  ask: (fix: LocationFix | null) => Promise<ApiResponse<Place[]>>;
  /**
   * After this many milliseconds, the places load without the position, and again once it is known.
   */
  patience?: number;
  /** A new value loads the places again. */
  about?: number;
}

/** Loads places whenever they come into view. Undefined until the first response. */
function usePlaces<Place>(isInView: boolean, { ask, patience, about }: Question<Place>) {
  const { user } = useStores();
  const [places, setPlaces] = useState<Place[]>();
  const { round, setHasFailed } = useRounds();
  useEffect(() => user.onCustomerChange(() => setPlaces(undefined)), [user]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: `about` and `round` ask anew.
  useEffect(() => {
    if (!isInView) return;
    let isLate = false;
    const load = async (fix: LocationFix | null) => {
      if (isLate) return;
      const { code, data } = await ask(fix);
      if (isLate) return;
      setHasFailed(code !== 0);
      if (code === 0) setPlaces(data ?? []);
    };
    const position = LocationAdapter.getLocation();
    const early = patience ? soon(position, null, patience) : position;
    void early.then(async (fix) => {
      await load(fix);
      const late = fix ? null : await position;
      if (late) await load(late);
    });
    return () => {
      isLate = true;
    };
  }, [isInView, about, round]);
  return places;
}

/** Shops where a group can collect its order. The first one is preselected. */
export function usePartyShops(isInView: boolean, shopId?: number) {
  const [picked, setPicked] = useState<{ id: number; besides?: number }>();
  const shops = usePlaces<ShopRecord>(isInView, {
    ask: (fix) => getPartyShopList({ user_location: fix ? locationOf(fix) : undefined, shopId }),
    patience: positionPatience,
    about: shopId,
  });
  // Another shop on the menu resets the choice.
  const own = picked?.besides === shopId && shops?.find(({ id }) => id === picked?.id);
  return {
    shops,
    selected: own || shops?.[0],
    select: ({ id }: ShopRecord) => setPicked({ id, besides: shopId }),
  };
}

export function usePartyAddresses(isInView: boolean) {
  const [pickedId, setPickedId] = useState<number>();
  const ask = (fix: LocationFix | null) => {
    const { longitude, latitude } = fix ?? {};
    return redoGetAddressList(fix ? { longitude, latitude } : {});
  };
  const addresses = usePlaces<DeliveryAddress>(isInView, { ask })?.slice(0, shownAddresses);
  return {
    addresses,
    selected: addresses?.find(({ id }) => id === pickedId),
    select: ({ id }: DeliveryAddress) => setPickedId(id),
  };
}
