import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { tabMemory } from '#/platform/tabMemory';
import { stores } from '#/store/registry';
import { like } from '#/utils/shape';
import type { ChooseProduct } from '../params';

const key = 'chooseProduct';
const sound = like<ChooseProduct>({ id: 0, name: '', score: 0, http_url: '', image_url: '' });

/** The gift that waits to be confirmed. It outlives a reload, as the page does. */
export function chosenGift(): ChooseProduct | undefined {
  return sound(GetRoutePassParamSingleton().chooseProduct ?? tabMemory.read(key, sound));
}

/** Null: it is theirs by now. */
export function leaveChosenGift(gift: ChooseProduct | null) {
  GetRoutePassParamSingleton().chooseProduct = gift;
  tabMemory.write(key, gift);
}

stores.user.onCustomerChange(() => leaveChosenGift(null));
