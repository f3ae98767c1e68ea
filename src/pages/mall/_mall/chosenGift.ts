import { getStorage, removeStorage, setStorage } from '#/platform/storageUtil';
import { stores } from '#/store/registry';
import { like } from '#/utils/shape';
import type { ChooseProduct } from '../params';

const key = 'chooseProduct';
const sound = like<ChooseProduct>({ id: 0, name: '', score: 0, http_url: '', image_url: '' });

/** The gift that waits to be confirmed. It outlives a reload, as the page does. */
export const chosenGift = async () => (await getStorage(key, sound)) ?? undefined;

export const chooseGift = (gift: ChooseProduct) => setStorage(key, gift);

/** It is theirs by now, or somebody else is here. */
export const forgetChosenGift = () => removeStorage(key);

stores.user.onCustomerChange(() => void forgetChosenGift());

const leftKey = 'lockPayload';

/** It stays locked for a while after the customer has left it. */
export const noteLeftGift = ({ id, skuId }: ChooseProduct) =>
  setStorage(leftKey, { id, sku_id: skuId });

export const forgetLeftGift = () => removeStorage(leftKey);
