/*
 * Holds the pictures of the ordering pages: small marks, backgrounds and illustrated scenes,
 * merged under the folder index, plus a separate pair under gif. Marks are mostly one line icon in
 * a colour that shows its state. Backgrounds are drawn directly with gradients on a canvas, and
 * scenes are lists of props with position and scale. Where pages use several names for one
 * picture, the names share a single drawing function.
 */
import { at, box, line, oval, path, times } from '../products/canvas';
import {
  across,
  arrow,
  badge,
  clear,
  closeOnDim,
  icon,
  inFolder,
  letters,
  type Pictures,
  picture,
  same,
} from './kit';
import { mark, tones } from './lucide';
import {
  bag,
  clerk,
  clock,
  cup,
  lady,
  leaves,
  lens,
  map,
  mapMark,
  mug,
  type Placed,
  paint,
  pin,
  portrait,
  receipt,
  scene,
  scooter,
  shop,
  sign,
  sprig,
  still,
  ticket,
} from './props';

const { ink, soft, gold, bad, white } = tones;

/** For icons on photos, visible on light and dark ones. */
const onPhoto = { ground: '#8F8A86', part: 0.58, stroke: 2 };

/**
 * A triangle that fills the lower right half of the square, with that corner rounded by 6. The
 * check sits at 28, 28 instead of the centre so that it stays inside the gold part.
 */
const corner = picture(
  40,
  40,
  () =>
    path('M40 0 V34 Q40 40 34 40 H0Z', gold) +
    mark('check', 28, 28, 20, { color: white, stroke: 3 }),
);

/**
 * Both states use the same icon at the same size, so only the colour changes when a page swaps
 * them. For canteen the keys are canteen_normal and canteen_act.
 */
const mode = (name: string, sign: string): Pictures => ({
  [`${name}_normal`]: icon(sign, 48, { color: soft }),
  [`${name}_act`]: icon(sign, 48, { color: gold }),
});

/**
 * Outline and inside have the same colour, which makes a solid star. Entries spread it and then
 * add or override single values.
 */
const star = { color: gold, fill: gold };

/**
 * The stars for rating share a width of about 40 on a picture of 60, because part is 0.66 in two
 * of them and the third draws its star at 38. That leaves room for the rays of the third, and the
 * star hardly changes its size between states.
 */
const marks: Pictures = {
  ...mode('canteen', 'utensils'),
  ...mode('outbag', 'shopping-bag'),
  ...mode('take_out', 'bike'),
  menu_icon_shouqi_normal: arrow('up', 28, soft),
  ...same(['menu_icon_zhankai_normal', 'icon-d-gray'], arrow('down', 28, soft)),
  'icon-d-black': arrow('down', 28, ink),
  'cup-arrow-lf': icon('chevrons-left', 56, { color: gold }),
  'cup-arrow-rg': icon('chevrons-right', 56, { color: gold }),
  common_icon_popup_delete: closeOnDim,
  menu_btn_close: icon('x', 40, { color: soft }),
  'round-cancel': clear,
  round_close_btn: badge('x', 60, onPhoto),
  menupopup_btn_share_normal: badge('share-2', 60, { ...onPhoto, part: 0.52 }),
  distance_warning: icon('triangle-alert', 32, { color: bad }),
  env_protection_icon: icon('leaf', 32, { color: paint.moss }),
  ic_comment_star_n: icon('star', 60, { color: soft, part: 0.66 }),
  ic_comment_star_p: icon('star', 60, { ...star, part: 0.66 }),
  ic_comment_star_g: picture(
    60,
    60,
    () =>
      mark('star', 30, 31, 38, star) +
      line('M30 2 V7 M8 12 L12 16 M52 12 L48 16 M3 34 H7 M57 34 H53', gold, 2.4),
  ),
  ic_comment_star_score: icon('star', 24, star),
  yellow_star: icon('star', 32, star),
  n_yellow_star: icon('star', 28, star),
  n_shadow_yellow_star: icon('star', 28, { color: white, fill: gold, stroke: 2 }),
  index_shop_address: icon('store', 36, { color: gold }),
  'localtion-icon2': icon('map-pin', 28, { color: soft }),
  location: icon('map-pin', 36),
  menu_icon_currentlocation: badge('locate-fixed', 80, {
    ground: white,
    border: '#E6E2DE',
    color: ink,
    part: 0.54,
  }),
  menu_ico_activity: icon('badge-percent', 28, { color: bad }),
  menu_icon_discount_en: badge('percent', 32, {
    ground: '#F35858',
    corner: 0.16,
    stroke: 2.4,
    part: 0.7,
  }),
  menu_icon_popup_triangle_normal: picture(28, 14, () => path('M14 0 L28 14 H0Z', white)),
  menu_lock: icon('lock', 28, { color: gold }),
  nav_icon_search: icon('search', 44),
  'tips-icon': icon('info', 32, { color: gold }),
  list_icon_mendian1: icon('store', 48, { color: gold }),
  list_icon_waimai1: icon('bike', 48, { color: gold }),
  ...same(
    ['party_span', 'party_span_right1'],
    picture(56, 8, () => box(0, 0, 56, 8, gold, 4)),
  ),
  ...same(['store_current', 'menu_cart_icon_selected'], corner),
};

const grounds: Pictures = {
  icon_shopping_bag2: picture(136, 136, (canvas) => {
    // Gradients belong to the canvas of the picture being drawn, so they are created inside the
    // callback and can't be shared as constants.
    const disc = canvas.linear([
      [0, '#E8BE8E'],
      [1, '#CF9659'],
    ]);
    // The third value of a stop is its opacity. The shadow keeps 0.34 up to 0.78 of the gradient
    // and then fades to 0, which gives it a soft edge.
    const shadow = canvas.radial([
      [0.78, '#5A3A20', 0.34],
      [1, '#5A3A20', 0],
    ]);
    // The shadow is larger than the disc and its centre lies 6 lower. It reaches y = 136 while the
    // disc ends at 122, so it shows mostly below the disc. It has to be painted first.
    return (
      oval(68, 72, 64, 64, shadow) +
      oval(68, 66, 56, 56, disc) +
      mark('shopping-bag', 68, 65, 62, { color: white, stroke: 1.7 })
    );
  }),
  menu_icon_addresslocation: mapMark,
  popup_icon_insulation_bags_normal: picture(
    120,
    120,
    (canvas) =>
      at(56, 114, bag(canvas), 0.9) + at(94, 90, sign('thermometer', paint.moss)(canvas), 0.8),
  ),
  invalid_bg: picture(240, 64, () =>
    line('M-8 72 L56 -8 M52 72 L116 -8 M112 72 L176 -8 M172 72 L236 -8', '#DAD5D0', 2),
  ),
  white_mask: picture(750, 420, (canvas) =>
    box(
      0,
      0,
      750,
      420,
      canvas.linear([
        [0, white, 0],
        [1, white],
      ]),
    ),
  ),
  'linear-white-gray': picture(750, 2000, (canvas) =>
    box(
      0,
      0,
      750,
      2000,
      canvas.linear([
        [0, white],
        [0.3, '#F6F6F6'],
        [1, '#F6F6F6'],
      ]),
    ),
  ),
  cup_stickers_bg: picture(750, 1334, (canvas) => {
    const wall = canvas.linear([
      [0, '#F6E7D4'],
      [1, paint.cream],
    ]);
    // The remainder keeps the leaves within the width while they go down in steps of 190. The five
    // x values are 90, 320, 550, 140 and 370: for i = 3, 690 % 640 is 50, and 50 + 90 is 140.
    // Scales repeat as 2, 3, 4, and each one is turned 40 degrees further.
    const sky = times(5, (i) =>
      at(90 + ((i * 230) % 640), 120 + i * 190, leaves('#FFFFFF66'), 2 + (i % 3), i * 40),
    );
    // The wall covers the whole picture, so the leaves have to follow it.
    return box(0, 0, 750, 1334, wall) + sky;
  }),
  coming_soon: picture(310, 36, () =>
    letters('COMING SOON', 155, 18, 22, { color: gold, stroke: 2.6 }),
  ),
};

/** A banner with its drawings on the right. */
const banner = (width: number, height: number, items: readonly Placed[]) =>
  picture(width, height, (canvas) => {
    // The last argument 0 makes the gradient run straight from left to right instead of
    // diagonally.
    const ground = across(canvas, paint.cream, '#EFD4B4', 0);
    // Positions are fractions of the banner and scales follow its height, so items are written in
    // units of a banner 150 high. At 750 × 288 the origin of the items is 570, 271 and their scale
    // is 1.92, which puts a prop at x = -50 at 570 - 96 = 474.
    return (
      box(0, 0, width, height, ground) +
      at(width * 0.56, height * 0.3, leaves('#FFFFFF77'), height / 62) +
      at(width * 0.76, height * 0.94, still(canvas, items), height / 150)
    );
  });

/**
 * Without as const the rows would be typed as plain arrays of mixed values and wouldn't fit the
 * tuples that banner expects.
 */
const health = [
  [clerk, -50, 4, 1.16],
  [lady, 50, 4, 1.16],
  [sign('thermometer', paint.moss), 0, -112, 0.9],
] as const;

/**
 * The two heads reuse the people of the staff banner, so a change to clerk or lady shows in both
 * places. Props such as shop are passed as they are, while cup and sign are called first to choose
 * a colour, mood or icon.
 */
const scenes: Pictures = {
  head5: portrait(110, clerk, paint.sand, 0),
  head6: portrait(110, lady, paint.sand, 0),
  ic_comment_default_avatar: badge('user-round', 96, { ground: paint.wheat, part: 0.58 }),
  staff_card_banner: banner(750, 288, health),
  content_img_order: scene(560, 320, [
    [shop, -40, 0, 1],
    [clock, 50, -104, 0.9],
    [cup(), 52, 0, 0.6],
  ]),
  content_img_rest: scene(560, 320, [
    [shop, -34, 0, 1],
    [mug, 62, 0, 0.62],
    [sign('moon', paint.bark), 60, -116, 0.9],
  ]),
  content_img_sale: scene(560, 320, [
    [cup(), -46, 0, 1],
    [cup(paint.leaf), 18, 0, 1],
    [sign('plus', paint.amber), 66, -96, 0.9],
    [sprig, 78, 0, 0.8],
  ]),
  ic_defualt_shouhuo_dizhi_n: scene(360, 300, [
    [map, 0, -4, 1.1],
    [pin, 6, -30, 0.96],
  ]),
  location_optimize: scene(500, 400, [
    [map, 0, -4, 1.14],
    [shop, -46, -34, 0.5],
    [pin, 24, -26, 1],
  ]),
  search_default_n: scene(360, 300, [
    [cup(paint.wheat), -26, 0, 0.94],
    [lens, 34, -60, 1],
  ]),
  tankuang_illu_wufapeisong: scene(512, 308, [
    [scooter, -18, 0, 1.1],
    [sign('x', paint.amber), 68, -108, 1],
    [sprig, 84, 0, 0.8],
  ]),
  'zolvea-baowen': scene(560, 320, [
    [bag, -16, 0, 1.1],
    [cup(), 54, 0, 0.72],
    [sign('snowflake', paint.moss), -66, -104, 0.9],
  ]),
  ice_report1: scene(280, 248, [
    [receipt, 0, 0, 1.1],
    [sign('file-text', paint.amber), 44, -22, 1],
  ]),
};

/**
 * The three records are flattened into one folder. A name that occurs in two of them would
 * silently take the later drawing.
 */
export const menu = inFolder('index', { ...marks, ...grounds, ...scenes });

/**
 * These keys already contain their folder. Merged into the record above, they would become
 * index/gif/loading and index/gif/coming_soon.
 */
export const animated: Pictures = {
  'gif/loading': scene(500, 500, [
    [cup(), 0, 0, 1.3],
    [sprig, -74, 0, 0.8],
  ]),
  'gif/coming_soon': scene(500, 500, [
    [shop, -22, 0, 1.1],
    [ticket(paint.rose), 64, -8, 0.5, -14],
    [sprig, -88, 0, 0.9],
  ]),
};
