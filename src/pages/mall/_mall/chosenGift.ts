import { getStorage, removeStorage, setStorage } from '#/platform/storageUtil';
import { tabMemory } from '#/platform/tabMemory';
import { stores } from '#/store/registry';
import { like, listOf, number, orNull, recordOf } from '#/utils/shape';
import type { ChooseProduct } from '../params';

const key = 'chooseProduct';
const sound = recordOf<ChooseProduct>(
  {
    id: 0,
    name: '',
    score: 0,
    http_url: '',
    image_url: '',
    chooseFormatArray: orNull(listOf(number)),
    skuId: orNull(number),
    chosseSkus: orNull(listOf(like({ name: '', value: '' }))),
    productUserType: '',
  },
  'id',
  'score',
);

/**
 * The gift that the customer is about to confirm. It survives a reload and is separate for each
 * window.
 */
export const chosenGift = async () =>
  tabMemory.read(key, sound) ?? (await getStorage(key, sound)) ?? undefined;

export function chooseGift(gift: ChooseProduct) {
  tabMemory.write(key, gift);
  return setStorage(key, gift);
}

export function forgetChosenGift() {
  tabMemory.write(key, null);
  return removeStorage(key);
}

stores.user.onCustomerChange(() => void forgetChosenGift());

const leftKey = 'lockPayload';

/** The server keeps a gift locked for a while after the customer has left. */
export const noteLeftGift = ({ id, skuId }: ChooseProduct) =>
  setStorage(leftKey, { id, sku_id: skuId });

export const forgetLeftGift = () => removeStorage(leftKey);
