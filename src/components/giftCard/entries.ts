import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import type { User } from '#/store/user';

type Buyer = Pick<User, 'isShowGiftCardPurchase'>;

/** What the list of cards does when it opens. */
interface Wish {
  exchange?: 1;
  acceptSuccess?: 1;
  acceptTab?: 0 | 1;
}

/**
 * The customer's own cards: a tab of the gift-card shop, or a page of its own where the shop is
 * closed to them.
 */
export const ownCardsPage = ({ isShowGiftCardPurchase }: Buyer, wish: Wish = {}) =>
  isShowGiftCardPurchase ? url(routes.giftCard, { tab: 1, ...wish }) : url(routes.myGiftCard, wish);

/** The gift-card shop, or the customer's own cards where they can't buy any. */
export const cardShopPage = ({ isShowGiftCardPurchase }: Buyer) =>
  isShowGiftCardPurchase ? routes.giftCard : routes.myGiftCard;
