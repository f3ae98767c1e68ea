import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import type { User } from '#/store/user';

type Buyer = Pick<User, 'isShowGiftCardPurchase'>;

/** What the list of the cards does first. */
interface Wish {
  exchange?: 1;
  acceptSuccess?: 1;
  acceptTab?: 0 | 1;
}

/** The customer's own cards: a part of the shop, for whoever can buy some. */
export const ownCardsPage = ({ isShowGiftCardPurchase }: Buyer, wish: Wish = {}) =>
  isShowGiftCardPurchase ? url(routes.giftCard, { tab: 1, ...wish }) : url(routes.myGiftCard, wish);

/** Where cards are bought, or seen by whoever can't buy any. */
export const cardShopPage = ({ isShowGiftCardPurchase }: Buyer) =>
  isShowGiftCardPurchase ? routes.giftCard : routes.myGiftCard;
