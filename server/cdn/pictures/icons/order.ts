/*
 * Builds the icons and illustrations for order pages as plain maps from picture name to drawing.
 * Small helpers such as step, courier, marker and mood turn a colour and a sign name into finished
 * pictures, and each group of names then goes through inFolder with its own folder. The groups are
 * spread into one exported map at the end. The couriers table feeds both the round badges and the
 * map markers, so a change of colour there shows in both.
 */
import { at, box, each, oval, path } from '../products/canvas';
import { arrow, badge, closeOnDim, icon, inFolder, more, type Pictures, picture } from './kit';
import { tones } from './lucide';
import {
  bag,
  clock,
  cup,
  cupboard,
  guest,
  leaves,
  type Prop,
  paint,
  receipt,
  scene,
  scooter,
  shop,
  sign,
  sprig,
  things,
} from './props';
import { stamp } from './stamp';

const { ink, soft, faint, gold, bad, white } = tones;

/**
 * Both names are passed in full because the quiet one cannot be derived from the lit one: most
 * pairs swap p2 for n2, but one pair has two unrelated stems. The sign is the same in both states,
 * so only the colours tell them apart.
 */
const step = (lit: string, quiet: string, sign: string): Pictures => ({
  [lit]: badge(sign, 64, { ground: gold }),
  [quiet]: badge(sign, 64, { ground: '#EFEDEB', color: faint }),
});

const steps: Pictures = {
  ...step('ic_yixiadan_p2', 'ic_yixiadan_n2', 'clipboard-check'),
  ...step('ic_zhizuozhong_p2', 'ic_zhizuozhong_n2', 'cup-soda'),
  ...step('ic_yiwancheng_p2', 'ic_yiwancheng_n2', 'check'),
  ...step('ic_peisongzhong_p2', 'ic_peisongzhong_n2', 'bike'),
  ...step('ic_shenqingtuikuan_p2', 'ic_shenqingtuikuan_n2', 'undo-2'),
  ...step('ic_tuikuanzhong_p2', 'ic_tuikuanzhong_n2', 'hourglass'),
  ...step('ic_tuikuanshibai_p', 'ic_kequcha_n', 'x'),
  ...step('ic_quchagui_p2', 'ic_quchagui_n2', 'door-open'),
};

/** Icons of the couriers. They are generic, not the companies' logos. */
const couriers = {
  sf: ['#7E8A94', 'package'],
  mt: ['#E3B65B', 'bike'],
  td: ['#8FB085', 'truck'],
  jd: ['#DD8F80', 'package-check'],
  dd: ['#86A9CC', 'send'],
} as const;

/**
 * The key type comes from the couriers table, so a name without a row there does not compile. The
 * as const on the table keeps each row a pair, which lets the colour and the sign be unpacked with
 * their own types.
 */
const courier = (name: keyof typeof couriers) => {
  const [ground, sign] = couriers[name];
  return badge(sign, 88, { ground });
};

/**
 * The disc touches all four edges of the 88 square. The emblem sits one unit below the centre, at
 * 45 instead of 44. The same drawing is reused under several names in this file.
 */
const brand = picture(88, 88, () => oval(44, 44, 44, 44, gold) + at(44, 45, leaves(white), 0.86));

/** A marker for the map, whose tip is at the middle of the lower edge. */
const marker = (width: number, height: number, color: string, inside: Prop, scale: number) =>
  picture(width, height, (canvas) => {
    // Half the width serves both as the horizontal middle and as the height of the inner disc's
    // centre. The 6 units taken off the radius leave room for the white outline: a width of 144
    // gives x 72 and radius 66.
    const x = width / 2;
    const radius = x - 6;
    // The path starts at the tip, 4 above the lower edge, runs up to the left shoulder, takes the
    // long way round over the top to the right shoulder and closes back at the tip.
    const drop = `M${x} ${height - 4} L${x - radius * 0.42} ${x + radius * 0.86} A${radius} ${radius} 0 1 1 ${x + radius * 0.42} ${x + radius * 0.86}Z`;
    // The arc stops 0.1 short of its start because SVG draws nothing for an arc whose two ends
    // coincide. At width 144 the disc has radius 58 and its centre at 72, 72. It clips the cream
    // ground and the figure, so a large prop cannot spill over the coloured rim.
    const disc = `M${x} ${x - radius + 8} a${radius - 8} ${radius - 8} 0 1 1 -0.1 0Z`;
    return (
      path(drop, color, 'stroke="#FFF" stroke-width="4" stroke-linejoin="round"') +
      canvas.clipped(
        disc,
        box(0, 0, width, height, paint.cream) + at(x, x + radius * 0.62, inside(canvas), scale),
      )
    );
  });

/**
 * Takes only the colour from the courier's row. The figure is a scooter for each of them, so the
 * markers differ by colour alone.
 */
const rider = (name: keyof typeof couriers) => marker(144, 160, couriers[name][0], scooter, 0.74);

const detail = inFolder('code/detail', {
  ...steps,
  ic_takeaway_sf: courier('sf'),
  ic_takeaway_meituan: courier('mt'),
  ic_takeaway_jd: courier('jd'),
  ic_takeaway_dada: courier('dd'),
  ic_marker_rider_sf: rider('sf'),
  ic_marker_rider_mt: rider('mt'),
  ic_marker_rider_jd: rider('jd'),
  ic_marker_rider_dd: rider('dd'),
  ic_marker_zolvea3: marker(128, 136, gold, shop, 0.68),
  ic_user_avatar: marker(120, 138, paint.moss, guest, 0.74),
  ic_zolvea_logo: brand,
  ic_arrow_right_light_grey: arrow('right', 28, faint),
  ic_primary_arrow_right: arrow('right', 28, gold),
  ic_more_arrow_down: arrow('down', 28, soft),
  ic_more_arrow_up: arrow('up', 28, soft),
  ic_more: badge('ellipsis', 48, { ground: '#EFEDEB', color: soft }),
  ic_modal_close: icon('x', 48, { color: soft }),
  ic_modal_close2: closeOnDim,
  ic_phone: icon('phone', 40, { color: gold }),
  ic_refresh: icon('refresh-cw', 44),
  ic_custom_service: icon('headset', 44),
  ic_infomation: icon('info', 28, { color: soft }),
  ic_invoice_about: icon('info', 32, { color: soft }),
  ic_order_finished_cn: stamp(150, 150, '#D9C3A8', 'check', '已完成'),
  ic_order_finished_en: stamp(150, 150, '#D9C3A8', 'check', 'DONE'),
  ic_cupboard_tip: things(112, 112, [[cupboard, 0, 0, 1.2]]),
  ic_cupboard_opened: scene(540, 310, [
    [cupboard, -14, 0, 1.1],
    [cup(paint.gold, 'happy'), 66, 0, 0.72],
  ]),
  ic_reminder_pick: scene(560, 316, [
    [shop, -32, 0, 1],
    [cup(paint.gold, 'happy'), 58, 0, 0.74],
  ]),
  ic_reminder_takeaway: scene(560, 316, [
    [scooter, -12, 0, 1.14],
    [clock, 66, -112, 0.76],
  ]),
  cup_detail_lovely: things(64, 64, [[cup(paint.rose, 'happy'), 0, -6, 1.3]]),
  'cup-modal-bg': picture(640, 688, (canvas) => {
    const light = canvas.linear([
      [0, '#F7E3CB'],
      [1, white],
    ]);
    // Each row holds x, y, scale and turn, in the order in which they are unpacked below. The
    // first puts a leaf emblem at 80, 110, enlarged 1.9 times and turned by -20.
    const places = [
      [80, 110, 1.9, -20],
      [560, 150, 2.4, 24],
      [110, 430, 1.4, 30],
      [540, 470, 1.6, -14],
    ] as const;
    // The last two digits of the leaf colour are its opacity, 99 in hex or 60 percent, so the
    // gradient shows through the white leaves.
    return (
      box(0, 0, 640, 688, light) +
      each(places, ([x, y, scale, turn]) => at(x, y, leaves('#FFFFFF99'), scale, turn))
    );
  }),
});

const list = inFolder('code/list', {
  ic_arrow_right_grey: arrow('right', 28, soft),
  ic_custom_service2: icon('headset', 48),
  ic_navigate2: icon('navigation', 48),
  ic_phone2: icon('phone', 48),
  ic_position2: icon('map-pin', 48),
  ic_more_goods: more(100),
});

/**
 * Makes a thin grey icon for the plain name and a filled badge for the name with _p added:
 * 'icon_my' gives icon_my and icon_my_p. Stroke and part are equal in both, so that only the
 * colours and the ground change.
 */
const mood = (name: string, sign: string): Pictures => ({
  [name]: icon(sign, 96, { color: faint, stroke: 1.4, part: 1.1 }),
  [`${name}_p`]: badge(sign, 96, { ground: '#FBE4C6', color: paint.amber, stroke: 1.4, part: 1.1 }),
});

/**
 * The score star does not use mood, since both of its states are filled stars without a ground and
 * its names end in _p and _n.
 */
const evaluation = inFolder('code/evaluation', {
  ...mood('icon_bmy', 'frown'),
  ...mood('icon_yiban', 'meh'),
  ...mood('icon_my', 'smile'),
  icon_pingfen_p: icon('star', 92, { color: gold, fill: gold }),
  icon_pingfen_n: icon('star', 92, { color: '#E6E2DE', fill: '#E6E2DE' }),
  icon_camera_little: icon('camera', 56, { color: soft }),
  ic_logo: brand,
  ic_perfect: scene(280, 280, [
    [cup(paint.gold, 'happy'), 0, 0, 1.1],
    [sprig, -64, 0, 0.9],
    [sign('heart', paint.rose), 56, -112, 0.9],
  ]),
  ic_sorry: scene(280, 280, [
    [cup(paint.leaf, 'sad'), 0, 0, 1.1],
    [sprig, 64, 0, 0.9],
  ]),
});

const rows = inFolder('order', {
  batch_invoice_icon: icon('receipt-text', 40, { color: gold }),
  'bill-right-arrow': arrow('right', 28, gold),
  contact_service: icon('headset', 44),
  order_icon_service: icon('headset', 64, { color: gold }),
  icon_phone: badge('phone', 64, { ground: white, border: '#E6E2DE', color: ink, part: 0.5 }),
  icon_map: badge('map-pin', 64, { ground: white, border: '#E6E2DE', color: ink, part: 0.5 }),
  'line-localtion-icon': icon('map-pin', 44),
  'logistics-icon': icon('truck', 44),
  order_btn_sx_normal: icon('refresh-cw', 32, { color: soft, stroke: 2 }),
  'order_icon_address@3x': icon('map-pin', 54),
  'order_icon_change@3x': icon('arrow-left-right', 42, { color: gold }),
  order_icon_fapiaolishi: icon('history', 36, { color: gold }),
  order_icon_more: more(88),
  'order_icon_talk2.0': icon('message-circle-more', 36),
  order_location_icon: icon('map-pin', 36, { color: gold }),
  'store-logo': brand,
  survey_good_icon: icon('smile', 64, { color: gold }),
  survey_toobad_icon: icon('frown', 64, { color: bad }),
  default_img_noorder: scene(300, 300, [
    [receipt, -10, 0, 1],
    [cup(paint.wheat, 'asleep'), 56, 0, 0.66],
  ]),
  default_img_order: scene(300, 300, [
    [bag, -26, 0, 1],
    [cup(), 48, 0, 0.8],
  ]),
});

/**
 * Reuses the courier badges under another set of names. The td row of the table is used here only;
 * it has no marker.
 */
const riders = inFolder('take', {
  'order-shunfeng-avator': courier('sf'),
  'order-meituan-avator': courier('mt'),
  'order-TD-avator': courier('td'),
  'order-JD-avator': courier('jd'),
});

/**
 * With spread, a later group replaces an earlier one that holds the same key, so names must stay
 * distinct across the groups.
 */
export const orders: Pictures = { ...detail, ...list, ...evaluation, ...rows, ...riders };
