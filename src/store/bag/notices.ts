import { tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { track } from '#/api/analytics';
import { IEventName } from '#/config/analyticsEvents';
import { routes } from '#/config/routes';
import { LangStore } from '#/lang/langStore';
import { listText } from '#/lang/phrases';
import { menuTexts } from '#/texts/menu';

// What customers are told of changes to their bag that they haven't made themselves.

const comboLimitToast = 3800;

const texts = () => LangStore.getLang('', 'index');

export const tellRedemptionsEnded = () => tell(texts().index_shop_redemption_invalid);

export const tellTooManyCups = () => tell(texts().index_over_cups_plus);

export const tellReloadFailed = () => tell(texts().common_reload_failed);

/** The customer gets no more than so many of a combo meal at its lower price. */
export const tellComboLimit = (count: number) =>
  tell(LangStore.template(texts().combo_meal_over_cup_tip, { count }), comboLimitToast);

/** This shop doesn't sell what the bag holds of the department store. */
export const tellGoodsKept = (name = '') =>
  void UiFeedback.showModal({
    content: LangStore.template(menuTexts.mallBagKept, { name }),
    showCancel: false,
    confirmText: texts().common_i_know,
  });

/** These can't be ordered any more. What has no name leaves without a word. */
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
