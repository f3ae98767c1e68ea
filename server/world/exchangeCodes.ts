import type { ExchangeResultRecord, Recognition } from '#/api/records/exchangeCode';
import texts from '../cdn/lang/exchange_code.json';
import { type Call, Refusal } from '../routes';
import { type Wording, words } from '../wording';
import type { CouponGift } from './coupons';
import type { Customer } from './customers';
import { printedCard } from './giftCards/cards';
import type { Subjects, World } from './world';

/** What a code is printed for, and the service that is asked to exchange it. */
type CodeKind = 'member' | 'coupon' | 'giftCard';

interface Printing {
  kind: CodeKind;
  /** From the first to the last day it can be exchanged, counted from today. */
  days?: [first: number, last: number];
  /** For nobody but the customer with this number. */
  phone?: string;
  /** Each customer gets one code of it. */
  campaign?: string;
  isUsed?: boolean;
}

interface PrintedCode extends Omit<Printing, 'days'> {
  no: string;
  startsAt: number;
  endsAt: number;
  /** Who has exchanged it. */
  owner?: Customer;
}

const memberAlready = words(
  '您已是Nebbix会员，到期前15天起可兑换续期',
  '您已是Nebbix會員，到期前15天起可兌換續期',
  "You're a Nebbix member already. You can redeem a code to renew in your last 15 days",
  'すでにNebbix会員です。期限の15日前から、更新のために引き換えできます',
);

/** Why a code isn't exchanged: what is said, and the number that each service has for it. */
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
/** Of every gift card, below a field to scratch free. */
export const cardPassword = 'TEA888';
/** Whoever guesses so often in an hour waits for the rest of it. */
const mostGuesses = 5;
const hour = 3_600_000;

const couponGifts: CouponGift[] = [
  { kind: 'pair', days: [0, 29] },
  { kind: 'fruitTea', days: [0, 29] },
];
/** In fen. */
const cardAmount = 10_000;
const membershipName = words('会员年卡', '會員年卡', 'for 12 months', '年間会員');

/** In everybody's hands from the start. */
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

/** Codes on cards and vouchers. Whoever exchanges one has at once what it was printed for. */
class ExchangeCodes {
  private all = new Map<string, PrintedCode>();
  private guesses = new WeakMap<Customer, number[]>();
  /** What the next photo holds: a code, or the number of what is wrong with the photo. */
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

  /** Answers what a membership brought; coupons speak for themselves. */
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

  /** A printed card can be paid with at once. */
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

  /** Says what the next photo holds. */
  show(photo: string | number) {
    this.photo = photo;
  }

  /** Pictures can't be read here: without being told, the server finds no code. */
  read(): Recognition {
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
