import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { type FlatList, View } from 'react-native';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { usePageShow } from '#/framework/shown';
import { createStyles } from '#/framework/units';
import { EmptyList } from '#/kit/EmptyList';
import { PagedList } from '#/kit/PagedList';
import { SwiperAdapter } from '#/kit/SwiperAdapter';
import { TabHeader } from '#/kit/TabHeader';
import { LangStore } from '#/lang/langStore';
import { useStores } from '#/store/context';
import { seckillTexts } from '#/texts/seckill';
import { RefreshPoint } from '../_seckill/RefreshPoint';
import { OrderCard } from './_seckill_order/OrderCard';
import { type ListedOrder, orderTypes, SaleOrders } from './_seckill_order/orders';

interface Props {
  /** The initial list, one of `ORDER_TYPE`. */
  tabIndex?: string;
}

/** The customer's orders and places in queues from all flash sales. */
export const SeckillOrdersTab = observer(({ tabIndex }: Props) => {
  const { user } = useStores();
  const [orders] = useState(() => new SaleOrders(tabIndex));
  const { current, list } = orders;
  const inView = useRef<FlatList<ListedOrder>>(null);
  const refresh = () => void list.refresh();
  /** The latest changes are at the top of the list. */
  const refreshFromTop = () => {
    inView.current?.scrollToOffset({ offset: 0 });
    return list.refresh();
  };

  usePageShow(() => void list.refresh());
  useEffect(() => user.onCustomerChange(() => orders.restart()), [user, orders]);

  const titles = [
    seckillTexts.countAll,
    seckillTexts.countQueue,
    seckillTexts.countUnpaid,
    seckillTexts.countSuccess,
  ];
  const tabs = orderTypes.map((orderType) => ({
    title: LangStore.template(titles[orderType], { count: orders.countOf(orderType) }),
  }));

  return (
    <LoginWrapper resMainData={list.obstacle} onReLoad={() => list.refresh()}>
      <TabHeader current={current} tabList={tabs} onClick={(_, index) => orders.show(index)} />
      <SwiperAdapter
        current={current}
        style={styles.lists}
        onChange={({ detail }) => orders.show(detail.current)}
      >
        {orderTypes.map((orderType) => (
          <View key={orderType} style={styles.list}>
            {/* Lists load when they are mounted, so only the visible or finished ones are. */}
            {(orderType === current || orders.lists[orderType].isComplete) && (
              <PagedList
                ref={orderType === current ? inView : undefined}
                list={orders.lists[orderType]}
                renderItem={(order) => (
                  <OrderCard order={order} onChange={refresh} onEnd={orders.refreshSoon} />
                )}
                empty={
                  <EmptyList
                    picture="/img/seckill/seckill_no_order.png"
                    text={seckillTexts.listEmpty}
                  />
                }
              />
            )}
          </View>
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
  list: { flex: 1 },
  /** On the left, because the buttons of the orders are on the right. */
  point: { position: 'absolute', left: 12, bottom: 48 },
});
