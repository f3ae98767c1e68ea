import { Navigator } from '#/adapter/navigate';
import { RoutePassParams } from '#/adapter/routePassParams';
import type { GiftCardProduct, GiftCardSku, GiftCardTheme } from '#/api/records/giftCard';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { like, listIn, listOf } from '#/utils/shape';

/** What the shop sells, without what a server sent by mistake. */
export interface CardMenu {
  shopId: number;
  themes: GiftCardTheme[];
}

const soundSku = like<GiftCardSku>({ id: 0, price: '', card_amount: '', left_stock: 0 });
const card = like<GiftCardProduct>({ id: 0, name: '', image_url: '' });
const theme = like<GiftCardTheme>({ id: 0, name: '' });

const soundCard = (sent: unknown) => {
  const read = card(sent);
  return read && { ...read, sku_list: listOf(soundSku)(read.sku_list) ?? [] };
};
const soundTheme = (sent: unknown) => {
  const read = theme(sent);
  return read && { ...read, product_list: listOf(soundCard)(read.product_list) ?? [] };
};

export function readMenu(sent: unknown): CardMenu | undefined {
  const menu = like<{ category_list?: unknown; shop_id?: unknown }>({})(sent);
  const themes = menu && listIn(menu.category_list ?? [], soundTheme);
  return themes && { shopId: Number(menu.shop_id ?? 0), themes };
}

export const isLeft = ({ left_stock }: GiftCardSku) => left_stock > 0;
/** It holds more than it costs. */
export const hasBonus = ({ card_amount, price }: GiftCardSku) =>
  Number(card_amount) > Number(price);

/** Opens the page that sells the card. */
export function openCard(card: GiftCardProduct, shopId: number) {
  RoutePassParams.getInstance().giftCardDetail = { ...card, shopId };
  Navigator.to(url(routes.giftCardPerchaseDetail, { id: card.id }));
}
