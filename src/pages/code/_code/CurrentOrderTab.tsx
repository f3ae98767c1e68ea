import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import type { OrderRecord } from '#/api/records/order';
import { useEvery } from '#/framework/shown';
import { createStyles } from '#/framework/units';
import { NoMoreLine } from '#/kit/NoMoreLine';
import { PagedList } from '#/kit/PagedList';
import { getOrderStatus } from '#/rules/orders/orderState';
import { useLang } from '#/store/context';
import type { CurrentOrders } from './CurrentOrders';
import { CurrentOrderEmpty } from './emptyStates';
import { OrderRow } from './OrderRow';
import type { OrderOwner } from './orderActions';
import { SeckillOrdersEntry } from './SeckillOrdersEntry';

/** Milliseconds between refreshes while an order may change. */
const refreshPeriod = 10_000;

/** Milliseconds in which a tap may still be meant for the card that was there before. */
const settlingPeriod = 500;

/** Distance in points up to which the list counts as not scrolled. */
const topHeight = 10;

/** Whether cards have just changed their places or their heights. */
function useIsSettling(records: readonly OrderRecord[]) {
  const places = records.map((record) => `${record.no} ${getOrderStatus(record)}`).join();
  const [settled, setSettled] = useState(places);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(places), settlingPeriod);
    return () => clearTimeout(timer);
  }, [places]);
  // The first cards take nobody's place.
  return !!settled && settled !== places;
}

interface Props {
  orders: CurrentOrders;
  owner: OrderOwner;
  /** Loads the orders again. Returns whether the server has answered. */
  refresh: () => Promise<boolean>;
}

/**
 * Orders in progress. The list refreshes itself while its page is in view, because orders that end
 * move to the history.
 */
export const CurrentOrderTab = observer(({ orders, owner, refresh }: Props) => {
  const { no_more_text } = useLang('code');
  const { list, isBottom, seckillOrder } = orders;
  useEvery(refreshPeriod, refresh, orders.isMoving);
  const isSettling = useIsSettling(list.records);

  return (
    <PagedList
      testID="current-orders"
      list={list}
      contentContainerStyle={isSettling && styles.settling}
      onScroll={({ nativeEvent }) => {
        orders.isAtTop = nativeEvent.contentOffset.y < topHeight;
      }}
      renderItem={(record) => (
        <OrderRow
          record={record}
          type="current"
          list={list}
          wait={orders.waitOf(record)}
          owner={owner}
        />
      )}
      ListHeaderComponent={
        seckillOrder.isActive ? <SeckillOrdersEntry count={seckillOrder.count} /> : null
      }
      empty={<CurrentOrderEmpty />}
      end={isBottom ? <NoMoreLine text={no_more_text} /> : null}
    />
  );
});

const styles = createStyles({ settling: { pointerEvents: 'none' } });
