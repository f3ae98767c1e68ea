import { cards, drawCard } from './cards/all';
import { cardShop } from './cards/shop';
import { drawDrink } from './drinks';
import { drawFace, faces } from './faces';
import { drawFood } from './foods';
import { drawGood, goods } from './goods';
import { drawInUse } from './inUse';
import { drawLicence, licences } from './licences';
import { mall } from './mall';
import { drinks, foods } from './menu';
import { menuAds } from './menuAds';
import { drawPhoto, photos } from './photos';
import { drawScene, scenes } from './scenes';
import { drawShop, shops } from './shops';
import { drawSticker, stickerEntries, stickers } from './stickers';
import { teams } from './teams';
import { tiles } from './tiles';
import { drawVoucher, vouchers } from './vouchers';

type Pictures = Record<string, () => string>;

const named = <T>(folder: string, recipes: Record<string, T>, draw: (recipe: T) => string) =>
  Object.fromEntries(
    Object.entries(recipes).map(([name, recipe]) => [`${folder}/${name}`, () => draw(recipe)]),
  );

/** Pictures that are named by their position in the list, counted from 1. */
const numbered = <T>(path: string, recipes: readonly T[], draw: (recipe: T) => string) =>
  Object.fromEntries(recipes.map((recipe, i) => [`${path}${i + 1}`, () => draw(recipe)]));

/** The second picture of each item shows it in use. */
const goodsInUse = Object.fromEntries(
  (Object.keys(goods) as (keyof typeof goods)[]).map((name) => [
    `goods/${name}-2`,
    () => drawInUse(name),
  ]),
);

const cardFaces = Object.fromEntries(
  (Object.keys(cards) as (keyof typeof cards)[]).map((name) => [
    `gift-card/${name}`,
    () => drawCard(name),
  ]),
);

/** Pictures by their path below "/img/", without the file extension. */
export const products: Pictures = {
  ...named('product', drinks, drawDrink),
  ...named('food', foods, drawFood),
  ...named('goods', goods, drawGood),
  ...goodsInUse,
  ...named('licence', licences, drawLicence),
  ...named('sticker', stickers, drawSticker),
  ...named('scene', scenes, drawScene),
  ...named('scene', vouchers, drawVoucher),
  'home/swiper1': () => drawScene(scenes['home-hero-4']),
  'common/img_wallet_icon': () => drawScene(scenes.wallet),
  'my/member_overseas_bg': () => drawScene(scenes['members-abroad']),
  ...mall,
  ...menuAds,
  ...teams,
  ...tiles,
  ...stickerEntries,
  ...cardFaces,
  ...cardShop,
  ...numbered('shop/', shops, drawShop),
  ...numbered('avatar/', faces, drawFace),
  ...numbered('comment/', photos, drawPhoto),
};
