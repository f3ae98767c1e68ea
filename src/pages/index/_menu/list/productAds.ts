import type { ShopAd } from '#/api/records/ad';
import type { MenuAd } from './ListAds';

const usualSize = { width: 548, height: 611 };
const hasSize = ({ image_width, image_height }: ShopAd) =>
  Number(image_width ?? usualSize.width) > 0 && Number(image_height ?? usualSize.height) > 0;

/**
 * The pictures above the products: those for the top of the menu, then those in the menu. Reports
 * tell where the latter belong, and some positions have several pictures.
 */
export function sortAds(ads: readonly ShopAd[]): MenuAd[] {
  const places = new Map<number | undefined, ShopAd[]>();
  for (const ad of ads.filter(({ position }) => position === 'product')) {
    const place = places.get(ad.ad_position_index);
    if (place) place.push(ad);
    else places.set(ad.ad_position_index, [ad]);
  }
  return [
    ...ads.filter(({ position }) => position === 'index'),
    ...[...places.values()].flatMap((items, group): MenuAd[] =>
      items.length > 1
        ? items.map((ad, idx) => ({
            ...ad,
            place: { position: group + 1, idx, isReportedWhenSeen: true },
          }))
        : items.filter(hasSize).map((ad) => ({ ...ad, place: { position: 2, idx: 1 } })),
    ),
  ];
}
