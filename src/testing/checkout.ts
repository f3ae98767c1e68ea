import { runInAction } from 'mobx';
import type { MenuReply } from '#/api/records/menu';
import type { Checkout } from '#/pages/index/settlement/_index/context';
import { MallShare } from '#/pages/index/settlement/_index/MallShare';
import { TeaShare } from '#/pages/index/settlement/_index/TeaShare';
import { getZolveaOrderParams } from '#/rules/checkout/orderForms';
import { stores } from '#/store/registry';
import type { Shop } from '../../server/world/shops/places';
import { standIn } from './setup';

const { shoppingBagStore: bags } = stores;

/** Enters a shop as the menu page does, with the offers of its menu. */
export function enterShop(shopId: number, { activities = [], actived = [] }: MenuReply) {
  const { shops } = standIn().world;
  const shop = shops.find(shopId, { say: (wording) => wording['zh-CN'] }) as Shop;
  runInAction(() => {
    bags.shop = shop;
  });
  stores.activityStore.setOrderActivities(actived);
  stores.activityStore.setMemberActivities(activities);
  return shop;
}

/** A page that stays in view. */
export const pageStub: Checkout = {
  stores,
  isParty: false,
  isAppoint: false,
  isInView: () => true,
  awaits: () => () => true,
  comingIntoView: async () => {},
  cancelUnpaid: async () => {},
  takesOver: async () => false,
  choosesAnew: () => {},
  renewPrices: async () => {},
  tapEnded: async () => {},
  rest: async () => {},
};

/** The selected drinks at the checkout. */
export const teaAtCheckout = () => new TeaShare(pageStub);

/** The selected goods of the department store at the checkout. */
export const goodsAtCheckout = () => new MallShare(pageStub);

/** The order form that the checkout sends. */
export const formOf = (tea: TeaShare) =>
  getZolveaOrderParams({
    cost: tea.zolveaGoods,
    shopId: bags.shop.id ?? 0,
    mode: tea.priceMode,
    slot: tea.times.pickupTimePeriod,
    phone: '13800000001',
    address: tea.zolveaAddress,
    remark: '',
    estimate: tea.orderMakeWaitInfo,
    location: { longitude: 0, latitude: 0 },
  });

/** The amount of a price as the customer reads it. */
export const numberIn = (price: string) => Number(price.replace(/[^\d.-]/g, ''));
