import type { Pages, Samples } from '../family';
import ComboPage from './combo/index';
import MenuTabPage from './index';
import PartyMenuPage from './party/menu';
import SettlementPage from './settlement/index';
import ChooseShopPage from './store/choose_shop/index';

export const pages: Pages = {
  'pages/index/index': MenuTabPage,
  'pages/index/store/choose_shop/index': ChooseShopPage,
  'pages/index/combo/index': ComboPage,
  'pages/index/party/menu': PartyMenuPage,
  'pages/index/settlement/index': SettlementPage,
};

export const samples: Samples = {
  'pages/index/combo/index': { shop_id: '81', activity_no: 'SA1', combo_meal_no: 'SET1' },
};
