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
  /** Of the customer's own bag. */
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

/** The app's shared state: one of each store, made when the registry is loaded. */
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
  forgetInvoice();
  RoutePassParams.getInstance().acceptSuccData = null;
});
// A group order has no part in the tabs: whatever leads there, the customer is in their own shop again.
reaction(
  () => tabBarState.isTab(currentFrame()),
  (isTab) => isTab && stores.shoppingBagStore.leaveParty(),
);
LangStore.onChange = (lang) => {
  // Its drinks still have their names of the language before.
  if (stores.user.lang) stores.shoppingBagStore.distrustBags();
  stores.user.setLang(lang);
};
