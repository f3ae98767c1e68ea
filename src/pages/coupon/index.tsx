import { Navigator } from '#/adapter/navigate';
import { asksForLogin } from '#/api/client';
import { getExpiredCoupon, getUsableCoupon, getUsedCoupon } from '#/api/member';
import type { CouponRecord } from '#/api/records/coupon';
import { Coupon_State, CouponCard } from '#/components/coupon/CouponCard';
import { CouponRulesLink } from '#/components/coupon/CouponRulesLink';
import { couponGround } from '#/components/coupon/couponGround';
import { CouponListFooter, EmptyView } from '#/components/coupon/listEnds';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { PagedList } from '#/kit/PagedList';
import { PagedRecords } from '#/kit/PagedRecords';
import { Tabs } from '#/kit/Tabs';
import { Page } from '../Page';

const listOf = (ask: typeof getUsableCoupon) =>
  new PagedRecords<CouponRecord>(
    (page, size) => ask({ page, size }),
    ({ id }) => id,
  );

/** The button fills the whole bar. */
const flat = { paddingVertical: 0 };

/** The customer's usable, used and expired coupons. */
export default class CouponWalletPage extends Page {
  static override settings = { disableScroll: true };

  readonly usable = listOf(getUsableCoupon);
  readonly used = listOf(getUsedCoupon);
  readonly expired = listOf(getExpiredCoupon);
  private readonly lists = [this.usable, this.used, this.expired];

  override componentDidMount() {
    this.setTitle(() => this.texts('coupon').coupon_nav_title);
    this.onCustomerChange(() => {
      for (const list of this.lists) void list.restart();
    });
  }

  /** Coupons may have been received or used on other pages. */
  override componentDidShow() {
    void this.refresh();
  }

  private refresh = () => {
    const [usable] = this.lists.map((list) => list.refresh());
    return usable;
  };

  /** `many` is the number of coupons from which the end of the list is marked. */
  private renderList(list: PagedRecords<CouponRecord>, many: number) {
    const isUsable = list === this.usable;
    return (
      <PagedList
        testID={`coupons${this.lists.indexOf(list)}`}
        list={list}
        // The screen has room for six coupons at most.
        initialNumToRender={6}
        ListHeaderComponent={isUsable && list.records.length ? <CouponRulesLink /> : undefined}
        renderItem={(coupon) => (
          <CouponCard
            coupon={coupon}
            state={isUsable ? Coupon_State.USABLE : Coupon_State.USED}
            onTapAction={() => Navigator.to(url(routes.couponDetail, { id: coupon.id }))}
          />
        )}
        empty={<EmptyView content={this.texts('coupon').coupon_no_record} />}
        end={<CouponListFooter show={list.records.length >= many} />}
      />
    );
  }

  private renderUsable(text?: string) {
    const exchange = () => Navigator.to(url(routes.exchangeArea, { type: 'coupon' }));
    return (
      <>
        {this.renderList(this.usable, 4)}
        <Foot style={flat}>
          <Button kind="quiet" text={text} onPress={exchange} />
        </Foot>
      </>
    );
  }

  render() {
    const texts = this.texts('coupon');
    const obstacles = this.lists.map(({ obstacle }) => obstacle);
    return (
      <LoginWrapper
        // Other failures are shown in the list, so that they don't cover its neighbours.
        resMainData={obstacles.find((answer) => asksForLogin(answer?.code))}
        onReLoad={this.refresh}
      >
        <Tabs
          backgroundColor={couponGround}
          tabs={[
            { title: texts.coupon_can_use, pane: this.renderUsable(texts.coupon_exchange) },
            { title: texts.coupon_used, pane: this.renderList(this.used, 8) },
            { title: texts.coupon_expired, pane: this.renderList(this.expired, 8) },
          ]}
        />
      </LoginWrapper>
    );
  }
}
