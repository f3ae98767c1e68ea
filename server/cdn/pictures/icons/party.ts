import { oval } from '../products/canvas';
import { arrow, closeOnDim, icon, inFolder, type Pictures, picture, same, tick } from './kit';
import { mark, tones } from './lucide';
import { card, clock, cup, gift, paint, postcard, scene, sign, sprig, things } from './props';

const { soft, gold, good, white } = tones;

const languages = ['zh-CN', 'zh-HK', 'zh-MO', 'en-US', 'ja-JP'];

/** Several cups, one order. */
const together = picture(96, 96, (canvas) => {
  const ground = canvas.linear([
    [0, '#E8BE8E'],
    [1, '#CF9659'],
  ]);
  return (
    oval(48, 48, 48, 48, ground) + mark('users-round', 48, 48, 58, { color: white, stroke: 1.8 })
  );
});

const lottery = things(160, 160, [
  [gift, -6, 6, 1.9],
  [sign('sparkles', paint.moss), 78, -150, 1.3],
]);

const friends = [
  [cup(paint.leaf, 'happy'), -58, 0, 0.9],
  [cup(paint.rose, 'happy'), 58, 0, 0.9],
  [cup(paint.gold, 'happy'), 0, 6, 1.1],
] as const;

export const party: Pictures = inFolder('party', {
  ...same(
    languages.map((language) => `index_button2_${language}`),
    together,
  ),
  ...same(['activity1', 'activity/tips_icon'], lottery),
  ...same(['activity/close', 'activity/close_white'], closeOnDim),
  close1: icon('x', 48, { color: soft }),
  'icon-arrow-gary': arrow('right', 28, soft),
  'icon-arrow-yellow': arrow('right', 28, gold),
  icon_clock: icon('clock', 36, { color: gold }),
  list_icon_mendian_gray1: icon('store', 48, { color: soft }),
  list_icon_waimai_gray1: icon('bike', 48, { color: soft }),
  content_icon_single_complete1: tick(96, good),
  content_img_placeholder1: scene(400, 400, [...friends, [clock, 74, -134, 0.7]]),
  'icon-lock': scene(400, 334, [
    [cup(paint.leaf), -44, 0, 0.84],
    [cup(paint.rose), 44, 0, 0.84],
    [sign('lock', paint.amber), 0, -44, 1.7],
  ]),
  'activity/model-a': postcard(560, 320, [
    [cup(paint.gold, 'happy'), -34, 0, 1],
    [gift, 52, 0, 0.8],
  ]),
  'activity/model-b': postcard(560, 320, [
    [cup(paint.leaf, 'sad'), -24, 0, 1],
    [card(paint.wheat), 62, 0, 0.56],
    [sprig, -92, 0, 0.9],
  ]),
  share: postcard(500, 400, friends),
});
