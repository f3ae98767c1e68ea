import type { Pages, Samples } from '../family';
import ComboPage from './combo/index';
import MenuTabPage from './index';
import LicensePage from './license/index';
import LicenseReportPage from './license/report';
import PartyActivityPage from './party/activity';
import PartyDefaultPage from './party/default';
import PartyMenuPage from './party/menu';
import PartyBillPage from './party/order';
import PartyRoomPage from './party/party';
import CupStickersPage from './settlement/cup_stickers/index';
import SettlementPage from './settlement/index';
import InsertAddressPage from './settlement/insert_address/index';
import OrderRemarkPage from './settlement/remark/index';
import SelectAddressPage from './settlement/select_address/index';
import ShoppingAddressPage from './settlement/shopping_address/index';
import StaffCardPage from './staff_card/staff_card';
import ChooseAreaPage from './store/choose_area/index';
import ChooseShopPage from './store/choose_shop/index';
import ChooseTakeawayShopPage from './store/choose_takeaway_shop/index';
import ShopListPage from './store/shop_list/shop_list';

export const pages: Pages<'index'> = {
  'pages/index/index': MenuTabPage,
  'pages/index/store/choose_shop/index': ChooseShopPage,
  'pages/index/store/choose_takeaway_shop/index': ChooseTakeawayShopPage,
  'pages/index/settlement/shopping_address/index': ShoppingAddressPage,
  'pages/index/settlement/insert_address/index': InsertAddressPage,
  'pages/index/store/choose_area/index': ChooseAreaPage,
  'pages/index/store/shop_list/shop_list': ShopListPage,
  'pages/index/combo/index': ComboPage,
  'pages/index/settlement/remark/index': OrderRemarkPage,
  'pages/index/settlement/cup_stickers/index': CupStickersPage,
  'pages/index/party/party': PartyRoomPage,
  'pages/index/party/default': PartyDefaultPage,
  'pages/index/party/order': PartyBillPage,
  'pages/index/party/activity': PartyActivityPage,
  'pages/index/party/menu': PartyMenuPage,
  'pages/index/staff_card/staff_card': StaffCardPage,
  'pages/index/license/index': LicensePage,
  'pages/index/license/report': LicenseReportPage,
  'pages/index/settlement/index': SettlementPage,
  'pages/index/settlement/select_address/index': SelectAddressPage,
};

export const samples: Samples = {
  'pages/index/combo/index': { shop_id: '1', activity_no: 'SA1', combo_meal_no: 'SET1' },
};
