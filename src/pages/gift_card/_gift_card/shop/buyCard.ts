import { tell } from '#/adapter/feedback';
import type { ApiResponse } from '#/api/client';
import { getGiftCardOrderDetail } from '#/api/giftCard';
import { postCreateOrderMember } from '#/api/order';
import type { GiftCardProduct, GiftCardSku } from '#/api/records/giftCard';
import { tellOfCards } from '#/components/giftCard/tellOfCards';
import { localStorageKeys } from '#/config/names';
import { virtualOrder } from '#/rules/checkout/virtualOrder';
import { getLang } from '#/store/orderConstants';
import { prepay } from '#/store/payment/cashier';
import { LastPurchase } from '#/store/payment/lastPurchase';
import type { PaymentMethodItem } from '#/store/payment/methods';
import { isSilent, type Standing } from '#/store/payment/standing';
import { stores } from '#/store/registry';
import { giftCardTexts } from '#/texts/giftCard';
import { like } from '#/utils/shape';
import { isBought } from '../records/cardStates';

export interface Wanted {
  card: GiftCardProduct;
  sku: GiftCardSku;
  shopId: number;
  phone: unknown;
  method: PaymentMethodItem;
  /** False once the customer has left the page. */
  isWanted: () => boolean;
  onPaid: (orderNo: string) => void;
}

/**
 * A purchase is paid if its card is among the purchased ones. Undefined if the server doesn't
 * respond.
 */
async function standingOf({ no: orderNo }: { no: string }): Promise<Standing> {
  const { code, data } = await getGiftCardOrderDetail({ orderNo });
  if (isSilent(code)) return undefined;
  return code === 0 && data && isBought(data) ? 'paid' : 'unpaid';
}

export const lastCard = new LastPurchase(
  localStorageKeys.openCardOrder,
  like({ no: '', skuId: 0, price: 0 }),
  standingOf,
  () => {
    tellOfCards();
    tell(giftCardTexts.arrived, 3000);
  },
);

/**
 * Orders and pays a card. Returns the server's response if there is no order. One whose response was lost
 * can't be paid, so the next tap creates another.
 */
export async function buyCard(wanted: Wanted): Promise<ApiResponse | undefined> {
  const { card, sku, shopId, phone, method, isWanted, onPaid } = wanted;
  const texts = getLang('vopp');
  const price = { amount: Number(sku.price), currency: 'CNY' } as const;
  const found = await lastCard.find({
    isSame: (last) => last.skuId === sku.id && last.price === price.amount,
    askShares: ({ no: orderNo }) => prepay({ orderNo, price }, { method }),
    create: async () => {
      const { description, label } = card;
      const form = { skuId: sku.id, shopId, phone, price: price.amount, description, label };
      const answer = await postCreateOrderMember(virtualOrder(form));
      const no = answer.code === 0 ? answer.data?.no : undefined;
      return no ? { order: { no, skuId: sku.id, price: price.amount } } : { refusal: answer };
    },
  });
  const needsLogin = () => (stores.user.loginStatus ? undefined : { code: -1 });
  if (!found) return undefined;
  if ('refusal' in found)
    return found.refusal ?? needsLogin() ?? tell(texts.vopp_card_purchase_failed);
  if ('paid' in found) {
    if (found.paid.skuId === sku.id) onPaid(found.paid.no);
    else tell(giftCardTexts.arrived, 3000);
    return undefined;
  }
  const { order, shares } = found;
  const end = await lastCard.pay(
    order,
    {
      price,
      shares,
      isWanted,
      unknown: texts.vopp_card_purchase_failed,
      cancelled: texts.vopp_card_purchase_cancel,
      failed: texts.vopp_card_purchase_failed,
      onPaid: () => onPaid(order.no),
    },
    { method },
  );
  return end === 'refused' ? needsLogin() : undefined;
}
