import type { ShopAd } from '#/api/records/ad';
import { adGap, adSize, type ProductAdEntry } from '#/components/menu/ListAds';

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

/**
 * In units of a 375-wide screen. Doesn't depend on loaded pictures, so that the products below
 * never move.
 */
export function heightOfAds(entries: readonly ProductAdEntry[]) {
  const isSeen = ({ img_items, image_width, image_height }: ProductAdEntry) =>
    img_items.length > 1 ||
    (Number(image_width ?? usualSize.width) > 0 && Number(image_height ?? usualSize.height) > 0);
  return (adSize.height + adGap) * entries.filter(isSeen).length;
}
