import type { checkoutProductJoinSeckill } from '#/api/seckill';
import type { Routes } from '../routes';

export default function flashSaleRoutes(routes: Routes) {
  /** Nothing is on sale. */
  routes.get<typeof checkoutProductJoinSeckill>(
    '/api/service-seckill/vip/seckill/product/check',
    () => ({ activityNo: '' }),
  );
}
