import { Refusal } from '../routes';
import { type Wording, words } from '../wording';
import type { Customer } from './customers';
import type { Spender } from './giftCards/cards';
import type { Subjects, World } from './world';

/** A customer's money with the chain. Amounts are in hundredths of a yuan. */
interface Wallet {
  /**
   * Balance of the active gift cards; null if the customer never had one. Setting it replaces all
   * of them with one card.
   */
  gift: number | null;
  /** Money that the customer has paid in; null if the wallet was never opened. */
  cash: number | null;
  password?: string;
  isFrozen?: boolean;
  /** Wrong passwords in a row. */
  wrongPasswords: number;
  /** Until then the wallet is locked after too many wrong passwords. */
  lockedUntil: number;
  /** Proof, valid for a while, that the customer entered the right code from a text message. */
  ticket?: { text: string; until: number };
  /** Movements of `cash`, newest first; they add up to it. Gift cards keep their own. */
  movements: Movement[];
}

export interface Movement {
  kind: keyof typeof kinds;
  amount: number;
  at: number;
}

/** Names of the movements, as customers read them. */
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

  /** Whether the money can't be spent at present. */
  isLocked(customer: Customer) {
    const { isFrozen, lockedUntil } = this.of(customer);
    return !!isFrozen || this.now() < lockedUntil;
  }

  /** Amount that the customer can pay with the password; 0 if there is no password. */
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

  /** Sets the balance and records the difference as a movement. */
  setCash(customer: Customer, cash: number) {
    const change = cash - (this.of(customer).cash ?? 0);
    this.of(customer).cash ??= 0;
    this.move(customer, change > 0 ? 'recharge' : 'cash', change);
  }

  /** Pays as much of an amount as the gift cards can, and returns that part. */
  takeGift(customer: Customer, wanted: number, spender: Spender) {
    if (this.of(customer).isFrozen) return 0;
    return this.world.giftCards.spend(customer, wanted, spender);
  }

  /** Pays the whole amount, or throws. */
  takeCash(customer: Customer, amount: number, password: string) {
    this.checkPassword(customer, password);
    if ((this.of(customer).cash ?? 0) < amount) throw new Refusal(500012, tooLittle);
    this.move(customer, 'cash', -amount);
  }

  /** Returns an order's money to the gift cards that paid it, and to the wallet. */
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

  /** The first password opens the wallet. A new one also unlocks it. */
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
