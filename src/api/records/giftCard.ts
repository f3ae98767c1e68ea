import type { Amount } from './order';

/** A design of gift card on sale. */
export interface GiftCardProduct {
  id: number;
  no: string;
  name: string;
  image_url: string;
  /** What it can hold. */
  sku_list: GiftCardSku[];
  description?: string;
  label?: string;
  /** Its theme. */
  category_id?: number;
}

export interface GiftCardSku {
  id: number;
  no: string;
  /** What the customer pays, what the card then holds, and how much of it is free. */
  price: string;
  card_amount: string;
  card_discount_amount: string;
  /** 0 or less: sold out. */
  left_stock: number;
}

/** A card of the customer's, as the lists and details that can give it away have it. */
export interface GivableGiftCard {
  cardNo: string;
  cardName: string;
  cardAmount: Amount;
  /** The picture, under either name. */
  cardImage?: string;
  imagePath?: string;
  description?: string;
  label?: string;
}

export interface ReceivedGiftCard {
  cardName?: string;
  cardAmount?: Amount;
  cardPic?: string;
  /** It can be paid with at once. */
  active: boolean;
}

/** A printed card that has become the customer's. */
export interface GiftCardExchangeReply {
  cardName: string;
  /** In yuan, with decimals. */
  cardAmount: number | string;
  imagePath: string;
}
