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

/** The modules of a page run when it is first opened: there are too many for the tap that opens the menu. */
export const pages: Pages = {
  get 'pages/index/index'() {
    return MenuTabPage;
  },
  get 'pages/index/store/choose_shop/index'() {
    return ChooseShopPage;
  },
  get 'pages/index/store/choose_takeaway_shop/index'() {
    return ChooseTakeawayShopPage;
  },
  get 'pages/index/settlement/shopping_address/index'() {
    return ShoppingAddressPage;
  },
  get 'pages/index/settlement/insert_address/index'() {
    return InsertAddressPage;
  },
  get 'pages/index/store/choose_area/index'() {
    return ChooseAreaPage;
  },
  get 'pages/index/store/shop_list/shop_list'() {
    return ShopListPage;
  },
  get 'pages/index/combo/index'() {
    return ComboPage;
  },
  get 'pages/index/settlement/remark/index'() {
    return OrderRemarkPage;
  },
  get 'pages/index/settlement/cup_stickers/index'() {
    return CupStickersPage;
  },
  get 'pages/index/party/party'() {
    return PartyRoomPage;
  },
  get 'pages/index/party/default'() {
    return PartyDefaultPage;
  },
  get 'pages/index/party/order'() {
    return PartyBillPage;
  },
  get 'pages/index/party/activity'() {
    return PartyActivityPage;
  },
  get 'pages/index/party/menu'() {
    return PartyMenuPage;
  },
  get 'pages/index/staff_card/staff_card'() {
    return StaffCardPage;
  },
  get 'pages/index/license/index'() {
    return LicensePage;
  },
  get 'pages/index/license/report'() {
    return LicenseReportPage;
  },
  get 'pages/index/settlement/index'() {
    return SettlementPage;
  },
  get 'pages/index/settlement/select_address/index'() {
    return SelectAddressPage;
  },
};

export const samples: Samples = {
  'pages/index/combo/index': { shop_id: '81', activity_no: 'SA1', combo_meal_no: 'SET1' },
};
