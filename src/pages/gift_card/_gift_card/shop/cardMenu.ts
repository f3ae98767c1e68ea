import { Navigator } from '#/adapter/navigate';
import { RoutePassParams } from '#/adapter/routePassParams';
import type { GiftCardProduct, GiftCardSku } from '#/api/records/giftCard';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';

export const isLeft = ({ left_stock }: GiftCardSku) => left_stock > 0;
/** Whether the card holds more money than it costs. */
export const hasBonus = ({ card_amount, price }: GiftCardSku) =>
  Number(card_amount) > Number(price);

export function openCard(card: GiftCardProduct, shopId: number) {
  RoutePassParams.getInstance().giftCardDetail = { ...card, shopId };
  Navigator.to(url(routes.giftCardPerchaseDetail, { id: card.id }));
}
