import type { ProductComment } from '#/api/records/comment';
import type {
  OrderComment,
  OrderCommentForm,
  OrderItemEntry,
  ScoreItem,
} from '#/api/records/evaluation';
import { cdnOf, Refusal } from '../routes';
import { type Wording, words } from '../wording';
import { delivery } from './orders/lines';
import type { Order } from './orders/order';
import { names, teaState } from './orders/records';
import type { Asker } from './orders/tea';
import { minute } from './orders/timeline';
import { riderLabels, scoreItems } from './scoreLabels';
import type { Subjects, World } from './world';

interface Reply {
  at: number;
  text: Wording;
  /** Path on the CDN. */
  picture?: string;
}

interface Said {
  order: Order;
  form: OrderCommentForm;
  /** Paths on this server. */
  images: string[];
  reply: Reply;
}

const replyDelay = 20 * minute;

const notYet = words(
  '订单完成后才能评价',
  '訂單完成後才可評價',
  'You can rate your order once you have it',
  'お受け取り後に評価いただけます',
);
const done = words(
  '您已经评价过这笔订单了',
  '您已經評價過這張訂單',
  'You’ve already rated this order',
  'このご注文はすでに評価済みです',
);
const notDone = words(
  '这笔订单还没有评价',
  '這張訂單尚未評價',
  'This order hasn’t been rated yet',
  'このご注文はまだ評価されていません',
);
const noStars = words(
  '请为门店打分',
  '請為店舖評分',
  'Please give the shop one to five stars',
  '店舗の星を選んでください',
);

const thanks: Omit<Reply, 'at'> = {
  text: words(
    '谢谢您的喜欢！我们把您的评价念给了当班的伙伴，大家都很开心。期待下次见到您。',
    '多謝您的喜愛！我們把您的評價讀給當值的同事聽，大家都很開心。期待再見到您。',
    'Thank you! We read your review to everyone on shift, and it made our day. See you soon.',
    'ありがとうございます！スタッフみんなで読ませていただきました。またのお越しをお待ちしています。',
  ),
  picture: '/img/comment/3.png',
};
const sorry: Omit<Reply, 'at'> = {
  text: words(
    '很抱歉这次没有做好。店长已经和当班伙伴一起复盘了制作过程。下次到店，请告诉我们，我们为您重新做一杯。',
    '很抱歉今次做得不好。店長已與當值同事一起檢討製作過程。下次到店請告訴我們，我們為您重新做一杯。',
    'We’re sorry we got this wrong. The manager has gone through it with the team. Tell us on your next visit, and we’ll make you a new one.',
    'このたびは申し訳ございませんでした。店長とスタッフで手順を見直しました。次回お声がけください。一杯お作り直しします。',
  ),
};

const isStars = (score: unknown) => [1, 2, 3, 4, 5].includes(Number(score));

/** Customers' reviews of their orders, with the shops' replies. */
class OrderComments {
  private all = new Map<Order, Said>();

  constructor(private world: World) {}

  has = (order: Order) => this.all.has(order);

  /** The order's products, each listed once, in the language of the asker. */
  items(order: Order, asker: Asker): OrderItemEntry[] {
    const { lines = [], form } = order.tea ?? {};
    const pieces = lines
      .flatMap((line) => line.pieces)
      .map((piece) => names(piece, asker, form?.shop_id ?? 0));
    return [...new Map(pieces.map((piece) => [piece.id, piece])).values()].map((piece) => ({
      orderItemId: piece.id,
      productName: piece.name,
      img: piece.images[0]?.url ?? '',
    }));
  }

  scoreItems = ({ tea }: Order, { say }: Pick<Asker, 'say'>): ScoreItem[] =>
    scoreItems(tea?.form.is_takeaway === delivery, say);

  add(order: Order, form: OrderCommentForm) {
    const now = this.world.clock.now();
    const earlier = this.all.get(order);
    // The response was lost, so the app has sent the same review again.
    if (earlier && JSON.stringify(earlier.form) === JSON.stringify(form)) return;
    if (earlier) throw new Refusal(1171, done);
    if (!order.tea || teaState(order, now) !== 'TRADE_CLOSED') throw new Refusal(1170, notYet);
    if (!isStars(form.score)) throw new Refusal(1172, noStars);
    const images = this.world.uploads.pathsOf(order.customer, form.image_id);
    const reply = { at: now + replyDelay, ...(form.score > 3 ? thanks : sorry) };
    this.all.set(order, { order, form, images, reply });
  }

  /** Makes the shop reply now, with the given text or the standard one. */
  reply(order: Order, text?: string) {
    const said = this.find(order);
    said.reply.at = this.world.clock.now();
    if (text) said.reply.text = words(text, text, text, text);
  }

  private find(order: Order) {
    const said = this.all.get(order);
    if (!said) throw new Refusal(1173, notDone);
    return said;
  }

  of(order: Order, asker: Asker): OrderComment {
    const { say, localTime, origin } = asker;
    const { form, images, reply } = this.find(order);
    const chosen = form.label.flatMap(({ id, selected }) => (id && selected ? [id] : []));
    const labels = this.scoreItems(order, asker).flatMap((item) => item.commentScoreLabelList);
    const ofRider = (form.rider_label?.content ?? '').split(',').map(Number);
    const isReplied = reply.at <= this.world.clock.now();
    return {
      score: form.score,
      delivery_appraise: form.delivery_appraise,
      rider_label: riderLabels(say).filter(({ id }) => ofRider.includes(id)),
      label_content: labels.filter(({ id }) => chosen.includes(id)),
      comment: form.comment,
      images: images.map((path) => ({ url: origin + path })),
      is_reply: isReplied ? 1 : 0,
      reply: isReplied
        ? [
            {
              replied_at: localTime(reply.at),
              reply: say(reply.text),
              reply_images: reply.picture ? [{ url: cdnOf({ origin }) + reply.picture }] : [],
            },
          ]
        : [],
    };
  }

  /** Reviews of a product, newest first. Those without products apply to the whole order. */
  about(productId: number, origin: string): Omit<ProductComment, 'likeCount' | 'likeStatus'>[] {
    const isAbout = ({ order, form }: Said) => {
      const named = form.selected_item_form_list.map(({ order_item_id }) => order_item_id);
      const had = order.tea?.lines.flatMap(({ pieces }) => pieces.map(({ id }) => id)) ?? [];
      return (named.length ? named : had).includes(productId);
    };
    return [...this.all.values()]
      .filter((said) => said.form.comment.trim() && isAbout(said))
      .toReversed()
      .map(({ order, form, images }) => ({
        commentId: order.id,
        nickname: order.customer.record.name,
        headUrl: order.customer.record.avatar_url,
        score: form.score,
        comment: form.comment,
        images: images.map((path) => ({ path: origin + path })),
      }));
  }
}

declare module './world' {
  interface World {
    orderComments: OrderComments;
  }
}

export default { orderComments: (world) => new OrderComments(world) } satisfies Subjects;
