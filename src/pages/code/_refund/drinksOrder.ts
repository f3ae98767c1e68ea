import { readAs } from '#/api/client';
import { getOrderDetail } from '#/api/order';
import { checkJoinPartyActivity } from '#/api/party';
import type { OrderDetail, OrderRecord } from '#/api/records/order';

/** The order whose drinks are refunded. */
export interface DrinksOrder extends OrderDetail {
  orderInfo: OrderRecord;
  /** What the draw of a group order has paid back before. */
  drawn?: number;
}

export const askDrinks = (orderNo: string) =>
  getOrderDetail(orderNo).then(
    readAs(
      ({ orderInfo, ...detail }): DrinksOrder | undefined => orderInfo && { ...detail, orderInfo },
    ),
  );

const paidOut = 3;

/** Asks for an order and, if that is a group order, for the result of its draw. */
export async function askWithDraw(orderNo: string) {
  const answer = await askDrinks(orderNo);
  if (answer.code !== 0 || !answer.data?.orderInfo.spell_unique_id) return answer;
  const { click_result: draw } = (await checkJoinPartyActivity(orderNo)).data ?? {};
  const winner = draw?.spell_users.find(({ free }) => free);
  const drawn = draw?.status === paidOut ? winner?.free_amount : 0;
  return { ...answer, data: { ...answer.data, drawn } };
}
