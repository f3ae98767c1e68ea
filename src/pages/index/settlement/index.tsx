import { action, computed, observable, reaction, runInAction, when } from 'mobx';
import { ScrollView, View } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { LocationAdapter } from '#/adapter/location';
import { Navigator } from '#/adapter/navigate';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { UiFeedback } from '#/adapter/uiFeedback';
import type { OrderCoupon } from '#/api/records/coupon';
import { serverTime } from '#/api/serverTime';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { measureShop } from '#/components/shop/measureShop';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { leavePage } from '#/framework/stack';
import { createStyles } from '#/framework/units';
import { FailedPage } from '#/kit/FailedPage';
import { LangStore } from '#/lang/langStore';
import { handOver } from '#/pages/coupon/order_coupon/_index/handed';
import { Page } from '#/pages/Page';
import { isAsking } from '#/platform/overlay';
import { modeType } from '#/rules/checkout/records';
import { isSamePlace } from '#/rules/shop/position';
import { holdAgainstMenu } from '#/store/bag/presentMenu';
import { menuTexts } from '#/texts/menu';
import { soon } from '#/utils/asyncUtil';
import { type Begun, begunAt, keepBegun } from './_index/begun';
import { CheckoutPayment } from './_index/CheckoutPayment';
import { CupSticker } from './_index/CupSticker';
import type { Checkout } from './_index/context';
import { followAddressBook } from './_index/followAddressBook';
import { MallSection } from './_index/MallSection';
import { MallShare } from './_index/MallShare';
import { OrderNumber } from './_index/OrderNumber';
import { PaidWith } from './_index/PaidWith';
import { PayGoods } from './_index/PayGoods';
import { PayMeans } from './_index/PayMeans';
import { Questions } from './_index/Questions';
import { SeckillShare } from './_index/SeckillShare';
import { SettTips } from './_index/SettTips';
import { Skeleton } from './_index/Skeleton';
import { TeaSection } from './_index/TeaSection';
import { TeaShare } from './_index/TeaShare';

/** Milliseconds that the shop's name is shown when the checkout opens. */
const shopShown = 3500;
/** Hides the shop's name at the first touch, so that it doesn't cover the title of the next page. */
const hideToast = () => {
  UiFeedback.hideToast();
  return false;
};

/** Milliseconds to wait for rows that depend on a response before showing the page. */
const rowsPatience = 800;
/** Milliseconds in which whatever emptied the bag may leave the page by itself. */
const leaving = 100;

/** Milliseconds between updates of the estimated time. */
const estimateLifetime = 5 * 60_000;

/** Milliseconds between checks of the chosen coupons. */
const couponLifetime = 60 * 60_000;

/** Milliseconds between price checks, so that two windows can't trigger each other forever. */
const checkRest = 3000;

/** Turns the customer's selection into one order and one payment. */
export default class SettlementPage extends Page<RouteParams['/pages/index/settlement/index']> {
  static override settings = { disableScroll: true };

  @observable private accessor isRestored = false;
  /** The rows are complete, so that none moves away under the finger. */
  @observable private accessor isArranged = false;
  /** The prices of the drinks couldn't be loaded. */
  @observable private accessor hasFailed = false;

  private readonly isSeckill = this.params.isSeckill === 'true';
  private readonly checkout: Checkout = {
    stores: this,
    isParty: this.params.isParty === '1',
    isAppoint: this.params.isAppoint === '1',
    seckillNo: this.isSeckill ? (this.params.activityNo ?? '') : undefined,
    isInView: () => this.isInView,
    awaits: (name, wanted) => this.awaits(name, wanted),
    cancelUnpaid: () => this.payment.order.cancelUnpaid(),
    takesOver: () => this.payment.order.takeOver(),
    choosesAnew: () => void this.payment.order.forgetFreed(),
    renewPrices: () => {
      this.isChecking = true;
      this.shoppingBagStore.distrustBags();
      return this.load();
    },
    comingIntoView: () => this.until(() => this.isInView),
    tapEnded: () => this.until(() => this.isInView && !this.payment.isUnderWay),
    rest: (ms) => new Promise((resolve) => this.after(ms, resolve)),
  };
  readonly tea = new TeaShare(this.checkout);
  readonly mall = new (this.isSeckill ? SeckillShare : MallShare)(this.checkout);
  readonly means = new PayMeans(this.checkout, this.tea, this.mall);
  readonly sticker = new CupSticker(this.checkout);
  readonly payment = new CheckoutPayment({
    checkout: this.checkout,
    tea: this.tea,
    mall: this.mall,
    means: this.means,
    sticker: this.sticker,
  });

  /** Never resolves if the page has been closed. */
  private readonly until = (isSo: () => boolean) =>
    new Promise<void>((resolve) => this.listen({ remove: when(isSo, resolve) }));

  override componentDidMount() {
    const { tea, mall } = this;
    this.setTitle(() => this.texts('settlement').sett_page_title);
    this.remember();
    this.takes(eventNames.takeawayAddress, ({ malladdress, ...address }) =>
      malladdress ? mall.takeAddress(address) : tea.takeAddress(address),
    );
    this.takes(eventNames.zolveaRemark, tea.onRemark);
    this.takes(eventNames.selectOrderCoupon, this.takeCoupons);
    this.listen(
      AppEvents.getInstance().events.on(eventNames.refreshCash, () => this.means.getZolveaWallet()),
    );
    this.onCustomerChange(() => Navigator.tab(routes.menu));
    this.listen({ remove: reaction(() => this.isReady, this.onReady) });
    this.listen({ remove: reaction(() => this.payment.isUnderWay, this.onPaymentChange) });
    this.every(estimateLifetime, () => this.renew());
    this.renewAtMidnight();
    this.onReconnect(() => this.renew());
    // The server tells only members their balance, their coupons and the queue.
    const onLogin = (isMember: boolean) => {
      if (!isMember || !this.hasOpened) return;
      this.tea.checkCoupons();
      this.renew();
    };
    this.listen({ remove: reaction(() => this.user.isMember, onLogin) });
    void this.load();
  }

  /** Restores the customer's choices after a reload, and stores them from now on. */
  @action private remember() {
    const { tea, mall } = this;
    const { key: page } = this.frame;
    const begun = begunAt(page);
    if (begun) {
      // Delivery is restored by the bag's address.
      if (begun.mode === modeType.SELFOUT) tea.onSelectMode(begun.mode);
      tea.onRemark(begun.remark);
      mall.onRemark(begun.mallRemark);
      tea.times.choose(begun.slot);
      tea.zolveaCoupons = begun.coupons.tea;
      mall.chosenCoupons = begun.coupons.mall;
      this.couponsFor = begun.couponsFor;
    }
    const keeping = reaction(
      () => ({
        page,
        mode: tea.mode,
        remark: tea.zolveaRemark,
        mallRemark: mall.shoppingMallRemark,
        slot: tea.times.pickupTimePeriod,
        coupons: { tea: tea.zolveaCoupons, mall: mall.chosenCoupons },
        couponsFor: this.couponsFor,
      }),
      keepBegun,
    );
    this.listen({ remove: keeping });
  }

  override componentDidShow() {
    this.tea.componentDidShow();
    this.mall.componentDidShow();
    void this.sticker.updateCupStickerButton();
    this.renew();
  }

  /** A payment has put off the reload, so that nothing changes while the customer pays. */
  private isRenewalDue = false;

  private onPaymentChange = (isUnderWay: boolean) => {
    // The server has judged the coupons together with the order, which may hold them by now.
    if (!isUnderWay) this.couponsCheckedAt = Date.now();
    if (!isUnderWay && this.isRenewalDue && this.isInView) this.renew();
  };

  /** Reloads what may have changed with time, after a lost connection, or in another window. */
  private renew() {
    const { tea, mall, means } = this;
    if (this.hasFailed) return void this.load();
    void means.getCards();
    if (!this.hasOpened) return;
    this.isRenewalDue = this.payment.isUnderWay;
    if (this.isRenewalDue) return;
    void this.followCustomer();
    tea.renew();
    means.renew();
    mall.renew();
    if (Date.now() - this.couponsCheckedAt >= couponLifetime) this.checkCoupons();
    void followAddressBook(this.checkout, tea, mall);
  }

  private couponsCheckedAt = Date.now();

  /** Chosen coupons may have run out since they were offered. A tap on "pay" waits for the answers. */
  private checkCoupons() {
    const { tea, mall } = this;
    this.couponsCheckedAt = Date.now();
    tea.checkCoupons();
    if (mall.chosenCoupons.length) void mall.price();
  }

  /** Whoever has travelled since the checkout opened sees how far away the shop is now. */
  private async followCustomer() {
    const isAwaited = this.awaits('position');
    const fix = await LocationAdapter.getAllowedLocation();
    if (!fix || !isAwaited() || isSamePlace(this.user.userLocation, fix)) return;
    const { longitude, latitude } = fix;
    if (await measureShop(this, fix)) this.user.setUserLocation({ longitude, latitude });
  }

  /** The pickup times of "today" change at midnight. */
  private renewAtMidnight() {
    const now = serverTime();
    this.after(new Date(now).setHours(24, 0, 1, 0) - now, () => {
      if (this.isInView) this.renew();
      this.renewAtMidnight();
    });
  }

  override componentWillUnmount() {
    // Clearing the direct purchase must not look as if its goods were sold out.
    this.tea.freezeItems(true);
    this.mall.freezeItems(true);
    this.shoppingBagStore.setMallFusionImmediatelyBuyBagList([]);
    handOver(null);
    GetRoutePassParamSingleton().lastRemarks = '';
    void this.sticker.putAway();
  }

  /** The stored bags have been read, and the prices of the drinks are up to date. */
  @computed private get isReady() {
    return this.isRestored && this.tea.isPriced;
  }

  private isLeaving = false;
  private checkedAt = Number.NEGATIVE_INFINITY;
  private checkedShop: number | undefined;
  private isChecking = false;

  /** Checks the drinks against the menu, unless that was done before the checkout opened. */
  private load = async () => {
    const { shoppingBagStore: bags, tea, checkout } = this;
    // After a reload the page of the group order has to load it first.
    if (checkout.isParty && !this.user.partyOrder) return leavePage();
    const isAwaited = this.awaits('amounts');
    this.setFailed(false);
    this.checkedShop = bags.shop.id;
    await bags.restored;
    this.isChecking = !tea.isPriced;
    if (this.isChecking) {
      // A new browser window has no shop yet.
      if (!bags.shop.id) return Navigator.tab(routes.menu);
      const { isParty } = checkout;
      const gone = await holdAgainstMenu(this, isParty, { isShared: isParty });
      if (!isAwaited()) return;
      this.isChecking = false;
      // The check has told the customer which drinks are gone, and leads to the menu.
      this.isLeaving = gone.length > 0 && !checkout.isParty;
      this.checkedAt = Date.now();
    }
    runInAction(() => {
      this.isRestored = true;
    });
    this.setFailed(!tea.isPriced);
  };

  @action private setFailed(hasFailed: boolean) {
    this.hasFailed = hasFailed;
  }

  /** A window in another shop has taken over the bag. A tap on "retry" takes it back. */
  private get isTaken() {
    const { shop } = this.shoppingBagStore;
    const { isTotalKnown } = this.shoppingBagStore.bagOf(this.checkout.isParty);
    return shop.id === this.checkedShop && !isTotalKnown;
  }

  private onReady = (isReady: boolean) => {
    if (isReady) {
      this.setFailed(false);
      this.open();
      return;
    }
    // The amounts also count as outdated while this page checks them.
    if (this.isChecking) return;
    if (this.isTaken || Date.now() - this.checkedAt < checkRest) this.setFailed(true);
    else void this.load();
  };

  @action private arrange = () => {
    this.isArranged = true;
  };

  private hasOpened = false;

  private open() {
    const { tea, mall, means, checkout } = this;
    if (this.hasOpened) return;
    this.hasOpened = true;
    if (tea.items.length) {
      const { sett_tip_affirm_store } = this.texts('settlement');
      const { name } = this.shoppingBagStore.shop;
      void UiFeedback.showToast({
        title: LangStore.template(sett_tip_affirm_store, { name }),
        duration: shopShown,
        isHigh: true,
      });
    }
    for (const stop of tea.open()) this.listen({ remove: stop });
    this.listen({ remove: mall.open() });
    const rows: Promise<unknown>[] = [means.getZolveaWallet()];
    if (!mall.items.length && !checkout.isParty) rows.push(this.sticker.getCupSticker());
    void soon<unknown>(Promise.all(rows), undefined, rowsPatience).then(this.arrange);
    void this.payment.checkEarlierOrders();
    // The items may disappear, for example because they were ordered in another window.
    const stop = reaction(
      () => !tea.items.length && !mall.items.length,
      // Goods beyond the purchase limit have a list of their own.
      (isEmpty) => isEmpty && !mall.limits.limitList.length && this.tellGone(),
      { fireImmediately: true },
    );
    this.listen({ remove: stop });
  }

  private async tellGone() {
    if (this.isLeaving) return;
    // The answer to an open question may fill the checkout again, or leave it.
    do await this.checkout.rest(leaving);
    while (isAsking());
    await this.checkout.comingIntoView();
    if (this.tea.items.length || this.mall.items.length) return;
    if (await this.payment.outcome.followOrdered()) return;
    const texts = this.texts('settlement');
    void UiFeedback.showModal({
      content: texts.index_product_expired,
      showCancel: false,
      confirmText: texts.common_ensure,
      onConfirmPress: () => Navigator.tab(routes.menu),
    });
  }

  /** Reopens the checkout after a guest's login, because members have other coupons and prices. */
  private pay = () => {
    if (this.user.customerId || this.user.isMember) return this.payment.onClickPayment();
    const loginCallBack = () => Navigator.redirect(url(routes.settlement, this.params));
    // The server may already know a phone number of a guest who hasn't finished their login.
    return this.user.checkLoginPipeline({ loginCallBack, isCheckApi: !this.user.loginStatus });
  };

  // Coupons

  @observable private accessor couponsFor: Begun['couponsFor'] = 'tea';

  private async chooseCoupons(couponsFor: Begun['couponsFor']) {
    // The keyboard also reaches what lies below a loading sign.
    if (this.payment.isUnderWay) return;
    await this.payment.order.freeCoupons();
    if (!this.isInView) return;
    const share = this[couponsFor];
    handOver(share.couponQuery, share.chosenCoupons, share.orderPrices);
    runInAction(() => {
      this.couponsFor = couponsFor;
    });
    Navigator.to(routes.couponOrder);
  }

  private takeCoupons = (coupons: OrderCoupon[]) => {
    this.checkout.choosesAnew();
    this[this.couponsFor].takeCoupons(coupons);
  };

  render() {
    if (this.hasFailed && !this.isReady) {
      return <FailedPage reason={menuTexts.pricesUnknown} retry={this.load} />;
    }
    const { tea, mall, means, payment, sticker, isSeckill } = this;
    const { isParty } = this.checkout;
    const texts = this.texts('settlement');
    const hasTea = tea.items.length > 0;
    const hasMallGoods = mall.items.length > 0;
    const questions = (
      <Questions tea={tea} mall={mall} means={means} questions={payment.questions} />
    );
    if (!this.isReady || !this.isArranged || (!hasTea && !hasMallGoods)) {
      return (
        <>
          <Skeleton retry={this.isReady ? undefined : this.load} />
          {questions}
        </>
      );
    }
    const isMixed = hasTea && hasMallGoods;
    const way =
      tea.selectMode === modeType.STORE ? 'sett_patch_store_self' : 'sett_patch_out_delivery';
    const tips = (
      <SettTips selectMode={tea.selectMode} zolveaGoods={hasTea} mallGoods={hasMallGoods} />
    );
    return (
      <LoginWrapper>
        <View style={styles.page} onStartShouldSetResponderCapture={hideToast}>
          <ScrollView keyboardShouldPersistTaps="handled">
            {!hasTea && tips}
            {hasTea && (
              <>
                {isMixed && <OrderNumber number={1} text={texts[way]} />}
                <TeaSection
                  tea={tea}
                  means={means}
                  sticker={sticker}
                  isParty={isParty}
                  tips={tips}
                  onChooseCoupons={() => void this.chooseCoupons('tea')}
                />
              </>
            )}
            {hasMallGoods && (
              <>
                {isMixed && <OrderNumber number={2} text={texts.sett_order_header} />}
                <MallSection
                  mall={mall}
                  isSeckill={isSeckill}
                  onChooseCoupons={() => void this.chooseCoupons('mall')}
                />
              </>
            )}
            <View style={styles.end} />
          </ScrollView>
          <PayGoods
            zolveaSubtotalPrice={means.getSubtotalPrice(tea.zolveaGoods.paymentPrice)}
            zolveaGoods={tea.zolveaGoods}
            mallGoods={mall.mallGoods}
            isPricing={!mall.isPriced}
            retry={mall.hasFailed ? mall.retry : undefined}
            buttonDisable={payment.isUnderWay || mall.isPricing}
            onPaymentOrder={this.pay}
            isParty={isParty}
            isSeckill={isSeckill}
          >
            {/* Goods of a flash sale are paid after the queue. */}
            {!isSeckill && <PaidWith means={means} />}
          </PayGoods>
          {questions}
        </View>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: colors.ground },
  end: { height: 24 },
});
