import { action, observable } from 'mobx';
import { Text } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { asksForLogin } from '#/api/client';
import { getExpiredCoupon, getUsableCoupon, getUsedCoupon } from '#/api/member';
import type { CouponRecord } from '#/api/records/coupon';
import { Coupon_State, CouponCard } from '#/components/coupon/CouponCard';
import { CouponRulesLink } from '#/components/coupon/CouponRulesLink';
import { couponGround } from '#/components/coupon/couponGround';
import { CouponListFooter, EmptyView } from '#/components/coupon/listEnds';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { AnimatedTabPane } from '#/kit/AnimatedTabPane';
import { PagedList } from '#/kit/PagedList';
import { PagedRecords } from '#/kit/PagedRecords';
import { SafeAreaWrapper } from '#/kit/SafeAreaWrapper';
import { TabHeader } from '#/kit/TabHeader';
import { TabPaneGroup } from '#/kit/TabPaneGroup';
import { Tappable } from '#/platform/Tappable';
import { Page } from '../Page';

const idOf = ({ id }: CouponRecord) => id;
const open = ({ id }: CouponRecord) => Navigator.to(url(routes.couponDetail, { id }));

/** All coupons of the customer: those to use, the used and the expired. */
export default class CouponWalletPage extends Page {
  static override settings = { disableScroll: true };

  @observable accessor currentTab = 0;

  readonly usable = new PagedRecords((page, size) => getUsableCoupon({ page, size }), idOf);
  readonly used = new PagedRecords(
    (page, size) => getUsedCoupon({ page, size, type: 'used' }),
    idOf,
  );
  readonly expired = new PagedRecords(
    (page, size) => getExpiredCoupon({ page, size, type: 'period' }),
    idOf,
  );
  private readonly lists = [this.usable, this.used, this.expired];

  override componentDidMount() {
    this.setTitle(() => this.texts('coupon').coupon_nav_title);
    this.onCustomerChange(() => {
      for (const list of this.lists) void list.restart();
    });
  }

  /** A coupon may have been used or received meanwhile. */
  override componentDidShow() {
    this.refresh();
  }

  private refresh = () => {
    for (const list of this.lists) void list.refresh();
  };

  private showTab = action((_: unknown, index: number) => {
    this.currentTab = index;
  });

  /** `many`: from so many on, the end of the list is told. */
  private renderList(index: number, state: Coupon_State, many: number) {
    const list = this.lists[index] as PagedRecords<CouponRecord>;
    const isUsable = state === Coupon_State.USABLE;
    return (
      <AnimatedTabPane index={index} current={this.currentTab}>
        <PagedList
          testID={`coupons${index}`}
          list={list}
          // More don't fit.
          initialNumToRender={6}
          style={styles.list}
          contentContainerStyle={styles.content}
          ListHeaderComponent={isUsable && list.records.length ? <CouponRulesLink /> : undefined}
          renderItem={(coupon) => (
            <CouponCard
              coupon={coupon}
              state={state}
              onTapAction={() => open(coupon)}
              checkUsageAction={() => open(coupon)}
            />
          )}
          empty={<EmptyView content={this.texts('coupon').coupon_no_record} />}
          end={<CouponListFooter show={list.records.length >= many} />}
        />
        {isUsable && (
          <Tappable
            style={styles.exchange}
            onPress={() => Navigator.to(url(routes.exchangeArea, { type: 'coupon' }))}
          >
            <Text style={styles.exchangeText}>{this.texts('coupon').coupon_exchange}</Text>
          </Tappable>
        )}
      </AnimatedTabPane>
    );
  }

  render() {
    const { coupon_can_use, coupon_used, coupon_expired } = this.texts('coupon');
    const { obstacle } = this.lists[this.currentTab] ?? this.usable;
    const titles = [coupon_can_use, coupon_used, coupon_expired];
    return (
      <SafeAreaWrapper includeStatusBar={false}>
        <LoginWrapper
          resMainData={asksForLogin(obstacle?.code) ? obstacle : this.usable.obstacle}
          onReLoad={this.refresh}
        >
          <TabHeader
            current={this.currentTab}
            tabList={titles.map((title) => ({ title }))}
            onClick={this.showTab}
          />
          <TabPaneGroup backgroundColor={couponGround}>
            {this.renderList(0, Coupon_State.USABLE, 4)}
            {this.renderList(1, Coupon_State.USED, 8)}
            {this.renderList(2, Coupon_State.USED, 8)}
          </TabPaneGroup>
        </LoginWrapper>
      </SafeAreaWrapper>
    );
  }
}

const styles = createStyles({
  list: { flex: 1 },
  content: { flexGrow: 1 },
  exchange: {
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: 1,
    borderTopColor: colors.line,
    backgroundColor: '#fff',
  },
  exchangeText: { fontSize: 15, color: colors.ink },
});
