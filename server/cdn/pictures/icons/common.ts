import { at, box, line, path } from '../products/canvas';
import {
  across,
  arrow,
  badge,
  clear,
  closeOnDim,
  type Draw,
  icon,
  inFolder,
  letters,
  type Pictures,
  picture,
  ring,
  same,
  tick,
} from './kit';
import { mark, tones } from './lucide';
import {
  bag,
  clock,
  cup,
  guest,
  leaves,
  lens,
  mug,
  paint,
  parcel,
  phone,
  portrait,
  postcard,
  receipt,
  scene,
  shop,
  sprig,
  things,
} from './props';
import { stamp } from './stamp';

export const missing: Draw = picture(
  400,
  400,
  () =>
    box(0, 0, 400, 400, '#F5F1EC') +
    line(
      'M146 158 L158 286 A16 16 0 0 0 174 300 H226 A16 16 0 0 0 242 286 L254 158 M136 158 V150 A10 10 0 0 1 146 140 H254 A10 10 0 0 1 264 150 V158Z M206 140 L216 96 H234 M152 222 C174 208 186 208 200 216 S230 226 248 214',
      '#D9CFC3',
      7,
    ),
);

const { ink, soft, faint, gold, good, bad, white } = tones;

const marks: Pictures = {
  'address_distance.icon': icon('map-pin', 28),
  'address_distance.icon.gray': icon('map-pin', 28, { color: faint }),
  store_busy_time_icon0: icon('clock', 28),
  'store_busy_time_icon0.gray': icon('clock', 28, { color: faint }),
  'about-icon': icon('info', 32, { color: soft }),
  'brand-icon': picture(
    28,
    28,
    () =>
      mark('circle', 14, 14, 28, { color: soft }) +
      letters('R', 14, 14, 11, { color: soft, stroke: 2.6 }),
  ),
  delete: icon('trash-2', 36, { color: soft }),
  menu_icon_empty: icon('trash-2', 36, { color: soft }),
  menu_icon_edit: icon('square-pen', 40, { color: soft }),
  giftcard_icon_bill: icon('receipt-text', 40, { color: gold }),
  ic_sunflower_loading: icon('loader', 48, { color: gold, stroke: 2 }),
  'icon-tag': icon('tag', 28, { color: gold }),
  'icon-wenhao-red': icon('circle-question-mark', 32, { color: bad }),
  nav_icon_share: icon('share-2', 48),
  refresh: icon('refresh-cw', 48),
  'search-icon': icon('search', 36, { color: soft }),
  star_active: icon('star', 48, { color: gold, fill: gold }),
  star_normal: icon('star', 48, { color: soft }),
  wait_status_icon: badge('clock', 48, { ground: gold }),
  active_icon_wait: badge('hourglass', 48, { ground: gold }),
  'image-delete': clear,
  ic_close_black: badge('x', 40, { ground: ink, stroke: 2.6, part: 0.7 }),
  level_up: picture(20, 24, () => mark('arrow-up', 10, 12, 26, { color: gold, stroke: 2.6 })),
  popup_icon_sj_normal: picture(27, 19, () =>
    mark('chevrons-right', 13.5, 9.5, 30, { color: gold, stroke: 2 }),
  ),
  add_card: badge('plus', 64, { ground: paint.sand, color: gold, corner: 0.2, stroke: 2 }),
};

const arrows: Pictures = {
  a_arrow: arrow('right', 24, soft),
  black_arrow_right: arrow('right', 30, ink),
  common_icon_jump_gold: arrow('right', 28, gold),
  common_icon_jump_white: arrow('right', 28, white),
  'icon-right-arrow': arrow('right', 24, gold),
  orange_right_arrow: arrow('right', 24, gold),
  icon_jump_black3: arrow('right', 32, ink),
  'jump-r-arrow': arrow('right', 28, soft),
  'more-arrow-right': arrow('right', 48, soft),
  gray_arrow_down: arrow('down', 28, soft),
  'icon-drop-down': arrow('down', 28, ink),
  'login_ico_arrow-down': arrow('down', 28, ink),
  icon_black_back: icon('chevron-left', 48, { color: '#000000' }),
  icon_white_back: icon('chevron-left', 48, { color: white }),
  nav_ico_back_white: picture(48, 96, () => mark('chevron-left', 24, 48, 60, { color: white })),
};

const crosses: Pictures = {
  ...same(['close-icon', 'closex', 'icon-close'], icon('x', 48, { color: soft })),
  ...same(
    [
      'centre-clousex-big',
      'centre_clousex_big',
      'clousex-big',
      'ic_app_update_close',
      'login_icon_close',
    ],
    icon('x', 60, { color: ink }),
  ),
  pop_ico_close: closeOnDim,
};

const choices: Pictures = {
  ...same(['round-black-selected', 'round_black_ok', 'selected-icon'], tick(48, ink)),
  ...same(
    ['round-white-unselected', 'round_unselected', 'unselected-icon', 'gouxuankuang'],
    ring(48),
  ),
  'packing-select-right-icon': tick(48, gold),
  success_circle_icon: tick(48, good),
  operate_success: tick(128, good),
  gou: icon('check', 40, { color: gold, stroke: 2 }),
  menu_icon_check: icon('check', 40, { color: gold, stroke: 2 }),
  round_add_normal: badge('plus', 48, { ground: ink, stroke: 2.2 }),
  round_add_disabled: badge('plus', 48, { ground: '#DDD9D5', stroke: 2.2 }),
  round_minus: badge('minus', 48, { ground: white, border: '#C9C5C1', color: ink, stroke: 2.2 }),
};

/** Icons for sharing a link. They are generic, not the vendors' logos. */
const channels: Pictures = {
  share_wx: badge('message-circle', 96, { ground: '#8CC99A' }),
  share_wx_firend: badge('aperture', 96, { ground: '#A8D08D' }),
  share_alipay: badge('wallet', 96, { ground: '#8DB4DC' }),
  share_sina: badge('megaphone', 96, { ground: '#EBA27F' }),
};

const busy = scene(400, 334, [
  [shop, -34, 0, 1],
  [cup(paint.gold, 'asleep'), 52, 0, 0.62],
  [clock, 74, -112, 0.7],
]);

const scenes: Pictures = {
  bg_logo: picture(200, 200, () => at(100, 100, leaves('#DEDBD8'), 2.4)),
  icon_placeholder: missing,
  icon_avatar_default: portrait(160, guest),
  common_lost_icon: scene(720, 600, [
    [sprig, -74, 0, 1],
    [cup(paint.gold, 'sad'), -20, 0, 0.94],
    [lens, 52, -58, 1],
  ]),
  img_norecord: scene(360, 300, [
    [receipt, -8, 0, 1],
    [cup(), 58, 0, 0.6],
    [sprig, -72, 0, 0.8],
  ]),
  ic_app_update_land: scene(320, 220, [
    [phone(at(0, 14, mark('arrow-up', 0, 0, 40, { color: paint.gold, stroke: 2.6 }))), 0, 0, 1],
    [cup(), 60, 0, 0.66],
    [sprig, -58, 0, 0.9],
  ]),
  'limit-icon': busy,
  login2: things(300, 250, [
    [sprig, -62, 0, 1],
    [cup(paint.gold, 'happy'), 0, 0, 1.1],
    [sprig, 62, 0, 0.8],
  ]),
  mall_fusion_share: postcard(500, 400, [
    [parcel, 44, 0, 1],
    [bag, -34, 4, 1.05],
    [mug, 70, 8, 0.5],
  ]),
  'dashed-line': picture(686, 4, () =>
    path('M2 2 H684', 'none', 'stroke="#DDDAD7" stroke-width="2" stroke-dasharray="10 8"'),
  ),
  popup_img_yhq_normal: picture(560, 100, (canvas) => {
    const ground = across(canvas, '#FFF6EA', '#FBE6CB', 0);
    const shape =
      'M12 2 H424 A12 12 0 0 0 448 2 H548 Q558 2 558 12 V88 Q558 98 548 98 H448 A12 12 0 0 0 424 98 H12 Q2 98 2 88 V12 Q2 2 12 2Z';
    const fold = 'stroke="#DBA871" stroke-width="2" stroke-dasharray="6 6"';
    return (
      path(shape, ground, 'stroke="#F0D2AC" stroke-width="2"') + path('M436 24 V78', 'none', fold)
    );
  }),
  hasGet1: stamp(170, 170, gold, 'check'),
  haveBank: stamp(170, 170, faint, 'x'),
  refresh_ready: icon('arrow-down', 80, { color: gold }),
  refresh_finish: icon('arrow-up', 80, { color: gold }),
  refresh_loading: icon('loader', 80, { color: gold }),
  refresh_ok: tick(80, good),
};

export const common = inFolder('common', {
  ...marks,
  ...arrows,
  ...crosses,
  ...choices,
  ...channels,
  ...scenes,
});
