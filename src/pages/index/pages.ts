import type { Pages, Samples } from '../family';
import ComboPage from './combo/index';
import MenuTabPage from './index';
import LicensePage from './license/index';
import LicenseReportPage from './license/report';
import PartyMenuPage from './party/menu';
import CupStickersPage from './settlement/cup_stickers/index';
import OrderRemarkPage from './settlement/remark/index';
import StaffCardPage from './staff_card/staff_card';
import ChooseAreaPage from './store/choose_area/index';
import ChooseShopPage from './store/choose_shop/index';

export const pages: Pages = {
  'pages/index/index': MenuTabPage,
  'pages/index/store/choose_shop/index': ChooseShopPage,
  'pages/index/store/choose_area/index': ChooseAreaPage,
  'pages/index/combo/index': ComboPage,
  'pages/index/settlement/remark/index': OrderRemarkPage,
  'pages/index/settlement/cup_stickers/index': CupStickersPage,
  'pages/index/party/menu': PartyMenuPage,
  'pages/index/staff_card/staff_card': StaffCardPage,
  'pages/index/license/index': LicensePage,
  'pages/index/license/report': LicenseReportPage,
};

export const samples: Samples = {
  'pages/index/combo/index': { shop_id: '81', activity_no: 'SA1', combo_meal_no: 'SET1' },
};
