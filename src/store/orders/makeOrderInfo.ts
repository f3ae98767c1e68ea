import { localStorageKeys as keys } from '#/config/names';
import { getStorage, removeStorage, setStorage } from '#/platform/storageUtil';
import { recordOf } from '#/utils/shape';

/** The last order, as the order pages need it. */
export interface MakeOrderInfo {
  orderId: string;
  orderNo: string;
  isPaySuccess: boolean;
}

/** Earlier versions of the app stored the id as a number. */
const storedInfo = recordOf<MakeOrderInfo>(
  { orderId: '', orderNo: '', isPaySuccess: false },
  'orderNo',
);

export const makeOrderInfo = {
  keep: ({ orderId, orderNo, isPaySuccess }: MakeOrderInfo) =>
    setStorage(keys.makeOrderInfo, { orderId, orderNo, isPaySuccess }),
  find: () => getStorage(keys.makeOrderInfo, storedInfo),
  forget: () => removeStorage(keys.makeOrderInfo),
};
