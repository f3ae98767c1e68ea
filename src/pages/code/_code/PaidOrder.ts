import { action, observable, observableRef, runInAction } from 'mobx';
import { checkChristmasReminder, checkOrderUp } from '#/api/order';
import { getIsOrderPay } from '#/api/payment';
import type { OrderRecord, OrderReward } from '#/api/records/order';
import { AppConfig } from '#/config/appConfig';
import { localStorageKeys } from '#/config/names';
import { getStorage, removeStorage } from '#/platform/storageUtil';
import { type MakeOrderInfo, makeOrderInfo } from '#/store/orders/makeOrderInfo';
import { stores } from '#/store/registry';
import type { CurrentOrders } from './CurrentOrders';

const { isShowReminder } = localStorageKeys;
const mostQuestions = 6;

/** Whether the order earned experience in the customer's membership, free or paid. */
const isWorthTelling = ({ is_star_member, vy_exp, star_exp }: OrderReward) =>
  is_star_member ? vy_exp !== 0 || star_exp !== 0 : vy_exp > 0;

interface Host {
  /** Finds an order in the lists. */
  find: (orderNo: string) => OrderRecord | undefined;
  isInView: () => boolean;
  rest: (ms: number) => Promise<void>;
  /** Called once the server knows of the payment. */
  onPaid: () => void;
}

/** Follow-up of an order that was just placed or paid: payment check, sticker and new levels. */
export class PaidOrder {
  /** Address of the seasonal sticker's picture; empty if the customer hasn't won one. */
  @observable accessor stickerImage = '';
  @observableRef accessor reward: OrderReward | undefined;
  private hasReminded = false;

  constructor(
    private readonly orders: CurrentOrders,
    private readonly host: Host,
  ) {}

  /** Runs once per order, as the record that the checkout has kept of it is deleted. */
  async follow() {
    const made = await makeOrderInfo.find();
    if (!made?.orderId) return;
    await makeOrderInfo.forget();
    const order = await this.awaitListed(made.orderNo);
    if (made.isPaySuccess && order?.status === 'WAIT_BUYER_PAY') {
      return this.awaitMoney(made.orderId);
    }
    await this.showSticker(made.orderId);
    if (made.isPaySuccess) await this.remind(made);
  }

  /** The server may list a new order a little later. */
  private async awaitListed(orderNo: string) {
    const { find, isInView, rest } = this.host;
    for (let tries = 1; !find(orderNo) && tries < mostQuestions && isInView(); tries += 1) {
      await rest(1000);
      await this.orders.list.refresh();
    }
    return find(orderNo);
  }

  /** The payment channel has reported success, but the server may learn of it later. */
  private async awaitMoney(orderId: string) {
    for (let question = 1; question <= mostQuestions && this.host.isInView(); question += 1) {
      const { code } = await getIsOrderPay(orderId);
      if (code === 0) return this.host.onPaid();
      await this.host.rest(1000);
    }
  }

  private async showSticker(orderId: string) {
    const { code, data } = await checkChristmasReminder(orderId);
    if (code !== 0) return;
    runInAction(() => {
      this.stickerImage = (data?.hit && data.stickerImage) || '';
    });
  }

  private async remind({ orderId, orderNo }: MakeOrderInfo) {
    if (this.hasReminded || AppConfig.isHKshop(stores.shoppingBagStore.shop.city_code)) return;
    if (!(await getStorage(isShowReminder))) return;
    const { code, data } = await checkOrderUp({ orderId, orderNo });
    await removeStorage(isShowReminder);
    if (code !== 0 || !data || !isWorthTelling(data)) return;
    this.hasReminded = true;
    runInAction(() => {
      this.reward = data;
    });
  }

  @action closeSticker() {
    this.stickerImage = '';
  }

  @action closeReward() {
    this.reward = undefined;
  }

  forget() {
    this.closeSticker();
    this.closeReward();
  }
}
