import { action, observable, observableRef, runInAction } from 'mobx';
import { ScrollView, Text, View } from 'react-native';
import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { type ApiResponse, asksForLogin } from '#/api/client';
import {
  checkOrderShowActivity,
  generatePartyBill,
  generatePartyPic,
  selectPartyOrderInfo,
} from '#/api/party';
import type { PartyBill } from '#/api/records/party';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { NeedLoginBaffle } from '#/components/login/NeedLoginBaffle';
import { ShareWrapper } from '#/components/ShareWrapper';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import type { ShareMessage } from '#/framework/page';
import { createStyles } from '#/framework/units';
import { FailedPage } from '#/kit/FailedPage';
import { GoodsBars } from '#/kit/SkeletonBars';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { sortOrderList } from '#/rules/orders/partyBill';
import { like } from '#/utils/shape';
import { BillTotal } from './_order/BillTotal';
import { HeaderCard } from './_order/HeaderCard';
import { MemberCard } from './_order/MemberCard';
import { RulesDialog } from './_order/RulesDialog';
import { SplitBillPayment } from './_order/SplitBillPayment';
import { SplitBillSheet } from './_order/SplitBillSheet';
import { FoldRow } from './_party/FoldRow';
import { Arrow } from './_party/ShopLine';

const gone = 4004;
const soundBill = like<PartyBill>({ payment: 0 });
const sharePicture = `${AppConfig.hosts.cdn}/img/party/share.png`;

/** What a group order came to, and what each member owes of it. */
export default class PartyBillPage extends Page<RouteParams['/pages/index/party/order']> {
  static override settings = { disableScroll: true };

  @observableRef private accessor bill: PartyBill | undefined;
  /** Why there is no bill. */
  @observableRef private accessor obstacle: ApiResponse | undefined;
  /** Whether there is a customer is known by now. */
  @observable private accessor wasAsked = false;
  @observable private accessor openShopStatue = false;
  @observable private accessor bannerImg = '';
  @observable private accessor showAppShareModal = false;
  @observable private accessor isShowTips = false;
  @observable private accessor isShowModel = false;

  /** Of the group order; the order that it became has another number, `bill.no`. */
  private get orderNo() {
    return this.params.id ?? '';
  }

  override componentDidMount() {
    this.setTitle(() => this.texts('party').party_party_order);
    this.onCustomerChange(() => {
      const wasShown = !!this.bill;
      this.forget();
      if (wasShown) void this.getPartyOrderInfo();
    });
    void this.dataInit();
  }

  @action private forget() {
    this.bill = undefined;
    this.obstacle = undefined;
    this.bannerImg = '';
  }

  private get ownPath() {
    return `/${this.frame.path}`;
  }

  private async dataInit() {
    await this.user.checkLoginPipeline({
      triggerPath: this.ownPath,
      loginCallBack: this.getPartyOrderInfo,
    });
    runInAction(() => {
      this.wasAsked = true;
    });
  }

  private getPartyOrderInfo = async () => {
    if (!this.orderNo) return this.errorEvent({ code: gone });
    const isAwaited = this.awaits('bill');
    const answer = await selectPartyOrderInfo(this.orderNo);
    if (!isAwaited()) return;
    const bill = answer.code === 0 ? soundBill(answer.data) : undefined;
    if (!bill) return this.errorEvent(answer);
    runInAction(() => {
      this.bill = bill;
      this.obstacle = undefined;
    });
    if (bill.no) void this.getActiity(bill.no);
  };

  @action private errorEvent(answer: ApiResponse) {
    this.obstacle = answer;
    if (answer.code !== gone) return;
    const { party_join_error_tips_a, common_know } = this.texts('party');
    void UiFeedback.showModal({
      title: party_join_error_tips_a,
      content: '',
      showCancel: false,
      confirmText: common_know,
      confirmColor: '#DEB07F',
      onConfirmPress: this.onGoMenu,
    });
  }

  /** Whether the order can win one of its members their share. */
  private async getActiity(no: string) {
    const isAwaited = this.awaits('banner');
    const { code, data } = await checkOrderShowActivity(no);
    if (code !== 0 || !isAwaited()) return;
    runInAction(() => {
      this.bannerImg = (data?.banner_show && data.banner_img) || '';
    });
  }

  // Where it goes on

  private onGoMenu = () => Navigator.tab(routes.menu);
  private onGoHome = () => Navigator.tab(routes.home);
  private onGoTakePage = () => {
    if (this.bill?.no) Navigator.tab(routes.code);
  };
  private onGoPartyActivity = () =>
    Navigator.to(url(routes.partyActivity, { no: this.bill?.no, id: this.orderNo }));

  @action private onShopinglistStatus = () => {
    this.openShopStatue = !this.openShopStatue;
  };
  @action private changeTipsStatus(isShown: boolean) {
    this.isShowTips = isShown;
  }
  private onClickPriceTips = () => this.changeTipsStatus(true);
  private onClickIKnow = () => this.changeTipsStatus(false);

  // Sharing the bill

  private get sharedPath() {
    return url(routes.partyOrderDetail, { id: this.orderNo || undefined });
  }

  override onShareAppMessage(): ShareMessage {
    const { party_bill_details: title } = this.texts('party');
    return { title, path: this.sharedPath, imageUrl: sharePicture };
  }

  private get checkCanShare() {
    return ['weapp', 'app'].includes(this.bill?.createChannel ?? '');
  }

  @action private setShowAppShareModal(isShown: boolean) {
    this.showAppShareModal = isShown;
  }
  private onShare = () => this.setShowAppShareModal(true);
  private onCancelShare = () => this.setShowAppShareModal(false);

  // Splitting it

  private get splitBill() {
    return { order_no: this.bill?.no ?? '', unique_id: this.orderNo };
  }

  @action private changeModelStatus(isShown: boolean) {
    this.isShowModel = isShown;
  }

  private onClickCollectMoney = async () => {
    const isAwaited = this.awaits('split');
    const { party_bill_generation } = this.texts('party');
    const { code, msg } = await waiting(party_bill_generation, generatePartyPic(this.splitBill));
    if (!isAwaited()) return;
    if (code === 0) this.changeModelStatus(true);
    else tell(msg);
  };

  private onClickAgree = async () => {
    const isAwaited = this.awaits('split');
    const { code, data, msg } = await generatePartyBill(this.splitBill);
    if (!isAwaited()) return;
    if (code === 0 && data?.order_id) {
      return SplitBillPayment.requestBizSplitBillPayment({
        orderNo: String(data.order_id),
        success: this.onClickClose,
      });
    }
    this.onClickClose();
    tell(msg);
  };

  private onClickClose = () => this.changeModelStatus(false);

  private renderRow(text: string | undefined, onPress: () => void) {
    return (
      <Tappable role="link" style={[styles.card, styles.row]} onPress={onPress}>
        <Text style={styles.rowText}>{text}</Text>
        <Arrow />
      </Tappable>
    );
  }

  private renderList(bill: PartyBill) {
    const orderList = sortOrderList(bill.details);
    const shown = this.openShopStatue ? orderList : orderList.slice(0, 1);
    return (
      <View style={[styles.card, styles.list]}>
        {shown.map((share, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: members have no number, and keep their places
          <MemberCard key={index} bill={bill} share={share} />
        ))}
        {orderList.length > 1 && (
          <FoldRow isOpen={this.openShopStatue} onPress={this.onShopinglistStatus} />
        )}
        <BillTotal bill={bill} onClickPriceTips={this.onClickPriceTips} />
      </View>
    );
  }

  private renderShare() {
    const { party_bill_details: title } = this.texts('party');
    const pictures = { thumbImage: sharePicture, hdThumbImage: sharePicture };
    return (
      <ShareWrapper
        show={this.showAppShareModal}
        channel={[1]}
        shareData={{ title, content: title, path: this.sharedPath, ...pictures }}
        shareResult={this.onCancelShare}
        shareCancel={this.onCancelShare}
      />
    );
  }

  private renderBill(bill: PartyBill) {
    const texts = this.texts('party');
    const isMaster = !!bill.isMaster;
    const canSplit = SplitBillPayment.isSupport() && bill.receiptBtnShow;
    return (
      <View style={styles.page}>
        <ScrollView contentContainerStyle={styles.content}>
          <HeaderCard
            isMaster={isMaster}
            onGoMenu={this.onGoMenu}
            onShare={this.checkCanShare ? this.onShare : undefined}
            onClickCollectMoney={canSplit ? this.onClickCollectMoney : undefined}
          />
          {!!this.bannerImg && (
            <Tappable role="link" onPress={this.onGoPartyActivity}>
              <PlainImage uri={this.bannerImg} style={styles.banner} />
              <View style={styles.bannerWords}>
                <Text style={styles.bannerText}>{texts.party_activity_title}</Text>
              </View>
            </Tappable>
          )}
          {isMaster && this.renderRow(texts.party_view_progress, this.onGoTakePage)}
          {this.renderList(bill)}
          {this.renderRow(texts.party_return_home, this.onGoHome)}
        </ScrollView>
        {this.renderShare()}
        <RulesDialog visible={this.isShowTips} onClickIKnow={this.onClickIKnow} />
        <SplitBillSheet
          visible={this.isShowModel}
          onClickAgree={this.onClickAgree}
          onClickClose={this.onClickClose}
        />
      </View>
    );
  }

  private renderWaiting() {
    const { obstacle } = this;
    if ((this.wasAsked && this.user.isGuest) || asksForLogin(obstacle?.code)) {
      return <NeedLoginBaffle nowPage={this.ownPath} onCallback={this.getPartyOrderInfo} />;
    }
    if (obstacle) return <FailedPage retry={this.getPartyOrderInfo} />;
    return (
      <View style={styles.page}>
        <View aria-busy style={[styles.card, styles.bars]}>
          <GoodsBars />
          <GoodsBars />
          <GoodsBars />
        </View>
      </View>
    );
  }

  render() {
    const { bill, obstacle } = this;
    const login = asksForLogin(obstacle?.code) ? obstacle : undefined;
    return (
      <LoginWrapper resMainData={login} loginForce onReLoad={this.getPartyOrderInfo}>
        {bill ? this.renderBill(bill) : this.renderWaiting()}
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: colors.ground },
  content: { paddingHorizontal: 20, paddingTop: 12, paddingBottom: 40, gap: 12 },
  card: { borderRadius: 12, backgroundColor: '#fff' },
  banner: { width: 335, height: 80, borderRadius: 12 },
  bannerWords: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 20,
    width: 190,
    justifyContent: 'center',
  },
  bannerText: { fontSize: 17, lineHeight: 24, fontWeight: '600', color: '#8A4B1F' },
  row: {
    minHeight: 52,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  rowText: { fontSize: 15, lineHeight: 21, color: colors.ink },
  list: { paddingHorizontal: 16 },
  bars: { marginHorizontal: 20, marginVertical: 12, padding: 16, gap: 24 },
});
