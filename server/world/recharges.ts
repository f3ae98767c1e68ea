import type { PrepayEntry } from '#/api/records/payment';
import type { RechargeCard, RechargeOrder } from '#/api/records/walletService';
import { Refusal } from '../routes';
import { words } from '../wording';
import type { Customer } from './customers';
import type { Subjects, World } from './world';

/** Amounts for sale, in hundredths of a yuan. Pictures are named after the amount. */
const cards = [
  { skuId: 9801, chargeAmount: 5000, discountAmount: 0 },
  { skuId: 9802, chargeAmount: 10_000, discountAmount: 500 },
  { skuId: 9803, chargeAmount: 20_000, discountAmount: 1500 },
  { skuId: 9804, chargeAmount: 50_000, discountAmount: 5000 },
];
type Card = (typeof cards)[number];

interface Recharge {
  no: string;
  customer: Customer;
  card: Card;
  paidAt?: number;
}

/** Highest balance of a wallet, in hundredths of a yuan. */
const mostMoney = 500_000;
const yuan = 1;

const refusals = {
  gone: words(
    '充值金额已更新，请重新选择',
    '增值金額已更新，請重新選擇',
    'This amount has changed. Please choose again',
    'チャージ金額が変更されました。もう一度お選びください',
  ),
  locked: words(
    '钱包暂时无法充值',
    '錢包暫時未能增值',
    "You can't top up right now",
    '現在チャージできません',
  ),
  limit: words(
    '充值后余额将超过5000元',
    '增值後餘額將超過5000元',
    'Your balance would go above ¥5,000',
    '残高が5,000元を超えます',
  ),
};

/** Customers' payments into their wallets. */
class Recharges {
  private all: Recharge[] = [];
  /**
   * Selects which of the app's two ways of paying applies. In the old one, the response to the
   * order already contains the payment data.
   */
  isNewService = true;

  constructor(private world: World) {
    world.payments.onPaid((no) => this.receive(no));
  }

  reset() {
    this.isNewService = true;
  }

  cards = (origin: string): RechargeCard[] =>
    cards.map((card) => ({ ...card, imgUrl: this.picture(card, origin) }));

  private picture = ({ chargeAmount }: Card, origin: string) =>
    `${origin}/weapp/images/member/storage-value/card-${chargeAmount / 100}.png`;

  /** Pictures of the amounts that the customer has bought, each once, latest last. */
  bought(customer: Customer, origin: string) {
    const paid = this.all.filter((recharge) => recharge.customer === customer && recharge.paidAt);
    const latestFirst = new Set(paid.toReversed().map(({ card }) => card));
    return [...latestFirst].reverse().map((card) => ({ imgUrl: this.picture(card, origin) }));
  }

  order(customer: Customer, { products: [wanted], total_fee }: RechargeOrder): Recharge {
    const { wallets, clock } = this.world;
    const card = cards.find(({ skuId }) => skuId === wanted?.sku_id);
    if (!card || card.chargeAmount !== Math.round(total_fee * 100))
      throw new Refusal(2003, refusals.gone);
    if (wallets.isLocked(customer)) throw new Refusal(5006, refusals.locked);
    const balance = wallets.of(customer).cash ?? 0;
    if (balance + card.chargeAmount + card.discountAmount > mostMoney)
      throw new Refusal(5007, refusals.limit);

    const recharge = { no: `R${clock.today()}${700_001 + this.all.length}`, customer, card };
    this.all.push(recharge);
    return recharge;
  }

  private openPayment({ no, card }: Recharge): PrepayEntry {
    const { payments } = this.world;
    // Payments that were started earlier can no longer be completed.
    payments.close(no);
    const amount = card.chargeAmount / 100;
    return payments.open({ orderNo: no, amount, currency: yuan, payType: 'APP' });
  }

  /** Starts a payment in the app; undefined if the number isn't that of a recharge. */
  prepay(customer: Customer, no: string): PrepayEntry[] | undefined {
    const recharge = this.all.find((one) => one.customer === customer && one.no === no);
    if (!recharge) return undefined;
    if (recharge.paidAt) return [{ payType: 'APP', amount: 0, zeroPay: true }];
    return [this.openPayment(recharge)];
  }

  /** Starts a payment, as JSON for a mini program of the messenger. */
  prepayText(recharge: Recharge) {
    const { preCreateData } = this.openPayment(recharge) as PrepayEntry & { payType: 'APP' };
    return JSON.stringify({
      timeStamp: preCreateData?.timeStamp,
      nonceStr: preCreateData?.nonceStr,
      package: `prepay_id=${preCreateData?.prepayId}`,
      signType: 'RSA',
      paySign: preCreateData?.sign,
    });
  }

  private receive(no: string) {
    const recharge = this.all.find((one) => one.no === no);
    if (!recharge || recharge.paidAt) return;
    recharge.paidAt = this.world.clock.now();
    const { chargeAmount, discountAmount } = recharge.card;
    this.world.wallets.recharge(recharge.customer, chargeAmount, discountAmount);
  }
}

declare module './world' {
  interface World {
    recharges: Recharges;
  }
}

export default { recharges: (world) => new Recharges(world) } satisfies Subjects;
