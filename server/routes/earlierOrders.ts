import type { sacnCodeOrder } from '#/api/order';
import { Refusal, type Routes } from '../routes';
import { words } from '../wording';

const unreadable = words(
  '无法识别该小票',
  '無法識別此收據',
  'This receipt can’t be read',
  'このレシートを読み取れません',
);
const taken = words(
  '该订单已被其他账号关联',
  '此訂單已關聯至其他帳戶',
  'This order belongs to another account',
  'この注文は別のアカウントに追加されています',
);

export default function earlierOrderRoutes(routes: Routes) {
  /** The code on a receipt contains the number of the order. */
  routes.post<typeof sacnCodeOrder>('/api/order/sync_offline_order', (call) => {
    const { world, customer, body } = call;
    const receipt = String(body.url).match(/orderid=?\/?(\d+)/i)?.[1];
    if (!receipt) throw new Refusal(1165, unreadable);
    const order = world.receipts.orderOf(receipt, customer);
    if (order?.customer !== customer) throw new Refusal(1166, taken);
    return { type: 0, order_no: order.no };
  });
}
