import { randomInt } from 'node:crypto';
import { Refusal } from '../routes';
import { words } from '../wording';
import type { Customer } from './customers';
import type { Subjects, World } from './world';

/** A code that a customer shows at a shop's till. */
interface PayCode {
  text: string;
  customer: Customer;
  /** Whether the code can pay. If not, it only identifies the member. */
  isPay: boolean;
  madeAt: number;
  trade?: { no: string; amount: number; isPaid: boolean };
}

/** What the till shows after a scan. */
type Scan =
  | 'paid'
  /** The customer must enter the wallet's password. */
  | 'password'
  /** The balance is too low. */
  | 'short'
  /** The code only identifies a member, who pays in another way. */
  | 'member'
  /** The code is unknown or has expired. */
  | 'unknown';

const second = 1000;
/** The app renews a member's code every 30 seconds. The rest is a reserve for slow phones. */
const memberCodeFor = 45 * second;
const payCodeFor = 300 * second;
/** Largest amount that is paid without the password, in hundredths of a yuan. */
const small = 3000;

/** The only shop whose till scans codes. */
const mainShop = 1;
const spenderOf = ({ no }: { no: string }) => ({ orderNo: no, shopId: mainShop });

const frozen = words(
  '账户已冻结，不能扫码付款',
  '帳戶已凍結，無法掃碼付款',
  'Your account is frozen, so you can’t pay by code',
  'アカウントが凍結中のため、コード払いをご利用いただけません',
);
const over = words(
  '付款码已失效，请店员重新扫码',
  '付款碼已失效，請店員重新掃碼',
  'This code is over. Please have the new one scanned',
  'このコードは無効です。新しいコードをスキャンしてもらってください',
);

/** Codes with which customers pay and identify themselves at the shops' tills. */
class PayCodes {
  /** Only the newest code of each customer is valid. */
  private newest = new Map<Customer, PayCode>();

  constructor(private world: World) {}

  private find = (text: string) => [...this.newest.values()].find((code) => code.text === text);

  private isGood({ isPay, madeAt }: PayCode) {
    return this.world.clock.now() - madeAt < (isPay ? payCodeFor : memberCodeFor);
  }

  issue(customer: Customer, isPay: boolean): string {
    if (isPay && this.world.wallets.of(customer).isFrozen) throw new Refusal(500014, frozen);
    const digits = Array.from({ length: 16 }, () => randomInt(10)).join('');
    const text = `${isPay ? 28 : 66}${digits}`;
    // Deleting first moves the customer to the end of the map, which `shownBy` relies on.
    this.newest.delete(customer);
    this.newest.set(customer, { text, customer, isPay, madeAt: this.world.clock.now() });
    return text;
  }

  /** The customer's newest code; without a customer, the last code that was issued. */
  shownBy = (customer?: Customer) =>
    (customer ? this.newest.get(customer) : [...this.newest.values()].at(-1))?.text;

  /** Scans a code at the till. `amount` is in hundredths of a yuan. */
  scan(text: string | undefined, amount: number): Scan {
    const code = text === undefined ? undefined : this.find(text);
    if (!code || code.trade?.isPaid || !this.isGood(code)) return 'unknown';
    if (!code.isPay) {
      this.reward(code.customer, amount);
      return 'member';
    }
    const { gift, cash, password, isFrozen } = this.world.wallets.of(code.customer);
    const money = isFrozen ? 0 : (gift ?? 0);
    if (money + (password ? (cash ?? 0) : 0) < amount) return 'short';
    code.trade = { no: `T${this.world.clock.now()}`, amount, isPaid: false };
    if (password && (amount > small || amount > money)) return 'password';
    this.world.wallets.takeGift(code.customer, amount, spenderOf(code.trade));
    code.trade.isPaid = true;
    this.reward(code.customer, amount);
    return 'paid';
  }

  private reward(customer: Customer, payment: number) {
    this.world.levels.reward(customer, { orderNo: '', payment, shopId: mainShop });
  }

  /** State of the payment with a code, if the code belongs to the customer. */
  tradeOf(customer: Customer, text: string) {
    const code = this.find(text);
    return code?.customer === customer ? code.trade : undefined;
  }

  confirm(customer: Customer, text: string, password: string) {
    const trade = this.tradeOf(customer, text);
    if (!trade) throw new Refusal(500010, over);
    if (trade.isPaid) return;
    const { wallets } = this.world;
    const fromCash = Math.max(0, trade.amount - (wallets.of(customer).gift ?? 0));
    wallets.takeCash(customer, fromCash, password);
    wallets.takeGift(customer, trade.amount - fromCash, spenderOf(trade));
    trade.isPaid = true;
    this.reward(customer, trade.amount);
  }
}

declare module './world' {
  interface World {
    payCodes: PayCodes;
  }
}

export default { payCodes: (world) => new PayCodes(world) } satisfies Subjects;
