import type { PointsMallSku } from '#/api/records/pointsMall';

/** A gift that is about to be sent home, with what was chosen of it. */
export interface ChooseProduct {
  id: number;
  name: string;
  /** Points that it costs. */
  score: number;
  /** Its picture lies at `http_url`, "/", `image_url`. */
  http_url: string;
  image_url: string;
  /** Numbers of the values that were chosen. Null, like the next two: there is nothing to choose. */
  chooseFormatArray: number[] | null;
  skuId: number | null;
  chosseSkus: PointsMallSku['specification'] | null;
  /** Name of the gift's area, for the reports. */
  productUserType: string;
}

declare module '#/config/routes' {
  interface RouteParams {
    '/pages/mall/index': {
      /** "true": the area of the paying members. */
      isStar?: string;
    };
    '/pages/mall/mall_detail/index': {
      id?: string;
      /** The gift's area: "1" that of the paying members, "0" the other. */
      type?: string;
    };
    '/pages/mall/mall_logistics/index': { id?: string };
  }
}

declare module '#/adapter/appEvents' {
  interface AppEventPayloads {
    /** Points were spent on a gift. */
    giftExchanged: [];
  }
}
