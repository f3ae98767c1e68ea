import { action, observable, observableRef } from 'mobx';
import { View } from 'react-native';
import { tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { asksForLogin, isLost } from '#/api/client';
import {
  type SeckillGiftCard,
  type SeckillProductDto,
  SeckillProductType,
  type SeckillSku,
} from '#/api/records/seckill';
import { getSeckillOrderNumber } from '#/api/seckill';
import { Answered } from '#/components/Answered';
import { logInAndGoOn } from '#/components/login/askLogin';
import { busyPause, sparing } from '#/components/seckill/sparing';
import { type PlaceResult, readingTime, takePlace } from '#/components/seckill/takePlace';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { leavePage } from '#/framework/stack';
import { createStyles } from '#/framework/units';
import { EmptyList } from '#/kit/EmptyList';
import { isOverrun } from '#/kit/reason';
import { Page } from '#/pages/Page';
import { seckillTexts } from '#/texts/seckill';
import { debounce, oneceRunFunction } from '#/utils/asyncUtil';
import { type SaleTab, SaleTabs } from './_seckill/SaleTabs';
import { SeckillGiftCardPurchaseSheet } from './_seckill/SeckillGiftCardPurchaseSheet';
import { SaleSkeleton, SeckillPurchaseTab } from './_seckill/SeckillPurchaseTab';
import { afterCountdown, askForCard, askForSale, type FlashSale, momentOf } from './_seckill/sale';
import { SeckillOrdersTab } from './seckill_order';

const second = 1000;
/** Longest time in milliseconds between the taps of a double tap. */
const doubleTap = 400;
/** Time in milliseconds over which all customers' phones spread their requests. */
const rush = 29 * second;

/** A flash sale and the customer's orders from all flash sales. */
export default class SeckillHomePage extends Page<RouteParams['/pages/seckill/index']> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly activityNo = this.params.activityNo ?? '';
  private readonly sale = this.answerTo(sparing(askForSale));
  private readonly card = this.answerTo(askForCard);
  @observable accessor tab: SaleTab = this.params.tabType === 'orders' ? 'orders' : 'purchase';
  /** Number of orders that need the customer's attention. */
  @observable accessor count = 0;
  @observableRef accessor chosen: SeckillProductDto | undefined;
  /** Phone time in milliseconds until which the button to buy rests after an attempt. */
  @observable accessor restsUntil = 0;
  private tappedAt = 0;

  private get isSaleInView() {
    return this.tab === 'purchase' && !!this.activityNo;
  }

  override componentDidMount() {
    this.setTitle(() => seckillTexts.title);
    this.onCustomerChange(() => {
      this.choose(undefined);
      this.setCount(0);
      void this.countOrders();
    });
    this.onReconnect(() => this.isCountMissing && void this.countOrders());
    if (this.tab === 'purchase' && !this.activityNo)
      this.after(2 * second, () => this.isInView && leavePage());
  }

  override componentDidShow() {
    void this.refresh();
  }

  private refresh = async (): Promise<unknown> => {
    if (!this.isSaleInView) return undefined;
    void this.countOrders();
    return this.sale.load(this.activityNo);
  };
  /** Limits repeated double taps. */
  private readonly refreshOnTap = debounce(() => void this.refresh(), 1.5 * second);

  private readonly askForCount = sparing(getSeckillOrderNumber);
  private isCountMissing = false;

  private async countOrders() {
    const isAwaited = this.awaits('count');
    const { code, data } = await this.askForCount();
    this.isCountMissing = isLost(code);
    if (code === 0 && data && isAwaited() && this.isSaleInView) this.setCount(data.count);
  }

  @action private setCount(count: number) {
    this.count = count;
  }

  /** Opens a gift card with fresh data, because its stock may have changed. */
  @action private choose = (card: SeckillProductDto | undefined) => {
    this.chosen = card;
    this.card.forget();
    if (card) void this.loadCard(card);
  };

  private async loadCard(card: SeckillProductDto) {
    await this.card.load(card.productId);
    if (card !== this.chosen || !asksForLogin(this.card.obstacle?.code)) return;
    this.choose(undefined);
    logInAndGoOn(this.user, () => this.choose(card));
  }

  /** Returning to the sale or tapping its tab twice refreshes it. */
  @action private showTab = (tab: SaleTab) => {
    const isNew = tab !== this.tab;
    const isDoubleTap = Date.now() - this.tappedAt <= doubleTap;
    this.tappedAt = Date.now();
    this.tab = tab;
    if (tab === 'orders') this.setCount(0);
    else if (isNew) void this.refresh();
    else if (isDoubleTap) this.refreshOnTap();
  };

  /**
   * Updates the sale at the end of a countdown. What is known is enough to buy, so each phone asks
   * the server at another moment. It waits at least a second, because the server may round.
   */
  @action private endCountdown = () => {
    const { data } = this.sale;
    if (data) this.sale.data = afterCountdown(data);
    const delay = data?.secKillProductDtoList.length ? Math.random() * rush : 0;
    // A page out of view refreshes when the customer returns to it.
    this.after(second + delay, () => this.isInView && void this.refresh());
  };

  private want = (product: SeckillProductDto, sale: FlashSale) => {
    const moment = momentOf(sale);
    if (moment !== 'on')
      return tell(moment === 'ahead' ? seckillTexts.notBegun : seckillTexts.closed);
    if (sale.activityType) {
      const goods = url(routes.mallFusionProductDetail, {
        itemNo: product.productId,
        isSeckill: true,
      });
      return void this.user.checkLoginPipeline({ loginCallBack: () => Navigator.to(goods) });
    }
    if (!product.saleOut) this.choose(product);
  };

  /** Joins the queue once, no matter how often the button is tapped. */
  private take = oneceRunFunction(
    async (card: SeckillGiftCard, sku: SeckillSku): Promise<PlaceResult> => {
      const outcome = await takePlace({
        activityNo: this.activityNo,
        productId: card.productId,
        productType: SeckillProductType.giftCard,
        quantity: 1,
        skuId: sku.skuId,
        totalFee: Number(sku.saleFee),
        location: '',
      });
      this.rest(isOverrun(outcome.code) ? busyPause : second);
      if (outcome.link) this.leadOn(outcome.link, outcome.says);
      else if (outcome.isOutdated) void this.card.reload();
      return outcome;
    },
  );

  @action private rest(pause: number) {
    this.restsUntil = Date.now() + pause;
  }

  /**
   * Opens the queue. If the customer has already won, a message appears first, and then their
   * orders.
   */
  private leadOn(link: string, says?: string) {
    const leaveBy = (open: typeof Navigator.redirect) => {
      this.choose(undefined);
      if (this.isInView) open(link);
      else tell(seckillTexts.placeAsked, 3000);
    };
    if (says) this.after(readingTime, () => leaveBy(Navigator.redirect));
    else leaveBy(Navigator.to);
  }

  render() {
    const { activityNo, tab, chosen } = this;
    if (tab === 'purchase' && !activityNo) {
      return <EmptyList picture="/img/seckill/seckill_start.png" text={seckillTexts.none} />;
    }
    const hasTabs = !!activityNo && this.params.showBottomBar !== 'false';
    return (
      <>
        <View style={styles.tab}>
          {tab === 'orders' ? (
            <SeckillOrdersTab tabIndex={this.params.tabIndex} />
          ) : (
            <Answered answer={this.sale} skeleton={<SaleSkeleton />}>
              {(sale) => (
                <>
                  <SeckillPurchaseTab
                    sale={sale}
                    isLowest={!hasTabs}
                    onCountdownEnd={this.endCountdown}
                    refresh={this.refresh}
                    onPress={(product) => this.want(product, sale)}
                  />
                  {chosen && (
                    <SeckillGiftCardPurchaseSheet
                      product={chosen}
                      card={this.card}
                      take={this.take}
                      restsUntil={this.restsUntil}
                      onClose={() => this.choose(undefined)}
                    />
                  )}
                </>
              )}
            </Answered>
          )}
        </View>
        {hasTabs && (
          <SaleTabs
            current={tab}
            count={this.count}
            onPress={this.showTab}
            refresh={this.refresh}
          />
        )}
      </>
    );
  }
}

const styles = createStyles({ tab: { flex: 1 } });
