import { type Wording, words } from '../../wording';
import type { CouponGift } from '../coupons';
import { categoriesOf, couponKinds } from '../couponTerms';
import type { Choice } from '../mall/catalogue';
import type { Words } from '../menu/words';

/** Details of a coupon in the points mall, with the app's numbers and field names. */
export interface CouponTalk {
  coupon: CouponGift;
  type_num: 0 | 1 | 2 | 3 | 4;
  cut?: Wording;
  enough?: Wording;
  cname?: Wording;
  buy?: number;
  fee?: number;
  discount?: number;
  products?: Wording;
  use_limit?: 0 | 1 | 2;
  how: Wording;
}

export interface GiftRow {
  id: number;
  /** Path below "/img/", without the extension. */
  picture: string;
  name: Words;
  about: Words;
  score: number;
  /** Pieces of each variant. */
  left: number;
  /** How many of them one member can have. */
  limit?: number;
  isForStars?: boolean;
  /** For coupons, which members get at once. Other gifts are sent by parcel. */
  talk?: CouponTalk;
  choices?: Choice[];
  /** Variants that have run out, by the indexes of their values: "1-1". */
  out?: string[];
}

const atTheCheckout = words(
  '兑换后立即到账，结算时选择使用。',
  '兌換後立即到帳，結算時選擇使用。',
  "It's added to your coupons at once. Choose it at checkout.",
  '交換後すぐにクーポンに追加されます。お会計のときに選んでください。',
);
const oneDrink = words(
  '任意一杯饮品，最高抵￥20',
  '任意一杯飲品，最高抵￥20',
  'Any drink, up to ￥20',
  'お好きなドリンク1杯（20元まで）',
);
const delivery = words('全部配送费', '全部外送費', 'The whole delivery fee', '配達料の全額');
const yuan = (amount: number) => words(`￥${amount}`, `￥${amount}`, `￥${amount}`, `${amount}元`);
const sent = (picture: string) => `goods/${picture}`;

const colour: Words = ['颜色', '顏色', 'Colour', '色'];

// biome-ignore format: a line a text
export const gifts: GiftRow[] = [
  {
    id: 507, picture: 'scene/gift-drink', score: 400, left: 100, limit: 1,
    name: ['赠饮券', '贈飲券', 'Free drink', 'ドリンク券'],
    about: ['想喝哪杯喝哪杯。', '想喝哪杯喝哪杯。', 'Whichever you like.', 'お好きな1杯をどうぞ。'],
    talk: { coupon: { kind: 'memberDay', days: [0, 29] }, type_num: 1, cname: oneDrink, how: atTheCheckout },
  },
  {
    id: 501, picture: 'goods/sticker-sheet', score: 150, left: 200,
    name: ['波波贴纸', '波波貼紙', 'Boba stickers', 'ボバシール'],
    about: ['一版30枚，防水。贴在哪里，哪里就开心一点。', '一版30枚，防水。貼在哪裡，哪裡就開心一點。', 'A sheet of 30, waterproof. Wherever they go, it gets a little happier.', '防水シール30枚。貼ったところがちょっと楽しくなります。'],
  },
  {
    id: 502, picture: 'scene/gift-priority', score: 50, left: 500,
    name: ['优先制作券', '優先製作券', 'Priority coupon', '優先クーポン'],
    about: ['赶时间的那天，用它插个队。', '趕時間的那天，用它插個隊。', 'For the day when you are in a hurry.', 'お急ぎの日にどうぞ。'],
    talk: { coupon: { kind: 'priority', days: [0, 29] }, type_num: 4, how: atTheCheckout },
  },
  {
    id: 503, picture: 'scene/gift-delivery', score: 80, left: 500,
    name: ['免运费券', '免外送費券', 'Free delivery', '配達無料クーポン'],
    about: ['下雨天，让茶自己走过来。', '下雨天，讓茶自己走過來。', 'On a rainy day, let the tea come to you.', '雨の日は、お茶のほうからうかがいます。'],
    talk: { coupon: { kind: 'delivery', days: [0, 29] }, type_num: 0, cut: delivery, enough: yuan(40), use_limit: 2, how: atTheCheckout },
  },
  {
    id: 504, picture: 'scene/gift-fruit', score: 100, left: 300,
    name: ['鲜果茶88折券', '鮮果茶88折券', 'Fruit teas for less', 'フルーツティー割引券'],
    about: ['水果正甜，折扣也是。', '水果正甜，折扣也是。', 'The fruit is sweet, and so is the price.', '果物も割引も、いまが食べごろ。'],
    talk: { coupon: { kind: 'fruitTea', days: [0, 29] }, type_num: 3, cname: categoriesOf(couponKinds.fruitTea), discount: 8.8, how: atTheCheckout },
  },
  {
    id: 505, picture: 'scene/gift-money', score: 200, left: 300,
    name: ['满60减10券', '滿60減10券', '￥10 off ￥60', '60元以上で10元引き'],
    about: ['请同事喝茶的时候，它最有用。', '請同事喝茶的時候，它最有用。', 'Best when you order for your colleagues.', 'みんなの分を頼むときに役立ちます。'],
    talk: { coupon: { kind: 'bigOrder', days: [0, 29] }, type_num: 0, cut: yuan(10), enough: yuan(60), how: atTheCheckout },
  },
  {
    id: 506, picture: 'scene/gift-pair', score: 300, left: 120, limit: 2,
    name: ['买一赠一券', '買一送一券', 'Buy 1, get 1 free', '1杯購入で1杯無料'],
    about: ['一杯自己喝，一杯给旁边的人。', '一杯自己喝，一杯給旁邊的人。', 'One for you, one for whoever stands beside you.', '1杯は自分に、もう1杯はとなりの人に。'],
    talk: { coupon: { kind: 'pair', days: [0, 29] }, type_num: 2, buy: 1, fee: 1, how: atTheCheckout },
  },
  {
    id: 508, picture: sent('cup-sleeve'), score: 350, left: 40,
    name: ['编织杯套', '編織杯套', 'Cup sleeve', 'カップホルダー'],
    about: ['给打包杯穿件毛衣，冬天不烫手，夏天不滴水。', '給外帶杯穿件毛衣，冬天不燙手，夏天不滴水。', 'A sweater for your cup: no hot fingers in winter, no drips in summer.', 'カップに着せるニット。冬は熱くなく、夏は水滴がたれません。'],
    choices: [{ name: colour, values: [{ name: ['燕麦', '燕麥', 'Oat', 'オーツ'] }, { name: ['抹茶', '抹茶', 'Matcha', '抹茶'] }] }],
  },
  {
    id: 509, picture: sent('mug-white'), score: 800, left: 25, out: ['1-1'],
    name: ['会员马克杯', '會員馬克杯', "Members' mug", '会員マグカップ'],
    about: ['杯底藏着一句话，喝完才看得到。', '杯底藏著一句話，喝完才看得到。', 'There is a line at the bottom. You only see it when you have finished.', '底にひとこと。飲み終わると読めます。'],
    choices: [
      { name: colour, values: [{ name: ['白', '白', 'White', 'ホワイト'] }, { name: ['茶绿', '茶綠', 'Tea green', 'ティーグリーン'] }] },
      { name: ['容量', '容量', 'Size', '容量'], values: [{ name: ['300毫升', '300毫升', '300 ml', '300ml'] }, { name: ['450毫升', '450毫升', '450 ml', '450ml'] }] },
    ],
  },
  {
    id: 510, picture: sent('postcard-set'), score: 260, left: 80,
    name: ['茶山明信片', '茶山明信片', 'Tea mountain postcards', '茶山ポストカード'],
    about: ['十二张，寄给十二个想见的人。', '十二張，寄給十二個想見的人。', 'Twelve, for twelve people you would like to see.', '会いたい12人へ、12枚。'],
  },
  {
    id: 511, picture: sent('keyring-boba'), score: 450, left: 60, limit: 2,
    name: ['波波挂件', '波波掛件', 'Boba keyring', 'ボバキーホルダー'],
    about: ['会员限定金色款。', '會員限定金色款。', 'In gold, for members only.', '会員限定のゴールドです。'],
  },
  {
    id: 512, picture: sent('tote-bag'), score: 700, left: 35,
    name: ['会员帆布袋', '會員帆布袋', "Members' tote bag", '会員トートバッグ'],
    about: ['内有杯袋，奶茶不会倒。', '內有杯袋，奶茶不會倒。', 'With a pocket that keeps your cup upright.', 'カップを立てて運べるポケット付き。'],
  },
  {
    id: 513, picture: sent('plush-boba'), score: 900, left: 0,
    name: ['波波玩偶', '波波公仔', 'Plush boba', 'ぬいぐるみ'],
    about: ['下一批正在路上。', '下一批正在路上。', 'The next ones are on their way.', '次の入荷をお待ちください。'],
  },
  {
    id: 551, picture: 'scene/gift-star', score: 120, left: 200, limit: 2, isForStars: true,
    name: ['会员赠饮券', '會員贈飲券', "Members' free drink", '会員ドリンク券'],
    about: ['Nebbix会员专享，随时来一杯。', 'Nebbix會員專享，隨時來一杯。', 'For Nebbix members, whenever you like.', 'Nebbix会員限定。いつでもどうぞ。'],
    talk: { coupon: { kind: 'memberDay', days: [0, 59] }, type_num: 1, cname: oneDrink, how: atTheCheckout },
  },
  {
    id: 552, picture: sent('tea-tin-jasmine'), score: 500, left: 50, isForStars: true,
    name: ['茉莉花茶罐', '茉莉花茶罐', 'Jasmine tea tin', 'ジャスミン茶缶'],
    about: ['七次窨花，80克。', '七次窨花，80克。', '80 g, scented seven times.', '七度の花入れ、80g。'],
  },
  {
    id: 553, picture: sent('thermos-night'), score: 1000, left: 12, limit: 1, isForStars: true,
    name: ['夜桂保温杯', '夜桂保溫杯', 'Osmanthus night flask', '夜の金木犀ボトル'],
    about: ['深蓝杯身点着金色桂花。', '深藍杯身點著金色桂花。', 'Golden osmanthus on midnight blue.', '藍に金木犀の花。'],
  },
  {
    id: 554, picture: sent('candle'), score: 600, left: 20, isForStars: true,
    name: ['茶香蜡烛', '茶香蠟燭', 'Tea candle', 'お茶のキャンドル'],
    about: ['闻起来像刚开门的茶店。', '聞起來像剛開門的茶店。', 'It smells like a tea shop in the morning.', '開店したてのお茶屋さんの香りです。'],
    choices: [{ name: ['香味', '香味', 'Scent', '香り'], values: [{ name: ['桂花乌龙', '桂花烏龍', 'Osmanthus oolong', '桂花烏龍'] }, { name: ['玫瑰红茶', '玫瑰紅茶', 'Rose black tea', 'ローズ紅茶'] }] }],
  },
];

export interface Variant {
  id: number;
  /** Index of the value for each option. */
  values: number[];
}

export function variantsOf(gift: GiftRow): Variant[] {
  const [first, second] = gift.choices ?? [];
  if (!first) return [];
  const rest = second?.values ?? [undefined];
  return first.values
    .flatMap((_, i) => rest.map((other, j) => (other ? [i, j] : [i])))
    .map((values, index) => ({ id: gift.id * 10 + index + 1, values }));
}
