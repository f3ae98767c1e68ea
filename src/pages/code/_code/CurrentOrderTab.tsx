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

/** Milliseconds between two looks at orders that are being made. */
const pace = 10_000;

interface Props {
  orders: CurrentOrders;
  owner: OrderOwner;
  /** Of the two tabs this is the one in view. */
  isSelected: boolean;
}

/** What the customer waits for. It moves on by itself while they look at it. */
export const CurrentOrderTab = observer(({ orders, owner, isSelected }: Props) => {
  const { no_more_text } = useLang('code');
  const { list, isBottom, seckillOrder } = orders;
  useEvery(pace, () => void list.refresh(), isSelected && orders.isMoving);

  return (
    <PagedList
      testID="current-orders"
      list={list}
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
