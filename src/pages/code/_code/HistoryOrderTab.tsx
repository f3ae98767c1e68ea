import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import type { OrderRecord } from '#/api/records/order';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { AnimatedTabPane } from '#/kit/AnimatedTabPane';
import { Icon } from '#/kit/Icon';
import { NoMoreLine } from '#/kit/NoMoreLine';
import { PagedList } from '#/kit/PagedList';
import type { PagedRecords } from '#/kit/PagedRecords';
import { TabPaneGroup } from '#/kit/TabPaneGroup';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { HistoryOrderEmpty } from './emptyStates';
import { OrderRow } from './OrderRow';
import { openOrder } from './orderActions';
import { useSettling } from './useSettling';

type Orders = PagedRecords<OrderRecord>;

interface Props {
  drinks: Orders;
  goods: Orders;
  isMainland: boolean;
}

const PastOrders = observer(({ list }: { list: Orders }) => {
  const { no_more_text } = useLang('code');
  const [owner] = useState({
    onClick: openOrder,
    againReCurrentOrder: () => void list.refresh(),
  });
  const settling = useSettling(list.records);
  return (
    <PagedList
      testID="past-orders"
      list={list}
      contentContainerStyle={settling}
      renderItem={(record) => <OrderRow record={record} type="history" list={list} owner={owner} />}
      empty={<HistoryOrderEmpty />}
      end={<NoMoreLine text={no_more_text} />}
    />
  );
});

/** Past orders, in one list for drinks and one for the department store. */
export const HistoryOrderTab = observer(({ drinks, goods, isMainland }: Props) => {
  const [current, setCurrent] = useState(0);
  const texts = useLang('code');
  const { member_menu_invoice_assistant } = useLang('my');
  return (
    <View style={styles.tab}>
      <View style={styles.bar}>
        <View role="tablist" style={styles.kinds}>
          {[texts.take_order_store, texts.take_order_mall].map((kind, index) => (
            <Tappable
              key={kind}
              role="tab"
              aria-selected={index === current}
              hitSlop={7}
              style={[styles.kind, index === current && styles.chosen]}
              onPress={() => setCurrent(index)}
            >
              <Text style={[styles.kindText, index === current && styles.chosenText]}>{kind}</Text>
            </Tappable>
          ))}
        </View>
        {current === 0 && isMainland && (
          <Tappable style={styles.invoices} onPress={() => Navigator.to(routes.invoiceAssistant)}>
            <Icon src="/img/order/batch_invoice_icon.png" style={styles.icon} />
            <Text style={styles.invoicesText}>{member_menu_invoice_assistant}</Text>
          </Tappable>
        )}
      </View>
      <TabPaneGroup>
        {[drinks, goods].map((list, index) => (
          <AnimatedTabPane
            // biome-ignore lint/suspicious/noArrayIndexKey: a pane is its place.
            key={index}
            index={index}
            current={current}
          >
            <PastOrders list={list} />
          </AnimatedTabPane>
        ))}
      </TabPaneGroup>
    </View>
  );
});

const styles = createStyles({
  tab: { flex: 1 },
  bar: {
    minHeight: 48,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  kinds: { flexDirection: 'row', gap: 8 },
  kind: { minHeight: 30, paddingHorizontal: 14, borderRadius: 15, justifyContent: 'center' },
  chosen: { backgroundColor: '#fff' },
  kindText: { ...type.text, color: colors.quiet },
  chosenText: { ...type.label, color: colors.link },
  invoices: { minHeight: 44, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
  icon: { width: 18, height: 18 },
  invoicesText: { ...type.text, flexShrink: 1 },
});
