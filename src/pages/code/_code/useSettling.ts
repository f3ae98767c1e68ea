import { useEffect, useState } from 'react';
import type { OrderRecord } from '#/api/records/order';
import { getOrderStatus } from '#/rules/orders/orderState';

/** Milliseconds in which a tap may still be meant for the card that was there before. */
const settlingPeriod = 500;

const settling = { pointerEvents: 'none' } as const;

/**
 * Style for the content of a list of orders. It ignores taps when cards have just moved, because of other cards, their
 * heights or the list's header.
 */
export function useSettling(orders: readonly OrderRecord[], hasHeader = false) {
  const places = orders
    .map((order) => `${hasHeader} ${order.no} ${getOrderStatus(order)},`)
    .join('');
  const [settled, setSettled] = useState(places);
  // Cards that are added at the end, such as the first ones, move no others.
  const haveMoved = !places.startsWith(settled);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(places), haveMoved ? settlingPeriod : 0);
    return () => clearTimeout(timer);
  }, [places, haveMoved]);
  return haveMoved && settling;
}
