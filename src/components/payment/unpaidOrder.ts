import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import type { NumberedOrder } from '#/store/orders/openOrders';

export const currentOrders = url(routes.code, { page: 'current' });

/** Goods of the department store, also beside drinks, have a page of their own. */
export const orderPage = ({ kind, orderNo }: Pick<NumberedOrder, 'kind' | 'orderNo'>) =>
  url(kind === 'drinks' ? routes.teaOrderDetail : routes.mallOrderDetail, { orderNo });

/** The page where an earlier order can be paid. Drinks of groups are paid from the list of orders. */
export const pageToPay = (order: Pick<NumberedOrder, 'kind' | 'orderNo' | 'isParty'>) =>
  order.isParty && order.kind === 'drinks' ? currentOrders : orderPage(order);
