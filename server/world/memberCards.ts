import type { NebbixCardOffer, NebbixOrderStatus } from '#/api/records/membership';
import type { PrepayEntry } from '#/api/records/payment';
import { type Call, Refusal } from '../routes';
import { words } from '../wording';
import type { Customer } from './customers';
import { starNames } from './levels';
import { openingGifts } from './memberGifts';
import type { Purchase as Receipt } from './memberships';
import type { Subjects, World } from './world';

/** In yuan. */
const price = 179;
const skuId = 2201;
const shopId = 1;
const yuan = 1;

interface Purchase {
  no: string;
  customer: Customer;
  paidAt?: number;
}

/** Duration of the membership, which the app shows after "Nebbix会员". */
const term = words('年卡', '年卡', 'for 12 months', '（12か月）');

const refusals = {
  changed: words(
    '会员卡信息已更新，请重新进入页面',
    '會員卡資料已更新，請重新進入頁面',
    'This offer has changed. Please open the page again',
    '内容が変更されました。ページを開き直してください',
  ),
  limit: words(
    '会员有效期内暂时不能续费',
    '會員有效期內暫時未能續費',
    "You can't renew yet",
    'まだ更新できません',
  ),
};

/** Sells the paid membership, as a card for twelve months. */
class MemberCards {
  private all: Purchase[] = [];

  constructor(private world: World) {
    world.payments.onPaid((no) => this.receive(no));
  }

  offer(customer: Customer, { say, cdn }: { say: Call['say']; cdn: string }): NebbixCardOffer {
    const { star_level, expire_time } = customer.record;
    const level = Math.max(1, star_level);
    return {
      id: 1,
      shopId,
      skuId,
      name: say(term),
      cardImage: `${cdn}/img/scene/member-card-${level}.png`,
      saleAmount: price,
      price,
      starLevel: starNames[star_level - 1] ?? '',
      nextStarLevel: starNames[level] ?? '',
      currentStarLevelId: star_level,
      isRenew: this.world.memberships.mayBuy(customer),
      isStar: star_level > 0,
      expireTime: expire_time,
      coupons: this.gifts(say),
    };
  }

  /** Coupons that come with a card. */
  gifts = (say: Call['say']) =>
    openingGifts.map(([gift, amount]) => ({
      name: this.world.coupons.preview(gift, say).name,
      amount,
    }));

  order(customer: Customer, fee: unknown): Purchase {
    if (Number(fee) !== price) throw new Refusal(2003, refusals.changed);
    if (!this.world.memberships.mayBuy(customer)) throw new Refusal(2004, refusals.limit);
    const purchase = { no: `M${this.world.clock.today()}${800_001 + this.all.length}`, customer };
    this.all.push(purchase);
    return purchase;
  }

  find = (customer: Customer, no: string) =>
    this.all.find((one) => one.customer === customer && one.no === no);

  /** Starts a payment in the app; undefined if the number isn't that of a membership purchase. */
  prepay(customer: Customer, no: string, tradeType = 'APP'): PrepayEntry[] | undefined {
    const purchase = this.find(customer, no);
    if (!purchase) return undefined;
    if (purchase.paidAt) return [{ payType: 'APP', amount: 0, zeroPay: true }];
    const { payments } = this.world;
    // Payments that were started earlier can no longer be completed.
    payments.close(no);
    const payType = tradeType === 'ALIPAY' ? 'ALIPAY' : 'APP';
    return [payments.open({ orderNo: no, amount: price, currency: yuan, payType })];
  }

  statusOf(customer: Customer, no: string): NebbixOrderStatus {
    const purchase = this.find(customer, no);
    if (!purchase?.paidAt) return { status: false };
    return {
      status: true,
      monthlyWelfareDay: this.world.memberships.giftDay(customer),
      expireTime: customer.record.expire_time,
    };
  }

  private receive(no: string) {
    const purchase = this.all.find((one) => one.no === no);
    if (!purchase || purchase.paidAt) return;
    purchase.paidAt = this.world.clock.now();
    this.give(purchase.customer, { orderNo: no, price: price * 100, paidType: 1 });
  }

  /** Starts the membership, whether it was bought or came with a code. */
  give(customer: Customer, how: Pick<Receipt, 'orderNo' | 'price' | 'paidType'>) {
    const { memberships, coupons } = this.world;
    memberships.buy(customer, how);
    coupons.giveAll(customer, openingGifts);
  }
}

declare module './world' {
  interface World {
    memberCards: MemberCards;
  }
}

export default { memberCards: (world) => new MemberCards(world) } satisfies Subjects;
