/*
 * Draws the backgrounds, cards, medals and benefit pictures of the membership levels. A level is a
 * set of three colours, and the same colours feed both the gradient background and the medal on
 * it. Lists of levels are matched to picture names by position, so the order of both lists
 * matters. One canvas is passed through all parts of a picture, since gradients and clips are
 * created on it. The groups are merged at the end under paths that already contain their folders.
 */
import { at, box, type Canvas, lighter, oval, path, times } from '../products/canvas';
import {
  across,
  badge,
  type Draw,
  icon,
  inFolder,
  letters,
  type Pictures,
  picture,
  ring,
  rounded,
  tick,
} from './kit';
import { mark, tones } from './lucide';
import {
  clock,
  cup,
  gift,
  leaves,
  mug,
  type Placed,
  type Prop,
  paint,
  phone,
  postcard,
  scene,
  scooter,
  sign,
  sprig,
  star,
  things,
  ticket,
} from './props';

interface Tier {
  /**
   * Start of the gradient, at the top left of a background. The medal uses a lighter shade of it.
   */
  from: string;
  /**
   * End of the gradient, at the bottom right of a background, and the last colour of the medal's
   * metal.
   */
  to: string;
  /** Colour of the leaves, waves and medal on the background. */
  shine: string;
}

/**
 * The shine must be written with six hex digits, because drawing code appends two digits of
 * opacity to it, as in #C98F55 with 1F.
 */
const tier = (from: string, to: string, shine: string): Tier => ({ from, to, shine });

/**
 * Also the fallback of named for a name that has no level at its position.
 */
const free = tier('#FBF1E2', '#E9CDA6', '#C98F55');
const silver = tier('#C3C8D0', '#8D95A1', '#EEF1F5');
const golden = tier('#E2B982', '#B27C3F', '#FFE9C4');
const platinum = tier('#A5B2C4', '#66758B', '#E6EEF8');
const diamond = tier('#EEF5F9', '#B5CFE0', '#6F9BB8');
/** The dark variants are backgrounds for white text. */
const deepSilver = tier('#8F96A1', '#5B626E', '#EEF1F5');
const deepGold = tier('#BD8B4F', '#7F5424', '#FFE9C4');
const deepPlatinum = tier('#8191A7', '#46546A', '#E6EEF8');
const deepDiamond = tier('#8DB0C8', '#4C7390', '#EAF4FB');
const blackGold = tier('#4A403A', '#1E1916', '#DBA871');
const blackDiamond = tier('#3B4258', '#12151F', '#A9C4E6');

const paleGold = tier('#FBEFD9', '#E8C58F', '#B27C3F');

/**
 * The letter takes the first five for its row of medals, and soldCard uses the length for its
 * number of steps. Keep it as long as soldTiers, or the cards show too many or too few steps.
 */
const tiers = [silver, golden, platinum, diamond, blackGold, blackDiamond];

/**
 * Differs from tiers only in the fourth place, where the deeper diamond carries light text and
 * leaves.
 */
const soldTiers = [silver, golden, platinum, deepDiamond, blackGold, blackDiamond];

/**
 * Returns a prop centred on 0, 0, about 112 wide and 102 high before scaling. Callers that place
 * it above a base line have to lift it: at scale 1.5 and y = -84 its lowest point is at -84 + 50 *
 * 1.5 = -9.
 */
const medal =
  ({ from, to, shine }: Tier): Prop =>
  (canvas) => {
    const metal = canvas.linear([
      [0, lighter(from, 0.3)],
      [1, to],
    ]);
    const rim =
      'M0 -52 L14 -44 L30 -46 L38 -32 L52 -24 L50 -8 L56 6 L45 18 L42 34 L26 38 L14 50 L0 44 L-14 50 L-26 38 L-42 34 L-45 18 L-56 6 L-50 -8 L-52 -24 L-38 -32 L-30 -46 L-14 -44Z';
    // Painted from back to front: the rim, a faint disc, the ring around the disc and then the
    // leaves. Moving the rim later would cover the rest.
    return (
      path(rim, metal, `stroke="${shine}" stroke-opacity=".5" stroke-width="2"`) +
      oval(0, 0, 34, 34, shine, 'fill-opacity=".28"') +
      oval(0, 0, 34, 34, 'none', `stroke="${shine}" stroke-width="2.4"`) +
      at(0, 0, leaves(shine), 0.72)
    );
  };

/** Background of a level, with room for text on the left and the medal on the right. */
const drawGround = (canvas: Canvas, width: number, height: number, level: Tier, corner = 0) => {
  // In wave, top is the height of the left end as a fraction of the picture, and the right end
  // lies 0.14 higher. With a height of 380, wave(0.72) runs from about 274 to about 220, then
  // closes along the bottom edge.
  const { from, to, shine } = level;
  const wave = (top: number) =>
    `M0 ${height * top} C${width * 0.3} ${height * (top - 0.22)} ${width * 0.6} ${height * (top + 0.2)} ${width} ${height * (top - 0.14)} V${height} H0Z`;
  // Pages show only a strip from the middle of tall backgrounds.
  const size = (height > width * 0.9 ? 240 : Math.min(width * 0.5, height)) / 130;
  // The clip cuts off leaves and waves that reach past the outline, and with a corner of 0 it is a
  // plain rectangle. The scale depends on the shape: 686 × 380 gives min(343, 380) / 130, about
  // 2.64, while 750 × 720 counts as tall because 720 is more than 675, and gives 240 / 130, about
  // 1.85.
  return canvas.clipped(
    rounded(width, height, corner),
    box(0, 0, width, height, across(canvas, from, to)) +
      path(wave(0.72), shine, 'fill-opacity=".1"') +
      path(wave(0.88), shine, 'fill-opacity=".12"') +
      at(width * 0.3, height * 0.3, leaves(`${shine}1F`), size * 2, -18) +
      at(width * 0.78, height * 0.44, medal(level)(canvas), size * 0.86),
  );
};

/**
 * Wraps drawGround as a complete picture. Code that adds something on top, such as soldCard, calls
 * drawGround itself with its own canvas.
 */
const ground = (width: number, height: number, level: Tier, corner = 0): Draw =>
  picture(width, height, (canvas) => drawGround(canvas, width, height, level, corner));

/**
 * Pairs the name and the level with the same index. Surplus levels are ignored.
 */
const named = (names: readonly string[], levels: readonly Tier[], width: number, height: number) =>
  Object.fromEntries(
    names.map((name, i) => [name, ground(width, height, levels[i] ?? free)] as const),
  );

/**
 * The fourth level is the light diamond here, not the deep one used in soldTiers.
 */
const cardGrounds = inFolder(
  'my',
  named(
    [
      'star_baiyin_bg',
      'star_huangjin_bg',
      'star_bojin_bg',
      'star_zhuanshi_bg',
      'star_heijin_bg',
      'star_heizhuan_bg',
      'vy_member_bg',
    ],
    [deepSilver, deepGold, deepPlatinum, diamond, blackGold, blackDiamond, free],
    750,
    720,
  ),
);

const codeGrounds = inFolder(
  'my/member_code',
  named(
    ['baiyin', 'huangjin', 'bojin', 'zuanshi', 'heijin', 'henzuan'].map(
      (name) => `me_payment_img_${name}`,
    ),
    soldTiers,
    750,
    324,
  ),
);

/** The card of a paid level. `place` is its position among the levels. */
const soldCard = (level: Tier, place: number) =>
  picture(686, 380, (canvas) => {
    // The first three cards have white lettering, the later ones take the shine of their level.
    const ink = place < 3 ? tones.white : level.shine;
    // Leaves up to and including the card's own place are solid, the rest get the suffix 4D, an
    // opacity of about 0.3. For place 1, the leaves at x = 80 and 124 are solid and those at 168,
    // 212, 256 and 300 are faded.
    const steps = times(tiers.length, (i) =>
      at(80 + i * 44, 316, leaves(i <= place ? ink : `${ink}4D`), 0.58),
    );
    // The background comes first so that the lettering and steps stay visible. The word is 5.5
    // letter widths of 32 * 1.08, about 190, so centred on 158 it runs from about 63 to 253.
    return (
      drawGround(canvas, 686, 380, level) +
      letters('NEBBIX', 158, 84, 32, { color: ink, stroke: 2.6 }) +
      steps
    );
  });

/**
 * Places count from 0 but file names from 1. The keys already contain their folder, so they don't
 * pass through inFolder.
 */
const soldCards = Object.fromEntries(
  soldTiers.map((level, place) => [`scene/member-card-${place + 1}`, soldCard(level, place)]),
);

/** The first three backgrounds have dark text on them, the others white text. */
const levelGrounds = Object.fromEntries(
  [
    tier('#F3F4F6', '#CDD2DA', '#8D95A1'),
    paleGold,
    tier('#EAF0F6', '#B8C7D8', '#66758B'),
    deepDiamond,
    blackGold,
    blackDiamond,
  ].map((level, i) => [`level_${i + 1}_bg`, ground(600, 320, level, 16)] as const),
);

/** Icons by the name of the benefit's picture. */
const benefits = {
  '1jia1': 'copy-plus',
  '2jia1': 'layers-plus',
  birthday: 'cake',
  danbiman: 'ticket-minus',
  discount: 'ticket-percent',
  duihuan_new: 'replace',
  free: 'cup-soda',
  huiyuanrijifen0423: 'calendar-plus',
  huiyuanrizeng: 'calendar-heart',
  huodongyouxian: 'flag',
  jifenfanbei: 'coins',
  jinianrizeng: 'party-popper',
  maizeng_new: 'gift',
  manzeng_new: 'package-plus',
  qingshi: 'cake-slice',
  shengjijifen: 'trending-up',
  shengjizengyin: 'milk',
  waimai_new: 'bike',
  youxian_new: 'crown',
};

const slide = (name: string) =>
  scene(480, 400, [
    [sign(name), 0, -84, 2.3],
    [sprig, -76, 0, 1],
    [cup(), 78, 0, 0.56],
  ]);

/**
 * Makes three pictures per benefit: active, greyed out and large. Only the large one drops _new
 * from its name: maizeng_new gives me_rights_icon_maizeng_new, me_rights_icon_maizeng_new_dis and
 * me_rights_icon_maizeng_large. Here sign is the icon's name and hides the imported prop of that
 * name.
 */
const benefitIcons: Pictures = Object.fromEntries(
  Object.entries(benefits).flatMap(([name, sign]) => [
    [`me_rights_icon_${name}`, badge(sign, 96, { ground: tones.gold, part: 0.56 })],
    [`me_rights_icon_${name}_dis`, badge(sign, 96, { ground: '#E4E1DE', part: 0.56 })],
    [`me_rights_icon_${name.replace('_new', '')}_large`, slide(sign)],
  ]),
);

const opening = (name: string) =>
  badge(name, 96, { ground: '#FBE9D2', color: paint.amber, part: 0.56 });

const crown: readonly Placed[] = [
  [medal(golden), 0, -84, 1.5],
  [star(), -112, -62, 0.9],
  [star(), 112, -62, 0.9],
];

const benefitPictures = inFolder('my/member_benefits', {
  ...levelGrounds,
  ...benefitIcons,
  me_rights_gif_youxian_new: slide('crown'),
  icon_gift_freedrink: opening('cup-soda'),
  icon_gift_oneone: opening('copy-plus'),
  icon_gift_twoone: opening('layers-plus'),
  icon_gift_dessert: opening('cake-slice'),
  icon_gift_first: opening('crown'),
  icon_gift_send: opening('bike'),
  icon_close: icon('x', 48, { color: tones.soft }),
  me_rights_icon_locked: badge('lock', 80, { ground: '#4A4440', part: 0.5 }),
  me_rights_img_star: ground(686, 300, paleGold, 16),
  me_rights_img_vy: ground(686, 300, free, 16),
  me_rights_popup_img_star: things(386, 190, crown),
  me_rights_popup_img_vy: things(386, 190, [
    [medal(free), 0, -84, 1.5],
    [sprig, -104, -20, 1.3],
    [sprig, 104, -20, 1.3],
  ]),
});

/** Drawings for the letter about the new benefits, one per sheet. */
const letter: readonly (readonly Placed[])[] = [
  [
    [medal(golden), 0, -76, 1.3],
    [sprig, -84, 0, 1.1],
    [sprig, 84, 0, 1.1],
  ],
  tiers
    .slice(0, 5)
    .map(
      (level, i) => [medal(level), (i - 2) * 52, -50 - (2 - Math.abs(i - 2)) * 16, 0.5] as const,
    ),
  [
    [ticket(), -20, -56, 1.1, -8],
    [ticket(paint.rose), 26, -8, 1.1, 6],
  ],
  [
    [cup(), -40, 0, 1],
    [gift, 44, 0, 0.9],
  ],
  [
    [scooter, 0, 0, 1.3],
    [clock, 84, -118, 0.7],
  ],
  [
    [phone(at(0, 4, mark('crown', 0, 0, 44, { color: paint.amber }))), 0, 0, 1.05],
    [mug, 74, 0, 0.6],
    [sprig, -70, 0, 1],
  ],
];

/**
 * Makes one postcard for each of the first count entries of the letter, numbered from 1, with two
 * background colours in turn. A count above the number of entries adds nothing.
 */
const sheets = (folder: string, name: string, count: number): Pictures =>
  Object.fromEntries(
    letter
      .slice(0, count)
      .map((items, i) => [
        `${folder}/${name}_${i + 1}`,
        postcard(750, 620, items, i % 2 ? '#EAD9C4' : paint.wheat),
      ]),
  );

/**
 * The second set stops at 5 and so leaves out the last entry, the phone with the crown. The keys
 * from sheets hold a folder of their own, which gives paths such as
 * my/member_upgrade/upgrade_detail_vip/img_star_changtu_0427_1.
 */
const upgrade = inFolder('my/member_upgrade', {
  ...sheets('upgrade_detail_vip', 'img_star_changtu_0427', 6),
  ...sheets('upgrade_detail_vy', 'img_vy_changtu_0427', 5),
  'icon-upgrade-detail-checked': tick(40, tones.gold),
  'icon-upgrade-detail-uncheck': ring(40),
  upgrade_public_home: icon('house', 96),
  img_share_0428: postcard(500, 400, letter[0] ?? []),
});

export const member: Pictures = {
  ...cardGrounds,
  ...codeGrounds,
  ...soldCards,
  ...benefitPictures,
  ...upgrade,
};
