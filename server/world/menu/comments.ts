import type { ProductComment } from '../../../src/api/records/comment';
import type { Wording } from '../../wording';
import type { Customer } from '../customers';
import { type Words, say as wording } from './words';

const said: [name: Words, score: number, likes: number, text: Words, photos: number][] = [
  [
    ['阿茶', '阿茶', 'Mia', 'あかり'],
    5,
    128,
    [
      '每周至少两杯，半糖少冰刚刚好。',
      '每週至少兩杯，半糖少冰剛剛好。',
      'At least two a week: half sugar, less ice.',
      '週に2杯は飲みます。半糖・氷少なめがちょうどいい。',
    ],
    2,
  ],
  [
    ['周周', '周周', 'Leo', 'ゆうた'],
    5,
    64,
    [
      '茶味很足，喝完嘴里还是香的。',
      '茶味很足，喝完嘴裏還是香的。',
      'Real tea, and the taste stays with you.',
      'お茶の味がしっかり。飲んだあとも香ります。',
    ],
    0,
  ],
  [
    ['小满', '小滿', 'Ivy', 'みちる'],
    4,
    37,
    [
      '用料实在，就是下午排队有点久，建议提前在手机上点。到店直接拿，比排队省了二十分钟，朋友们都以为我认识店员。',
      '用料實在，就是下午排隊有點久，建議提前在手機上點。到店直接拿，比排隊省了二十分鐘。',
      'Generous, but the queue is long in the afternoon. Order ahead on the phone and just pick it up: that saved me twenty minutes, and my friends thought I knew the staff.',
      '具だくさん。午後は並ぶので、先にアプリで注文して受け取るのがおすすめです。20分も待たずにすみました。',
    ],
    1,
  ],
  [
    ['Nana', 'Nana', 'Nana', 'ナナ'],
    5,
    22,
    [
      '拍照好看，喝起来更好喝。',
      '影相好看，飲起來更好飲。',
      'Looks good, tastes better.',
      '見た目もいいけど、味はもっといい。',
    ],
    3,
  ],
  [
    ['大树', '大樹', 'Ben', 'たいき'],
    4,
    9,
    [
      '不太甜，适合带娃一起喝。',
      '不太甜，適合帶小朋友一起飲。',
      'Not too sweet, good with kids.',
      '甘すぎず、子どもと一緒に飲めます。',
    ],
    0,
  ],
];

const photoCount = 8;
const perProduct = said.length;

/** What customers say of the products. */
export class Comments {
  private likes = new WeakMap<Customer, Set<number>>();

  like(customer: Customer, commentId: number) {
    this.likes.set(customer, (this.likes.get(customer) ?? new Set()).add(commentId));
  }

  of(
    productId: number,
    { say, cdn, customer }: { say: (text: Wording) => string; cdn: string; customer?: Customer },
  ): ProductComment[] {
    // A new product has few of them.
    const count = productId % 4 === 0 ? 0 : 2 + (productId % (perProduct - 1));
    return said.slice(0, count).map(([name, score, likes, text, photos], index) => {
      const commentId = productId * 10 + index;
      const likeStatus = !!customer && !!this.likes.get(customer)?.has(commentId);
      return {
        commentId,
        nickname: say(wording(name)),
        headUrl: `${cdn}/img/avatar/${((productId + index) % 6) + 1}.png`,
        score,
        likeCount: likes + (likeStatus ? 1 : 0),
        likeStatus,
        comment: say(wording(text)),
        images: Array.from({ length: photos }, (_, photo) => ({
          path: `${cdn}/img/comment/${((productId + index + photo) % photoCount) + 1}.png`,
        })),
      };
    });
  }
}
