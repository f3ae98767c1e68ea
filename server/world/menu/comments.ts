import type { ProductComment } from '#/api/records/comment';
import { type Call, cdnOf } from '../../routes';
import type { Customer } from '../customers';
import type { Subjects, World } from '../world';
import { isFood, productOf } from './catalogue';
import { type Words, say as wording } from './words';

interface Said {
  name: Words;
  score: number;
  likes: number;
  text: Words;
  photos?: number;
}

const ofDrinks: Said[] = [
  {
    name: ['阿茶', '阿茶', 'Mia', 'あかり'],
    score: 5,
    likes: 128,
    text: [
      '每周至少两杯，半糖少冰刚刚好。',
      '每週至少兩杯，半糖少冰剛剛好。',
      'At least two a week: half sugar, less ice.',
      '週に2杯は飲みます。甘さ半分・氷少なめがちょうどいい。',
    ],
    photos: 2,
  },
  {
    name: ['周周', '周周', 'Leo', 'ゆうた'],
    score: 5,
    likes: 64,
    text: [
      '茶味很足，喝完嘴里还是香的。',
      '茶味很足，喝完嘴裏還是香的。',
      'Real tea, and the taste stays with you.',
      'お茶の味がしっかり。飲んだあとも香ります。',
    ],
  },
  {
    name: ['小满', '小滿', 'Ivy', 'みちる'],
    score: 4,
    likes: 37,
    text: [
      '用料实在，就是下午排队有点久，建议提前在手机上点。到店直接拿，比排队省了二十分钟，朋友们都以为我认识店员。',
      '用料實在，就是下午排隊有點久，建議提前在手機上點。到店直接拿，比排隊省了二十分鐘，朋友們都以為我認識店員。',
      'Generous, but the queue is long in the afternoon. Order ahead on the phone and just pick it up: that saved me twenty minutes, and my friends thought I knew the staff.',
      '具だくさん。午後は並ぶので、先にアプリで注文して受け取るのがおすすめです。20分も待たずにすんで、友だちには店員さんと知り合いだと思われました。',
    ],
    photos: 1,
  },
  {
    name: ['Nana', 'Nana', 'Nana', 'ナナ'],
    score: 5,
    likes: 22,
    text: [
      '拍照好看，喝起来更好喝。',
      '影相好看，飲起來更好飲。',
      'Looks good, tastes better.',
      '見た目もいいけど、味はもっといい。',
    ],
    photos: 3,
  },
  {
    name: ['大树', '大樹', 'Ben', 'たいき'],
    score: 4,
    likes: 9,
    text: [
      '不太甜，加班到九点全靠它。',
      '不太甜，加班到九點全靠它。',
      'Not too sweet. It got me through a late shift.',
      '甘すぎず、残業のおともに最高。',
    ],
  },
  {
    name: ['豆豆妈', '豆豆媽', 'Carol', 'まめこ'],
    score: 5,
    likes: 15,
    text: [
      '店员记得我不要冰，暖心。',
      '店員記得我走冰，好窩心。',
      'They remembered that I take no ice. Lovely people.',
      '氷なしを覚えていてくれました。うれしい。',
    ],
  },
];

const ofSnacks: Said[] = [
  {
    name: ['面包脑袋', '麵包腦袋', 'Toby', 'パンすき'],
    score: 5,
    likes: 46,
    text: [
      '配一杯不加糖的茶，下午就圆满了。',
      '配一杯不加糖的茶，下午就圓滿了。',
      'With a plain tea beside it the afternoon is complete.',
      '無糖のお茶と合わせれば、完璧な午後。',
    ],
    photos: 1,
  },
  {
    name: ['小鹿', '小鹿', 'June', 'こじか'],
    score: 5,
    likes: 31,
    text: [
      '去晚了就没有，看到就赶紧拿。',
      '去遲咗就冇，見到就快啲攞。',
      'Gone by the afternoon: take it when you see it.',
      '遅いと売り切れ。見つけたらすぐどうぞ。',
    ],
  },
  {
    name: ['老陈', '老陳', 'Frank', 'けんじ'],
    score: 4,
    likes: 12,
    text: [
      '甜度克制，大人也喜欢。',
      '甜度克制，大人也喜歡。',
      'Not too sweet, grown-ups like it as well.',
      '甘さひかえめで大人も好きな味。',
    ],
  },
];

const photoCount = 8;
const faceCount = 6;

type Asker = Pick<Call, 'say' | 'origin' | 'customer'>;

class Comments {
  private likers = new Map<number, Set<Customer>>();

  constructor(private world: World) {}

  like(customer: Customer, commentId: number) {
    this.likers.set(commentId, (this.likers.get(commentId) ?? new Set()).add(customer));
  }

  /** `first` is the number of likes that the comment had from the start. */
  private likesOf(commentId: number, customer?: Customer, first = 0) {
    const likers = this.likers.get(commentId);
    return {
      likeCount: first + (likers?.size ?? 0),
      likeStatus: !!customer && !!likers?.has(customer),
    };
  }

  /** Comments written in the app come before the prepared ones. */
  of(productId: number, asker: Asker): ProductComment[] {
    const fresh = this.world.orderComments
      .about(productId, asker.origin)
      .map((comment) => ({ ...comment, ...this.likesOf(comment.commentId, asker.customer) }));
    return [...fresh, ...this.older(productId, asker)];
  }

  private older(productId: number, { say, origin, customer }: Asker): ProductComment[] {
    const cdn = cdnOf({ origin });
    const product = productOf(productId);
    // Every fourth product starts without comments.
    if (!product || productId % 4 === 0) return [];
    const all = isFood(product) ? ofSnacks : ofDrinks;
    const first = productId % all.length;
    const count = 2 + (productId % (all.length - 1));
    return [...all.slice(first), ...all.slice(0, first)]
      .slice(0, count)
      .sort((one, other) => other.likes - one.likes)
      .map(({ name, score, likes, text, photos = 0 }, index) => {
        const commentId = productId * 10 + index;
        return {
          commentId,
          nickname: say(wording(name)),
          headUrl: `${cdn}/img/avatar/${((productId + index) % faceCount) + 1}.png`,
          score,
          ...this.likesOf(commentId, customer, likes),
          comment: say(wording(text)),
          images: Array.from({ length: photos }, (_, photo) => ({
            path: `${cdn}/img/comment/${((productId + index + photo) % photoCount) + 1}.png`,
          })),
        };
      });
  }
}

declare module '../world' {
  interface World {
    comments: Comments;
  }
}

export default { comments: (world) => new Comments(world) } satisfies Subjects;
