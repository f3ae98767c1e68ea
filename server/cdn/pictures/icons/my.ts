/*
 * Holds the pictures of the personal pages: account icons, coupon stamps, scenes, code exchange
 * and gift cards. The last two groups get their own folder first, and everything is then put under
 * my, so a path can have two or more levels. The file also turns drawings with another signature,
 * such as the letter from the product cards, into props that scenes can place. Props receive the
 * canvas of the picture they are drawn in, because gradients are created there.
 */
import { at, box, each, line, oval, path } from '../products/canvas';
import { letter } from '../products/cards/shop';
import { arrow, badge, clear, icon, inFolder, type Pictures, picture, same, tick } from './kit';
import { mark, tones } from './lucide';
import {
  card,
  cup,
  gift,
  guest,
  lens,
  type Prop,
  paint,
  phone,
  portrait,
  postcard,
  receipt,
  scene,
  seal,
  sign,
  sprig,
  star,
  things,
  ticket,
} from './props';
import { stamp } from './stamp';

const { ink, soft, faint, gold, good, bad, white } = tones;

/**
 * The numbers in accent are positions of shapes within the icon's file, counted from 0. They
 * depend on the order of shapes in the installed icon set, so check these icons after updating it.
 * Accented shapes are painted after the others, in gold.
 */
const marks: Pictures = {
  icon_arrow: arrow('right', 32, soft),
  'giftcard-useup-entry-arrow': arrow('right', 32, soft),
  'giftcard-useup-entry-clock': icon('clock', 36, { color: soft }),
  icon_back: icon('chevron-left', 48, { color: '#000000' }),
  icon_down: arrow('down', 28, ink),
  icon_next: icon('arrow-right', 56, { color: white }),
  ...same(['icon_about', 'icon_attention', 'icon_tip'], icon('info', 32, { color: soft })),
  icon_tip_yellow: icon('info', 32, { color: gold }),
  icon_close_yellow: icon('x', 32, { color: gold }),
  icon_del: icon('x', 48, { color: soft }),
  icon_delete: clear,
  icon_rules: icon('circle-question-mark', 36, { color: soft }),
  icon_remind: icon('bell', 40, { color: gold }),
  icon_giftcard: icon('gift', 40),
  icon_selected: tick(40, gold),
  icon_corner_check: picture(
    60,
    60,
    () =>
      path('M0 0 H48 Q60 0 60 12 V60Z', gold) +
      mark('check', 42, 19, 28, { color: white, stroke: 3 }),
  ),
  icon_wx: badge('message-circle', 96, { ground: '#8CC99A' }),
  add: icon('plus', 56, { color: gold, stroke: 2 }),
  exchange_camera: icon('scan-line', 48),
  me_icon_points: icon('coins', 64, { accent: [0, 2] }),
  me_icon_quan: icon('ticket', 64, { accent: [1, 2, 3] }),
  me_icon_gift_card: icon('gift', 64, { accent: [0] }),
  icon_pop_coupon_new: icon('ticket', 44, { color: gold }),
  icon_pop_member_new: icon('crown', 44, { color: gold }),
  icon_pop_giftcard_new: icon('gift', 44, { color: gold }),
};

/** Stamp with the state of a coupon. Only the English version contains the word. */
const couponState = (name: string, color: string, sign: string, word: string): Pictures => ({
  ...same([name, `${name}_hk`], stamp(142, 170, color, sign)),
  [`${name}_en`]: stamp(142, 170, color, sign, word),
});

/**
 * For coupons and gift cards that are used up or expired.
 */
const pale = '#D8D4D0';

/**
 * Each call of couponState adds three keys: the plain name and the one ending in _hk share a stamp
 * without a word, and the one ending in _en has the word. Go by the icon and word, not the key:
 * memberme_voucher_img_valid is the stamp for expired coupons.
 */
const stamps: Pictures = {
  ...couponState('memberme_vouhcer_img_freezen', '#B9CCD8', 'snowflake', 'FROZEN'),
  ...couponState('memberme_voucher_img_time_limit', '#E8CBA8', 'clock', 'LIMITED'),
  ...couponState('memberme_vouhcer_img_used', pale, 'check', 'USED'),
  ...couponState('memberme_voucher_img_valid', pale, 'calendar-x', 'EXPIRED'),
  icon_coupon_gone: stamp(170, 170, faint, 'x'),
  icon_coupon_expired: stamp(170, 170, faint, 'calendar-x'),
  icon_coupon_received: stamp(170, 170, gold, 'check'),
  me_voucher_img_lingqu: stamp(170, 170, gold, 'check'),
  me_voucher_img_qiangwan: stamp(170, 170, faint, 'x'),
};

/**
 * In add_card_bg the box starts at 2 and is 4 smaller than the picture in both directions. Its
 * stroke of 3 reaches 1.5 beyond the box, so the dashes end 0.5 inside the picture and aren't cut
 * off. Keys with a slash add a further folder, such as my/nebix_migration/noRecord.
 */
const scenes: Pictures = {
  me_img_head_login: portrait(160, guest),
  me_img_head_not_login: badge('user-round', 160, { ground: '#E3DCD4', part: 0.54 }),
  'user_center/login_ico_head': seal(160),
  add_card_bg: picture(686, 200, () =>
    box(
      2,
      2,
      682,
      196,
      '#FBF7F2',
      16,
      'stroke="#E6D0B4" stroke-width="3" stroke-dasharray="14 10"',
    ),
  ),
  me_img_pifu: picture(
    400,
    214,
    () =>
      box(20, 8, 360, 198, white, 16) +
      oval(78, 66, 34, 34, paint.wheat) +
      mark('user-round', 78, 66, 40, { color: white }) +
      line('M132 52 H252 M132 80 H208', '#E9E4DF', 12) +
      line('M52 134 H128 M164 134 H240 M276 134 H348', '#F1EDE9', 14) +
      line('M64 168 H116 M176 168 H228 M288 168 H336', '#F6F3F0', 10),
  ),
  /** The pendant hangs on the customer's avatar, which covers its lower part. */
  pendant_star: things(180, 224, [
    [star(), 56, -122, 0.62],
    [star(), 76, -92, 0.34],
  ]),
  me_img_mall: things(216, 216, [
    [gift, -18, 0, 1.16],
    [cup(), 54, 4, 0.82],
  ]),
  me_img_activity_star1: postcard(672, 200, [
    [cup(paint.rose), -150, 0, 0.9],
    [gift, -72, 0, 0.94],
    [ticket(), 150, -34, 0.9, -8],
  ]),
  me_illu_Maintenance: scene(400, 334, [
    [cup(paint.gold, 'asleep'), -14, 0, 1],
    [sign('wrench', paint.moss), 56, -96, 1.2],
    [sprig, -78, 0, 0.9],
  ]),
  'coupons-empty': scene(360, 300, [
    [ticket(paint.wheat), 0, -24, 1.1, -6],
    [cup(paint.wheat, 'asleep'), 62, 0, 0.6],
  ]),
  nocoupon: scene(368, 338, [
    [ticket(paint.wheat), -6, -22, 1.16, -6],
    [cup(paint.gold, 'sad'), 58, 0, 0.7],
  ]),
  img_giftcard_empty: scene(400, 334, [
    [card(paint.wheat), -8, -10, 1.1, -6],
    [gift, 60, 0, 0.62],
  ]),
  zhifuchenggong: scene(360, 300, [
    [cup(paint.gold, 'happy'), -20, 0, 1.06],
    [sign('check', paint.moss), 46, -80, 1.3],
  ]),
  'nebix_migration/noRecord': scene(360, 360, [
    [receipt, -14, 0, 1],
    [lens, 46, -52, 0.9],
  ]),
  'nebix_migration/vka-success-bg': things(318, 200, [[card(), 0, 8, 2]]),
  'nebix_open/me_kaitong_img_kaitong': scene(480, 400, [
    [card(), 0, -14, 1.16, -6],
    [sign('crown', paint.amber), 0, -126, 1.2],
    [cup(paint.gold, 'happy'), 74, 0, 0.66],
    [sprig, -86, 0, 0.9],
  ]),
};

/** A card lying flat, with a shadow. */
const lying = (color?: string): Prop => {
  // Three boxes, each 2 wider on every side than the one before, imitate a blur. Where all three
  // overlap, their opacities of 0.05 add up to about 0.14, and the outermost rim has only 0.05.
  // The text needs no canvas, so it is made once for each call of lying and reused in every
  // drawing.
  const shadow = each([0, 2, 4], (more) =>
    box(-62 - more, -80 - more, 124 + 2 * more, 86 + 2 * more, '#5A3A20', 12, 'fill-opacity=".05"'),
  );
  // The shadow comes first so that the card covers its middle and leaves just the edges visible.
  return (canvas) => shadow + card(color)(canvas);
};

/**
 * The folder keeps icon_rules apart from the icon of the same name in marks: the paths become
 * my/exchange_code/icon_rules and my/icon_rules. The phone's screen is passed as finished SVG
 * text, so the scan-line icon is read from disk while the module loads.
 */
const exchange = inFolder('exchange_code', {
  common_icon_done: tick(128, good),
  icon_rules: icon('circle-question-mark', 36, { color: soft }),
  warn: icon('circle-alert', 36, { color: bad }),
  icon_exchange_coupon_new: things(502, 250, [[ticket(), 0, -2, 2.2]]),
  icon_exchange_member: things(542, 320, [[lying('#5A4A40'), 0, -2, 2]]),
  icon_exchange_gift_card: things(542, 320, [[lying(), 0, -2, 2]]),
  me_exchange_banner_scan_new: postcard(560, 320, [
    [phone(mark('scan-line', 0, 0, 48, { color: paint.amber })), -34, 0, 1],
    [ticket(), 56, -16, 0.9, -8],
  ]),
});

/**
 * Adapts the product drawing to a prop: the name is fixed first, and the canvas arrives when a
 * scene is drawn. The factor 0.36 brings it down to the scale of the other props, and the scale in
 * a scene multiplies it, so 1.5 gives 0.54. The type of name is taken from letter itself and
 * follows any change there.
 */
const letterOf =
  (name: Parameters<typeof letter>[1]): Prop =>
  (canvas) =>
    at(0, 0, letter(canvas, name), 0.36);

/**
 * Three strokes of different length behind the flying letter. They lie mostly left of the origin,
 * so the position given in a scene is near their right end. It creates no gradient and therefore
 * ignores the canvas.
 */
const wind: Prop = () => line('M-22 -18 H8 M-34 0 H0 M-20 18 H6', paint.gold, 4.5);

/**
 * The wait, success, cancel and timeout icons share a size of 96, so a page can swap them without
 * moving its layout. The two agreement names point to one postcard.
 */
const giftCards = inFolder('gift_card', {
  close_gift_card_pop: icon('x', 48, { color: soft }),
  'giftcard-use-up-icon': stamp(140, 140, pale, 'check'),
  giftcard_img_newcard: picture(
    96,
    48,
    () =>
      path('M0 0 H84 Q96 0 96 12 V36 Q96 48 84 48 H16 Q0 48 0 32Z', bad) +
      mark('sparkles', 48, 24, 34, { color: white, stroke: 2 }),
  ),
  giftcard_accept_icon_loading: scene(400, 334, [
    [letterOf('classic'), 8, -62, 1, 6],
    [wind, -84, -62],
    [sprig, 88, 0, 0.7],
  ]),
  giftcard_img_bobo: picture(120, 120, (canvas) => {
    // The stops go from nearly opaque white to gold with an opacity of 0.6, so the background
    // shines through more towards the end of the gradient.
    const pearl = canvas.radial(
      [
        [0, '#FFFFFF', 0.95],
        [0.5, '#F4D9B6', 0.75],
        [1, '#DBA871', 0.6],
      ],
      0.36,
      0.3,
      0.8,
    );
    // A radius of 58 leaves a margin of 2 on each side of the 120 square, which keeps the edge
    // from being cut off.
    return oval(60, 60, 58, 58, pearl);
  }),
  giftcard_img_client_pop: scene(480, 400, [
    [letterOf('love'), 0, -62, 1.16],
    [sprig, -92, 0, 0.8],
    [sprig, 92, 0, 0.8],
  ]),
  'giftcard_img_send-card-pop': things(480, 320, [[letterOf('classic'), 0, -84, 1.5, -4]]),
  ...same(
    ['giftCard_agreement_constitution', 'giftCard_agreement_use_should_know'],
    postcard(750, 1000, [[receipt, 0, 0, 1.3]]),
  ),
  host_giftcard_icon_wait: badge('hourglass', 96, { ground: gold }),
  host_giftcard_icon_success: tick(96, good),
  host_giftcard_icon_quxiao: badge('undo-2', 96, { ground: faint }),
  host_giftcard_icon_chaoshi: badge('clock-alert', 96, { ground: faint }),
});

/**
 * Exchange and gift card keys already have a folder, so they become paths such as
 * my/gift_card/giftcard_img_bobo. Marks, stamps and scenes share one level, where a repeated name
 * would take the later drawing.
 */
export const my = inFolder('my', { ...marks, ...stamps, ...scenes, ...exchange, ...giftCards });
