import { bindSession } from '#/adapter/session';
import { LangStore } from '#/lang/langStore';
import { bindWalletPassword } from '#/store/payment/walletPassword';
import { stores } from '#/store/registry';

const { user, shoppingBagStore } = stores;

/** Gives the layers below the stores access to the customer, their language and their shop. */
bindSession({
  get tokenObj() {
    return user.tokenObj;
  },
  setToken: (record, persist) => user.setToken(record, persist),
  get customerId() {
    return user.customerId;
  },
  get userInfo() {
    return user.userInfo;
  },
  updateUser: (change) => user.updateUser(change),
  get lang() {
    return user.lang;
  },
  get askedLang() {
    return LangStore.asked;
  },
  get shopId() {
    return shoppingBagStore.shop?.id;
  },
  get shopRegion() {
    return shoppingBagStore.shop?.region_code;
  },
  get shopCurrency() {
    return shoppingBagStore.shop?.currency;
  },
  commonText: (key) => LangStore.getLang('')[key],
});

bindWalletPassword(async (share) => {
  const { askWalletPassword } = await import('#/components/payment/askWalletPassword');
  return askWalletPassword(share);
});
