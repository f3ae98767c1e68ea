import type { Pages, Samples } from '../family';
import PointsMallHomePage from '.';
import PointsMallDetailPage from './mall_detail';
import PointsMallLogisticsPage from './mall_logistics';
import PointsMallConfirmExchangePage from './mall_sure_exchange';
import PointsMallExchangesPage from './my_exchange';

export const pages: Pages<'mall'> = {
  'pages/mall/index': PointsMallHomePage,
  'pages/mall/mall_detail/index': PointsMallDetailPage,
  'pages/mall/mall_logistics/index': PointsMallLogisticsPage,
  'pages/mall/mall_sure_exchange/index': PointsMallConfirmExchangePage,
  'pages/mall/my_exchange/index': PointsMallExchangesPage,
};

export const samples: Samples = {
  'pages/mall/mall_detail/index': { id: '509', type: '0' },
  'pages/mall/mall_logistics/index': { id: '1' },
};
