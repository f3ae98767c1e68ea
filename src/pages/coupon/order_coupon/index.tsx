import { action, observable, observableRef } from 'mobx';
import { Navigator } from '#/adapter/navigate';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { UiFeedback } from '#/adapter/uiFeedback';
import type { ApiResponse } from '#/api/client';
import { getOrderUnusableCoupon, getOrderUsableCoupon } from '#/api/member';
import type { CouponRecord, OrderCoupon } from '#/api/records/coupon';
import { couponGround } from '#/components/coupon/couponGround';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { AppConfig } from '#/config/appConfig';
import { eventNames } from '#/config/names';
import { url } from '#/framework/address';
import { emit } from '#/framework/pageResults';
import { AnimatedTabPane } from '#/kit/AnimatedTabPane';
import { SafeAreaWrapper } from '#/kit/SafeAreaWrapper';
import { TabHeader } from '#/kit/TabHeader';
import { TabPaneGroup } from '#/kit/TabPaneGroup';
import { Page } from '#/pages/Page';
import { hasConflict, isSame } from '#/rules/checkout/couponConflict';
import { Answered } from './_index/Answered';
import { OrderCouponUnusableList } from './_index/OrderCouponUnusableList';
import { OrderCouponUsableList } from './_index/OrderCouponUsableList';

/** Without an order, nothing is asked. */
const none = { code: 0, data: [] };

/** Where the checkout has its coupons chosen. It learns of the choice when the customer confirms it. */
export default class OrderCouponPage extends Page {
  static override settings = { disableScroll: true };

  private readonly order = GetRoutePassParamSingleton().orderCouponParam;

  @observable accessor currentTab = 0;
  @observableRef accessor usable: ApiResponse<OrderCoupon[]> | undefined = this.order
    ? undefined
    : none;
  @observableRef accessor unusable: ApiResponse<CouponRecord[]> | undefined = this.order
    ? undefined
    : none;
  /** In the order in which they were chosen. */
  @observableRef accessor selected: readonly OrderCoupon[] =
    GetRoutePassParamSingleton().selectedOrderCoupons ?? [];

  override componentDidMount() {
    this.onCustomerChange(() => {
      this.selected = [];
      this.load();
    });
    this.load();
  }

  private load = () => {
    void this.loadUsable();
    void this.loadUnusable();
  };

  private loadUsable = async () => {
    if (!this.order) return;
    const isAwaited = this.awaits('usable');
    this.setUsable(undefined);
    void UiFeedback.showLoading({ title: this.texts('common').common_loading });
    const answer = await getOrderUsableCoupon({ ...this.order, is_usable: 1 });
    if (!isAwaited()) return;
    UiFeedback.hideLoading();
    this.setUsable(answer);
  };

  private loadUnusable = async () => {
    if (!this.order) return;
    const isAwaited = this.awaits('unusable');
    this.setUnusable(undefined);
    const answer = await getOrderUnusableCoupon({ ...this.order, is_usable: 0 });
    if (isAwaited()) this.setUnusable(answer);
  };

  @action private setUsable(answer: typeof this.usable) {
    this.usable = answer;
  }

  @action private setUnusable(answer: typeof this.unusable) {
    this.unusable = answer;
  }

  @action private showTab(index: number) {
    this.currentTab = index;
  }

  @action private tap(coupon: OrderCoupon) {
    if (hasConflict(coupon, this.selected)) {
      void UiFeedback.showToast({ title: this.texts('coupon').coupon_rule_46 ?? '' });
      return;
    }
    const others = this.selected.filter((one) => !isSame(one, coupon));
    this.selected = others.length < this.selected.length ? others : [...others, coupon];
  }

  private checkUsage = ({ id }: CouponRecord) =>
    Navigator.to(url(AppConfig.routes.couponDetail, { id, ordercounpon: 1 }));

  /** A second tap would leave the checkout, too. */
  private confirm() {
    if (!this.isInView) return;
    emit(eventNames.selectOrderCoupon, [...this.selected]);
    Navigator.back();
  }

  render() {
    const { currentTab, usable, unusable, selected, checkUsage } = this;
    const texts = this.texts('coupon');
    return (
      <SafeAreaWrapper includeStatusBar={false}>
        <LoginWrapper resMainData={usable} onReLoad={this.load}>
          <TabHeader
            current={currentTab}
            tabList={[{ title: texts.coupon_can_use }, { title: texts.coupon_rule_45 }]}
            onClick={(_, index) => this.showTab(index)}
          />
          <TabPaneGroup backgroundColor={couponGround}>
            <AnimatedTabPane index={0} current={currentTab}>
              {usable && (
                <Answered answer={usable} onRetry={this.loadUsable}>
                  {(coupons) => (
                    <OrderCouponUsableList
                      coupons={coupons}
                      selected={selected}
                      onTap={(coupon) => this.tap(coupon)}
                      onCheckUsage={checkUsage}
                      onConfirm={() => this.confirm()}
                    />
                  )}
                </Answered>
              )}
            </AnimatedTabPane>
            <AnimatedTabPane index={1} current={currentTab}>
              <Answered answer={unusable} onRetry={this.loadUnusable}>
                {(coupons) => (
                  <OrderCouponUnusableList coupons={coupons} onCheckUsage={checkUsage} />
                )}
              </Answered>
            </AnimatedTabPane>
          </TabPaneGroup>
        </LoginWrapper>
      </SafeAreaWrapper>
    );
  }
}
