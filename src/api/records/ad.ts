import { flag, listOf, number, oneOf, recordOf, type Shape, text } from '#/utils/shape';

export interface ShopAds {
  /** Changes whenever the list changes. */
  hash_code?: string;
  shop_advertise?: ShopAd[];
}

export interface ShopAd {
  id: number;
  /** Above the menu, in the menu, on shared cards, falling over the menu, or above the orders. */
  position?: 'index' | 'product' | 'share' | 'special-effect' | 'take_tea';
  /** Advertisements with the same index take turns. */
  ad_position_index?: number;
  image_id?: number;
  image_url: string;
  image_width?: number;
  image_height?: number;
  /** Title of the shared card. */
  content?: string;
  /** "2" web, "3" page or mini-program, "4" product, "5" category, "6" landing page. */
  type?: '2' | '3' | '4' | '5' | '6';
  /** Web address or page path. */
  value?: string;
  self_app?: boolean;
  /** Id of the mini-program. */
  app_id?: string;
  category_id?: number;
  product_id?: number;
  /** Id of the landing page. */
  activity_id?: number;
}

const kindIn = oneOf(['2', '3', '4', '5', '6']);
const adIn = recordOf<ShopAd>(
  {
    id: 0,
    position: text as Shape<never>,
    type: (sent) => kindIn(text(sent)),
    ad_position_index: number,
    image_id: number,
    image_url: '',
    image_width: number,
    image_height: number,
    content: text,
    value: text,
    self_app: flag,
    app_id: text,
    category_id: number,
    product_id: number,
    activity_id: number,
  },
  'image_url',
);

export const adsIn = recordOf<ShopAds>({
  hash_code: text,
  // Lists tell their entries apart by the id, which the server may leave out.
  shop_advertise: (sent) =>
    listOf(adIn)(sent)?.map((ad, place) => ({ ...ad, id: ad.id || -1 - place })),
});
