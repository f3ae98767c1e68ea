/*
 * Builds the shop's promotional pictures as one flat record from picture names to functions that
 * return SVG. Adverts and headings are plain data. A shared helper gives them, the delivery
 * promise and the category icons a version for each language, while category banners have no text
 * and are entered once. An advert picks a size, which fixes the text layout, and a ground, which
 * fixes background and text colours; its products are then placed by hand within that size.
 */
import { categories } from '../../../world/mall/catalogue';
import type { Words } from '../../../world/menu/words';
import { emblem } from './brand';
import { at, box, type Canvas, lighter } from './canvas';
import { goods } from './goods';
import { grounds, type Sun } from './mallGrounds';
import {
  drawing,
  type Float,
  floating,
  inEachLanguage,
  lettering,
  type Say,
  type Stand,
  standing,
  tag,
  widthOf,
} from './mallTools';

// What the marketing team has drawn for the department store's pages: pictures with words on them

interface Size {
  /**
   * Width and height are in the same units as the page, and some sizes are made to fit together:
   * two right pictures of 156 with 14 between them equal the 326 of a left one, and left and right
   * widths of 300 and 390 leave 12 of the 702 of a slide.
   */
  width: number;
  height: number;
  /** Left edge of the text, and the maximum length of a line. */
  x: number;
  /**
   * Keeps the text clear of the products. In wide sizes it ends about halfway, as in slide, where
   * 42 + 316 = 358 of 702. In tall ones such as third it spans nearly the full width, 20 + 186 of
   * 226, and the products go underneath.
   */
  room: number;
  title: Line;
  /**
   * Also anchors the tag, which hangs 32 under this line's y, even for an advert without a second
   * text.
   */
  below: Line;
}

/**
 * Both parts are plain numbers, so swapping them would still compile. For a slide, [126, 50] means
 * y 126 and letter size 50.
 */
type Line = readonly [y: number, size: number];

// biome-ignore format: a line a size
/** Sizes of the pictures as pages place them on a screen 750 units wide. */
const sizes = {
  slide: { width: 702, height: 320, x: 42, room: 316, title: [126, 50], below: [174, 25] },
  hero: { width: 750, height: 460, x: 48, room: 318, title: [150, 64], below: [204, 28] },
  head: { width: 702, height: 304, x: 40, room: 310, title: [120, 46], below: [166, 25] },
  left: { width: 300, height: 326, x: 24, room: 252, title: [58, 36], below: [94, 21] },
  right: { width: 390, height: 156, x: 24, room: 180, title: [66, 32], below: [104, 20] },
  third: { width: 226, height: 308, x: 20, room: 186, title: [52, 30], below: [84, 19] },
  strip: { width: 702, height: 156, x: 32, room: 360, title: [70, 38], below: [112, 23] },
  desk: { width: 340, height: 320, x: 26, room: 288, title: [60, 36], below: [96, 21] },
  half: { width: 345, height: 156, x: 22, room: 180, title: [66, 29], below: [100, 18] },
  small: { width: 170, height: 154, x: 14, room: 142, title: [38, 22], below: [60, 16] },
} satisfies Record<string, Size>;

/**
 * Everything positioned by hand here, meaning sun, goods and air, is measured in the units of the
 * chosen size. Moving an advert to another size therefore means placing all three again.
 */
interface Advert {
  size: keyof typeof sizes;
  /**
   * Falls back to day when left out.
   */
  ground?: keyof typeof grounds;
  tone: string;
  /**
   * Besides lighting the scene this is the visual centre: the products are grouped in front of it,
   * so it should move along with them.
   */
  sun: Sun;
  /**
   * Each product is given as name, x, y and scale, with y near its foot. Products in one advert
   * stand at slightly different heights to suggest depth.
   */
  goods: readonly Stand[];
  /**
   * Small pieces drawn behind the products and the text, so a large product may cover them.
   */
  air?: readonly Float[];
  /**
   * Holds four texts in a fixed order: simplified Chinese, traditional Chinese, English and
   * Japanese. The position alone tells the language, so a swapped pair would show up only in the
   * pictures.
   */
  title: Words;
  below?: Words;
  /**
   * A short label in a contrasting colour; without it nothing is drawn in its place.
   */
  tag?: Words;
}

/**
 * Each key becomes part of a picture's name as mall/ plus the key, so renaming one renames the
 * picture. Headings use the same prefix, so a key must not occur in both tables, or the heading
 * would replace the advert in the final record. The check with satisfies catches unknown sizes and
 * grounds while keeping each entry's own type.
 */
const adverts = {
  // Slides of the home page
  'new-year': {
    size: 'slide',
    ground: 'feast',
    tone: '#c23a34',
    sun: [520, 140, 116],
    goods: [
      ['tea-tin-rose', 402, 282, 0.2],
      ['gift-box-red', 524, 292, 0.38],
      ['mug-pair', 628, 296, 0.18],
    ],
    air: [
      ['sakura', 382, 62, 0.34, 10],
      ['sakura', 654, 70, 0.42, -20],
      ['sakura', 616, 36, 0.22, 30],
    ],
    title: ['新年茶礼', '新年茶禮', 'New Year tea box', '新年のお茶ギフト'],
    below: [
      '三款限定茶，一对红杯',
      '三款限定茶，一對紅杯',
      'Three teas and two red cups',
      '限定茶3種と赤いカップ',
    ],
    tag: ['限时发售', '限時發售', 'For a short time', '期間限定'],
  },
  offer: {
    size: 'slide',
    tone: '#f0cf98',
    sun: [520, 156, 124],
    goods: [
      ['tea-tin-oolong', 430, 276, 0.28],
      ['cookie-tin', 606, 280, 0.24],
      ['tea-tin-jasmine', 522, 294, 0.34],
    ],
    air: [
      ['osmanthus', 380, 70, 0.26, 10],
      ['teaLeaf', 656, 66, 0.3, -30],
    ],
    title: ['两件9折', '兩件9折', '10% off two', '2点で10%オフ'],
    below: [
      '茶罐和茶点，随意搭配',
      '茶罐和茶點，隨意搭配',
      'Tea tins and sweets, as you like',
      'お茶とお菓子、組み合わせ自由',
    ],
    tag: ['去凑一对', '去湊一對', 'Find a pair', 'えらぶ'],
  },
  'tea-time': {
    size: 'slide',
    tone: '#cfe0c0',
    sun: [510, 150, 120],
    goods: [
      ['tea-tin-jasmine', 636, 268, 0.26],
      ['tea-set', 500, 290, 0.4],
    ],
    air: [
      ['jasmine', 384, 64, 0.3, 10],
      ['teaLeaf', 654, 52, 0.34, -30],
      ['jasmine', 668, 120, 0.2, 30],
    ],
    title: ['坐下来喝茶', '坐下來喝茶', 'Sit down for tea', 'ひと息、お茶の時間'],
    below: [
      '茶、茶具和配茶的点心',
      '茶、茶具和配茶的點心',
      'Tea, teaware and something sweet',
      'お茶と茶器と、甘いもの',
    ],
  },

  // Beside each other on the home page
  'winter-cup': {
    size: 'left',
    tone: '#d8e4ee',
    sun: [160, 214, 92],
    goods: [
      ['thermos-gold', 222, 300, 0.22],
      ['tumbler-leaf', 112, 304, 0.3],
    ],
    title: ['冬天的杯子', '冬天的杯子', 'Warm hands', '冬のカップ'],
    below: ['热饮保温6小时', '熱飲保溫6小時', 'Hot for 6 hours', '6時間あたたかい'],
  },
  'boba-friends': {
    size: 'right',
    tone: '#f3d9c4',
    sun: [296, 84, 66],
    goods: [
      ['plush-peach', 344, 138, 0.16],
      ['plush-boba', 262, 142, 0.2],
    ],
    title: ['带波波回家', '帶波波回家', 'Take Boba home', 'ボバをおうちへ'],
    below: ['捏起来很解压', '捏起來很解壓', 'Good to squeeze', 'もちもちです'],
  },
  'little-things': {
    size: 'right',
    tone: '#e6dcf0',
    sun: [300, 84, 66],
    goods: [
      ['tote-bag-grape', 344, 140, 0.18],
      ['notebook-set', 262, 144, 0.17],
    ],
    title: ['小物好礼', '小物好禮', 'Little things', 'ちいさな贈りもの'],
    below: ['15元起', '15元起', 'From ￥15', '15元から'],
  },

  'offer-strip': {
    size: 'strip',
    tone: '#f0cf98',
    sun: [574, 84, 72],
    goods: [
      ['tea-tin-oolong', 506, 138, 0.16],
      ['cookie-tin', 630, 140, 0.14],
      ['tea-tin-jasmine', 574, 144, 0.2],
    ],
    title: ['两件9折', '兩件9折', '10% off two', '2点で10%オフ'],
    below: [
      '茶罐和茶点，随意搭配',
      '茶罐和茶點，隨意搭配',
      'Tea tins and sweets, as you like',
      'お茶とお菓子、組み合わせ自由',
    ],
  },

  // Above goods
  calendar: {
    size: 'head',
    ground: 'feast',
    tone: '#b83a34',
    sun: [536, 134, 104],
    goods: [
      ['tea-bags-citrus', 414, 276, 0.2],
      ['tea-calendar', 536, 284, 0.36],
      ['tea-bags-green', 654, 278, 0.18],
    ],
    air: [
      ['sakura', 408, 54, 0.3, 10],
      ['sakura', 656, 60, 0.36, -20],
    ],
    title: ['一周一款茶', '一週一款茶', 'A tea a week', '週替わりのお茶'],
    below: [
      '五十二周，从元旦开始',
      '五十二週，從元旦開始',
      '52 weeks from New Year on',
      '元日からの52週',
    ],
    tag: ['新品', '新品', 'New', '新発売'],
  },
  evening: {
    size: 'head',
    ground: 'evening',
    tone: '#4a5580',
    sun: [590, 84, 40],
    goods: [
      ['cushion', 436, 274, 0.28],
      ['blanket', 610, 276, 0.3],
      ['candle', 520, 290, 0.22],
    ],
    title: ['今晚不出门', '今晚不出門', 'Staying in tonight', '今夜はおうちで'],
    below: [
      '点一支茶香蜡烛',
      '點一枝茶香蠟燭',
      'A candle that smells of tea',
      'お茶の香りのキャンドルを',
    ],
  },

  // A tea corner on the desk
  'desk-notes': {
    size: 'desk',
    tone: '#d3e0c6',
    sun: [180, 210, 92],
    goods: [
      ['mug-leaf', 246, 294, 0.2],
      ['notebook-set', 136, 300, 0.27],
    ],
    title: ['书桌茶角', '書桌茶角', 'Your corner', 'わたしの一角'],
    below: ['写几行，喝一口', '寫幾行，喝一口', 'A line, a sip', 'ひと口、ひと筆'],
  },
  'desk-tea': {
    size: 'half',
    tone: '#f4dfc4',
    sun: [264, 84, 60],
    goods: [['tea-bags-peach', 258, 142, 0.19]],
    title: ['抽屉里的茶', '抽屜裡的茶', 'In the drawer', '引き出しに'],
    below: ['一杯一包', '一杯一包', 'A bag a cup', '1杯に1包'],
  },
  'desk-stickers': {
    size: 'small',
    tone: '#f6d8d2',
    sun: [85, 96, 54],
    goods: [['sticker-sheet', 85, 146, 0.15]],
    title: ['贴纸', '貼紙', 'Stickers', 'シール'],
  },
  'desk-coasters': {
    size: 'small',
    tone: '#eadbc8',
    sun: [85, 96, 54],
    goods: [['coasters', 85, 146, 0.15]],
    title: ['杯垫', '杯墊', 'Coasters', 'コースター'],
  },

  // New Year
  'new-year-hero': {
    size: 'hero',
    ground: 'feast',
    tone: '#c23a34',
    sun: [548, 200, 168],
    goods: [
      ['gift-box', 410, 392, 0.25],
      ['gift-box-red', 566, 424, 0.5],
      ['tea-tin-rose', 700, 430, 0.22],
    ],
    air: [
      ['sakura', 396, 72, 0.5, 10],
      ['sakura', 700, 84, 0.6, -20],
      ['sakura', 640, 44, 0.3, 30],
    ],
    title: ['过年带茶来', '過年帶茶來', 'Bring some tea', 'お茶で新年を'],
    below: [
      '串门不空手的几种办法',
      '拜年不空手的幾種辦法',
      'Gifts for every door',
      'ごあいさつの手みやげに',
    ],
  },
  'for-parents': {
    size: 'third',
    tone: '#d9e6cc',
    sun: [113, 196, 84],
    goods: [['tea-tin-oolong', 113, 286, 0.3]],
    title: ['给爸妈', '給爸媽', 'For parents', '両親へ'],
    below: ['一罐好茶', '一罐好茶', 'A tin of good tea', 'おいしいお茶を'],
  },
  'for-colleagues': {
    size: 'third',
    tone: '#f5dfb8',
    sun: [113, 196, 84],
    goods: [['cookie-tin', 113, 286, 0.3]],
    title: ['给同事', '給同事', 'For work', '職場のみんなへ'],
    below: ['分着吃的点心', '分著吃的點心', 'Sweets to share', '分けあえるお菓子'],
  },
  'for-friends': {
    size: 'third',
    tone: '#f7d6cc',
    sun: [113, 196, 84],
    goods: [['plush-peach', 113, 286, 0.28]],
    title: ['给朋友', '給朋友', 'For friends', '友だちへ'],
    below: ['会贴贴的玩偶', '會貼貼的公仔', 'Something to hug', 'ぎゅっとできる子'],
  },

  // Tea time
  'brew-pot': {
    size: 'third',
    tone: '#dde6da',
    sun: [113, 196, 84],
    goods: [['tea-set', 113, 280, 0.27]],
    title: ['泡一壶', '泡一壺', 'By the pot', '急須で'],
    below: ['三个朋友', '三個朋友', 'For three friends', '友だちと'],
  },
  'brew-bag': {
    size: 'third',
    tone: '#fbdfd2',
    sun: [113, 196, 84],
    goods: [['tea-bags-peach', 113, 286, 0.27]],
    title: ['泡一杯', '泡一杯', 'By the cup', '1杯だけ'],
    below: ['三分钟', '三分鐘', 'Three minutes', '3分で'],
  },
  'brew-cold': {
    size: 'third',
    tone: '#d5e6ea',
    sun: [113, 196, 84],
    goods: [['glass-bottle', 113, 286, 0.28]],
    title: ['冷泡', '冷泡', 'Overnight', '水出しで'],
    below: ['冰箱里过一夜', '雪櫃裡過一夜', 'In the fridge', '冷蔵庫でひと晩'],
  },

  // Little things
  'little-squeak': {
    size: 'strip',
    tone: '#f1dcc6',
    sun: [560, 84, 70],
    goods: [
      ['keyring-boba', 620, 142, 0.18],
      ['plush-boba', 520, 144, 0.2],
    ],
    title: [
      '捏一下，它会说话',
      '捏一下，它會說話',
      'Squeeze it, it talks',
      'つまむと、しゃべります',
    ],
    below: ['波波和它的朋友们', '波波和它的朋友們', 'Boba and friends', 'ボバとなかまたち'],
  },
  'little-paper': {
    size: 'half',
    tone: '#dfe6d2',
    sun: [264, 84, 60],
    goods: [['postcard-set', 264, 142, 0.19]],
    title: ['写给远方', '寫給遠方', 'Write home', '手紙を書く'],
    below: ['明信片和手账', '明信片和手帳', 'Cards and notebooks', 'はがきとノート'],
  },
  'little-rain': {
    size: 'half',
    tone: '#d8e3ea',
    sun: [264, 84, 60],
    goods: [['umbrella-leaf', 264, 142, 0.19]],
    title: ['下雨也好看', '下雨也好看', 'Better in rain', '雨の日が好き'],
    below: ['遇水显出茶叶', '遇水顯出茶葉', 'It shows its leaves', '葉っぱが浮かびます'],
  },
} satisfies Record<string, Advert>;

/** Titles above a group of products, without a background. */
const headings = {
  'best-sellers': {
    title: ['大家都在买', '大家都在買', 'Best sellers', '人気の品'],
    below: ['店里卖得最好的', '店裡賣得最好的', 'What others take home', 'いちばん選ばれています'],
  },
  desk: {
    title: ['书桌上的一杯茶', '書桌上的一杯茶', 'Tea at your desk', 'デスクでお茶を'],
    below: ['让下午短一点', '讓下午短一點', 'For long afternoons', '長い午後のおともに'],
  },
  'new-year-gifts': {
    title: ['送礼不用想', '送禮不用想', 'Ready to give', 'そのまま贈れます'],
    below: ['总有一份适合TA', '總有一份適合TA', 'Somebody will love each', 'だれかの好きなものを'],
  },
  'new-year-table': {
    title: ['年货桌', '年貨桌', 'On the table', '新年のテーブルに'],
    below: ['客人来了有得吃', '客人來了有得吃', 'For when guests come', 'お客さまが来たら'],
  },
} satisfies Record<string, { title: Words; below: Words }>;

/**
 * Joins layout from the size, colours from the ground and content from the advert. The say
 * function picks the text for one language, so this runs separately for each version of a picture.
 */
function drawAdvert(canvas: Canvas, advert: Advert, say: Say): string {
  // The title and below taken here are positions and letter sizes; the texts of the same names
  // stay on the advert.
  const { width, height, x, room, title, below }: Size = sizes[advert.size];
  const ground = grounds[advert.ground ?? 'day'];
  // Returns an empty string for a missing text, so an advert without a second line, such as
  // desk-stickers, needs no special case. Size, left edge and room come from the enclosing call.
  const words = (text: Words | undefined, [y, size]: Line, color: string, isBold = false) =>
    text ? lettering(say(text), { x, y, size, room, color, isBold }) : '';
  // Text comes last so that neither products nor floating pieces can cover it. On a slide the tag
  // lands at y 174 + 32 = 206.
  return (
    ground.draw(canvas, advert.tone, width, height, advert.sun) +
    floating(canvas, advert.air ?? []) +
    standing(canvas, advert.goods) +
    words(advert.title, title, ground.ink, true) +
    words(advert.below, below, ground.quiet) +
    (advert.tag ? tag(say(advert.tag), x, below[0] + 32, ground.tag, ground.onTag) : '')
  );
}

/**
 * A centred title with a leaf on either side and a smaller line below. The leaves follow the
 * length of the title, so each language gets its own spacing.
 */
const heading = ({ title, below }: { title: Words; below: Words }, say: Say) =>
  drawing(750, 108, () => {
    // The height of 44 is fixed, and only the distance from the middle and the tilt vary. The two
    // tilts, -12 and 12, mirror each other.
    const leaf = (x: number, turn: number) => at(x, 44, emblem('#dba871'), 0.36, turn);
    // Shared by the measurement and the lettering. If they used different sizes, the leaves would
    // no longer sit at the ends of the title.
    const size = 34;
    // Half the title's measured width. A title 200 wide puts the leaves at 375 - 100 - 34 = 241
    // and 375 + 100 + 34 = 509. When no width is available, 0 is used and they stand at 341 and
    // 409.
    const half = (widthOf(say(title), size) ?? 0) / 2;
    return (
      leaf(375 - half - 34, -12) +
      leaf(375 + half + 34, 12) +
      lettering(say(title), {
        x: 375,
        y: 56,
        size,
        room: 560,
        color: '#343434',
        isBold: true,
        isCentred: true,
      }) +
      lettering(say(below), {
        x: 375,
        y: 90,
        size: 23,
        room: 640,
        color: '#706b65',
        isCentred: true,
      })
    );
  });

/**
 * The amount and the number of days are written out in each language, so a change in the terms has
 * to be made in all four texts.
 */
const promised: Words = [
  '满99元包邮 · 签收后7天可退',
  '滿99元包郵 · 簽收後7天可退',
  'Free delivery from ￥99 · 7 days to return',
  '99元以上で送料無料 · 7日以内返品可',
];

/**
 * A strip with one centred line. The text's middle, 351, is half of 702, and a room of 650 leaves
 * 26 free on each side.
 */
const promise = (say: Say) =>
  drawing(
    702,
    64,
    () =>
      box(0, 0, 702, 64, '#fbf3ea') +
      lettering(say(promised), {
        x: 351,
        y: 41,
        size: 25,
        room: 650,
        color: '#94622b',
        isCentred: true,
      }),
  );

/**
 * Taken from the catalogue's own data, so the compiler checks that a category's picture is a key
 * of goods wherever it is looked up below.
 */
type Category = (typeof categories)[number];

/** The icon of a category in the navigation. */
const entry = ({ picture, short }: Category, say: Say) =>
  drawing(188, 190, (canvas) => {
    // The tile borrows the background colour of the product it shows, so a category needs no
    // colour of its own.
    const { tone } = goods[picture];
    // The tile is centred: it starts at 30 and is 128 wide, which puts its middle at 94, half of
    // 188. It ends at y 142, so a product placed at 130 stands inside it, with the name underneath
    // at 176.
    return (
      box(
        30,
        14,
        128,
        128,
        canvas.radial([
          [0, lighter(tone, 0.8)],
          [1, tone],
        ]),
        44,
      ) +
      standing(canvas, [[picture, 94, 130, 0.165]]) +
      lettering(say(short), {
        x: 94,
        y: 176,
        size: 26,
        room: 180,
        color: '#343434',
        isCentred: true,
      })
    );
  });

/**
 * Positions for up to five products as x, y and scale, from the outer back to the middle front.
 * The order matters because banner fills the list from its end, so the large middle place is
 * always taken.
 */
const places = [
  [78, 376, 0.27],
  [672, 376, 0.27],
  [212, 402, 0.34],
  [540, 402, 0.34],
  [375, 432, 0.46],
] as const;

/** A category's banner: some of its products side by side, without text. */
const banner = ({ picture, goods: rows }: Category) =>
  drawing(750, 500, (canvas) => {
    const { tone } = goods[picture];
    // Drops the category's main product from the rows, since it is added again at the end and
    // would otherwise appear twice.
    const others = rows.map(([, name]) => name).filter((name) => name !== picture);
    // Takes at most four others, leaving the last place for the main product. The list is never
    // empty, which the negative slice below depends on: slice(-0) would return all the places.
    const shown = [...others.slice(0, places.length - 1), picture];
    // With two others, three names are shown and the last three places are used: 212 and 540 for
    // the others and 375 for the main product. A category with no others shows its main product
    // alone in the middle.
    return (
      grounds.day.draw(canvas, tone, 750, 500, [375, 210, 170]) +
      standing(
        canvas,
        places.slice(-shown.length).flatMap((place, i): Stand[] => {
          // Names and places have equal length here, so the check is there for the type checker,
          // and flatMap would leave out a place without a name.
          const name = shown[i];
          return name ? [[name, ...place]] : [];
        }),
      )
    );
  });

/**
 * Turns a table of recipes into a list of records, one for each entry. The caller has to spread
 * the list into a merge to get a single record.
 */
const all = <T>(recipes: Record<string, T>, draw: (recipe: T, say: Say) => () => string) =>
  Object.entries(recipes).map(([name, recipe]) =>
    inEachLanguage(`mall/${name}`, (say) => draw(recipe, say)),
  );

/**
 * Merges all the small records into one, where a later one replaces an earlier one with the same
 * key. The explicit Advert type lets the drawing function read optional fields that some entries
 * lack.
 */
export const mall: Record<string, () => string> = Object.assign(
  {},
  ...all<Advert>(adverts, (advert, say) => {
    // The outer size of the picture has to come from the same entry that drawAdvert reads for its
    // layout, or ground and text would not fit the frame.
    const { width, height } = sizes[advert.size];
    return drawing(width, height, (canvas) => drawAdvert(canvas, advert, say));
  }),
  ...all(headings, heading),
  inEachLanguage('mall/promise', promise),
  ...categories.map((category) => ({
    ...inEachLanguage(`mall/navigation-${category.id}`, (say) => entry(category, say)),
    [`mall/category-${category.id}`]: banner(category),
  })),
);
