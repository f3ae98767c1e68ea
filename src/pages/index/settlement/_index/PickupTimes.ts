import { action, computed, observable, observableRef, runInAction } from 'mobx';
import { tell } from '#/adapter/feedback';
import { UiFeedback } from '#/adapter/uiFeedback';
import { getOrderPeriod } from '#/api/checkout';
import { asksForLogin } from '#/api/client';
import type { PickupDay, PickupQuery } from '#/api/records/checkout';
import type { OrderCoupon } from '#/api/records/coupon';
import { serverTime } from '#/api/serverTime';
import { logInAndGoOn } from '#/components/login/askLogin';
import { Answer } from '#/kit/Answer';
import { LangStore } from '#/lang/langStore';
import { listText } from '#/lang/phrases';
import { isCombo, type TeaBagItem } from '#/rules/bag/records';
import { couponsAtFee } from '#/rules/checkout/discounts';
import { type ChosenSlot, type ModeType, modeType } from '#/rules/checkout/records';
import { stockProblem } from '#/rules/checkout/stock';
import { isResting } from '#/rules/shop/resting';
import { getShopState, ShopState } from '#/rules/shop/shopState';
import { checkoutTexts } from '#/texts/checkout';
import { timeFormat } from '#/utils/timeUtils';
import type { Checkout } from './context';

interface OrderedDrinks {
  readonly items: readonly TeaBagItem[];
  readonly selectMode: ModeType;
  readonly deliveryFee: number;
  zolveaCoupons: OrderCoupon[];
}

const asSoonAsPossible: ChosenSlot = {
  date: '',
  timeValue: '',
  timeId: '',
  orderFlag: true,
  deliverFee: 0,
};

/** Milliseconds for which a response counts as new, so that it isn't renewed. */
export const justNow = 5000;

const dateOf = ({ appointmentDay }: PickupDay) => appointmentDay.slice(0, 10);

/** The available times for pickup or delivery, and the one that the customer chose. */
export class PickupTimes {
  readonly days = new Answer(getOrderPeriod);
  @observableRef accessor pickupTimePeriod = asSoonAsPossible;
  @observable accessor showPeriodModal = false;
  private askedAt = 0;

  constructor(
    private readonly checkout: Checkout,
    private readonly tea: OrderedDrinks,
  ) {}

  private get bags() {
    return this.checkout.stores.shoppingBagStore;
  }

  private get texts() {
    return LangStore.getLang(this.checkout.stores.user.lang, 'settlement');
  }

  get periodTimeInfo() {
    return this.days.data ?? [];
  }

  /** If only a later time is left, the choice also tells which products can't be booked. */
  @computed get isCanShowAppointBtn() {
    return (
      !this.checkout.isParty &&
      !!this.bags.shop.appointable &&
      this.tea.items.some(({ appointable }) => appointable || this.isLaterOnly)
    );
  }

  /** The shop makes nothing right now, so the customer has to choose a time. */
  get isLaterOnly() {
    return this.checkout.isAppoint || this.shopState === ShopState.SupportAppointment;
  }

  private get shopState() {
    return getShopState(this.bags.shop, this.tea.selectMode === modeType.STORE ? 0 : 1);
  }

  /** The shop begins with the drinks as soon as they are ordered. */
  get isMadeAtOnce() {
    const { timeValue } = this.pickupTimePeriod;
    return !timeValue && !this.isLaterOnly && !isResting(this.shopState);
  }

  /** Time slots by date. Days without any are left out, but for today while drinks are still made. */
  @computed get transformTime(): Record<string, ChosenSlot[]> {
    const slots = Object.fromEntries(
      this.periodTimeInfo
        .filter(({ timeDetailVos }) => timeDetailVos.length)
        .map((day) => {
          const date = dateOf(day);
          const ofDay = day.timeDetailVos.map(
            (slot, index): ChosenSlot => ({ ...slot, date, timeId: `t${date}${index}` }),
          );
          return [date, ofDay];
        }),
    );
    const [first] = this.periodTimeInfo;
    if (!first || this.isLaterOnly) return slots;
    // The server may leave out a day that has no times left.
    const phoneDay = timeFormat(serverTime(), 'YYYY-MM-DD');
    const isLeftOut = phoneDay < dateOf(first);
    const today = isLeftOut ? phoneDay : dateOf(first);
    const { [today]: later = [], ...others } = slots;
    return { [today]: [{ ...asSoonAsPossible, date: today }, ...later], ...others };
  }

  /** Null if the order can only be made at once. */
  @computed get query(): PickupQuery | null {
    if (!this.isCanShowAppointBtn) return null;
    return {
      shopId: Number(this.bags.shop.id ?? 0),
      takeType: this.tea.selectMode === modeType.STORE ? 1 : 2,
      comboMealBusniessTime: this.tea.items.filter(isCombo).map((combo) => ({
        limitDays: combo.limit_days,
        startTime: combo.start_time,
        endTime: combo.end_time,
        activityNo: combo.activityNo,
        comboNo: combo.comboMealNo,
      })),
    };
  }

  /** Reloads the times. Keeps the chosen slot only if it is passed and still offered. */
  @action async getOrderPeriodTime(kept = asSoonAsPossible) {
    const { query } = this;
    this.choose(query ? kept : asSoonAsPossible);
    this.days.forget();
    this.askedAt = serverTime();
    if (query && (await this.days.load(query))) this.keepOffered(kept);
  }

  /** Reloads the times while the old ones stay visible: some of them have passed by now. */
  async renew() {
    if (serverTime() - this.askedAt < justNow && !this.days.hasFailed) return;
    if (this.query && (await this.days.load(this.query))) this.keepOffered(this.pickupTimePeriod);
  }

  @action private keepOffered(kept: ChosenSlot) {
    if (!kept.timeValue) return;
    const slots = this.transformTime[kept.date] ?? [];
    const offered = slots.find(({ timeValue }) => timeValue === kept.timeValue);
    this.choose(offered?.orderFlag ? offered : asSoonAsPossible);
    if (!offered?.orderFlag) tell(checkoutTexts.timeGone);
  }

  onAppointmentClick = async () => {
    const { days, checkout } = this;
    const ask = () => this.getOrderPeriodTime(this.pickupTimePeriod);
    if (asksForLogin(days.obstacle?.code)) return logInAndGoOn(checkout.stores.user, ask);
    if (days.obstacle) await ask();
    if (!checkout.isInView()) return;
    if (days.reason && days.obstacle) return tell(days.reason);
    runInAction(() => {
      this.showPeriodModal = this.periodTimeInfo.length > 0;
    });
  };

  @action choose(slot: ChosenSlot = asSoonAsPossible) {
    this.pickupTimePeriod = slot;
    this.showPeriodModal = false;
  }

  /** Without a slot the choice was cancelled. */
  periodTimeHander = action((slot?: ChosenSlot) => {
    if (!slot) this.showPeriodModal = false;
    else if (!slot.timeValue || !this.checkHasNoAppointment(slot)) {
      const { deliveryFee, zolveaCoupons } = this.tea;
      this.choose(slot);
      this.tea.zolveaCoupons = couponsAtFee(zolveaCoupons, deliveryFee, this.tea.deliveryFee);
    }
  });

  /** Returns whether something can't be had on that day, and tells the customer what. */
  private checkHasNoAppointment({ date }: ChosenSlot) {
    const { texts } = this;
    const { items } = this.tea;
    const never = items.filter(({ appointable }) => !appointable).map(({ name }) => name);
    const day = this.periodTimeInfo.find((known) => dateOf(known) === date);
    const stock = new Map(day?.inventoryVos?.map(({ skuId, canOrder }) => [skuId, canOrder]));
    const problem = never.length
      ? { isUnsupported: true, names: never }
      : stockProblem(items, stock);
    if (!problem) return false;
    const { sett_tip_product_unappoint: unsupported, sett_tip_porduct_appoint_nostock: short } =
      texts;
    void UiFeedback.showModal({
      title: texts.common_tips,
      content: LangStore.template(problem.isUnsupported ? unsupported : short, {
        productStr: listText(problem.names),
      }),
      showCancel: false,
      confirmText: texts.common_i_know,
    });
    return true;
  }
}
