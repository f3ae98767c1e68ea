import { type ModalOptions, UiFeedback } from '#/adapter/uiFeedback';
import type { ShopRecord } from '#/api/records/shop';
import { colors } from '#/config/colors';
import { LangStore } from '#/lang/langStore';
import { getShopState, ShopState } from '#/rules/shop/shopState';
import { partyTexts } from '#/texts/party';

/** Cups per order up to which a group is told about the shop's limit. */
const smallLimit = 6;

const confirmColor = colors.gold;

/**
 * Runs `goOn` if the shop's cup limit suits a group, or after the customer has accepted it. Returns
 * whether the customer is asked.
 */
export function checkPartyShopLimitCup(shop: ShopRecord, goOn: () => void): boolean {
  const cup = shop.limit_cup ?? 0;
  if (cup > smallLimit) {
    goOn();
    return false;
  }
  const texts = LangStore.getLang('', 'party');
  void UiFeedback.showModal({
    isAboutShop: true,
    content: LangStore.template(texts.party_max_cup_tips, { cup }),
    cancelText: texts.party_reselect,
    cancelColor: '#000000',
    confirmText: texts.party_keep,
    confirmColor: '#DEB07F',
    onConfirmPress: goOn,
  });
  return true;
}

/**
 * Runs `goOn` if the shop can serve a group, or after the customer has accepted its restrictions.
 */
export const checkPartyShop = (shop: ShopRecord, goOn: () => void) =>
  checkPartyShopLimitCup(shop, () => checkState(shop, goOn));

function checkState(shop: ShopRecord, goOn: () => void) {
  const texts = LangStore.getLang('', 'party');
  const closed = {
    title: texts.party_shop_closing_for_night,
    showCancel: false,
    confirmText: texts.common_ok,
  };
  const modals: Partial<Record<ShopState, ModalOptions>> = {
    [ShopState.OutOfService]: closed,
    // The shop itself says that it takes bookings.
    [ShopState.SupportAppointment]: { ...closed, content: partyTexts.madeAtOnce },
    [ShopState.Busy]: {
      title: texts.party_shop_busy_change_title,
      content: texts.party_shop_busy_tip,
      showCancel: false,
      confirmText: texts.party_reselect,
    },
    [ShopState.BusySupportPreMade]: {
      title: texts.party_making_busy,
      cancelText: texts.party_reselect,
      cancelColor: colors.ink,
      confirmText: texts.party_keep,
      onConfirmPress: goOn,
    },
  };
  const modal = modals[getShopState(shop, 0)];
  if (modal) void UiFeedback.showModal({ isAboutShop: true, confirmColor, ...modal });
  else goOn();
}
