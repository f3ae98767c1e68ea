import type { Pages } from '../family';
import SeckillHomePage from '.';
import SeckillLineUpPage from './line_up';
import SeckillMallDetailPage from './seckill_mall_detail';
import SeckillSettlementPage from './settlement';

export const pages: Pages<'seckill'> = {
  'pages/seckill/index': SeckillHomePage,
  'pages/seckill/line_up/index': SeckillLineUpPage,
  'pages/seckill/seckill_mall_detail/index': SeckillMallDetailPage,
  'pages/seckill/settlement/index': SeckillSettlementPage,
};
