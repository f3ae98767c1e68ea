import type { ExchangeResultRecord, Recognition } from '#/api/records/exchangeCode';
import texts from '../cdn/lang/exchange_code.json';
import { type Call, Refusal } from '../routes';
import { type Wording, words } from '../wording';
import type { CouponGift } from './coupons';
import type { Customer } from './customers';
import { printedCard } from './giftCards/cards';
import type { Subjects, World } from './world';

/** What a code is exchanged for. The app has a service for each kind. */
type CodeKind = 'member' | 'coupon' | 'giftCard';

interface Printing {
  kind: CodeKind;
  /** First and last day on which the code can be exchanged, counted from today. */
  days?: [first: number, last: number];
  /** Phone number of the only customer who can exchange the code. */
  phone?: string;
  /** Each customer can exchange one code of a campaign. */
  campaign?: string;
  isUsed?: boolean;
}

interface PrintedCode extends Omit<Printing, 'days'> {
  no: string;
  startsAt: number;
  endsAt: number;
  /** The customer who exchanged the code. */
  owner?: Customer;
}

const memberAlready = words(
  '您已是Nebbix会员，到期前15天起可兑换续期',
  '您已是Nebbix會員，到期前15天起可兌換續期',
  "You're a Nebbix member already. You can redeem a code to renew in your last 15 days",
  'すでにNebbix会員です。期限の15日前から、更新のために引き換えできます',
);

/** Reasons why a code is refused: the text, and the error number of each service. */
const problems = {
  mistyped: { say: texts.exchange_code_error_2007, member: 2007, coupon: 4004, giftCard: 7002005 },
  unknown: { say: texts.exchange_code_error_2001, member: 2001, coupon: 4001, giftCard: 7002005 },
  used: { say: texts.exchange_code_error_2002, member: 2002, coupon: 4002, giftCard: 7002006 },
  expired: { say: texts.exchange_code_error_2003, member: 2003, coupon: 4003, giftCard: 7002007 },
  early: { say: texts.exchange_code_error_2004, member: 2004, coupon: 4012004, giftCard: 7002001 },
  others: { say: texts.exchange_code_error_2005, member: 2005, coupon: 2005, giftCard: 7002001 },
  limit: { say: texts.exchange_code_error_2006, member: 2006, coupon: 2006, giftCard: 7002008 },
  renewal: { say: memberAlready, member: 2008, coupon: 2008, giftCard: 7002001 },
  locked: { say: texts.exchange_many_times_warn, member: 2008, coupon: 2008, giftCard: 7002011 },
} satisfies Record<string, Record<CodeKind, number> & { say: Wording }>;
type Problem = keyof typeof problems;

const day = 86_400_000;
const marks: Record<CodeKind, string> = { member: 'HY', coupon: 'CP', giftCard: 'TS' };
const printedForm = /^(HY|ZV|CP|TS)\d{8}$/;
/** Password of every printed gift card, below a field to scratch off. */
export const cardPassword = 'TEA888';
/** Wrong codes in an hour after which a customer has to wait. */
const mostGuesses = 5;
const hour = 3_600_000;

const couponGifts: CouponGift[] = [
  { kind: 'pair', days: [0, 29] },
  { kind: 'fruitTea', days: [0, 29] },
];
/** Value of a printed gift card, in fen. */
const cardAmount = 10_000;
const membershipName = words('会员年卡', '會員年卡', 'for 12 months', '年間会員');

/** Codes that exist from the start. */
const firstCodes: Record<string, Printing> = {
  HY26000001: { kind: 'member' },
  ZV26000002: { kind: 'member' },
  HY26000003: { kind: 'member', isUsed: true },
  HY26000004: { kind: 'member', days: [-60, -1] },
  HY26000005: { kind: 'member', days: [7, 60] },
  HY26000006: { kind: 'member', phone: '13900000000' },
  CP26000001: { kind: 'coupon' },
  CP26000002: { kind: 'coupon', campaign: 'opening' },
  CP26000003: { kind: 'coupon', campaign: 'opening' },
  CP26000004: { kind: 'coupon', isUsed: true },
  CP26000005: { kind: 'coupon', days: [-60, -1] },
  CP26000006: { kind: 'coupon', days: [7, 60] },
  CP26000007: { kind: 'coupon', phone: '13900000000' },
  TS26000001: { kind: 'giftCard' },
  TS26000002: { kind: 'giftCard' },
  TS26000003: { kind: 'giftCard', isUsed: true },
  TS26000004: { kind: 'giftCard', days: [-60, -1] },
};

/** Codes printed on cards and vouchers. */
class ExchangeCodes {
  private all = new Map<string, PrintedCode>();
  private guesses = new WeakMap<Customer, number[]>();
  /** Result of the next photo: the code on it, or an error number. */
  private photo: string | number | undefined;

  constructor(private world: World) {
    for (const [no, printing] of Object.entries(firstCodes)) this.add(no, printing);
  }

  private now = () => this.world.clock.now();

  private add(no: string, { days = [0, 365], ...printing }: Printing): PrintedCode {
    const [startsAt, endsAt] = [this.now() + days[0] * day, this.now() + (days[1] + 1) * day];
    const code = { ...printing, no, startsAt, endsAt };
    this.all.set(no, code);
    return code;
  }

  print = (printing: Printing) =>
    this.add(`${marks[printing.kind]}${27_000_001 + this.all.size}`, printing);

  private guessesOf = (customer: Customer) =>
    (this.guesses.get(customer) ?? []).filter((at) => this.now() - at < hour);

  isLocked = (customer: Customer) => this.guessesOf(customer).length >= mostGuesses;

  /** Returns what a membership includes, or null for coupons. */
  exchange(customer: Customer, service: CodeKind, typed: unknown, say: Call['say']) {
    const { kind, no } = this.take(customer, service, typed);
    const { memberCards, coupons } = this.world;
    if (kind === 'member') {
      memberCards.give(customer, { orderNo: no, price: 0, paidType: 4 });
      return {
        name: say(membershipName),
        coupon: memberCards.gifts(say),
      } satisfies ExchangeResultRecord;
    }
    for (const gift of couponGifts) coupons.give(customer, gift);
    return null;
  }

  /** Printed gift cards are active at once. */
  exchangeCard(customer: Customer, cardNo: unknown, password: unknown) {
    const typed = password === cardPassword ? cardNo : 'TS00000000';
    const { no } = this.take(customer, 'giftCard', typed);
    return this.world.giftCards.add(customer, printedCard, cardAmount, { no, isActive: true });
  }

  private take(customer: Customer, service: CodeKind, typed: unknown): PrintedCode {
    const no = String(typed).trim().toUpperCase();
    const found = this.all.get(no);
    const isHere = (found?.kind === 'giftCard') === (service === 'giftCard');
    const code = isHere ? found : undefined;
    const unknown: Problem = printedForm.test(no) ? 'unknown' : 'mistyped';
    const obstacle = code ? this.obstacle(customer, code) : unknown;
    const problem = this.isLocked(customer) ? 'locked' : obstacle;
    if (!code && problem !== 'locked') {
      this.guesses.set(customer, [...this.guessesOf(customer), this.now()]);
    }
    if (!code || problem) {
      const cause = problems[problem ?? unknown];
      throw new Refusal(cause[service], cause.say);
    }
    code.isUsed = true;
    code.owner = customer;
    return code;
  }

  private obstacle(customer: Customer, code: PrintedCode): Problem | undefined {
    const { kind, campaign, phone, isUsed, startsAt, endsAt } = code;
    if (isUsed) return 'used';
    if (endsAt <= this.now()) return 'expired';
    if (startsAt > this.now()) return 'early';
    if (phone && phone !== customer.record.phone) return 'others';
    if (kind === 'member' && !this.world.memberships.mayBuy(customer)) return 'renewal';
    const hadOne = [...this.all.values()].some(
      (other) => !!campaign && other.campaign === campaign && other.owner === customer,
    );
    const isFull = kind === 'giftCard' && this.world.giftCards.isFull(customer);
    return hadOne || isFull ? 'limit' : undefined;
  }

  /** Sets the result of the next photo. */
  show(photo: string | number) {
    this.photo = photo;
  }

  /** The stand-in can't read pictures. It finds a code only if `show` has set one. */
  read(): Partial<Recognition> {
    const { photo = 10002 } = this;
    this.photo = undefined;
    return typeof photo === 'number' ? { code: photo } : { code: 0, result: { cardNo: photo } };
  }

  reset() {
    this.photo = undefined;
  }
}

declare module './world' {
  interface World {
    exchangeCodes: ExchangeCodes;
  }
}

export default { exchangeCodes: (world) => new ExchangeCodes(world) } satisfies Subjects;
