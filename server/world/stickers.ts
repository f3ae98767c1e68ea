import type { CupStickerTemplate } from '#/api/records/cupSticker';
import { type Wording, words } from '../wording';

const hint = words(
  '写下想说的话',
  '寫下想說的話',
  'Write something kind',
  'メッセージを書きましょう',
);

/** Background pictures of the cup stickers, each with its greeting. */
const designs: [picture: string, greeting: Wording][] = [
  [
    'strawberry',
    words('今天也要甜甜的', '今天也要甜甜的', 'Stay sweet today', '今日もいい一日になりますように'),
  ],
  ['muscat', words('辛苦啦，喝口茶歇一歇', '辛苦啦，喝口茶歇一歇', 'Take a break', 'おつかれさま')],
  ['citrus', words('元气满满', '元氣滿滿', 'Here comes the sun', '元気いっぱい')],
  ['osmanthus', words('晚安，好梦', '晚安，好夢', 'Sweet dreams', 'おやすみなさい')],
  ['peach', words('谢谢你', '謝謝你', 'Thank you', 'いつもありがとう')],
];

/** Positions of the texts on a sticker, in design units; a screen is 750 units wide. */
const option: CupStickerTemplate['option'] = {
  to: { top: 160, left: 88, font: 26 },
  from: { top: 480, left: 152, font: 26 },
  input: [
    { type: 'single', key: 'to', limit: 12, top: 152, left: 160, width: 300, height: 46, font: 24 },
    {
      ...{ type: 'multi', key: 'content', limit: 40 },
      ...{ top: 222, left: 88, width: 374, height: 232, font: 36 },
    },
    {
      type: 'single',
      key: 'from',
      limit: 10,
      top: 472,
      left: 236,
      width: 226,
      height: 46,
      font: 24,
    },
  ],
};

export const stickerTemplates = (
  picture: (path: string) => string,
  say: (wording: Wording) => string,
): CupStickerTemplate[] =>
  designs.map(([name, greeting], index) => ({
    cupStickersId: index + 1,
    bgImage: picture(`sticker/${name}`),
    infoBefore: say(greeting),
    infoBehind: say(hint),
    option,
  }));
