import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { type FlatList, View } from 'react-native';
import { ORDER_TYPE, SeckillOrderStatus } from '#/api/records/seckill';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { useEvery, usePageShow } from '#/framework/shown';
import { createStyles } from '#/framework/units';
import { EmptyList } from '#/kit/EmptyList';
import { PagedList } from '#/kit/PagedList';
import { SwiperAdapter } from '#/kit/SwiperAdapter';
import { TabHeader } from '#/kit/TabHeader';
import { useLang, useStores } from '#/store/context';
import { RefreshPoint } from '../_seckill/RefreshPoint';
import { OrderCard } from './_seckill_order/OrderCard';
import { type ListedOrder, ordersOfSales } from './_seckill_order/orders';

interface Props {
  /** The list that is shown first, one of `ORDER_TYPE`. */
  tabIndex?: number | string;
}

/** Milliseconds between two looks at a queue. */
const pace = 4000;

const { SUCCESS, WAIT_PAY, LINE_UP } = SeckillOrderStatus;
const isIn = (status: SeckillOrderStatus) => (order: ListedOrder) =>
  order.orderClientType === status;
const isQueued = isIn(LINE_UP);

/** What the customer has won, waits for, or missed in flash sales. */
export const SeckillOrdersTab = observer(({ tabIndex = ORDER_TYPE.ALL }: Props) => {
  const { user } = useStores();
  const texts = useLang('seckill');
  const [list] = useState(ordersOfSales);
  const [current, setCurrent] = useState<number>(
    () => Object.values(ORDER_TYPE).find((kind) => kind === Number(tabIndex)) ?? ORDER_TYPE.ALL,
  );
  const inView = useRef<FlatList<ListedOrder>>(null);
  const refresh = () => void list.refreshChanged();
  /** What has changed stands at the top. */
  const refreshFromTop = () => {
    inView.current?.scrollToOffset({ offset: 0 });
    return list.refreshChanged();
  };

  usePageShow(() => void list.refresh());
  useEvery(pace, () => void list.refresh(), list.records.some(isQueued));
  useEffect(() => user.onCustomerChange(() => void list.restart()), [user, list]);

  /** In the order of `ORDER_TYPE`. */
  const lists = [
    { name: texts.seckill_list_all, only: () => true },
    { name: texts.seckill_list_queue, only: isQueued },
    { name: texts.seckill_list_unpaid, only: isIn(WAIT_PAY) },
    { name: texts.seckill_list_success, only: isIn(SUCCESS) },
  ].map(({ name = '', only }) => {
    const count = list.records.filter(only).length;
    return { title: count ? `${name}(${count})` : name, only };
  });

  return (
    <LoginWrapper
      // The page has a gate of its own: this one is for the orders.
      identityPath="seckill_order"
      resMainData={list.obstacle}
      onReLoad={() => void list.refresh()}
    >
      <TabHeader current={current} tabList={lists} onClick={(_, index) => setCurrent(index)} />
      <SwiperAdapter
        current={current}
        style={styles.lists}
        onChange={({ detail }) => setCurrent(detail.current)}
      >
        {lists.map(({ only }, index) => (
          <PagedList
            // biome-ignore lint/suspicious/noArrayIndexKey: a list is its place.
            key={index}
            ref={index === current ? inView : undefined}
            list={list}
            only={only}
            renderItem={(order) => <OrderCard order={order} onChange={refresh} />}
            empty={
              <EmptyList
                picture="/img/seckill/seckill_no_order.png"
                text={texts.seckill_list_empty}
              />
            }
          />
        ))}
      </SwiperAdapter>
      <View style={styles.point}>
        <RefreshPoint refreshAction={refreshFromTop} />
      </View>
    </LoginWrapper>
  );
});

const styles = createStyles({
  lists: { flex: 1, backgroundColor: colors.ground },
  /** The buttons of the orders are on the other side. */
  point: { position: 'absolute', left: 12, bottom: 12 },
});
