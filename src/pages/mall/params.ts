import type { PointsMallSku } from '#/api/records/pointsMall';

/** The gift that is about to be exchanged, with its chosen options. */
export interface ChooseProduct {
  id: number;
  name: string;
  /** Price in points. */
  score: number;
  /** The picture's address is `http_url`, "/" and `image_url`. */
  http_url: string;
  image_url: string;
  /** Ids of the chosen values. This and the next two fields are null if there are no options. */
  chooseFormatArray: number[] | null;
  skuId: number | null;
  chosseSkus: PointsMallSku['specification'] | null;
  /** Name of the gift's area, for analytics. */
  productUserType: string;
}

declare module '#/config/routes' {
  interface RouteParams {
    '/pages/mall/index': {
      /** "true" opens the area of paid members. */
      isStar?: string;
    };
    '/pages/mall/mall_detail/index': {
      id?: string;
      /** Area of the gift: "1" for paid members, "0" for everyone. */
      type?: string;
    };
    '/pages/mall/mall_logistics/index': { id?: string };
  }
}

declare module '#/adapter/appEvents' {
  interface AppEventPayloads {
    /** Points were exchanged for a gift. */
    giftExchanged: [];
  }
}
