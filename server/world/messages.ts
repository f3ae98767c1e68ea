/*
 * Keeps an inbox for each customer in memory. The first look at an inbox fills it with a copy of
 * the fixed news list, dated back from the moment the customer joined. Sending and removing go
 * through the same look-up, so the news is in place before anything changes; both store a new
 * array instead of altering the old one. Nothing sorts by date, so the order of the arrays is what
 * keeps an inbox newest first.
 */
import { type Wording, words } from '../wording';
import type { Customer } from './customers';
import type { Subjects } from './world';

/** Pages that a message can open, as the app numbers them. */
const leadsTo = { nowhere: 0, missions: 1, membership: 2, benefits: 3, coupons: 4 };

interface News {
  title: Wording;
  content: Wording;
  pathGo: number;
  /** Age of the message when the customer joined. */
  hoursAgo: number;
}

/**
 * A message in one customer's inbox. The relative age is replaced by `sentAt`, a time in
 * milliseconds.
 */
interface MemberMessage extends Omit<News, 'hoursAgo'> {
  id: number;
  sentAt: number;
  read: boolean;
}

/**
 * Must stay in ascending order of `hoursAgo`, as `of` copies the list without sorting it. Entries
 * of the same age keep the order they have here.
 */
const news: News[] = [
  {
    title: words('欢迎加入Zolvea', '歡迎加入Zolvea', 'Welcome to Zolvea', 'Zolveaへようこそ'),
    content: words(
      '每一杯都有积分，快来看看您的会员权益',
      '每一杯都有積分，快來看看您的會員禮遇',
      'Every cup earns points. See what members get',
      '一杯ごとにポイントがたまります。会員特典をご覧ください',
    ),
    pathGo: leadsTo.benefits,
    hoursAgo: 0,
  },
  {
    title: words(
      '新人优惠券已到账',
      '新會員優惠券已送到',
      'A coupon for you',
      '新規会員クーポンをお届けしました',
    ),
    content: words(
      '第一杯，我们请您省一点',
      '第一杯，我們為您省一點',
      'Your first cup costs a little less',
      'はじめの一杯がお得になります',
    ),
    pathGo: leadsTo.coupons,
    hoursAgo: 0,
  },
  {
    title: words('葡萄回来了', '葡萄回來了', 'Grapes are back', 'ぶどうの季節です'),
    content: words(
      '当季巨峰葡萄，手剥现做，只到月底',
      '當造巨峰葡萄，手剝現做，只到月底',
      'Peeled by hand, made fresh, until the end of the month',
      '旬の巨峰を手むきで。今月末までの限定です',
    ),
    pathGo: leadsTo.nowhere,
    hoursAgo: 20,
  },
  {
    title: words('本周任务已更新', '本週任務已更新', "This week's missions", '今週のミッション'),
    content: words(
      '下单、签到，都能多拿积分',
      '下單、簽到，都可多拿積分',
      'Order and check in for extra points',
      'ご注文やチェックインでポイントがもらえます',
    ),
    pathGo: leadsTo.missions,
    hoursAgo: 44,
  },
  {
    title: words('Nebbix会员来了', 'Nebbix會員來了', 'Meet Nebbix', 'Nebbix会員のご案内'),
    content: words(
      '每月优惠券、双倍积分，常喝更划算',
      '每月優惠券、雙倍積分，常喝更划算',
      'Coupons each month and twice the points',
      '毎月のクーポンと2倍のポイントがついてきます',
    ),
    pathGo: leadsTo.membership,
    hoursAgo: 70,
  },
  {
    title: words('自带杯，减5角', '自備杯，減5角', 'Bring your own cup', 'マイカップ割引'),
    content: words(
      '带上自己的杯子到店，每杯立减',
      '帶上自己的杯子到店，每杯即減',
      'Every drink costs less in a cup of your own',
      'マイカップのご利用で一杯ごとに割引します',
    ),
    pathGo: leadsTo.nowhere,
    hoursAgo: 120,
  },
  {
    title: words('新店开业', '新店開業', 'New shops', '新店オープン'),
    content: words(
      '离您更近了，点单时选择最近的门店即可',
      '離您更近了，點單時選擇最近的店舖即可',
      'We are closer now. Pick the nearest shop when you order',
      'お近くの店舗をお選びいただけます',
    ),
    pathGo: leadsTo.nowhere,
    hoursAgo: 190,
  },
  {
    title: words('少糖也好喝', '少糖也好喝', 'Less sugar, same taste', '甘さひかえめもおすすめ'),
    content: words(
      '现在每款茶都能选甜度，还能换低卡糖',
      '現在每款茶都能選甜度，還可轉低卡糖',
      'Choose how sweet every tea is, or take low-calorie sugar',
      'すべてのお茶で甘さを選べます。低カロリー糖にも変更できます',
    ),
    pathGo: leadsTo.nowhere,
    hoursAgo: 260,
  },
  {
    title: words('积分可以换什么', '積分可以換甚麼', 'What points get you', 'ポイントの使いみち'),
    content: words(
      '赠饮券、杯子和周边，都在积分商城',
      '贈飲券、杯和精品，都在積分商城',
      'Drinks, cups and more in the points mall',
      'ドリンク券やカップなど、ポイント交換所で交換できます',
    ),
    pathGo: leadsTo.benefits,
    hoursAgo: 400,
  },
  {
    title: words('和朋友一起点', '和朋友一起點', 'Order together', 'みんなで注文'),
    content: words(
      '发起拼单，各选各的，一次下单',
      '發起拼單，各選各的，一次下單',
      'Start a group order: everyone picks, one of you pays',
      'グループ注文なら、それぞれ選んで一度に注文できます',
    ),
    pathGo: leadsTo.nowhere,
    hoursAgo: 520,
  },
  {
    title: words(
      '隐私政策更新',
      '私隱政策更新',
      'Our privacy policy changed',
      'プライバシーポリシーの改定',
    ),
    content: words(
      '我们把它写得更短、更好懂了',
      '我們把它寫得更短、更易明',
      'We made it shorter and easier to read',
      'より短く、わかりやすくしました',
    ),
    pathGo: leadsTo.nowhere,
    hoursAgo: 700,
  },
  {
    title: words('冬日热饮上市', '冬日熱飲上市', 'Hot drinks for winter', '冬のホットドリンク'),
    content: words(
      '姜茶和热牛乳茶，暖手又暖心',
      '薑茶和熱牛乳茶，暖手又暖心',
      'Ginger tea and hot milk tea are here',
      'ジンジャーティーとホットミルクティーが登場',
    ),
    pathGo: leadsTo.nowhere,
    hoursAgo: 900,
  },
];

const hour = 3_600_000;

/** Members' messages, newest first. */
class Messages {
  private boxes = new Map<Customer, MemberMessage[]>();
  /**
   * Shared by all inboxes, so no two customers have messages with the same id. It is raised before
   * use: the first inbox gets 1 to 12.
   */
  private lastId = 0;

  constructor(private now: () => number) {}

  /**
   * Creates the inbox on the first call. Later calls return the stored messages themselves, so a
   * change to `read` on one of them lasts.
   */
  of(customer: Customer): MemberMessage[] {
    const found = this.boxes.get(customer);
    if (found) return found;
    const box = news.map(({ hoursAgo, ...message }) => {
      this.lastId += 1;
      return {
        ...message,
        id: this.lastId,
        sentAt: customer.joinedAt - hoursAgo * hour,
        read: false,
      };
    });
    this.boxes.set(customer, box);
    return box;
  }

  /** Sends a message that opens no page. */
  send(customer: Customer, message: Pick<MemberMessage, 'title' | 'content'>) {
    // Goes through `of`, not `boxes`: a box stored before the news was copied would count as
    // filled, and the customer would never get the news.
    const box = this.of(customer);
    this.lastId += 1;
    const sent = { pathGo: leadsTo.nowhere, id: this.lastId, sentAt: this.now(), read: false };
    this.boxes.set(customer, [{ ...message, ...sent }, ...box]);
  }

  /**
   * An unknown id changes nothing. Removing the last message stores an empty array, which still
   * counts as found, so the news doesn't come back.
   */
  remove(customer: Customer, id: number) {
    this.boxes.set(
      customer,
      this.of(customer).filter((message) => message.id !== id),
    );
  }
}

declare module './world' {
  interface World {
    messages: Messages;
  }
}

/**
 * Passes a function, not a time, so that `send` reads the clock at the moment of sending.
 */
export default { messages: (world) => new Messages(() => world.clock.now()) } satisfies Subjects;
