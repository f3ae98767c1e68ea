import { Refusal } from '../routes';
import { type Wording, words } from '../wording';
import type { Customer } from './customers';
import type { Spender } from './giftCards/cards';
import type { Subjects, World } from './world';

/** Amounts are whole hundredths of a yuan. */
interface Wallet {
  /**
   * What is left on the cards that pay; null: they never had one. Whoever sets it puts one card in the place of all.
   */
  gift: number | null;
  /** What the customer has put in; null: they never opened the account. */
  cash: number | null;
  password?: string;
  isFrozen?: boolean;
  /** In a row. */
  wrongPasswords: number;
  /** Too many of them lock the wallet until then. */
  lockedUntil: number;
  /** Proves for a while that a code from a text message was right. */
  ticket?: { text: string; until: number };
  /** Of `cash`, which they add up to, the newest first. The gift cards keep their own. */
  movements: Movement[];
}

/** Money that came or went. */
export interface Movement {
  kind: keyof typeof kinds;
  amount: number;
  at: number;
}

/** How customers read them. */
export const kinds = {
  recharge: words('充值', '增值', 'Top-up', 'チャージ'),
  bonus: words('充值赠送', '增值獎賞', 'Top-up bonus', 'チャージ特典'),
  cash: words('消费', '消費', 'Payment', 'お支払い'),
  cashBack: words('退款', '退款', 'Refund', '返金'),
} satisfies Record<string, Wording>;

const mostWrong = 5;
const minute = 60_000;
const lockedFor = 30 * minute;
const ticketFor = 10 * minute;

const wrongPassword = words(
  '支付密码错误，请重新输入',
  '付款密碼錯誤，請重新輸入',
  'Wrong password. Please try again',
  'パスワードが違います。もう一度入力してください',
);
const tooLittle = words(
  '余额不足',
  '餘額不足',
  'There is not enough money in your wallet',
  '残高が足りません',
);
const locked = words(
  '密码输错次数过多，钱包已锁定30分钟。重置支付密码后可立即使用',
  '密碼輸錯次數過多，錢包已鎖定30分鐘。重設付款密碼後即可使用',
  'Too many wrong passwords: your wallet is locked for 30 minutes. Reset the password to use it now',
  'パスワードを何度も間違えたため、ウォレットを30分間ロックしました。パスワードを再設定するとすぐに使えます',
);
const frozen = words(
  '钱包已冻结，请联系客服',
  '錢包已凍結，請聯絡客服',
  'Your wallet is on hold. Please contact us',
  'ウォレットは一時停止中です。お問い合わせください',
);

/** Gift cards, and money that customers keep with the chain. */
class Wallets {
  private all = new WeakMap<Customer, Wallet>();

  constructor(private world: World) {}

  private now = () => this.world.clock.now();

  of(customer: Customer): Wallet {
    const wallet = this.all.get(customer) ?? this.open(customer);
    this.all.set(customer, wallet);
    return wallet;
  }

  private open(customer: Customer): Wallet {
    const { giftCards } = this.world;
    return {
      get gift() {
        return giftCards.moneyOf(customer);
      },
      set gift(amount) {
        giftCards.setMoney(customer, amount);
      },
      cash: null,
      wrongPasswords: 0,
      lockedUntil: 0,
      movements: [],
    };
  }

  /** Its money can't be spent now. */
  isLocked(customer: Customer) {
    const { isFrozen, lockedUntil } = this.of(customer);
    return !!isFrozen || this.now() < lockedUntil;
  }

  /** What the customer could pay with the password; without one, nothing. */
  spendable(customer: Customer) {
    const { cash, password } = this.of(customer);
    return password && !this.isLocked(customer) ? (cash ?? 0) : 0;
  }

  private move(customer: Customer, kind: Movement['kind'], amount: number) {
    if (!amount) return;
    const wallet = this.of(customer);
    wallet.cash = (wallet.cash ?? 0) + amount;
    wallet.movements.unshift({ kind, amount, at: this.now() });
  }

  /** So much is there from now on, however it came or went. */
  setCash(customer: Customer, cash: number) {
    const change = cash - (this.of(customer).cash ?? 0);
    this.of(customer).cash ??= 0;
    this.move(customer, change > 0 ? 'recharge' : 'cash', change);
  }

  /** Takes as much as the gift cards have of an amount. */
  takeGift(customer: Customer, wanted: number, spender: Spender) {
    if (this.of(customer).isFrozen) return 0;
    return this.world.giftCards.spend(customer, wanted, spender);
  }

  /** All of it, or a refusal. */
  takeCash(customer: Customer, amount: number, password: string) {
    this.checkPassword(customer, password);
    if ((this.of(customer).cash ?? 0) < amount) throw new Refusal(500012, tooLittle);
    this.move(customer, 'cash', -amount);
  }

  /** What an order took returns to the cards that paid it, and to the wallet. */
  giveBack(customer: Customer, { gift = 0, cash = 0 }, spender: Spender) {
    this.world.giftCards.giveBack(gift, spender);
    this.move(customer, 'cashBack', cash);
  }

  recharge(customer: Customer, amount: number, bonus: number) {
    this.move(customer, 'recharge', amount);
    this.move(customer, 'bonus', bonus);
  }

  checkPassword(customer: Customer, password: string) {
    const wallet = this.of(customer);
    if (wallet.isFrozen) throw new Refusal(500014, frozen);
    if (this.isLocked(customer)) throw new Refusal(500013, locked);
    if (wallet.password && wallet.password === password) {
      wallet.wrongPasswords = 0;
      return;
    }
    wallet.wrongPasswords += 1;
    if (wallet.wrongPasswords < mostWrong) throw new Refusal(500011, wrongPassword);
    wallet.wrongPasswords = 0;
    wallet.lockedUntil = this.now() + lockedFor;
    throw new Refusal(500013, locked);
  }

  /** The first one opens the wallet, a new one unlocks it. */
  setPassword(customer: Customer, password: string) {
    const wallet = this.of(customer);
    Object.assign(wallet, { password, wrongPasswords: 0, lockedUntil: 0, ticket: undefined });
    wallet.cash ??= 0;
  }

  giveTicket(customer: Customer) {
    const text = crypto.randomUUID();
    this.of(customer).ticket = { text, until: this.now() + ticketFor };
    return text;
  }

  accepts(customer: Customer, text: string) {
    const { ticket } = this.of(customer);
    return ticket?.text === text && this.now() < ticket.until;
  }
}

declare module './world' {
  interface World {
    wallets: Wallets;
  }
}

export default { wallets: (world) => new Wallets(world) } satisfies Subjects;
