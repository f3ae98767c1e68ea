import type { getLastAdress } from '../../src/api/mall';
import type {
  checkChristmasReminder,
  fetchCurrentOrder,
  fetchMallHistoryOrder,
  fetchOrderRemainingTime,
  fetchZolveaHistoryOrder,
  getDeliveryLocation,
  getIsOrderPay,
  getOrderCount,
  getOrderDetail,
  getOrderStatus,
  mallConfirmReceipt,
  orderCheckDone,
  postAgainOrderPayment,
  postCancelOrder,
  postCreateOrder,
  postDelOrder,
  postOrderpayment,
  postOrderReminder,
  postTradeConfirm,
} from '../../src/api/order';
import type { getUserGiftCardAndWalletInfo } from '../../src/api/user';
import { type MemberCall, Refusal, type Routes } from '../routes';
import { words } from '../wording';
import { mallRecord, mallState, orderRecord, teaState } from '../world/orders/records';

const service = '/api/service-order/vip';
const order = `${service}/order`;
const mart = `${service}/mart`;

const notPaid = words('订单未支付', '訂單未付款', 'Not paid yet', 'まだお支払いがありません');

export default function orderRoutes(routes: Routes) {
  routes.post<typeof postCreateOrder>(`${mart}/combine/submit`, (call) => {
    const { apiOrderSubmitForm: zolveaOrder, departOrderSubmitForm: shoppingMallOrder } = call.body;
    const { id, no } = call.world.orders.submit(call, { zolveaOrder, shoppingMallOrder });
    return { order_id: String(id), order_no: no };
  });

  routes.post<typeof postOrderpayment>(`${service}/combination/prepay`, (call) =>
    call.world.orders.prepay(call.customer, call.body),
  );
  routes.get<typeof postAgainOrderPayment>(`${service}/combination/second/prepay`, (call) =>
    call.world.orders.prepayAgain(call.customer, call.query.orderNo ?? ''),
  );

  /** Code 0: paid. */
  routes.get<typeof getIsOrderPay>(`${order}/isPay`, ({ world, customer, query }) => {
    if (!world.orders.find(customer, query.orderId).paidAt) throw new Refusal(1162, notPaid);
    return null;
  });
}
