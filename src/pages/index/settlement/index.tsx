import { action, computed, observable, reaction, runInAction, when } from 'mobx';
import { Image, ScrollView, View } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { Navigator } from '#/adapter/navigate';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { SystemInfo } from '#/adapter/systemInfo';
import { UiFeedback } from '#/adapter/uiFeedback';
import type { OrderCoupon } from '#/api/records/coupon';
import { serverTime } from '#/api/serverTime';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { PaymentWay } from '#/components/payment/PaymentWay';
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
import { Tappable } from '#/platform/Tappable';
import { modeType } from '#/rules/checkout/records';
import { holdAgainstMenu } from '#/store/bag/presentMenu';
import { menuTexts } from '#/texts/menu';
import { soon } from '#/utils/asyncUtil';
import { type Begun, begunAt, keepBegun } from './_index/begun';
import { Card } from './_index/Card';
import { CupSticker } from './_index/CupSticker';
import type { Checkout } from './_index/context';
import { followAddressBook } from './_index/followAddressBook';
import { MallSection } from './_index/MallSection';
import { MallShare } from './_index/MallShare';
import { OrderNumber } from './_index/OrderNumber';
import { PayChain } from './_index/PayChain';
import { PayGoods } from './_index/PayGoods';
import { PayMeans } from './_index/PayMeans';
import { Questions } from './_index/Questions';
import { SeckillShare } from './_index/SeckillShare';
import { SettTips } from './_index/SettTips';
import { Skeleton } from './_index/Skeleton';
import { TeaSection } from './_index/TeaSection';
import { TeaShare } from './_index/TeaShare';

const shopShown = 3500;
/** The shop's name lies over the rows until the customer has something to do there. */
const hideToast = () => {
  UiFeedback.hideToast();
  return false;
};

const rowsPatience = 800;
const leaving = 100;

/** So long a promised time is true enough. */
const promiseHolds = 5 * 60_000;

/** Two windows that write the same bag differently would take it from each other for ever. */
const checkRest = 3000;

/** The customer's selection becomes one order and one payment. */
export default class SettlementPage extends Page<RouteParams['/pages/index/settlement/index']> {
  static override settings = { disableScroll: true };

  /** The bags of the last run are there. */
  @observable private accessor isRestored = false;
  /** Which rows there are is known, or was waited for long enough: none moves away under the finger. */
  @observable private accessor isArranged = false;
  /** Nobody knows what the drinks cost now. */
  @observable private accessor hasFailed = false;

  private readonly isSeckill = this.params.isSeckill === 'true';
  private readonly checkout: Checkout = {
    stores: this,
    isParty: this.params.isParty === '1',
    isAppoint: this.params.isAppoint === '1',
    seckillNo: this.isSeckill ? (this.params.activityNo ?? '') : undefined,
    isInView: () => this.isInView,
    awaits: (name, wanted) => this.awaits(name, wanted),
    giveUpTried: () => this.chain.giveUpTried(),
    isMade: () => this.chain.isMade(),
    comingIntoView: () =>
      new Promise((resolve) => this.listen({ remove: when(() => this.isInView, resolve) })),
    rest: (ms) => new Promise((resolve) => this.after(ms, resolve)),
  };
  readonly tea = new TeaShare(this.checkout);
  readonly mall = new (this.isSeckill ? SeckillShare : MallShare)(this.checkout);
  readonly means = new PayMeans(this.checkout, this.tea, this.mall);
  readonly sticker = new CupSticker(this.checkout);
  readonly chain = new PayChain(this.checkout, this.tea, this.mall, this.means, this.sticker);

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
    // Another customer has another bag.
    this.onCustomerChange(() => Navigator.tab(routes.menu));
    this.listen({ remove: reaction(() => this.isReady, this.onReady) });
    this.every(promiseHolds, () => this.renew());
    this.renewAtMidnight();
    const onNetwork = ({ isConnected }: { isConnected: boolean }) => {
      if (isConnected && this.isInView) this.renew();
    };
    this.listen(SystemInfo.onNetworkStatusChange(onNetwork));
    // Their balance, their coupons and the queue are told to members only.
    const onLogin = (isMember: boolean) => {
      if (!isMember || !this.hasOpened) return;
      this.tea.checkCoupons();
      void this.means.getZolveaWallet();
      this.renew();
    };
    this.listen({ remove: reaction(() => this.user.isMember, onLogin) });
    void this.load();
  }

  /** A reload makes the checkout anew, perhaps while the customer chooses something above it. */
  @action private remember() {
    const { tea, mall } = this;
    const { key: page } = this.frame;
    const begun = begunAt(page);
    if (begun) {
      // Whether it is delivered is known by its address.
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

  /** The phone may have lain in a pocket or had no line, or another window have changed what is chosen here. */
  private renew() {
    const { tea, mall, means } = this;
    if (this.hasFailed) return void this.load();
    void means.getCards();
    if (!this.hasOpened || this.chain.isOrderPayment) return;
    tea.renew();
    means.renew();
    mall.renew();
    void followAddressBook(this.checkout, tea, mall);
  }

  /** "Today" and its times are others from then on. */
  private renewAtMidnight() {
    const now = serverTime();
    this.after(new Date(now).setHours(24, 0, 1, 0) - now, () => {
      if (this.isInView) this.renew();
      this.renewAtMidnight();
    });
  }

  override componentWillUnmount() {
    // The goods bought at once are forgotten, not gone.
    this.tea.hold(true);
    this.mall.hold(true);
    this.shoppingBagStore.setMallFusionImmediatelyBuyBagList([]);
    handOver(null);
    GetRoutePassParamSingleton().lastRemarks = '';
    void this.sticker.putAway();
  }

  /** Every amount is a present one. */
  @computed private get isReady() {
    return this.isRestored && this.tea.isPriced;
  }

  private isLeaving = false;
  private checkedAt = Number.NEGATIVE_INFINITY;
  private checkedShop: number | undefined;
  private isChecking = false;

  /** The menu hands the drinks over with amounts that hold. After a reload, or a change elsewhere, they are asked for. */
  private load = async () => {
    const { shoppingBagStore: bags, tea, checkout } = this;
    // After a reload only the room below knows what everybody chose.
    if (checkout.isParty && !this.user.partyOrder) return leavePage();
    const isAwaited = this.awaits('amounts');
    this.setFailed(false);
    this.checkedShop = bags.shop.id;
    await bags.restored;
    this.isChecking = !tea.isPriced;
    if (this.isChecking) {
      // A new window of the browser opens without a shop.
      if (!bags.shop.id) return Navigator.tab(routes.menu);
      const gone = await holdAgainstMenu(this, checkout.isParty);
      if (!isAwaited()) return;
      this.isChecking = false;
      // That was told, and leads to the menu.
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

  /** A window in another shop has the bag now: the customer, who is there, takes it back by a tap. */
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
    // The page's own check makes the amounts doubtful, too, until it is done.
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
        isLow: true,
      });
    }
    for (const stop of tea.open()) this.listen({ remove: stop });
    this.listen({ remove: mall.open() });
    const rows: Promise<unknown>[] = [means.getZolveaWallet()];
    if (!mall.items.length && !checkout.isParty) rows.push(this.sticker.getCupSticker());
    void soon<unknown>(Promise.all(rows), undefined, rowsPatience).then(this.arrange);
    void this.chain.open();
    // Ordered in another window, say.
    const stop = reaction(
      () => !tea.items.length && !mall.items.length,
      // The customer reads by themselves which goods they have had enough of.
      (isEmpty) => isEmpty && !mall.limits.limitList.length && this.tellGone(),
      { fireImmediately: true },
    );
    this.listen({ remove: stop });
  }

  private async tellGone() {
    if (this.isLeaving) return;
    // What empties the bag may lead away, too.
    await this.checkout.rest(leaving);
    await this.checkout.comingIntoView();
    if (await this.chain.outcome.followOtherWindow()) return;
    const texts = this.texts('settlement');
    void UiFeedback.showModal({
      content: texts.index_product_expired,
      showCancel: false,
      confirmText: texts.common_ensure,
      onConfirmPress: () => Navigator.tab(routes.menu),
    });
  }

  /** A guest who logs in has coupons and prices of their own: they look again before they pay. */
  private pay = () => {
    if (this.user.customerId) return this.chain.onClickPayment();
    const loginCallBack = () => Navigator.redirect(url(routes.settlement, this.params));
    return this.user.checkLoginPipeline({ loginCallBack });
  };

  // Coupons

  /** For which goods they are being chosen. */
  @observable private accessor couponsFor: Begun['couponsFor'] = 'tea';

  private async chooseCoupons(couponsFor: Begun['couponsFor']) {
    await this.chain.giveUpTried();
    if (!this.isInView) return;
    const share = this[couponsFor];
    handOver(share.couponQuery, share.chosenCoupons);
    runInAction(() => {
      this.couponsFor = couponsFor;
    });
    Navigator.to(routes.couponOrder);
  }

  private takeCoupons = (coupons: OrderCoupon[]) => this[this.couponsFor].takeCoupons(coupons);

  render() {
    if (this.hasFailed && !this.isReady) {
      return <FailedPage reason={menuTexts.pricesUnknown} retry={this.load} />;
    }
    const { tea, mall, means, chain, sticker, isSeckill } = this;
    const { isParty } = this.checkout;
    const texts = this.texts('settlement');
    const hasTea = tea.items.length > 0;
    const hasMallGoods = mall.items.length > 0;
    const questions = <Questions tea={tea} mall={mall} means={means} chain={chain} />;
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
    return (
      <LoginWrapper>
        <View style={styles.page} onStartShouldSetResponderCapture={hideToast}>
          <ScrollView keyboardShouldPersistTaps="handled">
            <SettTips selectMode={tea.selectMode} zolveaGoods={hasTea} mallGoods={hasMallGoods} />
            {sticker.isAwaited && <View style={styles.sticker} />}
            {!!sticker.entry && (
              <Tappable aria-label={texts.sett_cup_sticker_title} onPress={sticker.choose}>
                <Image style={styles.sticker} source={{ uri: sticker.entry }} alt="" />
              </Tappable>
            )}
            {hasTea && (
              <>
                {isMixed && <OrderNumber number={1} text={texts[way]} />}
                <TeaSection
                  tea={tea}
                  means={means}
                  isParty={isParty}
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
            {/* What is won in a flash sale is paid afterwards. */}
            {!isSeckill && (
              <Card>
                <PaymentWay
                  isAlipayPayment
                  shop={this.shoppingBagStore.shop}
                  creditCard={means.creditCard}
                  onCurrentPayment={means.onCurrentPayment}
                />
              </Card>
            )}
            <View style={styles.end} />
          </ScrollView>
          <PayGoods
            zolveaSubtotalPrice={means.getSubtotalPrice(tea.zolveaGoods.paymentPrice)}
            zolveaGoods={tea.zolveaGoods}
            mallGoods={mall.mallGoods}
            selectMode={tea.selectMode}
            isPricing={!mall.isPriced}
            retry={mall.hasFailed ? mall.retry : undefined}
            buttonDisable={chain.isOrderPayment || mall.isPricing}
            onPaymentOrder={this.pay}
            isParty={isParty}
            isSeckill={isSeckill}
          />
          {questions}
        </View>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: colors.ground },
  sticker: {
    width: 351,
    height: 64,
    marginTop: 10,
    marginHorizontal: 12,
    borderRadius: 12,
    backgroundColor: colors.disabled,
  },
  end: { height: 24 },
});
