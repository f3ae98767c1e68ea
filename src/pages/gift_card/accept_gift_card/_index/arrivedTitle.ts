import { LangStore } from '#/lang/langStore';
import { giftCardTexts } from '#/texts/giftCard';

/** Tells that a gift has arrived, with its amount if that is known. */
export const arrivedTitle = (money: string) =>
  money
    ? LangStore.template(giftCardTexts.giftArrived, { money })
    : LangStore.getLang('', 'vopp').vopp_card_congratulate_receive_gift;
