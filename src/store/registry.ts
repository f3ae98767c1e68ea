import { reaction } from 'mobx';
import { RoutePassParams } from '#/adapter/routePassParams';
import { currentFrame } from '#/framework/frame';
import { tabBarState } from '#/framework/tabBarState';
import { LangStore } from '#/lang/langStore';
import type { ActivityStore } from './activity';
import { forgetInvoice } from './invoiceInProgress';
import { ShoppingBagStore } from './shoppingBag';
import { User } from './user';

export interface Stores {
  user: User;
  shoppingBagStore: ShoppingBagStore;
  /** Activities for the customer's own bag. */
  activityStore: ActivityStore;
}

function makeStores(): Stores {
  const shoppingBagStore = new ShoppingBagStore();
  return {
    user: new User(),
    shoppingBagStore,
    activityStore: shoppingBagStore.bagOf().activities,
  };
}

export class StoreRegistry {
  private static only?: StoreRegistry;

  static getInstance() {
    StoreRegistry.only ??= new StoreRegistry();
    return StoreRegistry.only;
  }

  private readonly stores = makeStores();

  getStore(): Stores {
    return this.stores;
  }
}

export const stores = StoreRegistry.getInstance().getStore();
stores.user.onCustomerChange(() => {
  stores.shoppingBagStore.forgetAddresses();
  stores.shoppingBagStore.forgetStrategies();
  stores.shoppingBagStore.distrustBags();
  stores.shoppingBagStore.choosingFor = undefined;
  forgetInvoice();
  RoutePassParams.getInstance().forget();
});
// Tabs show the customer's own shop, so opening one leaves the group order.
reaction(
  () => tabBarState.isTab(currentFrame()),
  (isTab) => isTab && stores.shoppingBagStore.leaveParty(),
);
LangStore.onChange = (lang) => {
  // Names in the bags are still in the previous language.
  if (stores.user.lang) stores.shoppingBagStore.distrustBags();
  stores.user.setLang(lang);
};
