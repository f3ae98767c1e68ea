import { at, box, chance, each, path, times } from '../products/canvas';
import { across, inFolder, type Pictures, picture, ring, tick } from './kit';
import { mark, tones } from './lucide';
import {
  bag,
  card,
  cup,
  gift,
  leaves,
  lens,
  mug,
  type Placed,
  paint,
  parcel,
  phone,
  postcard,
  receipt,
  scene,
  sprig,
  star,
  still,
  things,
  wallet,
} from './props';
import { stamp } from './stamp';

/** Decorative line below a heading. */
const heading = picture(
  600,
  60,
  () =>
    path('M60 30 H250 M350 30 H540', 'none', 'stroke="#E6D0B4" stroke-width="3"') +
    at(300, 32, leaves(tones.gold), 0.86),
);

const screen = (name: string) => phone(mark(name, 0, 0, 44, { color: paint.amber }));

/** Picture of a recharge card. The page covers its lower edge with the price. */
const rechargeCard = (from: string, to: string, things: readonly Placed[]) =>
  picture(
    674,
    432,
    (canvas) =>
      box(0, 0, 674, 432, across(canvas, from, to)) +
      at(540, 110, leaves('#FFFFFF2E'), 5.6) +
      at(150, 330, leaves('#FFFFFF1F'), 3) +
      at(337, 318, still(canvas, things), 1.7),
  );

const stored = inFolder('storage-value', {
  'card-50': rechargeCard('#C9D8B8', '#7F9B6A', [[cup(paint.wheat, 'happy'), 0, 0, 0.94]]),
  'card-100': rechargeCard('#F1D3AE', '#C98F58', [
    [cup(), -34, 0, 0.94],
    [mug, 44, 0, 0.74],
  ]),
  'card-200': rechargeCard('#F0C4B4', '#C97F6C', [
    [cup(paint.rose, 'happy'), -56, 0, 0.94],
    [cup(), 8, 0, 0.84],
    [gift, 68, 0, 0.7],
  ]),
  'card-500': rechargeCard('#6F5A4A', '#3E3029', [
    [sprig, -92, 0, 1],
    [wallet, 0, 0, 1.1],
    [cup(paint.gold, 'happy'), 78, 0, 0.8],
  ]),
  toutu2: postcard(750, 420, [
    [wallet, -20, 0, 1.14],
    [cup(), 70, 0, 0.8],
    [sprig, -96, 0, 0.9],
  ]),
  biaoti: heading,
  biaoti2: heading,
  shouji: scene(320, 300, [[screen('qr-code'), 0, 0, 1.1]]),
  shoujihaoma: things(220, 260, [[screen('smartphone'), 0, 0, 1.8]]),
  jiaoyimima: things(220, 260, [[screen('lock-keyhole'), 0, 0, 1.8]]),
  chongzhijine: things(220, 260, [[screen('wallet'), 0, 0, 1.8]]),
  'check-1120': tick(48, tones.gold),
  'choose-big-1120': ring(48),
  'success-1120': tick(160, tones.good),
});

const finder = [
  [30, 30],
  [290, 30],
  [30, 290],
] as const;

/** A decorative pattern that looks like a QR code but contains nothing. */
const unreadable = picture(400, 400, () => {
  const random = chance('code');
  const cells = times(361, (i) => {
    const [x, y] = [i % 19, Math.floor(i / 19)];
    const isCorner = (x < 6 && (y < 6 || y > 12)) || (x > 12 && y < 6);
    return isCorner || random() < 0.5 ? '' : box(20 + x * 19, 20 + y * 19, 19, 19, '#E3DFDB');
  });
  return (
    cells +
    each(finder, ([x, y]) => box(x, y, 80, 80, 'none', 12, 'stroke="#D5D0CB" stroke-width="16"')) +
    box(150, 150, 100, 100, tones.white, 16) +
    at(200, 202, leaves('#D5C3AE'), 1)
  );
});

const images = inFolder('weapp/images/member', {
  ...stored,
  default_img_order: scene(360, 300, [
    [bag, -22, 0, 1],
    [receipt, 50, 0, 0.76],
  ]),
  falseQrcode: unreadable,
  default_img_notpened: scene(360, 300, [
    [card(paint.wheat), -6, -12, 1.06, -6],
    [lens, 52, -52, 0.8],
  ]),
  me_club_task_img_done: stamp(88, 88, tones.gold, 'check'),
  xianxiazhifu: scene(320, 300, [
    [screen('scan-line'), -34, 0, 1],
    [mug, 46, 0, 0.7],
  ]),
  'main-pic2x': postcard(554, 734, [
    [card(), 0, -84, 1.1, -8],
    [cup(paint.gold, 'happy'), -30, 0, 0.8],
    [parcel, 46, 0, 0.7],
  ]),
  purpleStar: picture(64, 64, () =>
    mark('star', 32, 32, 62, { color: '#A99AD0', fill: '#A99AD0' }),
  ),
  yellowStar: picture(36, 36, () =>
    mark('star', 18, 18, 34, { color: '#F2C879', fill: '#F2C879' }),
  ),
  titan: things(124, 126, [[star(paint.rose), 0, -84, 2.6, 14]]),
});

export const wallets: Pictures = images;
