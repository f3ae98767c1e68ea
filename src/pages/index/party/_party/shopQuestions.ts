import type { ModalOptions } from '#/adapter/uiFeedback';
import type { ShopRecord } from '#/api/records/shop';
import { getShopState, ShopState } from '#/rules/shop/shopState';
import { indexPack, partyPack, type RoomPage } from './context';

export type AskedShop = Partial<ShopRecord>;

interface Ways {
  isTakeaway: boolean;
  selectShop: () => void;
  /** Continues to the checkout in spite of the problem. Set if the master is about to order. */
  goOn?: () => void;
}

/** Returns a question for the master if the shop can't serve the group well at the moment. */
export function shopQuestion(
  page: RoomPage,
  shop: AskedShop,
  { isTakeaway, selectShop, goOn }: Ways,
): ModalOptions | undefined {
  const texts = partyPack(page);
  const { index_stay_current: stay, index_switch_shop: leave } = indexPack(page);
  const moving = {
    isAboutShop: true,
    cancelText: stay,
    confirmText: leave,
    onConfirmPress: selectShop,
  };
  const closed = goOn && { content: texts.party_shop_closing_for_night, ...moving };
  if (isTakeaway && shop.id && !shop.support_takeaway) {
    return { title: texts.party_shop_not_takeaway, ...moving };
  }
  switch (getShopState(shop, isTakeaway ? 1 : 0)) {
    case ShopState.OutOfService:
    case ShopState.SupportAppointment:
      return closed;
    case ShopState.Busy:
      return { title: texts.party_shop_busy_title, content: texts.party_shop_busy_tip, ...moving };
    case ShopState.BusySupportPreMade:
      return {
        title: texts.party_making_busy,
        isAboutShop: true,
        cancelText: leave,
        onCancelPress: selectShop,
        confirmText: goOn ? texts.party_keep_tips : stay,
        onConfirmPress: goOn,
      };
    case ShopState.TakeawayBusy:
      if (!isTakeaway) return undefined;
      return {
        title: texts.party_shop_takeaway_busy,
        content: texts.party_shop_takeaway_busy_text,
        ...moving,
      };
    case ShopState.OnlyTakeaway:
      return isTakeaway ? undefined : { title: texts.party_shop_only_takeaway, ...moving };
  }
  return undefined;
}
