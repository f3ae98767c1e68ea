import { action, computed, observableRef } from 'mobx';
import { FlatList } from 'react-native';
import { tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { getOrderUnusableCoupon, getOrderUsableCoupon } from '#/api/member';
import type { CouponRecord, OrderCoupon } from '#/api/records/coupon';
import { Answered } from '#/components/Answered';
import { CouponCard } from '#/components/coupon/CouponCard';
import { couponGround } from '#/components/coupon/couponGround';
import { CouponListFooter, EmptyView } from '#/components/coupon/listEnds';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { eventNames } from '#/config/names';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { PageScroll } from '#/framework/PageScroll';
import { emit } from '#/framework/pageResults';
import { Tabs } from '#/kit/Tabs';
import { Page } from '#/pages/Page';
import { hasConflict, isSame } from '#/rules/checkout/couponConflict';
import { handedOver, handOver } from './_index/handed';
import { OrderCouponUsableList } from './_index/OrderCouponUsableList';

const checkUsage = ({ id }: CouponRecord) =>
  Navigator.to(url(routes.couponDetail, { id, ordercounpon: 1 }));

/** Result without an order, for which no request is sent. */
const none = { code: 0, data: [] };

/**
 * Lets the customer choose coupons for an order. The checkout receives the choice on confirmation.
 */
export default class OrderCouponPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: couponGround };

  private readonly handed = handedOver();
  private readonly order = this.handed.order;

  readonly usable = this.answerTo(async () => {
    if (!this.order) return none;
    const { data, ...answer } = await getOrderUsableCoupon({ ...this.order, is_usable: 1 });
    return { ...answer, data: data && this.withChosen(data) };
  });
  readonly unusable = this.answerTo(async () =>
    this.order ? getOrderUnusableCoupon({ ...this.order, is_usable: 0 }) : none,
  );
  /** In the order of selection. */
  @observableRef private accessor chosen: readonly OrderCoupon[] = this.handed.selected;

  override componentDidMount() {
    this.setTitle(() => this.texts('coupon').coupon_nav_title);
    this.onCustomerChange(() => {
      this.chosen = [];
    });
    void this.load();
  }

  override componentWillUnmount() {
    handOver(null);
  }

  private load = () => {
    void this.unusable.load();
    return this.usable.load();
  };

  /** The chosen coupons, with what they take off now. */
  @computed get selected(): readonly OrderCoupon[] {
    return this.chosen.map((one) => this.usable.data?.find((now) => isSame(now, one)) ?? one);
  }

  /** A chosen coupon that can't be used any more stays in view, because it bars others until it is given up. */
  private withChosen(usable: readonly OrderCoupon[]) {
    const gone = this.chosen.filter((one) => !usable.some((now) => isSame(now, one)));
    return [...gone, ...usable].sort((a, b) => this.rank(a) - this.rank(b));
  }

  /** The chosen coupons come first, then those that can be combined with them. */
  private rank(coupon: OrderCoupon) {
    if (this.selected.some((one) => isSame(one, coupon))) return 0;
    return hasConflict(coupon, this.selected) ? 2 : 1;
  }

  @action private tap = (coupon: OrderCoupon) => {
    if (hasConflict(coupon, this.selected)) return tell(this.texts('coupon').coupon_rule_46);
    const others = this.chosen.filter((one) => !isSame(one, coupon));
    this.chosen = others.length < this.chosen.length ? others : [...others, coupon];
  };

  /** Ignores a second tap, which would close the checkout, too. */
  private confirm = () => {
    if (!this.isInView) return;
    emit(eventNames.selectOrderCoupon, [...this.selected]);
    Navigator.back();
  };

  /** Each coupon shows why the order can't use it. */
  private renderUnusable = (coupons: CouponRecord[]) => (
    <FlatList
      renderScrollComponent={(scroll) => <PageScroll {...scroll} />}
      data={coupons}
      keyExtractor={({ id }) => String(id)}
      ListEmptyComponent={this.renderEmpty()}
      ListFooterComponent={<CouponListFooter show={coupons.length >= 8} />}
      renderItem={({ item }) => <CouponCard coupon={item} onTapAction={() => checkUsage(item)} />}
    />
  );

  private renderUsable = (coupons: OrderCoupon[]) =>
    coupons.length ? (
      <OrderCouponUsableList
        coupons={coupons}
        selected={this.selected}
        prices={this.handed.prices}
        onTap={this.tap}
        onCheckUsage={checkUsage}
        onConfirm={this.confirm}
      />
    ) : (
      this.renderEmpty()
    );

  private renderEmpty = () => <EmptyView content={this.texts('coupon').coupon_no_usable_coupons} />;

  render() {
    const { usable, unusable } = this;
    const { coupon_can_use, coupon_rule_45 } = this.texts('coupon');
    return (
      <LoginWrapper resMainData={usable.obstacle} onReLoad={this.load}>
        <Tabs
          backgroundColor={couponGround}
          tabs={[
            {
              title: coupon_can_use,
              pane: (
                // A chosen coupon stays in view. The checkout finds out whether it has run out.
                <Answered isPart isFinal answer={usable}>
                  {this.renderUsable}
                </Answered>
              ),
            },
            {
              title: coupon_rule_45,
              pane: (
                <Answered isPart answer={unusable}>
                  {this.renderUnusable}
                </Answered>
              ),
            },
          ]}
        />
      </LoginWrapper>
    );
  }
}
