import { action, observable, reaction, runInAction, when } from 'mobx';
import { ScrollView, Text, View } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { asksForLogin } from '#/api/client';
import { updatePartyShareChannel } from '#/api/party';
import { finishWebLogin } from '#/components/bag/webLogin';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { NeedLoginBaffle } from '#/components/login/NeedLoginBaffle';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import type { ShareMessage } from '#/framework/page';
import { createStyles } from '#/framework/units';
import { AskAgain } from '#/kit/AskAgain';
import { Block } from '#/kit/Block';
import { Button } from '#/kit/Button';
import { FailedPage } from '#/kit/FailedPage';
import { OutdatedNote } from '#/kit/OutdatedNote';
import { reasonOf, refusalIn } from '#/kit/reason';
import { GoodsBars } from '#/kit/SkeletonBars';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { partyTexts } from '#/texts/party';
import { Activity } from './_party/Activity';
import { ActivityIcon, ActivityTip } from './_party/ActivityIcon';
import { CancelSheet } from './_party/CancelSheet';
import type { RoomPage } from './_party/context';
import { DrinkList } from './_party/DrinkList';
import { LockView } from './_party/LockView';
import { MasterHeader } from './_party/MasterHeader';
import { MemberHeader } from './_party/MemberHeader';
import { PayBar } from './_party/PayBar';
import { Room } from './_party/Room';
import { RoomActions } from './_party/RoomActions';
import { RoomShop } from './_party/RoomShop';
import { Settling } from './_party/Settling';
import { ShareToFriend } from './_party/ShareToFriend';

/** Milliseconds between checks for changes of the group order. */
const period = 2000;
/** Milliseconds between checks whether the shop closes soon, or has closed. */
const closingPeriod = 10_000;
/** Scroll offset from which the activity's icon moves aside. */
const scrolledDown = 90;
const shareChannel = { app: 'rn', friend: 'weapp' };
const sharePicture = `${AppConfig.hosts.cdn}/img/party/share.png`;

/** A group order: several customers choose drinks for one order, and its master pays. */
export default class PartyRoomPage extends Page<RouteParams['/pages/index/party/party']> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  /** The login has been checked, so a guest can now be told to log in. */
  @observable private accessor isLoginChecked = false;
  @observable private accessor isActivityIconNoHover = false;

  private readonly context: RoomPage = {
    stores: this,
    isInView: () => this.isInView,
    awaits: (name) => this.awaits(name),
    after: (ms, run) => void this.after(ms, run),
  };
  readonly room = new Room(
    this.context,
    this.params.no || this.user.partyOrder?.uniqueId || '',
    () => this.loadShop(),
  );
  readonly shop = new RoomShop(this.context, this.room);
  private readonly activity = new Activity(this.context, this.room);
  private readonly actions = new RoomActions(this.context, this.room, this.shop);
  private readonly settling = new Settling(this.context, this.room, this.shop);

  override componentDidMount() {
    const { room, shop } = this;
    const { events } = AppEvents.getInstance();
    this.setTitle(() => this.texts('party').party_party_order);
    const keep = reaction(
      () => this.shoppingBagStore.selectedPartyShoppingBagList,
      this.actions.keepUnsent,
    );
    this.listen({ remove: keep });
    this.listen(events.on(eventNames.partyOrderDataChange, room.sortMemberList));
    this.listen(events.on(eventNames.partyOrderDataChange, this.actions.keepUnsent));
    this.listen(events.on(eventNames.updatePartyShop, shop.setShopInfo));
    this.listen(
      events.on(eventNames.partyDataChange, ({ type, value }) => {
        if (type === 'addressId') room.change({ addressId: value });
      }),
    );
    // The next customer must not act in the name of the last one.
    this.onCustomerChange(() => {
      this.actions.forgetUnsent();
      if (room.memberList) this.listen({ remove: when(() => this.isInView, room.leave) });
    });
    finishWebLogin(this.params.no, this.params.code);
    this.every(period, async () => {
      const hasAnswered = await room.checkChange();
      if (room.order && shop.isMissed) await shop.load(room.order);
      return hasAnswered && !shop.isMissed;
    });
    this.every(closingPeriod, () => {
      if (shop.checkClosing()) this.loadShop();
    });
    void this.enter();
  }

  private get ownPath() {
    return `/${this.frame.path}`;
  }

  /** Joins the group order, for a guest after the login. */
  private async enter() {
    await this.user.checkLoginPipeline({
      triggerPath: this.ownPath,
      loginCallBack: this.finishLogin,
    });
    runInAction(() => {
      this.isLoginChecked = true;
    });
  }

  private finishLogin = () => this.room.joinPartyOrder();

  override componentDidShow() {
    // Sold-out drinks may be sold again by now.
    if (this.shop.invalidGoodsList.length) this.room.distrust();
    void this.room.checkChange();
    // At once: after the check, the customer may be choosing again.
    void this.room.changeUserStatus();
  }

  /** Other pages use the customer's own shop, address and bag again. */
  override componentWillUnmount() {
    this.shoppingBagStore.leaveParty();
  }

  private loadShop() {
    const { order } = this.room;
    if (!order?.shopId) return;
    void this.shop.load(order);
    void this.activity.load(order.shopId);
  }

  // Inviting others

  private get sharedTitle() {
    const name = this.user.userInfo.name || this.room.memberList?.[0]?.userName;
    return LangStore.template(this.texts('party').party_share_title, { name });
  }

  private get sharedPath() {
    return url(routes.partyOrder, { no: this.room.no });
  }

  override onShareAppMessage(): ShareMessage {
    void this.setOrderShareChannel(shareChannel.app);
    const imageUrl = this.activity.shown.shareImg || sharePicture;
    return { title: this.sharedTitle, path: this.sharedPath, imageUrl };
  }

  private onShared = (result: unknown) => {
    const { code } = (result ?? {}) as { code?: unknown };
    if (Number(code) === 1) void this.setOrderShareChannel(shareChannel.friend);
  };

  private async setOrderShareChannel(share_channel: string) {
    const { code } = await updatePartyShareChannel({ share_channel, unique_id: this.room.no });
    if (code === 0) this.room.change({ shareChannel: share_channel });
  }

  @action private onBodyScroll = (offset: number) => {
    this.isActivityIconNoHover = offset > scrolledDown;
  };

  private renderCloseTip() {
    const { info, closeTimeString } = this.shop;
    const texts = this.texts('party');
    const isClosed = info && this.shoppingBagStore.shopIsClosingForNight;
    if (!isClosed && !closeTimeString) return null;
    const soon = this.room.isTakeaway
      ? texts.party_shop_close_takeaway_tips
      : texts.party_shop_close_tips;
    return (
      <Text role="status" style={styles.closing}>
        {isClosed
          ? texts.party_shop_closing_for_night
          : LangStore.template(soon, { closeTimeString })}
      </Text>
    );
  }

  private renderRoom() {
    const { room, shop, activity, actions, settling } = this;
    const parts = { room, shop, actions };
    return (
      <View style={styles.page}>
        <ScrollView
          contentContainerStyle={styles.blocks}
          scrollEventThrottle={32}
          onScroll={({ nativeEvent }) => this.onBodyScroll(nativeEvent.contentOffset.y)}
        >
          {this.renderCloseTip()}
          <ActivityTip activity={activity} />
          {room.isMaster ? (
            <ShareToFriend
              title={this.sharedTitle}
              path={this.sharedPath}
              picture={sharePicture}
              onShared={this.onShared}
            >
              {(share) => <MasterHeader {...parts} onShare={share} />}
            </ShareToFriend>
          ) : (
            <MemberHeader {...parts} />
          )}
          <DrinkList {...parts} />
        </ScrollView>
        <ActivityIcon activity={activity} isAside={this.isActivityIconNoHover} />
        {room.isMaster && shop.invalidGoodsList.length > 0 && (
          <Button
            size="medium"
            text={this.texts('party').party_empty_expired_products}
            style={styles.clear}
            onPress={actions.onInvalidGoods}
          />
        )}
        <PayBar room={room} shop={shop} settling={settling} />
        {room.isShowLock && <LockView settling={settling} />}
        {room.obstacle && (
          <OutdatedNote reason={refusalIn(room.obstacle)} retry={room.checkChange} />
        )}
        <CancelSheet room={room} actions={actions} />
      </View>
    );
  }

  /** Shown until the members are loaded, or if that fails. */
  private renderWaiting() {
    const { obstacle } = this.room;
    if ((this.isLoginChecked && this.user.isGuest) || asksForLogin(obstacle?.code)) {
      return (
        <NeedLoginBaffle
          nowPage={this.ownPath}
          explainText1={partyTexts.loginToJoin}
          buttonText={this.texts('party').party_join}
          onCallback={this.finishLogin}
        />
      );
    }
    if (obstacle) return <FailedPage reason={reasonOf(obstacle)} retry={this.finishLogin} />;
    return (
      <View aria-busy style={styles.blocks}>
        <Block>
          <GoodsBars />
          <GoodsBars />
        </Block>
        <View style={styles.slow}>
          <AskAgain retry={this.finishLogin} />
        </View>
      </View>
    );
  }

  render() {
    const { obstacle, memberList } = this.room;
    const login = asksForLogin(obstacle?.code) ? obstacle : undefined;
    return (
      <LoginWrapper resMainData={login} loginForce onReLoad={this.finishLogin}>
        {memberList ? this.renderRoom() : this.renderWaiting()}
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: colors.ground },
  /** The padding lets the customer scroll the last row out from under the button. */
  blocks: { gap: 8, paddingBottom: 60 },
  closing: {
    ...type.text,
    paddingHorizontal: 16,
    paddingVertical: 10,
    color: colors.red,
    backgroundColor: '#FEF4F3',
  },
  slow: { alignItems: 'center', gap: 12, padding: 24 },
  clear: { alignSelf: 'center', marginTop: -52, marginBottom: 12 },
});
