import { observer } from 'mobx-react-lite';
import { useEvery } from '#/framework/shown';
import { NoMoreLine } from '#/kit/NoMoreLine';
import { PagedList } from '#/kit/PagedList';
import { useLang } from '#/store/context';
import type { CurrentOrders } from './CurrentOrders';
import { CurrentOrderEmpty } from './emptyStates';
import { OrderRow } from './OrderRow';
import type { OrderOwner } from './orderActions';
import { SeckillOrdersEntry } from './SeckillOrdersEntry';
import { useSettling } from './useSettling';

/** Milliseconds between refreshes while an order may change. */
const refreshPeriod = 10_000;

/** Distance in points up to which the list counts as not scrolled. */
const topHeight = 10;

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
  const settling = useSettling(list.records, seckillOrder.isActive);

  return (
    <PagedList
      testID="current-orders"
      list={list}
      contentContainerStyle={settling}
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
