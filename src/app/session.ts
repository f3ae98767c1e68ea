import { reaction } from 'mobx';
import { bindSession } from '#/adapter/session';
import { LangStore } from '#/lang/langStore';
import { bindWalletPassword } from '#/store/payment/walletPassword';
import { stores } from '#/store/registry';

const { user, shoppingBagStore } = stores;

/** Milliseconds after which a customer who was in a shop abroad may be home again. */
const journey = 2 * 3_600_000;
let chosenAt = Date.now();
let loadedAt = chosenAt;
// A group order has a shop of its own, and leaving it is no choice.
reaction(
  () => (shoppingBagStore.ownPlace?.shop ?? shoppingBagStore.shop).id,
  () => {
    chosenAt = Date.now();
  },
);
reaction(
  () => shoppingBagStore.shop,
  () => {
    loadedAt = Date.now();
  },
);

/** Shops in the mainland always count, because many phones there have a foreign region. */
function regionAround() {
  const { region_code, is_current_city, distance } = shoppingBagStore.shop;
  // The menu loads its shop again wherever it is opened, also at home after a journey. Without a distance,
  // the customer's position is unknown, and they may still be there.
  const isElsewhere = is_current_city === false && !!distance;
  const knownAt = isElsewhere ? chosenAt : loadedAt;
  return region_code === 'CN' || Date.now() - knownAt < journey ? region_code : undefined;
}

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
  get regionAround() {
    return regionAround();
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
