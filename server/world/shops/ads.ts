import { createHash } from 'node:crypto';
import type { ShopAd, ShopAds } from '#/api/records/ad';
import { type Wording, words } from '../../wording';

/** How wide and high the pictures of a place are drawn. */
const sizes = {
  index: { image_width: 690, image_height: 300 },
  product: { image_width: 750, image_height: 420 },
};

const inMenu = (slot: number, picture: string, leadsTo: Partial<ShopAd>): Omit<ShopAd, 'id'> => ({
  position: 'product',
  ad_position_index: slot,
  image_url: `/img/scene/${picture}.png`,
  ...sizes.product,
  ...leadsTo,
});

const aboveMenu = (picture: string): Omit<ShopAd, 'id'> => ({
  position: 'index',
  image_url: `/img/scene/${picture}.png`,
  ...sizes.index,
});

const everywhere: Omit<ShopAd, 'id'>[] = [
  { position: 'share', image_url: '/img/scene/share.png' },
  { position: 'take_tea', image_url: '/img/scene/landing-1.png' },
  inMenu(1, 'new-season', { type: '4', product_id: 1002 }),
  inMenu(1, 'member-day', { type: '5', category_id: 105 }),
];

/** What single shops show besides. */
const ownAds: Record<number, Omit<ShopAd, 'id'>[]> = {
  3: [
    aboveMenu('menu-banner-3'),
    aboveMenu('menu-banner-4'),
    inMenu(2, 'flash-sale', { type: '6', activity_id: 16 }),
  ],
  13: [
    { position: 'special-effect', image_url: '/img/product/strawberry-cheese.png' },
    { position: 'special-effect', image_url: '/img/product/sakura-strawberry.png' },
  ],
};

const invitation = words(
  '一起喝杯好茶？',
  '一起喝杯好茶？',
  'Fancy a good tea together?',
  '一緒にお茶しませんか？',
);

/** `cdn` is where the pictures are. Gift cards, which belong to no shop, have none yet. */
export function adsOf(shopId: number, cdn: string, say: (wording: Wording) => string): ShopAds {
  const shop_advertise = [...(shopId ? everywhere : []), ...(ownAds[shopId] ?? [])].map(
    (ad, index): ShopAd => ({
      ...ad,
      id: shopId * 100 + index,
      image_id: shopId * 100 + index,
      image_url: cdn + ad.image_url,
      ...(ad.position === 'share' && { content: say(invitation) }),
    }),
  );
  const hash_code = createHash('sha1').update(JSON.stringify(shop_advertise)).digest('hex');
  return { hash_code, shop_advertise };
}
