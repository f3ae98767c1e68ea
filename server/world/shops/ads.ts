import { createHash } from 'node:crypto';
import type { ShopAd, ShopAds } from '#/api/records/ad';
import type { Call } from '../../routes';
import { type Wording, words } from '../../wording';
import { cardAdverts } from '../giftCards/adverts';
import { campaignName } from '../landingPages';
import { say as wording } from '../menu/words';

/** Picture sizes by the place where an advertisement is shown. */
const sizes = {
  index: { image_width: 690, image_height: 300 },
  product: { image_width: 750, image_height: 420 },
  cards: { image_width: 750, image_height: 300 },
};

interface Ad extends Omit<ShopAd, 'id' | 'content'> {
  content?: Wording;
}

const inMenu = (
  slot: number,
  picture: string,
  content: Wording | undefined,
  leadsTo: Partial<Ad>,
): Ad => ({
  position: 'product',
  content,
  ad_position_index: slot,
  image_url: `/img/scene/${picture}.png`,
  ...sizes.product,
  ...leadsTo,
});

const aboveMenu = (picture: string): Ad => ({
  position: 'index',
  image_url: `/img/scene/${picture}.png`,
  ...sizes.index,
});

const invitation = words(
  '一起喝杯好茶？',
  '一起喝杯好茶？',
  'Fancy a good tea together?',
  '一緒にお茶しませんか？',
);

const thisSeason = words('当季新品', '當季新品', 'New this season', '今季の新作');
const memberDay = words('会员日', '會員日', 'Member day', '会員デー');

const everywhere: Ad[] = [
  { position: 'share', image_url: '/img/scene/share.png', content: invitation },
  { position: 'take_tea', image_url: '/img/scene/take-tea.png' },
  inMenu(1, 'new-season', thisSeason, { type: '4', product_id: 1002 }),
  inMenu(1, 'member-day', memberDay, { type: '5', category_id: 105 }),
];

const ownAds: Record<number, Ad[]> = {
  3: [
    aboveMenu('menu-banner-3'),
    aboveMenu('menu-banner-4'),
    inMenu(2, 'flash-sale', campaignName(21), { type: '6', activity_id: 21 }),
  ],
  13: [
    { position: 'special-effect', image_url: '/img/product/strawberry-cheese.png' },
    { position: 'special-effect', image_url: '/img/product/sakura-strawberry.png' },
  ],
};

interface Reader extends Pick<Call, 'say' | 'language'> {
  /** Base address of the pictures. */
  cdn: string;
}

function listOf(ads: Omit<ShopAd, 'id'>[], first: number, cdn: string): ShopAds {
  const shop_advertise = ads.map(
    (ad, index): ShopAd => ({
      ...ad,
      id: first + index,
      image_id: first + index,
      image_url: cdn + ad.image_url,
    }),
  );
  const hash_code = createHash('sha1').update(JSON.stringify(shop_advertise)).digest('hex');
  return { hash_code, shop_advertise };
}

export const adsOf = (shopId: number, { say, cdn }: Reader) =>
  listOf(
    [...(shopId ? everywhere : []), ...(ownAds[shopId] ?? [])].map(({ content, ...ad }) => ({
      ...ad,
      content: content && say(content),
    })),
    shopId * 100,
    cdn,
  );

/** Advertisements above the gift cards. They belong to no shop. */
export const cardAds = ({ say, language, cdn }: Reader) =>
  listOf(
    Object.entries(cardAdverts).map(([picture, { title, leadsTo }]) => ({
      image_url: `/img/scene/${picture}.${language}.png`,
      ...sizes.cards,
      content: say(wording(title)),
      ...leadsTo,
    })),
    90_001,
    cdn,
  );
