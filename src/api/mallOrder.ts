import { httpQuery } from './client';
import type { MallCalculateRequest } from './records/checkout';
import type { MallCalculation } from './records/mallOrder';

/** Total price with discounts and shipping. Code 403012: an offer has ended. */
export const computerMallMerchandise = (query: MallCalculateRequest) =>
  httpQuery<MallCalculation | null>('/api/service-mall-order/vip/order/calculate', query);
