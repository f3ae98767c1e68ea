import type { ShopAd } from '#/api/records/ad';
import type { ProductAdEntry } from '#/components/menu/ListAds';

/** Heights in units of the 375-wide screen: a place, and the space below them all. */
const placeHeight = 163;
const spaceBelow = 8;
const usualSize = { width: 548, height: 611 };

/** The ads in the menu by their places; those of one place take turns. */
export function sortAds(ads: readonly ShopAd[]): ProductAdEntry[] {
  const places = new Map<number | undefined, ProductAdEntry>();
  for (const ad of ads.filter(({ position }) => position === 'product')) {
    const place = places.get(ad.ad_position_index);
    if (place) place.img_items.push(ad);
    else places.set(ad.ad_position_index, { ...ad, img_items: [ad] });
  }
  return [...places.values()];
}

/** Known before any picture is there, so that the products below have their places at once. */
export function heightOfAds(entries: readonly ProductAdEntry[]) {
  if (!entries.length) return 0;
  const isSeen = ({ img_items, image_width, image_height }: ProductAdEntry) =>
    img_items.length > 1 ||
    (Number(image_width ?? usualSize.width) > 0 && Number(image_height ?? usualSize.height) > 0);
  return spaceBelow + placeHeight * entries.filter(isSeen).length;
}
