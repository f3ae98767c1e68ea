import { createHash } from 'node:crypto';
import type { ShopAd, ShopAds } from '#/api/records/ad';
import type { Call } from '../../routes';
import { type Wording, words } from '../../wording';
import { cardAdverts } from '../giftCards/adverts';
import { say as wording } from '../menu/words';
import { menuAdverts } from './menuAdverts';

/** Picture sizes by the place where an advertisement is shown. */
const sizes = {
  menu: { image_width: 750, image_height: 216 },
  cards: { image_width: 750, image_height: 300 },
};

interface Ad extends Omit<ShopAd, 'id' | 'content'> {
  content?: Wording;
  /** The picture has words on it. */
  isWritten?: boolean;
}

const written = (picture: keyof typeof menuAdverts) => ({
  content: wording(menuAdverts[picture].title),
  image_url: `/img/scene/${picture}`,
  isWritten: true,
});

const inMenu = (slot: number, picture: keyof typeof menuAdverts, leadsTo: Partial<Ad>): Ad => ({
  ...written(picture),
  position: 'product',
  ad_position_index: slot,
  ...sizes.menu,
  ...leadsTo,
});

const aboveMenu = (picture: keyof typeof menuAdverts): Ad => ({
  ...written(picture),
  position: 'index',
  ...sizes.menu,
});

const invitation = words(
  '一起喝杯好茶？',
  '一起喝杯好茶？',
  'Fancy a good tea together?',
  '一緒にお茶しませんか？',
);

const everywhere: Ad[] = [
  { position: 'share', image_url: '/img/scene/share.png', content: invitation },
  { position: 'take_tea', image_url: '/img/scene/take-tea.png' },
  inMenu(1, 'new-season', { type: '4', product_id: 1002 }),
  inMenu(1, 'member-day', { type: '5', category_id: 105 }),
];

const ownAds: Record<number, Ad[]> = {
  3: [
    aboveMenu('lime-jasmine'),
    aboveMenu('sakura-boba'),
    inMenu(2, 'peach-season', { type: '6', activity_id: 21 }),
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

export const adsOf = (shopId: number, { say, language, cdn }: Reader) =>
  listOf(
    [...(shopId ? everywhere : []), ...(ownAds[shopId] ?? [])].map(
      ({ content, isWritten, ...ad }) => ({
        ...ad,
        image_url: isWritten ? `${ad.image_url}.${language}.png` : ad.image_url,
        content: content && say(content),
      }),
    ),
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
