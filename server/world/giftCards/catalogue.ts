import { type Wording, words } from '../../wording';

/** A value for which a card is sold. Amounts are in fen. */
export interface Denomination {
  id: number;
  no: string;
  price: number;
  /** Balance of the card. If it is higher than the price, the difference is a bonus. */
  amount: number;
  /** Number of cards for sale at the start. */
  stock: number;
}

export interface Design {
  id: number;
  no: string;
  themeId: number;
  picture: string;
  name: Wording;
  /** Greeting for friends if the sender writes none. */
  blessing: Wording;
  denominations: Denomination[];
}

interface Theme {
  id: number;
  name: Wording;
  designs: Design[];
}

type Price = [yuan: number, more?: { extra?: number; stock?: number }];
type Row = [picture: string, name: Wording, blessing: Wording, prices?: Price[]];

const plenty = 5000;
const usual: Price[] = [[50], [100], [200]];

const designOf = (themeId: number, row: Row, index: number): Design => {
  const [picture, name, blessing, prices = usual] = row;
  const id = themeId * 10 + index + 1;
  return {
    id,
    no: `GC${id}`,
    themeId,
    picture,
    name,
    blessing,
    denominations: prices.map(([yuan, { extra = 0, stock = plenty } = {}], place) => ({
      id: id * 10 + place + 1,
      no: `GC${id}-${yuan}`,
      price: yuan * 100,
      amount: (yuan + extra) * 100,
      stock,
    })),
  };
};

const themeOf = (id: number, name: Wording, rows: Row[]): Theme => ({
  id,
  name,
  designs: rows.map((row, index) => designOf(id, row, index)),
});

export const themes: Theme[] = [
  themeOf(71, words('生日快乐', '生日快樂', 'Happy birthday', 'お誕生日に'), [
    [
      'cake',
      words('许个愿', '許個願', 'Make a wish', '願いごと'),
      words(
        '生日快乐！许个愿，再喝杯喜欢的茶',
        '生日快樂！許個願，再喝杯喜歡的茶',
        'Happy birthday! Make a wish, then have your favourite tea',
        'お誕生日おめでとう！願いごとのあとは、お気に入りの一杯をどうぞ',
      ),
    ],
    [
      'birthday',
      words('草莓生日', '士多啤梨生日', 'Strawberry birthday', 'いちごのバースデー'),
      words(
        '又长大一岁，愿你天天都甜',
        '又長大一歲，願你天天都甜',
        'One year older. May every day be a sweet one',
        'またひとつ大人に。毎日が甘くなりますように',
      ),
      [[50], [100, { extra: 10 }], [200, { extra: 25 }]],
    ],
    [
      'balloons',
      words('今天你最大', '今天你最大', 'Your big day', '今日の主役'),
      words(
        '今天听你的，先从一杯茶开始',
        '今天聽你的，先從一杯茶開始',
        'Today is all yours. Start it with a tea',
        '今日はあなたが主役。まずはお茶から始めよう',
      ),
    ],
  ]),
  themeOf(72, words('谢谢与想念', '感謝與想念', 'Thanks and love', 'ありがとうを込めて'), [
    [
      'thanks',
      words('谢谢你', '謝謝你', 'Thank you', 'ありがとう'),
      words(
        '谢谢你一直都在，请你喝杯茶',
        '謝謝你一直都在，請你喝杯茶',
        'Thank you for always being there. This tea is on me',
        'いつもそばにいてくれてありがとう。一杯ごちそうさせてね',
      ),
    ],
    [
      'love',
      words('想你了', '想你了', 'Thinking of you', '会いたいな'),
      words(
        '见不到面的日子，先替我抱抱这杯茶',
        '見不到面的日子，先替我抱抱這杯茶',
        'Until I see you, let this cup keep you warm',
        '会えない日は、この一杯であたたまってね',
      ),
      [[30], [52], [100]],
    ],
    [
      'friends',
      words('干杯，朋友', '乾杯，朋友', 'Cheers, friend', '友だちに乾杯'),
      words(
        '好久不见，这杯我请',
        '好久不見，這杯我請',
        'It’s been too long. This one is on me',
        'ひさしぶり。この一杯はわたしから',
      ),
    ],
  ]),
  themeOf(73, words('四季与节日', '四季與節日', 'Seasons and holidays', '季節の贈りもの'), [
    [
      'fireworks',
      words('新年好', '新年好', 'Happy New Year', 'あけましておめでとう'),
      words(
        '新的一年，愿你平安顺遂，常有好茶',
        '新的一年，願你平安順遂，常有好茶',
        'May the new year bring you luck, peace and good tea',
        '新しい一年が、おいしいお茶とともにありますように',
      ),
      [[66], [88, { extra: 8 }], [188, { extra: 20 }]],
    ],
    [
      'winter',
      words('冬日暖意', '冬日暖意', 'Warm winter', '冬のぬくもり'),
      words(
        '天冷了，捧杯热茶暖暖手',
        '天冷了，捧杯熱茶暖暖手',
        'It’s cold out. Warm your hands on a cup of tea',
        '寒い日は、熱いお茶で手をあたためてね',
      ),
    ],
    [
      'moon',
      words('月圆桂香', '月圓桂香', 'Full moon', 'お月見'),
      words(
        '月亮圆了，想和你一起喝杯桂花茶',
        '月亮圓了，想和你一起喝杯桂花茶',
        'The moon is full. I wish we could share an osmanthus tea',
        '満月の夜に、あなたと金木犀のお茶を',
      ),
      [[50, { stock: 0 }], [100]],
    ],
    [
      'spring',
      words('春天来了', '春天來了', 'Spring is here', '春が来た'),
      words(
        '花开了，出来走走，喝杯茶',
        '花開了，出來走走，喝杯茶',
        'The flowers are out. Take a walk, and have a tea',
        '花が咲いたよ。散歩のおともに一杯どうぞ',
      ),
    ],
    [
      'autumn',
      words('栗子与柿子', '栗子與柿子', 'Chestnut season', '実りの秋'),
      words(
        '秋天的第一杯，送给你',
        '秋天的第一杯，送給你',
        'The first cup of autumn is for you',
        '秋の最初の一杯を、あなたに',
      ),
      [
        [50, { stock: 0 }],
        [100, { stock: 0 }],
      ],
    ],
  ]),
  themeOf(74, words('每一天', '每一天', 'Any day', 'なんでもない日に'), [
    [
      'classic',
      words('一杯好茶', '一杯好茶', 'A good cup', 'おいしい一杯'),
      words(
        '送你一杯好茶，愿你今天好心情',
        '送你一杯好茶，願你今天好心情',
        'Have a tea on me, and a lovely day',
        'お茶でひと息ついてね。すてきな一日を',
      ),
      [[30], [50], [100], [200], [500, { extra: 60 }]],
    ],
    [
      'summer',
      words('来点阳光', '來點陽光', 'A little sunshine', 'おひさまをひとつ'),
      words(
        '给你的下午加一点阳光',
        '給你的下午加一點陽光',
        'A little sunshine for your afternoon',
        'あなたの午後に、おひさまをひとつ',
      ),
    ],
  ]),
];

export const designs = themes.flatMap((theme) => theme.designs);

export function designNamed(picture: string): Design {
  const design = designs.find((one) => one.picture === picture);
  if (!design) throw new Error(`There is no gift card ${picture}`);
  return design;
}

export function articleOf(skuId: unknown) {
  for (const design of designs) {
    const denomination = design.denominations.find(({ id }) => id === Number(skuId));
    if (denomination) return { design, denomination };
  }
  return undefined;
}
