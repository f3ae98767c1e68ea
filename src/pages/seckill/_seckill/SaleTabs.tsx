import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { SaleOrdersCount } from '#/components/seckill/SaleOrdersCount';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Foot } from '#/kit/Foot';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { seckillTexts } from '#/texts/seckill';
import { RefreshPoint } from './RefreshPoint';

export type SaleTab = 'purchase' | 'orders';

interface Props {
  current: SaleTab;
  /** Number of orders that need the customer's attention. */
  count: number;
  onPress: (tab: SaleTab) => void;
  refresh: () => Promise<unknown>;
}

export const SaleTabs = observer(({ current, count, onPress, refresh }: Props) => {
  const tabs = [
    { name: 'purchase' as const, title: seckillTexts.tabSale },
    { name: 'orders' as const, title: seckillTexts.tabOrders },
  ];
  return (
    <Foot style={styles.tabs}>
      <View role="tablist" style={styles.list}>
        {tabs.map(({ name, title }) => {
          const isCurrent = name === current;
          return (
            <Tappable
              key={name}
              role="tab"
              aria-selected={isCurrent}
              aria-label={title}
              style={styles.tab}
              onPress={() => onPress(name)}
            >
              <Text style={[styles.title, isCurrent && styles.current]}>{title}</Text>
              {name === 'orders' && <SaleOrdersCount count={count} />}
            </Tappable>
          );
        })}
      </View>
      {current === 'purchase' && (
        <View style={styles.middle}>
          <RefreshPoint refreshAction={refresh} />
        </View>
      )}
    </Foot>
  );
});

const styles = createStyles({
  tabs: { paddingVertical: 0, paddingHorizontal: 0 },
  list: { flexDirection: 'row', height: 50 },
  tab: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
  middle: { position: 'absolute', top: 3, alignSelf: 'center' },
  title: { ...type.item, color: colors.quiet },
  current: { fontWeight: '600', color: colors.link },
});
