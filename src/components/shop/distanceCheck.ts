import { UiFeedback } from '#/adapter/uiFeedback';
import type { ShopRecord } from '#/api/records/shop';
import { colors } from '#/config/colors';
import { LangStore } from '#/lang/langStore';

/** Metres beyond which the customer may have chosen the wrong shop. */
const far = 1000;

/** Runs `goOn` if the shop is near, or after the customer has confirmed it. */
export function checkDistance<Result>(
  { distance = 0 }: Pick<ShopRecord, 'distance'>,
  goOn: () => Result,
): Result | undefined {
  if (distance <= far) return goOn();
  const texts = LangStore.getLang('', 'index');
  void UiFeedback.showModal({
    content: texts.store_far_tip,
    cancelText: texts.common_cancel,
    confirmText: texts.common_ensure,
    confirmColor: colors.gold,
    onConfirmPress: () => void goOn(),
  });
  return undefined;
}
