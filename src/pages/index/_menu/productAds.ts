import type { ShopAd } from '#/api/records/ad';
import type { ProductAdEntry } from '#/components/menu/ListAds';

/** Height of an ad, and space below the last one, in units of a 375-wide screen. */
const placeHeight = 163;
const spaceBelow = 8;
const usualSize = { width: 548, height: 611 };

/** Groups the ads in the menu by position. Ads at the same position take turns. */
export function sortAds(ads: readonly ShopAd[]): ProductAdEntry[] {
  const places = new Map<number | undefined, ProductAdEntry>();
  for (const ad of ads.filter(({ position }) => position === 'product')) {
    const place = places.get(ad.ad_position_index);
    if (place) place.img_items.push(ad);
    else places.set(ad.ad_position_index, { ...ad, img_items: [ad] });
  }
  return [...places.values()];
}

/** Doesn't depend on loaded pictures, so that the products below never move. */
export function heightOfAds(entries: readonly ProductAdEntry[]) {
  if (!entries.length) return 0;
  const isSeen = ({ img_items, image_width, image_height }: ProductAdEntry) =>
    img_items.length > 1 ||
    (Number(image_width ?? usualSize.width) > 0 && Number(image_height ?? usualSize.height) > 0);
  return spaceBelow + placeHeight * entries.filter(isSeen).length;
}
