import { useEffect, useRef, useState } from 'react';
import { findPositionSoon, type LocationFix } from '#/adapter/location';
import { redoGetAddressList } from '#/api/address';
import type { ApiResponse } from '#/api/client';
import type { DeliveryAddress } from '#/api/records/address';
import type { ShopRecord } from '#/api/records/shop';
import { getPartyShopList } from '#/api/shop';
import { useRounds } from '#/kit/useRounds';
import { locationOf } from '#/rules/shop/position';
import { useStores } from '#/store/context';

const shownAddresses = 2;

interface Question<Place> {
  ask: (fix: LocationFix | null) => Promise<ApiResponse<Place[]>>;
  /** Place that the customer has picked. */
  pickedId?: number;
  /** A new value loads the places again. */
  about?: number;
}

/**
 * Loads places whenever they come into view, and again if the position is found late. Undefined
 * until the first response.
 */
function usePlaces<Place extends { id: number }>(isInView: boolean, question: Question<Place>) {
  const { ask, about } = question;
  const latest = useRef(question);
  latest.current = question;
  const { user } = useStores();
  const [places, setPlaces] = useState<Place[]>();
  const { round, setHasFailed } = useRounds();
  useEffect(() => user.onCustomerChange(() => setPlaces(undefined)), [user]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: `about` and `round` ask anew.
  useEffect(() => {
    if (!isInView) return;
    let isLate = false;
    const load = async (fix: LocationFix | null, isAgain = false) => {
      if (isLate) return;
      const { code, data } = await ask(fix);
      if (isLate) return;
      setHasFailed(code !== 0);
      if (code !== 0) return;
      const found = data ?? [];
      // Nearer places would push the picked one out of the list.
      const isKept = isAgain && latest.current.pickedId !== undefined;
      const now = (place: Place) => found.find(({ id }) => id === place.id) ?? place;
      setPlaces((shown) => (shown && isKept ? shown.map(now) : found));
    };
    const first: Promise<void> = findPositionSoon(
      (fix) => void first.then(() => load(fix, true)),
    ).then((fix) => load(fix));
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
    pickedId: picked?.id,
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
  const addresses = usePlaces<DeliveryAddress>(isInView, { ask, pickedId })?.slice(
    0,
    shownAddresses,
  );
  return {
    addresses,
    selected: addresses?.find(({ id }) => id === pickedId),
    select: ({ id }: DeliveryAddress) => setPickedId(id),
  };
}
