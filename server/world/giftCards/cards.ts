import { randomUUID } from 'node:crypto';
import { Refusal } from '../../routes';
import { words } from '../../wording';
import type { Customer } from '../customers';
import type { Spending } from '../points';
import { sumOf } from '../sums';
import type { Subjects, World } from '../world';
import { type Design, designNamed } from './catalogue';

/** Money that came to a card or left it, in fen. */
export interface Change {
  kind: 'activated' | 'paid' | 'returned';
  amount: number;
  at: number;
  /** The order and the shop that the money was spent on, or came back from. */
  orderNo?: string;
  shopId?: number;
}

/** A card that its holder has offered to a friend. */
export interface Gift {
  id: number;
  /** The friend needs this code to take the card. */
  code: string;
  card: Card;
  sender: Customer;
  remark: string;
  sentAt: number;
  withdrawnAt?: number;
  receiver?: Customer;
  takenAt?: number;
}

/** A gift card. Its state is worked out from these fields and never stored. */
export interface Card {
  no: string;
  design: Design;
  /** In fen. */
  amount: number;
  holder: Customer;
  /** When the present holder got the card. */
  since: number;
  /** Last moment to activate the card or, once it is active, to spend it. */
  endsAt: number;
  activatedAt?: number;
  /** Whether the buyer has been refunded. */
  isVoid?: boolean;
  /** Oldest first. */
  changes: Change[];
  gifts: Gift[];
}

export type CardState = 'new' | 'offered' | 'active' | 'expired' | 'void';
export type GiftState = 'open' | 'taken' | 'withdrawn' | 'late';

/** The order that is paid with cards, and its shop. */
export type Spender = Pick<Spending, 'orderNo' | 'shopId'>;

const day = 86_400_000;
const validFor = 3 * 365 * day;
/** Refunded money can be spent for at least this long, even if the card would expire earlier. */
const grace = 30 * day;
/** Time that a friend has to take a card. */
export const takenWithin = day;
/** Highest number of cards that a customer can have active. */
export const mostActive = 15;

const refusals = {
  none: words(
    '没有找到这张卡',
    '找不到此卡',
    "This card can't be found",
    'このカードは見つかりません',
  ),
  full: words(
    '可激活卡不能超过15张',
    '可使用的卡不能超過15張',
    'You can have 15 active cards at most',
    '有効化できるカードは15枚までです',
  ),
  notNow: words(
    '此卡暂不可激活',
    '此卡暫時不可啟用',
    "This card can't be activated right now",
    'このカードは現在有効化できません',
  ),
  notGivable: words(
    '此卡暂不可赠送',
    '此卡暫時不可贈送',
    "This card can't be given away right now",
    'このカードは現在贈れません',
  ),
  taken: words(
    '好友已经领取了这张卡',
    '好友已領取此卡',
    'Your friend has already taken this card',
    'お友だちがすでに受け取りました',
  ),
  noLink: words(
    '礼物链接无效',
    '禮物連結無效',
    'There is no such gift',
    'このギフトリンクは無効です',
  ),
  tooLate: words(
    '手慢了， 已被领取',
    '手慢了，已被領取',
    "You're a little late: the card is gone",
    'ひと足遅く、カードはもうありません',
  ),
  over: words(
    '来晚了，礼物已退回给好友',
    '來晚了，禮物已退回給好友',
    "You're too late: the card has gone back to your friend",
    '期限切れのため、カードは贈り主に戻りました',
  ),
  own: words(
    '这是您自己送出的礼品卡',
    '這是您自己送出的禮品卡',
    'This is your own gift',
    'ご自分が贈ったカードです',
  ),
};

class GiftCards {
  private all: Card[] = [];
  private gifts: Gift[] = [];
  /** New cards that the customer hasn't seen: any in the list, and those on its inactive tab. */
  private news = new Map<Customer, Set<'GIFT-CARD' | 'INACTIVE-TAB'>>();

  constructor(private world: World) {}

  private now = () => this.world.clock.now();

  everyones = (): readonly Card[] => this.all;

  // States and lists

  giftState({ takenAt, withdrawnAt, sentAt }: Gift): GiftState {
    if (takenAt) return 'taken';
    if (withdrawnAt) return 'withdrawn';
    return this.now() >= sentAt + takenWithin ? 'late' : 'open';
  }

  openGift = (card: Card) => card.gifts.find((gift) => this.giftState(gift) === 'open');

  stateOf(card: Card): CardState {
    if (card.isVoid) return 'void';
    if (this.now() >= card.endsAt) return 'expired';
    if (card.activatedAt) return 'active';
    return this.openGift(card) ? 'offered' : 'new';
  }

  balanceOf = ({ changes }: Card) => sumOf(changes, ({ amount }) => amount);

  /** Newest first. */
  of = (customer: Customer) => this.all.filter(({ holder }) => holder === customer).toReversed();

  /** Cards that can pay, the one that expires first in front. */
  private usable = (customer: Customer) =>
    this.of(customer)
      .filter((card) => this.stateOf(card) === 'active' && this.balanceOf(card) > 0)
      .sort((one, other) => one.endsAt - other.endsAt);

  /** The groups on the customer's page. */
  listsOf(customer: Customer) {
    const active = this.of(customer).filter((card) => this.stateOf(card) === 'active');
    return {
      waiting: this.of(customer).filter((card) => ['new', 'offered'].includes(this.stateOf(card))),
      usable: active.filter((card) => this.balanceOf(card) > 0),
      usedUp: active.filter((card) => this.balanceOf(card) === 0),
    };
  }

  countOf(customer: Customer) {
    const { waiting, usable } = this.listsOf(customer);
    return waiting.length + usable.length;
  }

  find(customer: Customer, no: unknown): Card {
    const card = this.all.find((one) => one.no === String(no) && one.holder === customer);
    if (!card) throw new Refusal(7000002, refusals.none);
    return card;
  }

  // Sale and activation

  add(
    holder: Customer,
    design: Design,
    amount: number,
    { no = `66${String(10_000_001 + this.all.length).padStart(10, '0')}`, isActive = false } = {},
  ): Card {
    const now = this.now();
    const card: Card = {
      no,
      design,
      amount,
      holder,
      since: now,
      endsAt: now + validFor,
      changes: [],
      gifts: [],
    };
    this.all.push(card);
    if (isActive) this.begin(card);
    this.tell(card);
    return card;
  }

  private begin(card: Card) {
    const now = this.now();
    card.activatedAt = now;
    card.endsAt = now + validFor;
    card.changes.push({ kind: 'activated', amount: card.amount, at: now });
  }

  activate(customer: Customer, no: unknown) {
    const card = this.find(customer, no);
    if (this.stateOf(card) !== 'new') throw new Refusal(7004001, refusals.notNow);
    if (this.isFull(customer)) throw new Refusal(7002008, refusals.full);
    this.begin(card);
  }

  isFull = (customer: Customer) => this.usable(customer).length >= mostActive;

  // Giving cards away

  offer(customer: Customer, no: unknown, remark: string): Gift {
    const card = this.find(customer, no);
    if (this.stateOf(card) !== 'new') throw new Refusal(7004002, refusals.notGivable);
    const gift: Gift = {
      id: 30_001 + this.gifts.length,
      code: randomUUID().replaceAll('-', ''),
      card,
      sender: customer,
      remark,
      sentAt: this.now(),
    };
    this.gifts.push(gift);
    card.gifts.push(gift);
    return gift;
  }

  withdraw(customer: Customer, no: unknown) {
    const gift = this.gifts.findLast(
      ({ card, sender }) => card.no === String(no) && sender === customer,
    );
    if (!gift) throw new Refusal(7000002, refusals.none);
    const state = this.giftState(gift);
    if (state === 'taken') throw new Refusal(7004003, refusals.taken);
    if (state !== 'open') throw new Refusal(7000002, refusals.none);
    gift.withdrawnAt = this.now();
  }

  giftBy(code: unknown): Gift {
    const gift = this.gifts.find((one) => one.code === String(code));
    if (!gift) throw new Refusal(404001, refusals.noLink);
    return gift;
  }

  /** The first to ask gets the card. It is activated at once, unless they already have too many. */
  take(customer: Customer, code: unknown): Card {
    const gift = this.giftBy(code);
    const { card, sender } = gift;
    if (sender === customer) throw new Refusal(7004004, refusals.own);
    const state = this.giftState(gift);
    if (state === 'late') throw new Refusal(7004006, refusals.over);
    if (state !== 'open' || this.stateOf(card) !== 'offered') {
      throw new Refusal(7004005, refusals.tooLate);
    }
    const now = this.now();
    Object.assign(gift, { receiver: customer, takenAt: now });
    Object.assign(card, { holder: customer, since: now });
    if (!this.isFull(customer)) this.begin(card);
    this.tell(card);
    return card;
  }

  received = (customer: Customer) =>
    this.gifts.filter(({ receiver }) => receiver === customer).toReversed();

  /** Gifts that are open or were taken. Those that came back aren't listed. */
  sent = (customer: Customer) =>
    this.gifts
      .filter((gift) => gift.sender === customer)
      .filter((gift) => ['open', 'taken'].includes(this.giftState(gift)))
      .toReversed();

  /** Finds a gift by its id, if the customer sent or received it. */
  giftOf(customer: Customer, role: 'sender' | 'receiver', id: unknown): Gift {
    const gift = this.gifts.find((one) => one.id === Number(id) && one[role] === customer);
    if (!gift) throw new Refusal(7000002, refusals.none);
    return gift;
  }

  /** Makes a card unusable because its buyer is refunded. */
  cancel(card: Card) {
    if (this.stateOf(card) !== 'new') throw new Refusal(7004001, refusals.notNow);
    card.isVoid = true;
  }

  // Payments

  /** Balance of the customer's active cards; null if there never was one. */
  moneyOf(customer: Customer): number | null {
    const isKnown = this.of(customer).some(({ activatedAt }) => activatedAt);
    return isKnown ? sumOf(this.usable(customer), this.balanceOf) : null;
  }

  /** Pays as much of the amount as the cards can, and returns that part. */
  spend(customer: Customer, wanted: number, { orderNo, shopId }: Spender): number {
    let rest = wanted;
    for (const card of this.usable(customer)) {
      const part = Math.min(rest, this.balanceOf(card));
      if (part) {
        card.changes.push({ kind: 'paid', amount: -part, at: this.now(), orderNo, shopId });
      }
      rest -= part;
    }
    return wanted - rest;
  }

  /** Amount that each card has paid for an order. */
  sharesOf = (orderNo: string) =>
    this.all.flatMap((card) => {
      const amount = -sumOf(
        card.changes.filter((change) => change.orderNo === orderNo && change.kind === 'paid'),
        (change) => change.amount,
      );
      return amount ? [{ card, amount }] : [];
    });

  /** Returns money to the cards that paid the order, to each at most what it paid. */
  giveBack(amount: number, { orderNo, shopId }: Spender) {
    let rest = amount;
    for (const card of this.all) {
      const own = card.changes.filter((change) => change.orderNo === orderNo);
      const part = Math.min(rest, -sumOf(own, (change) => change.amount));
      if (part <= 0) continue;
      card.changes.push({ kind: 'returned', amount: part, at: this.now(), orderNo, shopId });
      card.endsAt = Math.max(card.endsAt, this.now() + grace);
      rest -= part;
    }
  }

  /** Replaces all active cards with a single one that has this balance. */
  setMoney(customer: Customer, amount: number | null) {
    const isGone = (card: Card) => card.holder === customer && !!card.activatedAt;
    this.all = this.all.filter((card) => !isGone(card));
    if (amount !== null) this.add(customer, printedCard, amount, { isActive: true });
  }

  // New cards

  private tell({ holder, activatedAt }: Card) {
    const news = this.news.get(holder) ?? new Set();
    news.add('GIFT-CARD');
    if (!activatedAt) news.add('INACTIVE-TAB');
    this.news.set(holder, news);
  }

  hasNews = (customer: Customer, what: 'GIFT-CARD' | 'INACTIVE-TAB') =>
    !!this.news.get(customer)?.has(what);

  seeNews = (customer: Customer, what: 'GIFT-CARD' | 'INACTIVE-TAB') =>
    this.news.get(customer)?.delete(what);
}

/** Gift cards sold in the shops, with a number below a field to scratch off. */
export const printedCard: Design = {
  ...designNamed('classic'),
  name: words('Tessivo礼品卡', 'Tessivo禮品卡', 'Tessivo gift card', 'Tessivoギフトカード'),
};

declare module '../world' {
  interface World {
    giftCards: GiftCards;
  }
}

export default { giftCards: (world) => new GiftCards(world) } satisfies Subjects;
