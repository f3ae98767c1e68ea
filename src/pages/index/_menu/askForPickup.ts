import { tell } from '#/adapter/feedback';
import { UiFeedback } from '#/adapter/uiFeedback';
import { pickUp } from '#/components/shop/pickUp';
import { labelText } from '#/lang/phrases';
import type { Texts } from '#/lang/texts';
import type { ShoppingBagStore } from '#/store/shoppingBag';

interface Question {
  bags: ShoppingBagStore;
  texts: Texts<'index'>;
  isParty: boolean;
  /** Name of the product that is for pickup only, if the rest of the set isn't. */
  product?: string;
}

/** Says that a set can't be delivered, and offers to change the order to pickup. */
export function askForPickup({ bags, texts, isParty, product }: Question) {
  const content = product
    ? labelText(product, texts.index_no_support_delivery)
    : texts.combo_meal_no_takeaway_tip;
  // A group order's way of delivery can't be changed here.
  if (isParty) return tell(content);
  void UiFeedback.showModal({
    isAboutShop: true,
    title: texts.common_tips,
    content,
    cancelText: texts.combo_meal_no_reselect,
    confirmText: texts.combo_meal_no_takeaway_exchange,
    cancelColor: '#383A3C',
    confirmColor: '#383A3C',
    onConfirmPress: () => pickUp({ shoppingBagStore: bags }),
  });
}
