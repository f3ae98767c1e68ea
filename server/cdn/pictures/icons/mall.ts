/*
 * Builds a record from picture path to drawing function for the mall, flash sale and invoice
 * pictures. Each group names its pictures without a folder and inFolder puts the folder in front,
 * so the groups can be merged at the end without clashes. Small icons come from the kit, while
 * illustrations are lists of props, each with a position and usually a scale. Loading the module
 * mostly creates functions, and the SVG text is made when one of them is called.
 */
import { at, box, oval, path } from '../products/canvas';
import {
  across,
  arrow,
  badge,
  icon,
  inFolder,
  more,
  type Pictures,
  picture,
  ring,
  tick,
} from './kit';
import { mark, tones } from './lucide';
import {
  bag,
  clock,
  cup,
  gift,
  leaves,
  mug,
  paint,
  parcel,
  phone,
  receipt,
  scene,
  sign,
  sprig,
  still,
  wallet,
} from './props';
import { stamp } from './stamp';

const { soft, gold, bad, white } = tones;

/** Arrows for the sort order. The current direction is highlighted. */
const sort = (up: string, down: string) =>
  picture(28, 28, () => path('M14 3 L21 12 H7Z', up) + path('M14 25 L7 16 H21Z', down));

/**
 * Marks the direction that isn't active, and both directions when neither is chosen. It must be
 * defined before the record below, which passes it to sort while the module loads.
 */
const quiet = '#C9C5C1';

/**
 * This is a function, not SVG text. The 'sold-out' picture calls it and appends the result after
 * the white oval, because SVG paints later elements on top.
 */
const soldOut = stamp(240, 240, '#6B6560', 'package-x');

/**
 * Colours with eight hex digits carry their opacity in the last two: in the banner, 33 is 0.2 and
 * 18 is about 0.09.
 */
const points = inFolder('mall', {
  store_brh_home_page_normal: icon('house', 44),
  store_brh_service_normal: icon('headset', 44),
  store_brh_list_normal: icon('layout-list', 40, { color: soft }),
  store_brh_tied_normal: icon('layout-grid', 40, { color: soft }),
  store_brh_sort_normal: sort(quiet, quiet),
  store_brh_sort_press_up: sort(gold, quiet),
  store_brh_sort_press_down: sort(quiet, gold),
  img_pointmall_star: badge('crown', 48, { ground: gold }),
  me_img_banner_mall: picture(
    750,
    400,
    (canvas) =>
      box(0, 0, 750, 400, across(canvas, '#5B4A40', '#2E2622')) +
      at(600, 190, leaves('#DBA87133'), 6, 12) +
      path('M0 330 C200 270 480 400 750 310 V400 H0Z', '#DBA87118'),
  ),
  // A white background keeps the stamp legible on any picture.
  'sold-out': picture(
    240,
    240,
    () => oval(120, 120, 114, 114, white, 'fill-opacity=".86"') + soldOut(),
  ),
  me_pointmall_img_nogift: scene(400, 334, [
    [gift, -16, 0, 1.1],
    [cup(paint.wheat, 'asleep'), 58, 0, 0.66],
  ]),
});

const goods = inFolder('mall_fusion', {
  product_default_n: scene(560, 316, [
    [parcel, -24, 0, 1.1],
    [mug, 64, 0, 0.7],
  ]),
});

/**
 * The cups of line_up stand at x = 72 + 144 * place, which gives 72, 216, 360, 504 and 648. In a
 * row of copies 720 wide, the next copy starts with a cup at 792, again 144 further, so the
 * spacing has no break. Another cup needs a new step or width.
 */
const queue = [
  cup(paint.gold, 'happy'),
  cup(paint.rose, 'happy'),
  cup(paint.moss, 'happy'),
  cup(paint.wheat, 'asleep'),
  cup(paint.amber, 'happy'),
];

const flashSales = inFolder('seckill', {
  'seckill-tag-icon': icon('zap', 28, { color: white, fill: white }),
  // The page repeats this picture in a moving row.
  line_up: picture(720, 240, (canvas) =>
    still(
      canvas,
      queue.map((who, place) => [who, 72 + 144 * place, 236, 1.5]),
    ),
  ),
  line_up_fail: scene(480, 400, [
    [cup(paint.gold, 'sad'), 0, 0, 1.1],
    [sign('users-round', paint.amber), 60, -100, 1.1],
  ]),
  seckill_no_order: scene(400, 334, [
    [bag, -18, 0, 1],
    [sign('zap', paint.amber), 48, -84, 1.2],
    [sprig, 66, 0, 0.8],
  ]),
  seckill_start: scene(560, 400, [
    [clock, 0, -80, 1.7],
    [sign('zap', bad), 54, -30, 1.1],
    [sprig, -74, 0, 0.9],
  ]),
});

/**
 * The argument of phone is SVG text, so mark runs while the module loads and reads the scan-line
 * icon from disk at that moment. Icons made with icon or badge are read when they are first drawn.
 */
const invoices = inFolder('invoice', {
  arrow_down: arrow('down', 28, soft),
  invoice_choose: tick(48, gold),
  invoice_no_choose: ring(48),
  more_mart: more(88),
  scan_icon: icon('scan-line', 40, { color: gold }),
  tanhao: icon('circle-alert', 32, { color: soft }),
  triangle: picture(24, 12, () => path('M12 0 L24 12 H0Z', '#343434')),
  default_img_kaipiao: scene(300, 300, [
    [receipt, -6, 0, 1.08],
    [sign('check', paint.moss), 46, -26, 1.1],
  ]),
  default_img_kaipiaolishi: scene(300, 300, [
    [receipt, -6, 0, 1.08],
    [sign('history', paint.amber), 46, -26, 1.1],
  ]),
  invoice_wallet: scene(400, 256, [
    [wallet, -10, 0, 1.06],
    [receipt, 58, 0, 0.7],
  ]),
  no_order_list: scene(480, 320, [
    [receipt, -14, 0, 1],
    [mug, 60, 0, 0.64],
  ]),
  scan_warm_img: scene(560, 300, [
    [phone(mark('scan-line', 0, 0, 48, { color: paint.amber })), -30, 0, 1],
    [receipt, 48, 0, 0.86],
  ]),
});

export const malls: Pictures = { ...points, ...goods, ...flashSales, ...invoices };
