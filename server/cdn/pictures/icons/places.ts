/*
 * Collects the pictures for the home page, the store chooser and a modal window, one folder each,
 * and merges them into one map.
 */
import { at } from '../products/canvas';
import { badge, icon, inFolder, type Pictures, picture } from './kit';
import { mark, tones } from './lucide';
import { leaves, lens, mapMark, mug, scene, shop } from './props';

const home = inFolder('home', {
  home_icon_erweima: icon('qr-code', 72),
  logo2: picture(96, 96, () => at(48, 48, leaves(tones.gold), 1.3)),
  nav_icon_saosao: badge('scan-line', 108, { ground: 'rgba(52, 52, 52, 0.42)', part: 0.56 }),
});

/**
 * The small menu check calls mark directly because its picture is not square. Size 28 still fits
 * 22 by 18, as the check covers only part of its square.
 */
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
