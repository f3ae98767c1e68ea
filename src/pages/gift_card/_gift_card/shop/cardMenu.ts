import { Navigator } from '#/adapter/navigate';
import { RoutePassParams } from '#/adapter/routePassParams';
import type {
  GiftCardMenu,
  GiftCardProduct,
  GiftCardSku,
  GiftCardTheme,
} from '#/api/records/giftCard';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { listFrom, recordOf } from '#/utils/shape';

/** The gift cards on sale, without unreadable entries. */
export interface CardMenu {
  shopId: number;
  themes: GiftCardTheme[];
}

const skuIn = recordOf<GiftCardSku>(
  { id: 0, no: '', price: '', card_amount: '', card_discount_amount: '', left_stock: 0 },
  'id',
  'price',
);
const cardIn = recordOf<GiftCardProduct>(
  { id: 0, no: '', name: '', image_url: '', description: '', label: '', sku_list: [skuIn] },
  'id',
);
const themeIn = recordOf<GiftCardTheme>({ id: 0, name: '', product_list: [cardIn] }, 'id');
const menuIn = recordOf<GiftCardMenu>({ shop_id: 0, category_list: listFrom(themeIn) });

export function readMenu(sent: unknown): CardMenu | undefined {
  const menu = menuIn(sent);
  return menu?.category_list && { shopId: menu.shop_id ?? 0, themes: menu.category_list };
}

export const isLeft = ({ left_stock }: GiftCardSku) => left_stock > 0;
/** Whether the card holds more money than it costs. */
export const hasBonus = ({ card_amount, price }: GiftCardSku) =>
  Number(card_amount) > Number(price);

export function openCard(card: GiftCardProduct, shopId: number) {
  RoutePassParams.getInstance().giftCardDetail = { ...card, shopId };
  Navigator.to(url(routes.giftCardPerchaseDetail, { id: card.id }));
}
