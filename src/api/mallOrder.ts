import { httpPost } from './client';
import type { MallCalculateRequest } from './records/checkout';
import type { MallCalculation } from './records/mallOrder';

/** What goods of the department store cost, with their offers, coupons and shipping. Code 403012: an offer is over. */
export const computerMallMerchandise = (query: MallCalculateRequest) =>
  httpPost<MallCalculation | null>('/api/service-mall-order/vip/order/calculate', query);
