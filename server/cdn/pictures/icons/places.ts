import { at } from '../products/canvas';
import { badge, icon, inFolder, type Pictures, picture } from './kit';
import { mark, tones } from './lucide';
import {
  bag,
  cup,
  leaves,
  lens,
  mapMark,
  mug,
  paint,
  postcard,
  scene,
  scooter,
  shop,
  sprig,
  things,
} from './props';

const home = inFolder('home', {
  home_icon_erweima: icon('qr-code', 72),
  home_icon_ziqu1: things(240, 200, [
    [bag, -28, 0, 1.05],
    [cup(), 44, 0, 0.96],
  ]),
  home_icon_waimai1: things(240, 200, [[scooter, -6, 0, 1.36]]),
  logo2: picture(96, 96, () => at(48, 48, leaves(tones.gold), 1.3)),
  nav_icon_saosao: badge('scan-line', 72, { ground: '#8F8A86', part: 0.56 }),
  swiper1: postcard(750, 690, [
    [cup(paint.leaf), -56, 0, 0.94],
    [cup(paint.rose), 56, 0, 0.94],
    [cup(), 0, 8, 1.2],
    [sprig, -104, 4, 0.9],
    [sprig, 104, 4, 0.9],
  ]),
});

const chooseStore = inFolder('choose_store', {
  checked: icon('check', 24, { color: tones.white, stroke: 3 }),
  menu_icon_check: picture(22, 18, () =>
    mark('check', 11, 9, 28, { color: tones.gold, stroke: 2.2 }),
  ),
  'icon-marker-default': mapMark,
  store_default_n: scene(560, 316, [
    [shop, -28, 0, 1],
    [mug, 62, 0, 0.66],
  ]),
});

const modal = inFolder('components/modal', {
  modal_default_n: scene(560, 316, [
    [shop, -22, 0, 0.96],
    [lens, 52, -58, 0.96],
  ]),
});

export const places: Pictures = { ...home, ...chooseStore, ...modal };
