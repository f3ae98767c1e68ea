import { action, observable, reaction } from 'mobx';
import { Text, View } from 'react-native';
import { askModal, tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import type { ApiResponse } from '#/api/client';
import { getOrderStatus } from '#/api/order';
import {
  checkOrderShowActivity,
  generatePartyBill,
  generatePartyPic,
  selectPartyOrderInfo,
} from '#/api/party';
import type { PartyBill } from '#/api/records/party';
import { Answered } from '#/components/Answered';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import type { ShareMessage } from '#/framework/page';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Blocks } from '#/kit/Blocks';
import { GoodsBars } from '#/kit/SkeletonBars';
import { textStyles } from '#/kit/type';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { isPaidBack } from '#/rules/orders/priceLines';
import { partyTexts } from '#/texts/party';
import { BillList } from './_order/BillList';
import { HeaderCard } from './_order/HeaderCard';
import { SplitBillPayment } from './_order/SplitBillPayment';
import { SplitBillSheet } from './_order/SplitBillSheet';
import { ShareToFriend } from './_party/ShareToFriend';
import { Arrow } from './_party/ShopLine';

/** Response code: the group order doesn't exist, or the customer isn't a member. */
const gone = 4004;
const sharePicture = `${AppConfig.hosts.cdn}/img/party/share.png`;

/** The bill of a group order, with the share of each member. */
export default class PartyBillPage extends Page<RouteParams['/pages/index/party/order']> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly bill = this.answerTo(
    async (): Promise<ApiResponse<PartyBill>> =>
      this.orderNo ? selectPartyOrderInfo(this.orderNo) : { code: gone },
  );
  /** Banner of the draw, if the order takes part in one. */
  private readonly draw = this.answerTo(checkOrderShowActivity);
  /** State of the paid order, which only the master can ask for. */
  private readonly state = this.answerTo(getOrderStatus);
  @observable private accessor isShowModel = false;

  /** Number of the group order. The paid order has a number of its own, `no`. */
  private get orderNo() {
    return this.params.id ?? '';
  }

  private get no() {
    return this.bill.data?.no;
  }

  override componentDidMount() {
    this.setTitle(() => this.texts('party').party_party_order);
    const lookForDraw = reaction(
      () => this.no,
      (no) => {
        if (no) void this.draw.load(no);
        if (no && this.bill.data?.isMaster) void this.state.load(no);
      },
    );
    const sayGone = reaction(
      () => this.bill.obstacle?.code === gone,
      (isGone) => isGone && void this.leave(),
    );
    this.listen({ remove: lookForDraw });
    this.listen({ remove: sayGone });
    void this.bill.load();
  }

  private async leave() {
    const { party_join_error_tips_a: title, common_know: confirmText } = this.texts('party');
    if (await askModal({ title, showCancel: false, confirmText })) this.onGoMenu();
  }

  // Navigation

  private onGoMenu = () => Navigator.tab(routes.menu);
  private onGoHome = () => Navigator.tab(routes.home);
  private onGoTakePage = () => {
    if (this.no) Navigator.tab(routes.code);
  };
  private onGoPartyActivity = () =>
    Navigator.to(url(routes.partyActivity, { no: this.no, id: this.orderNo }));

  // Sharing the bill

  private get sharedPath() {
    return url(routes.partyOrderDetail, { id: this.orderNo || undefined });
  }

  override onShareAppMessage(): ShareMessage {
    const { party_bill_details: title } = this.texts('party');
    return { title, path: this.sharedPath, imageUrl: sharePicture };
  }

  // Splitting the bill

  private get splitBill() {
    return { order_no: this.no ?? '', unique_id: this.orderNo };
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
    const { code, data, msg } = await waiting(
      this.texts('party').common_loading,
      generatePartyBill(this.splitBill),
    );
    if (!isAwaited()) return;
    if (code === 0 && data) {
      return SplitBillPayment.requestBizSplitBillPayment({
        orderNo: data.order_id,
        success: this.onClickClose,
      });
    }
    this.onClickClose();
    tell(msg);
  };

  private onClickClose = () => this.changeModelStatus(false);

  private renderRow(text: string | undefined, onPress: () => void) {
    return (
      <Tappable role="link" style={styles.row} onPress={onPress}>
        <Text style={textStyles.label}>{text}</Text>
        <Arrow />
      </Tappable>
    );
  }

  private renderBill = (bill: PartyBill) => {
    const texts = this.texts('party');
    const { isMaster, payment } = bill;
    const canShare = ['weapp', 'app'].includes(bill.createChannel);
    const canSplit = SplitBillPayment.isSupport() && bill.receiptBtnShow;
    const { banner_show, banner_img } = this.draw.data ?? {};
    // Read here, because `ShareToFriend` doesn't observe what its children read.
    const state = this.state.data;
    return (
      <>
        <Blocks>
          <ShareToFriend
            title={texts.party_bill_details}
            path={this.sharedPath}
            picture={sharePicture}
          >
            {(share) => (
              <HeaderCard
                isMaster={isMaster}
                isPaidBack={!!state && isPaidBack(state)}
                isCancelled={state?.order_status === 'CANCELED'}
                isPaid={payment > 0}
                onGoMenu={this.onGoMenu}
                onShare={canShare ? share : undefined}
                onClickCollectMoney={canSplit ? this.onClickCollectMoney : undefined}
              />
            )}
          </ShareToFriend>
          {banner_show && !!banner_img && (
            <Tappable
              role="link"
              aria-label={partyTexts.activityTitle}
              style={styles.banner}
              onPress={this.onGoPartyActivity}
            >
              <PlainImage uri={banner_img} style={styles.picture} />
            </Tappable>
          )}
          {isMaster && this.renderRow(texts.party_view_progress, this.onGoTakePage)}
          <BillList bill={bill} />
          {this.renderRow(texts.party_return_home, this.onGoHome)}
        </Blocks>
        <SplitBillSheet
          visible={this.isShowModel}
          onClickAgree={this.onClickAgree}
          onClickClose={this.onClickClose}
        />
      </>
    );
  };

  render() {
    const skeleton = (
      <View aria-busy>
        <Block>
          <GoodsBars />
          <GoodsBars />
          <GoodsBars />
        </Block>
      </View>
    );
    return (
      <Answered loginForce answer={this.bill} skeleton={skeleton}>
        {this.renderBill}
      </Answered>
    );
  }
}

const styles = createStyles({
  banner: { alignSelf: 'center' },
  picture: { width: 335, height: 80, borderRadius: 12 },
  row: {
    minHeight: 52,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: '#fff',
  },
});
