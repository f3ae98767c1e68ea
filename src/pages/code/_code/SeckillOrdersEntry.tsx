import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { SaleOrdersCount } from '#/components/seckill/SaleOrdersCount';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { orderTexts } from '#/texts/order';

const ordersOfSales = url(routes.seckillHome, { tabType: 'orders', showBottomBar: false });

/** Links to the customer's flash sale orders. */
export const SeckillOrdersEntry = observer(({ count }: { count: number }) => (
  <Tappable style={styles.row} onPress={() => Navigator.to(ordersOfSales)}>
    <Text style={styles.title}>{orderTexts.seckillOrders}</Text>
    <SaleOrdersCount count={count} />
    <Icon src="/img/common/black_arrow_right.png" style={styles.arrow} />
  </Tappable>
));

const styles = createStyles({
  row: {
    minHeight: 56,
    marginTop: 10,
    marginHorizontal: 12,
    paddingHorizontal: 16,
    borderRadius: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    backgroundColor: '#fff',
  },
  title: { ...type.item, flex: 1 },
  arrow: { width: 14, height: 14 },
});
