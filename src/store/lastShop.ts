import { shopIn } from '#/api/records/shop';
import { localStorageKeys } from '#/config/names';
import { getStorage } from '#/platform/storageUtil';

/** The shop that the customer has chosen last, also before this start of the app. */
export const lastShop = () => getStorage(localStorageKeys.shop, shopIn);
