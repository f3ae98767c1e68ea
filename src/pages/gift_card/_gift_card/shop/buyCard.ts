import { tell, waiting } from '#/adapter/feedback';
import type { ApiResponse } from '#/api/client';
import { getGiftCardOrderDetail } from '#/api/giftCard';
import { postCreateOrderMember } from '#/api/order';
import type { GiftCardProduct, GiftCardSku } from '#/api/records/giftCard';
import { localStorageKeys } from '#/config/names';
import { inTurn } from '#/platform/inTurn';
import { virtualOrder } from '#/rules/checkout/virtualOrder';
import { getLang } from '#/store/orderConstants';
import { pay, prepay } from '#/store/payment/cashier';
import { LastOrder } from '#/store/payment/lastOrder';
import type { PaymentMethodItem } from '#/store/payment/methods';
import { isSilent, type Standing } from '#/store/payment/standing';
import { stores } from '#/store/registry';
import { giftCardTexts } from '#/texts/giftCard';
import { like } from '#/utils/shape';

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
  return code === 0 && data?.cardNo ? 'paid' : 'unpaid';
}

export const lastCard = new LastOrder(
  localStorageKeys.openCardOrder,
  like({ no: '', skuId: 0, price: 0 }),
  standingOf,
);

/**
 * Resumes the last unpaid order for the same card and price, or creates a new one. An order whose
 * response was lost can't be paid, so the next tap creates another.
 */
async function orderCard({ card, sku, shopId, phone, method }: Wanted) {
  const price = { amount: Number(sku.price), currency: 'CNY' };
  const { last, shares, refusal } = await lastCard.resume(
    ({ skuId, price: former }) => skuId === sku.id && former === price.amount,
    (orderNo) => prepay({ orderNo, price }, { method }),
  );
  if (last && shares) return { orderNo: last.no, shares };
  if (last || refusal) return { last, answer: refusal };
  const { description, label } = card;
  const answer = await postCreateOrderMember(
    virtualOrder({ skuId: sku.id, shopId, phone, price: price.amount, description, label }),
  );
  const orderNo = answer.code === 0 ? answer.data?.no : undefined;
  if (orderNo) await lastCard.keep({ no: orderNo, skuId: sku.id, price: price.amount });
  return { answer, orderNo };
}

/** Orders and pays a card. Returns the server's response if there is no order. */
export async function buyCard(wanted: Wanted): Promise<ApiResponse | undefined> {
  const { sku, method, isWanted, onPaid } = wanted;
  const texts = getLang('vopp');
  const order = inTurn(() => orderCard(wanted));
  const { last, answer, orderNo, shares } = await waiting(texts.common_paying, order);
  const needsLogin = () => (stores.user.loginStatus ? undefined : { code: -1 });
  if (last) {
    if (!last.standing) return needsLogin() ?? tell(texts.vopp_card_purchase_failed);
    if (last.skuId === sku.id) onPaid(last.no);
    else tell(giftCardTexts.arrived, 3000);
    return undefined;
  }
  if (!orderNo) return answer;
  const end = await pay(
    {
      orderNo,
      price: { amount: Number(sku.price), currency: 'CNY' },
      ...(shares && { shares: async () => shares }),
      lookUp: () => standingOf({ no: orderNo }),
      isWanted,
      unknown: texts.vopp_card_purchase_failed,
      cancelled: texts.vopp_card_purchase_cancel,
      onPaid: async () => {
        await lastCard.forget(orderNo);
        onPaid(orderNo);
      },
    },
    { method },
  );
  return end === 'refused' ? needsLogin() : undefined;
}
