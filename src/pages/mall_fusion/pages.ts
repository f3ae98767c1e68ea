import type { Pages, Samples } from '../family';
import MallFusionHomePage from '.';
import MallFusionCategoryDetailPage from './category_detail';
import MallFusionProductDetailPage from './product_detail';
import MallFusionProductListPage from './product_list';

export const pages: Pages<'mall_fusion'> = {
  'pages/mall_fusion/index': MallFusionHomePage,
  'pages/mall_fusion/category_detail/index': MallFusionCategoryDetailPage,
  'pages/mall_fusion/product_detail/index': MallFusionProductDetailPage,
  'pages/mall_fusion/product_list/index': MallFusionProductListPage,
};

export const samples: Samples = {
  'pages/mall_fusion/category_detail/index': { categoryId: '31', name: 'Cups' },
  'pages/mall_fusion/product_detail/index': { itemNo: '3001' },
  'pages/mall_fusion/product_list/index': { queryParam: 'id=12' },
};
