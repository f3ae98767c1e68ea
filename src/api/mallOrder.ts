import { httpQuery, readAs } from './client';
import type { MallCalculateRequest } from './records/checkout';
import { calculationIn } from './records/mallOrder';

/** Code for an offer that has ended. The response contains the prices without it. */
export const offerOver = 403012;

/** Total price with discounts and shipping. */
export const computerMallMerchandise = (query: MallCalculateRequest) =>
  httpQuery('/api/service-mall-order/vip/order/calculate', query).then((answer) =>
    answer.code === offerOver
      ? { ...answer, data: calculationIn(answer.data) }
      : readAs(calculationIn)(answer),
  );
