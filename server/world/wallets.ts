import { Refusal } from '../routes';
import { words } from '../wording';
import type { Customer } from './customers';
import type { Subjects } from './world';

/** Amounts are whole hundredths of a yuan. */
export interface Wallet {
  /** What is left on the gift cards; null: they never had one. */
  gift: number | null;
  /** What the customer has put in; null: they never opened the account. */
  cash: number | null;
  password?: string;
  isFrozen?: boolean;
  wrongPasswords: number;
}

const mostWrong = 5;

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
  '密码输错次数过多，钱包已锁定',
  '密碼輸錯次數過多，錢包已鎖定',
  'Too many wrong passwords: your wallet is locked',
  'パスワードを何度も間違えたため、ウォレットがロックされました',
);

/** Gift cards, and money that customers keep with the chain. */
export class Wallets {
  private all = new WeakMap<Customer, Wallet>();

  of(customer: Customer): Wallet {
    const wallet = this.all.get(customer) ?? { gift: null, cash: null, wrongPasswords: 0 };
    this.all.set(customer, wallet);
    return wallet;
  }

  /** Takes as much as the gift cards have of an amount. */
  takeGift(customer: Customer, wanted: number) {
    const wallet = this.of(customer);
    const taken = wallet.isFrozen ? 0 : Math.min(wallet.gift ?? 0, wanted);
    if (taken) wallet.gift = (wallet.gift ?? 0) - taken;
    return taken;
  }

  /** All of it, or a refusal. */
  takeCash(customer: Customer, amount: number, password: string) {
    const wallet = this.of(customer);
    if (wallet.wrongPasswords >= mostWrong) throw new Refusal(500013, locked);
    if (!wallet.password || wallet.password !== password) {
      wallet.wrongPasswords += 1;
      throw new Refusal(500011, wrongPassword);
    }
    wallet.wrongPasswords = 0;
    if ((wallet.cash ?? 0) < amount) throw new Refusal(500012, tooLittle);
    wallet.cash = (wallet.cash ?? 0) - amount;
  }

  giveBack(customer: Customer, { gift = 0, cash = 0 }) {
    const wallet = this.of(customer);
    if (gift) wallet.gift = (wallet.gift ?? 0) + gift;
    if (cash) wallet.cash = (wallet.cash ?? 0) + cash;
  }
}

declare module './world' {
  interface World {
    wallets: Wallets;
  }
}

export default { wallets: () => new Wallets() } satisfies Subjects;
