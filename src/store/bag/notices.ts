import { tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { track } from '#/api/analytics';
import { IEventName } from '#/config/analyticsEvents';
import { routes } from '#/config/routes';
import { LangStore } from '#/lang/langStore';
import { listText } from '#/lang/phrases';
import { bagTexts } from '#/texts/bag';

// Messages about changes to the bag that the customer didn't make.

const longToast = 3800;

const texts = () => LangStore.getLang('', 'index');

export const tellRedemptionsEnded = () => tell(texts().index_shop_redemption_invalid);

export const tellTooManyCups = () => tell(texts().index_over_cups_plus);

/** Tells that another offer has replaced free cups. `amount` is what these took off. */
export const tellFreeCupsGone = (amount: string) =>
  tell(LangStore.template(bagTexts.freeCupsGone, { amount }), longToast);

export const tellReloadFailed = () => tell(texts().common_reload_failed);

/** Tells how many of a combo meal the customer can buy at the lower price. */
export function tellComboLimit(count: number) {
  const { combo_meal_over_cup_tip, combo_meal_over_quantity } = texts();
  tell(
    count > 0 ? LangStore.template(combo_meal_over_cup_tip, { count }) : combo_meal_over_quantity,
    longToast,
  );
}

/**
 * Tells that department-store goods stay in the bag, but can't be bought in this shop. `onUnread`
 * runs if another shop closes the message.
 */
export const tellGoodsKept = (name: string | undefined, onUnread: () => void) =>
  void UiFeedback.showModal({
    isAboutShop: true,
    content: LangStore.template(bagTexts.mallBagKept, { name: name ?? '' }),
    showCancel: false,
    confirmText: texts().common_i_know,
    onClose: onUnread,
  });

/** Tells which products can't be ordered any more. Products without a name aren't mentioned. */
export function tellGone(
  names: readonly string[],
  { leadsToMenu, onRead }: { leadsToMenu: boolean; onRead?: () => void },
) {
  const tips = listText([...new Set(names)].filter(Boolean));
  if (!tips) return onRead?.();
  const { index_product_expired, index_expired_product_delete_tip, common_i_know } = texts();
  void UiFeedback.showModal({
    title: index_product_expired,
    content: LangStore.template(index_expired_product_delete_tip, { tips }),
    confirmText: common_i_know,
    confirmColor: '#DBA871',
    showCancel: false,
    onConfirmPress: () => {
      if (leadsToMenu) Navigator.tab(routes.menu);
      onRead?.();
    },
  });
  track(IEventName.PRODUCT_AUTO_DELETE, '自动删除弹窗曝光');
}
