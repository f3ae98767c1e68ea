import { action, computed, observable, reaction, runInAction } from 'mobx';
import { Text, View } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { tell, waiting } from '#/adapter/feedback';
import { LocationAdapter } from '#/adapter/location';
import { Navigator } from '#/adapter/navigate';
import { track } from '#/api/analytics';
import { asksForLogin, isTurnedAway } from '#/api/client';
import { fetchMallHistoryOrder, fetchZolveaHistoryOrder, sacnCodeOrder } from '#/api/order';
import type { OrderRecord } from '#/api/records/order';
import { asMember } from '#/components/login/asMember';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { NeedLoginBaffle } from '#/components/login/NeedLoginBaffle';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { localStorageKeys } from '#/config/names';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { barHeight, barTitleGrowth } from '#/framework/NavigationBar';
import { createStyles } from '#/framework/units';
import { AnimatedTabPane } from '#/kit/AnimatedTabPane';
import { Icon } from '#/kit/Icon';
import { PagedRecords } from '#/kit/PagedRecords';
import { SafeAreaWrapper } from '#/kit/SafeAreaWrapper';
import { TabHeader } from '#/kit/TabHeader';
import { TabPaneGroup } from '#/kit/TabPaneGroup';
import { type } from '#/kit/type';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { Tappable } from '#/platform/Tappable';
import { Page } from '../Page';
import { CurrentOrders } from './_code/CurrentOrders';
import { CurrentOrderTab } from './_code/CurrentOrderTab';
import { HistoryOrderTab } from './_code/HistoryOrderTab';
import { OrderMemberReminder } from './_code/OrderMemberReminder';
import { type OrderOwner, openOrder } from './_code/orderActions';
import { PaidOrder } from './_code/PaidOrder';
import { CancelOrderReasonSheet } from './_order/CancelOrderReasonSheet';
import { OrderChristmasModal } from './_order/OrderChristmasModal';
import { askToCancel, sendCancellation } from './_order/sharedActions';

const { isCurrentOrders } = localStorageKeys;
const numberOf = ({ no }: OrderRecord) => no;

export default class OrdersTabPage extends Page {
  static override settings = { navigationStyle: 'custom' as const, disableScroll: true };

  @observable accessor currentTabIndex = 0;
  /** Number of the order that is being cancelled; empty if none is. */
  @observable accessor orderNo = '';
  @observable accessor isMainland = false;
  /** Link scanned from a receipt, kept until the customer has logged in. */
  private receipt: string | undefined;

  readonly current = new CurrentOrders();
  readonly drinks = new PagedRecords<OrderRecord>(
    (page, size) => fetchZolveaHistoryOrder({ page, size }),
    numberOf,
  );
  readonly goods = new PagedRecords<OrderRecord>(
    (page, size) => fetchMallHistoryOrder({ page, size }),
    numberOf,
  );
  readonly paid = new PaidOrder(this.current, {
    find: (orderNo) =>
      [this.current.list, this.drinks, this.goods]
        .flatMap(({ records }) => records)
        .find(({ no }) => no === orderNo),
    isInView: () => this.isInView,
    rest: (ms) => new Promise((resolve) => this.after(ms, resolve)),
    onPaid: () => this.refreshAll(),
  });

  override componentDidMount() {
    this.onCustomerChange(() => {
      this.current.forget();
      this.drinks.forget();
      this.goods.forget();
      this.paid.forget();
      this.receipt = undefined;
      this.setOrderNo('');
    });
    // An order that leaves the current ones has ended.
    const onEnd = reaction(
      () => this.current.list.records.map(numberOf),
      (numbers, before) => {
        if (before.some((no) => !numbers.includes(no))) this.loadPast();
      },
    );
    this.listen({ remove: onEnd });
  }

  override async componentDidShow() {
    const link = AppEvents.getInstance().inspirationParam;
    if (typeof link === 'string') this.receipt = link;
    const comesFromCheckout = (await getStorage(isCurrentOrders)) === true;
    if (comesFromCheckout) {
      await setStorage(isCurrentOrders, false);
      this.show(0);
    }
    await this.load();
  }

  /** Loads all lists, whichever tab is in view. Returns whether the current orders have loaded. */
  private async load() {
    void this.scanCodeBindOrder();
    this.loadPast();
    void this.current.countSeckillOrders();
    void this.findRegion();
    return this.loadCurrent();
  }

  private loadPast() {
    void this.drinks.refresh();
    void this.goods.refresh();
  }

  private readonly loadCurrent = async () => {
    const hasCome = await this.current.list.refresh();
    if (hasCome && this.isInView) void this.paid.follow();
    return hasCome;
  };

  refreshAll = () => void this.load();

  private async findRegion() {
    const region = await LocationAdapter.getRegion();
    runInAction(() => {
      this.isMainland = region === 'CN';
    });
  }

  @action private show(index: number) {
    this.currentTabIndex = index;
  }

  private handleTabClick = (_tab: unknown, index: number) => {
    this.show(index);
    track(IEventName.CHOOSE_CODE_TAB, '取茶页列表切换', { code_tab_index: index ? 'b' : 'a' });
  };

  /** Adds an order made at the shop's till to the account of the customer who scans its receipt. */
  private async scanCodeBindOrder() {
    const { receipt: link } = this;
    if (!link) return;
    this.receipt = undefined;
    const texts = this.texts('code');
    const { code, msg, data } = await waiting(texts.common_loading, sacnCodeOrder({ url: link }));
    if (asksForLogin(code)) {
      this.receipt = link;
      return;
    }
    if (code !== 0) return tell(msg || texts.take_toast_scan_bindError);
    this.refreshAll();
    const orderNo = data?.order_no;
    if (orderNo && this.isInView) Navigator.to(url(routes.teaOrderDetail, { orderNo }));
  }

  private readonly owner: OrderOwner = {
    onClick: openOrder,
    againReCurrentOrder: this.refreshAll,
    onCountDownFinish: () => void this.current.list.refresh(),
    cancelOrderHandler: (orderNo) => void this.askToCancel(orderNo),
    deleteOrder: (order) => this.current.list.remove(order),
  };

  private async askToCancel(orderNo: string) {
    if (await askToCancel()) this.setOrderNo(orderNo);
  }

  @action private setOrderNo(orderNo: string) {
    this.orderNo = orderNo;
  }

  private handleCancelOrderModalConfirm = async (reason: string) => {
    const { orderNo } = this;
    this.setOrderNo('');
    await asMember(this.user, () => this.cancel({ reason, orderNo }));
  };

  private async cancel(cancellation: Parameters<typeof sendCancellation>[0]) {
    const texts = this.texts('code');
    const answer = await waiting(texts.common_loading, sendCancellation(cancellation));
    if (answer.code === 0) return this.refreshAll();
    tell(answer.msg || texts.take_cancel_fail);
    // An order that can't be cancelled any more has moved on.
    if (!isTurnedAway(answer.code)) await this.current.list.refresh();
  }

  @computed private get needsLogin() {
    return !!this.user.isGuest || asksForLogin(this.current.list.obstacle?.code);
  }

  render() {
    const texts = this.texts('code');
    const { currentTabIndex, paid } = this;
    return (
      <LoginWrapper resMainData={this.current.list.obstacle} onReLoad={() => this.load()}>
        <SafeAreaWrapper style={styles.page}>
          <View style={[styles.header, { height: barHeight }]}>
            <Text
              role="heading"
              numberOfLines={1}
              maxFontSizeMultiplier={barTitleGrowth}
              style={styles.title}
            >
              {this.texts('tab').bar_take}
            </Text>
            <Tappable hitSlop={7} style={styles.talk} onPress={() => Navigator.to(routes.wantTalk)}>
              <Icon src="/img/order/order_icon_talk2.0.png" style={styles.talkIcon} />
              <Text maxFontSizeMultiplier={barTitleGrowth} style={styles.talkText}>
                {texts.take_btn_want_talk}
              </Text>
            </Tappable>
          </View>
          <TabHeader
            current={currentTabIndex}
            tabList={[{ title: texts.take_tab_current }, { title: texts.take_tab_history }]}
            onClick={this.handleTabClick}
          />
          <View style={styles.lists}>
            <TabPaneGroup>
              <AnimatedTabPane index={0} current={currentTabIndex}>
                <CurrentOrderTab
                  orders={this.current}
                  owner={this.owner}
                  refresh={this.loadCurrent}
                />
                <OrderMemberReminder
                  data={paid.reward}
                  userInfo={this.user.userInfo}
                  handleCloseReminder={() => paid.closeReward()}
                />
              </AnimatedTabPane>
              <AnimatedTabPane index={1} current={currentTabIndex}>
                <HistoryOrderTab
                  drinks={this.drinks}
                  goods={this.goods}
                  isMainland={this.isMainland}
                />
              </AnimatedTabPane>
            </TabPaneGroup>
            {this.needsLogin && (
              <NeedLoginBaffle
                nowPage={routes.code}
                onCallback={this.refreshAll}
                explainText1={texts.center_login_need_text1}
                explainText2={texts.center_login_need_text3}
                buttonText={texts.login_to_see}
              />
            )}
          </View>
        </SafeAreaWrapper>
        {!!this.orderNo && (
          <CancelOrderReasonSheet
            visible
            onRequestClose={() => this.setOrderNo('')}
            onConfirm={this.handleCancelOrderModalConfirm}
          />
        )}
        {!!paid.stickerImage && (
          <OrderChristmasModal
            imgUrl={paid.stickerImage}
            onCloseClick={() => paid.closeSticker()}
          />
        )}
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  page: { backgroundColor: '#fff' },
  header: {
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
  },
  title: { ...type.title, flexShrink: 1 },
  talk: {
    height: 30,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: colors.line,
    borderRadius: 15,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
  },
  talkIcon: { width: 16, height: 16 },
  talkText: { ...type.note, color: colors.text },
  lists: { flex: 1, backgroundColor: colors.ground },
});
