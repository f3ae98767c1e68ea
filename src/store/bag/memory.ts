import { reaction, runInAction } from 'mobx';
import { addressIn } from '#/api/records/address';
import { shopIn } from '#/api/records/shop';
import { localStorageKeys as keys } from '#/config/names';
import { onStoredElsewhere } from '#/platform/otherWindows';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { tabMemory } from '#/platform/tabMemory';
import type { BagSelection, MallShoppingBagItem, TeaBagItem } from '#/rules/bag/records';
import { like, orNull, recordOf, type Shape } from '#/utils/shape';
import type { OwnPlace } from '../currentShop';
import type { TeaBagsStore } from '../teaBags';
import { storedFailed, storedGoods, storedSelection, storedTea } from './storedShapes';

/** Merges entries that were added before the stored bag was loaded. */
const joined = <Item extends { uniqueId: string; quantity: number }>(
  stored: readonly Item[],
  added: readonly Item[],
): Item[] => {
  const isNew = ({ uniqueId }: Item) => !stored.some((item) => item.uniqueId === uniqueId);
  const raised = stored.map((item) => {
    const same = added.find(({ uniqueId }) => uniqueId === item.uniqueId);
    return same ? { ...item, quantity: item.quantity + same.quantity } : item;
  });
  return [...added.filter(isNew), ...raised];
};

let isTaking = false;

/** Whether the bags are adopting a change from another window. That window tells the open orders of it. */
export const isAdopting = () => isTaking;

/** Stores a value whenever it changes here, and adopts changes from other windows. */
function share<Value>(
  key: string,
  shape: Shape<Value>,
  read: () => Value,
  take: (value: Value) => void,
) {
  reaction(read, (value) => {
    // Storing a value that came from another window could overwrite a newer one.
    if (!isTaking) void setStorage(key, value);
  });
  onStoredElsewhere(key, shape, (value) => {
    isTaking = true;
    runInAction(() => take(value));
    isTaking = false;
  });
}

/** Loads the bags of the last run, and shares them with other windows from then on. */
export async function restoreBags(store: TeaBagsStore) {
  const [mall, tea, selection, fail] = await Promise.all([
    getStorage(keys.mallFusionBag, storedGoods),
    getStorage(keys.shoppingBag, storedTea),
    getStorage(keys.selectedBagItemUniqueIds, storedSelection),
    getStorage(keys.failBagList, storedFailed),
  ]);
  const bag = store.bagOf();
  share<readonly TeaBagItem[]>(
    keys.shoppingBag,
    storedTea,
    () => bag.list,
    (list) => {
      bag.list = list;
      bag.distrust();
    },
  );
  share<readonly BagSelection[]>(
    keys.selectedBagItemUniqueIds,
    storedSelection,
    () => bag.selection,
    (list) => {
      bag.selection = list;
    },
  );
  share<readonly MallShoppingBagItem[]>(
    keys.mallFusionBag,
    storedGoods,
    () => store.keptMallGoods,
    (list) => {
      store.keptMallGoods = list;
    },
  );
  share(
    keys.failBagList,
    storedFailed,
    () => ({ failBagList: store.departmentfailBagList }),
    ({ failBagList }) => {
      store.departmentfailBagList = failBagList;
    },
  );
  runInAction(() => {
    bag.selection = [...(selection ?? []), ...bag.selection];
    bag.list = joined(tea ?? [], bag.list);
    store.keptMallGoods = joined(mall ?? [], store.keptMallGoods);
    store.departmentfailBagList = fail?.failBagList ?? [];
  });
}

const atOnceMemory = 'mallFusionImmediatelyBuy';

/** Keeps goods that are bought directly when the checkout is reloaded. */
export function rememberBoughtAtOnce(store: TeaBagsStore) {
  runInAction(() => {
    store.mallFusionImmediatelyBuyBagList = tabMemory.read(atOnceMemory, storedGoods) ?? [];
  });
  reaction(
    () => store.mallFusionImmediatelyBuyBagList,
    (goods) => tabMemory.write(atOnceMemory, goods),
  );
}

const addressMemory = 'takeoutAddress';
const packingMemory = 'isSelectPackingFee';
const ownPlaceMemory = 'ownPlace';
const placeIn = recordOf<OwnPlace>({
  shop: (stored) => shopIn(stored) ?? {},
  takeoutAddress: orNull(addressIn),
  isSelectPackingFee: false,
});

/** Restores the shop after a reload. Each browser window can have a different one. */
export function rememberShop(store: TeaBagsStore) {
  const shop = tabMemory.read(keys.shop, shopIn);
  if (shop?.id) {
    runInAction(() => {
      store.shop = shop;
      store.takeoutAddress = tabMemory.read(addressMemory, addressIn) ?? null;
      store.isSelectPackingFee = !!tabMemory.read(packingMemory, like<boolean>(true));
      store.ownPlace = tabMemory.read(ownPlaceMemory, placeIn) ?? null;
      store.setAppointmentStatus(shop);
    });
  }
  reaction(
    () => store.shop,
    (now) => {
      tabMemory.write(keys.shop, now);
      if (now.id) void setStorage(keys.shop, now);
    },
  );
  reaction(
    () => store.takeoutAddress,
    (address) => tabMemory.write(addressMemory, address),
  );
  reaction(
    () => store.ownPlace,
    (place) => tabMemory.write(ownPlaceMemory, place),
  );
  reaction(
    () => store.isSelectPackingFee,
    (isChosen) => tabMemory.write(packingMemory, isChosen),
  );
}
