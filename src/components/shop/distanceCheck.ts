import { UiFeedback } from '#/adapter/uiFeedback';
import type { ShopRecord } from '#/api/records/shop';
import { colors } from '#/config/colors';
import { LangStore } from '#/lang/langStore';

/** Metres beyond which a customer may have mistaken one shop for another. */
const far = 1000;

/** Goes on when the shop is near, or when it is the one that the customer means. */
export function checkDistance({ distance = 0 }: Pick<ShopRecord, 'distance'>, goOn: () => void) {
  if (distance <= far) return goOn();
  const texts = LangStore.getLang('', 'index');
  void UiFeedback.showModal({
    content: texts.store_far_tip,
    cancelText: texts.common_cancel,
    confirmText: texts.common_ensure,
    confirmColor: colors.gold,
    onConfirmPress: goOn,
  });
}
