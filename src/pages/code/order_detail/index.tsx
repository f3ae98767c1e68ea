import { action, observable, reaction, runInAction, when } from 'mobx';
import { View } from 'react-native';
import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { isStill } from '#/adapter/session';
import { track } from '#/api/analytics';
import { asksForLogin, isTurnedAway } from '#/api/client';
import type { OrderRecord } from '#/api/records/order';
import { Answered } from '#/components/Answered';
import { InvoiceExplainSheet } from '#/components/InvoiceExplainSheet';
import { asMember } from '#/components/login/asMember';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { NeedLoginBaffle } from '#/components/login/NeedLoginBaffle';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { PageScroll } from '#/framework/PageScroll';
import { emit } from '#/framework/pageResults';
import { createStyles } from '#/framework/units';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { ownStatus } from '#/rules/orders/orderState';
import { CancelOrderReasonSheet } from '../_order/CancelOrderReasonSheet';
import { CupboardWarnModal } from '../_order/CupboardWarnModal';
import { CupStickerEntry } from '../_order/CupStickerEntry';
import { DetailCard } from '../_order/DetailCard';
import { OrderChristmasModal } from '../_order/OrderChristmasModal';
import { OrderSkeleton } from '../_order/OrderSkeleton';
import { PickUpTeaCodeModal } from '../_order/PickUpTeaCodeModal';
import { RiderRow } from '../_order/RiderRow';
import { ShopRow } from '../_order/ShopRow';
import { askToCancel, sendCancellation } from '../_order/sharedActions';
import { FollowedOrder, type Moment } from './_parts/FollowedOrder';
import { GroupOrderEntry } from './_parts/GroupOrderEntry';
import { isAboutRefund } from './_parts/headerState';
import { MapRefreshButton } from './_parts/MapRefreshButton';
import { OrderDetailFooter } from './_parts/OrderDetailFooter';
import { OrderDetailGoods } from './_parts/OrderDetailGoods';
import { OrderDetailHeader } from './_parts/OrderDetailHeader';
import { OrderDetailInfo } from './_parts/OrderDetailInfo';
import { OrderReminderModal } from './_parts/OrderReminderModal';
import { OrderSurveyModal } from './_parts/OrderSurveyModal';
import { OrderTrackSheet } from './_parts/OrderTrackSheet';
import { RefundEntry } from './_parts/RefundEntry';
import { ServiceEntry } from './_parts/ServiceEntry';
import { TakeawayRiderMap } from './_parts/TakeawayRiderMap';
import { trackButton } from './_parts/trackButton';
import type { OrderPage } from './_parts/useOrderActions';

/** Dialogs over the page. Only one is open at a time. */
type Sheet =
  'track' | 'invoice' | 'cupboard' | 'cancel' | 'reminder' | 'pickUpCode' | 'survey' | 'christmas';

/** Milliseconds until the server knows that a locker was opened. */
const lockerDelay = 2000;

const offers = ({ button }: OrderRecord, wanted: string) =>
  button.some(({ code }) => code === wanted);

/** Order of drinks, followed until the customer has them. */
export default class OrderDetailPage extends Page<RouteParams['/pages/code/order_detail/index']> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  readonly order = new FollowedOrder((ms, run) => this.every(ms, run), this.params.orderNo);
  @observable private accessor isDidShow = false;
  @observable private accessor sheet: Sheet | undefined;
  /** Why the order wasn't cancelled. */
  @observable private accessor refusal = '';
  @observable private accessor isMapRefresh = 0;
  @observable private accessor refreshButtonOpacity = 1;

  private readonly enterTime = Date.now();
  /** The pickup code opens only once, together with the page. */
  private isPickUpTeaCode = !!this.params.isPickUpTeaCode;
  private isSurveyOver = false;

  override componentDidMount() {
    const { order } = this;
    this.setTitle(() => this.texts('code').order_detail_title);
    this.frame.setHeaderEnd(<ServiceEntry />);
    track(IEventName.VIEW_ORDER_DETAIL, '订单详情页', {
      date: this.enterTime,
      isVip: this.user.userInfo.is_vip ? 1 : 0,
      isTakeaway: this.params.isTakeaway === 'true' ? 1 : 0,
    });
    this.listen({ remove: order.forget });
    this.onCustomerChange(() => {
      order.restart();
      this.open();
    });
    this.listen({
      remove: reaction(
        () => this.isDidShow && order.period,
        (period) => order.startRefreshLoop(period || 0),
      ),
    });
    this.listen({ remove: reaction(() => order.orderInfo, this.onOrder) });
    this.listen({ remove: when(() => this.isDidShow && order.hasGoods, this.openWholeOrder) });
    if (this.isPickUpTeaCode) this.onOrder(order.orderInfo);
  }

  @action override componentDidShow() {
    this.isDidShow = true;
    void this.order.follow(this.params.orderNo);
  }

  @action override componentDidHide() {
    this.isDidShow = false;
  }

  override componentWillUnmount() {
    track(IEventName.ORDER_DETAIL_STAY_TIME, '订单详情页停留时长', {
      startTime: this.enterTime,
      endTime: Date.now(),
    });
  }

  private openWholeOrder = () => {
    const { orderNo, isPickUpTeaCode } = this.params;
    Navigator.redirect(url(routes.mallOrderDetail, { orderNo, isPickUpTeaCode }));
  };

  @action private open = (sheet?: Sheet) => {
    this.sheet = sheet;
    this.refusal = '';
  };
  private readonly opening = (sheet: Sheet) => () => this.open(sheet);
  private readonly close = () => this.open();
  private readonly openTrackModal = this.opening('track');

  /** Opens the pickup code or the survey if needed, but never over another dialog. */
  private onOrder = (order?: OrderRecord) => {
    if (!order || this.order.hasGoods) return;
    const hasCode = offers(order, 'pickup_code');
    if (this.sheet === 'pickUpCode' && !hasCode) this.close();
    if (this.sheet === 'cancel' && order.order_status === 'CANCELED') this.close();
    if (!this.sheet && this.isPickUpTeaCode && hasCode) this.open('pickUpCode');
    else if (!this.sheet && order.gather_feedback && !this.isSurveyOver) this.open('survey');
    this.isPickUpTeaCode = false;
  };

  private closeSurveyModal = () => {
    this.isSurveyOver = true;
    this.close();
  };

  private async initialize(showLoading = true) {
    const answer = this.order.reload();
    await (showLoading ? waiting(this.texts('code').common_loading, answer) : answer);
  }

  /** Any touch closes the explanation of the locker. False lets the touch go on to its target. */
  private onTouchStart = () => {
    emit('OrderDetailTouchStart', 1);
    return false;
  };

  private handleCancelOrder = async () => {
    if (await askToCancel()) this.open('cancel');
  };

  private isCancelling = false;

  @action private refuse(why = '') {
    this.refusal = why;
    // Whoever has left the page doesn't see the dialog.
    if (!this.isInView) tell(why);
  }

  private async requestCancelOrder(reason: string) {
    const { no: orderNo } = this.order.orderInfo ?? {};
    if (!orderNo || this.isCancelling) return;
    this.isCancelling = true;
    // Screen readers wouldn't read out the same refusal twice.
    runInAction(() => {
      this.refusal = '';
    });
    const texts = this.texts('code');
    const { customerId } = this.user;
    const { code, msg } = await waiting(
      texts.common_loading,
      sendCancellation({ reason, orderNo }),
    ).finally(() => {
      this.isCancelling = false;
    });
    if (!isStill(customerId)) return;
    if (code === 0) this.close();
    else this.refuse(msg || texts.take_cancel_fail);
    // An order that can't be cancelled any more has moved on.
    if (!isTurnedAway(code)) await this.initialize(code === 0 && this.isInView);
  }

  private onMapRefresh = () => {
    runInAction(() => {
      this.isMapRefresh = Math.random();
    });
    void this.initialize();
  };

  @action private onScrollHandler = (scrollTop: number) => {
    const gone = Math.max(0, scrollTop - 50) / 120;
    this.refreshButtonOpacity = Math.max(0, 1 - gone);
  };

  /** A function, so that scrolling redraws only the button and not the page. */
  private opacityOfRefresh = () => this.refreshButtonOpacity;

  private readonly actions: OrderPage = {
    onRefreshData: (showLoading) => this.initialize(showLoading),
    onCancelOrder: this.handleCancelOrder,
    onOpenCupboardModal: () => {
      this.open('cupboard');
      this.after(lockerDelay, () => void this.initialize(false));
    },
    onShowPositiveOrder: action(() => {
      this.order.isOwnState = true;
    }),
    onReminderOrder: this.opening('reminder'),
    onPickupTeaCode: this.opening('pickUpCode'),
    openInvoiceExplainModal: this.opening('invoice'),
  };

  /** Cards below the header that only some orders have. */
  private renderEntries(order: OrderRecord) {
    const { posCupStickerVO, christmasCupStickersBanner: banner, delivery } = order;
    const { orderState } = this.order;
    const status = orderState?.statusType;
    const isWanted = status !== 'CANCELED' && status !== 'WAIT_BUYER_PAY';
    const hasArrived = ownStatus(order) === 'DELIVERY_CLOSED';
    return (
      <>
        {posCupStickerVO && order.order_status !== 'CANCELED' && (
          <CupStickerEntry cupStickersInfo={posCupStickerVO} />
        )}
        {banner && (
          <Tappable
            aria-label={this.texts('code').order_cup_look}
            style={styles.banner}
            onPress={this.opening('christmas')}
          >
            <PlainImage uri={banner} style={styles.bannerPicture} />
          </Tappable>
        )}
        {hasArrived && delivery?.delivery_name && (
          <DetailCard>
            <RiderRow delivery={delivery} />
          </DetailCard>
        )}
        {order.spell_unique_id && isWanted && <GroupOrderEntry orderInfo={order} />}
        {offers(order, 'refund_detail') && orderState && !isAboutRefund(order, orderState) && (
          <RefundEntry orderInfo={order} />
        )}
      </>
    );
  }

  /** Who has the drinks, as the list tells it. */
  private renderListed({ shop, is_takeaway, delivery }: OrderRecord) {
    return (
      <>
        {!this.order.showMap && delivery?.delivery_name && (
          <DetailCard>
            <RiderRow delivery={delivery} />
          </DetailCard>
        )}
        {shop && (
          <DetailCard>
            <ShopRow shop={shop} isDelivered={is_takeaway} onTap={trackButton} />
          </DetailCard>
        )}
      </>
    );
  }

  private renderOrder(moment: Moment) {
    const { orderInfo: order, exceptTime, deliveryLocation, requestTime, isFromList } = moment;
    const { orderState, showMap, isOwnState } = this.order;
    return (
      <PageScroll
        testID="order"
        style={styles.page}
        contentContainerStyle={styles.cards}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => this.onScrollHandler(nativeEvent.contentOffset.y)}
      >
        {showMap && (
          <TakeawayRiderMap
            orderInfo={order}
            deliveryLocation={deliveryLocation}
            exceptTime={exceptTime}
            refreshData={this.order.refresh}
            isMapRefresh={this.isMapRefresh}
            openTrackModal={this.openTrackModal}
          />
        )}
        <View style={showMap ? styles.overMap : styles.head}>
          {orderState && (
            <OrderDetailHeader
              key={order.no}
              {...this.actions}
              orderInfo={order}
              orderState={orderState}
              requestTime={requestTime}
              orderWaitTime={exceptTime}
              showMap={showMap}
              showTeaProgress={isOwnState}
            />
          )}
        </View>
        {isFromList ? (
          this.renderListed(order)
        ) : (
          <>
            {this.renderEntries(order)}
            <OrderDetailGoods orderInfo={order} />
          </>
        )}
        <OrderDetailInfo orderInfo={order} />
        {!isFromList && (
          <OrderDetailFooter
            orderInfo={order}
            openInvoiceExplainModal={this.actions.openInvoiceExplainModal}
          />
        )}
      </PageScroll>
    );
  }

  private renderSheets(order: OrderRecord) {
    const { sheet, close } = this;
    return (
      <>
        <OrderTrackSheet
          deliveryLocation={this.order.data?.deliveryLocation}
          visible={sheet === 'track'}
          closeTrackModal={close}
        />
        {sheet === 'invoice' && <InvoiceExplainSheet onClose={close} />}
        <CancelOrderReasonSheet
          visible={sheet === 'cancel'}
          refusal={this.refusal}
          onRequestClose={close}
          onConfirm={(reason) => void asMember(this.user, () => this.requestCancelOrder(reason))}
        />
        {sheet === 'survey' && (
          <OrderSurveyModal
            lang={this.texts('code')}
            order={order}
            onCloseModal={this.closeSurveyModal}
          />
        )}
        {sheet === 'reminder' && (
          <OrderReminderModal
            isDelivering={order.order_status === 'DISPATCHING_GOODS'}
            onClose={close}
          />
        )}
        {sheet === 'pickUpCode' && (
          <PickUpTeaCodeModal
            pickupTeaNum={order.pickup_no}
            qrcodeUrl={order.pickup_code_qrcode}
            onCloseClick={close}
          />
        )}
        {sheet === 'cupboard' && <CupboardWarnModal setVisible={close} />}
        {sheet === 'christmas' && order.christmasCupStickersImage && (
          <OrderChristmasModal imgUrl={order.christmasCupStickersImage} onCloseClick={close} />
        )}
      </>
    );
  }

  private renderPage = (moment: Moment) => (
    <View style={styles.page} onStartShouldSetResponderCapture={this.onTouchStart}>
      {this.renderOrder(moment)}
      {this.order.showMap && (
        <MapRefreshButton onPress={this.onMapRefresh} opacityOf={this.opacityOfRefresh} />
      )}
      {this.renderSheets(moment.orderInfo)}
    </View>
  );

  render() {
    const { order } = this;
    if (!order.data && asksForLogin(order.obstacle?.code)) {
      return (
        <LoginWrapper resMainData={order.obstacle} onReLoad={order.reload}>
          <NeedLoginBaffle
            nowPage={`/${this.frame.path}`}
            explainText1={this.texts('code').center_login_need_text3}
            onCallback={order.reload}
          />
        </LoginWrapper>
      );
    }
    if (order.hasGoods) return <OrderSkeleton />;
    return (
      <Answered answer={order} skeleton={<OrderSkeleton />}>
        {this.renderPage}
      </Answered>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: colors.ground },
  cards: { gap: 8, paddingBottom: 24 },
  head: { marginTop: 8 },
  // Overlaps the lower edge of the map.
  overMap: { marginTop: -28 },
  banner: { marginHorizontal: 16 },
  bannerPicture: { width: '100%', height: 64, borderRadius: 8 },
});
