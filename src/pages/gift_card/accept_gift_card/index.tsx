import { action, observable, observableRef, runInAction } from 'mobx';
import { Text, View } from 'react-native';
import { tell, waiting } from '#/adapter/feedback';
import { LocationAdapter } from '#/adapter/location';
import { Navigator } from '#/adapter/navigate';
import { RoutePassParams } from '#/adapter/routePassParams';
import { track } from '#/api/analytics';
import { asksForLogin, isTurnedAway } from '#/api/client';
import { requestReceiveGiftCard, requestSenderCodeDetail } from '#/api/giftCard';
import {
  type GiftLinkDetail,
  GiftLinkStatus,
  type ReceiveGiftResult,
  unknownGift,
} from '#/api/records/giftCard';
import { Answered } from '#/components/Answered';
import { lookForOwnCards } from '#/components/giftCard/ownCards';
import { tellOfCards } from '#/components/giftCard/tellOfCards';
import { LostPage } from '#/components/LostPage';
import { logInAndGoOn } from '#/components/login/askLogin';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { CustomNavBar } from '#/kit/CustomNavBar';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { giftCardTexts } from '#/texts/giftCard';
import { oneceRunFunction } from '#/utils/asyncUtil';
import { ArrivedBox } from './_index/ArrivedBox';
import { GiftLinkReceiverView } from './_index/GiftLinkReceiverView';
import { GiftLinkSenderView } from './_index/GiftLinkSenderView';

const { AVAILABLE } = GiftLinkStatus;

/** The page behind a gift link: friends can take the card, and the sender sees its state. */
export default class AcceptGiftCardPage extends Page<
  RouteParams['/pages/gift_card/accept_gift_card/index']
> {
  static override settings = { navigationStyle: 'custom' as const, disableScroll: true };

  private readonly gift = this.answerTo((code: string) => this.look(code));
  @observableRef accessor taken: ReceiveGiftResult | undefined;
  @observable accessor isTelling = false;
  /** The customer tried to take the card, but it was gone. */
  @observable private accessor isMissed = false;
  @observable private accessor isAbroad = false;

  override componentDidMount() {
    this.setTitle(() => this.texts('vopp').vopp_card_nav_title);
    this.onCustomerChange(
      action(() => {
        this.taken = undefined;
        this.isTelling = false;
        this.isMissed = false;
      }),
    );
  }

  override componentDidShow() {
    void this.user.checkGiftCardAB();
    void this.gift.load(this.params.codeKey ?? '');
    void this.findRegion();
  }

  private async findRegion() {
    const region = await LocationAdapter.getRegion();
    runInAction(() => {
      this.isAbroad = region !== 'CN';
    });
  }

  private async look(code: string) {
    const member = this.user.refreshUser();
    const answer = await requestSenderCodeDetail(code);
    if (answer.code === 0 && answer.data) void this.report(answer.data, member);
    // The gift may have been visible until the sender cancelled it.
    if (Number(answer.code) === unknownGift) {
      runInAction(() => {
        this.gift.data = undefined;
      });
    }
    return answer;
  }

  private async report(
    { cardStatus }: GiftLinkDetail,
    member: ReturnType<typeof this.user.refreshUser>,
  ) {
    if (cardStatus === AVAILABLE) {
      if ((await member).code === 0) track(IEventName.VOPP_CARD_NEWER_ACCEPT, '');
      track(IEventName.VOPP_CARD_USER_ACCEPT, '');
    }
    track(IEventName.VOPP_CARD_USER_ENTER_ACCEPT_PAGE, '', { acceptStatus_var: cardStatus });
  }

  private readonly take = oneceRunFunction(async (gift: GiftLinkDetail): Promise<void> => {
    if (gift.cardStatus) return this.miss();
    const { codeKey = '' } = this.params;
    const asked = requestReceiveGiftCard(codeKey);
    const { code, data, msg } = await waiting(giftCardTexts.giftTaking, asked);
    if (code === 0 && data) return this.receive(data, gift);
    if (asksForLogin(code)) return logInAndGoOn(this.user, () => this.take(gift));
    if (isTurnedAway(code)) return tell(msg);
    // The customer may have the card although the response was lost.
    const now = await this.gift.load(codeKey);
    if (now?.isReceiver) {
      const cards = await lookForOwnCards();
      const active = cards?.usable.some(({ cardNo }) => cardNo === now.cardNo) ?? true;
      return this.receive({ ...now, active }, now);
    }
    if (now?.cardStatus) return this.miss();
    tell(msg);
  });

  /** Another friend has taken the card, or the sender has cancelled the gift. */
  private readonly miss = action(() => {
    this.isMissed = true;
  });

  /** The server may only say whether the card is active. */
  @action private receive(taken: ReceiveGiftResult, gift: GiftLinkDetail) {
    const card = {
      active: taken.active,
      cardName: taken.cardName || gift.cardName,
      cardAmount: taken.cardAmount || gift.cardAmount,
      cardPic: taken.cardPic || gift.cardPic,
    };
    RoutePassParams.getInstance().acceptSuccData = card;
    this.taken = card;
    this.isTelling = true;
    tellOfCards();
  }

  private readonly stopTelling = action(() => {
    this.isTelling = false;
  });

  private readonly seeMine = () =>
    Navigator.to(url(routes.myGiftCard, { acceptTab: this.taken?.active === false ? 1 : 0 }));

  private renderGift = (gift: GiftLinkDetail) =>
    gift.isSender ? (
      <GiftLinkSenderView gift={gift} />
    ) : (
      <GiftLinkReceiverView
        gift={gift}
        isMine={!!this.taken || gift.isReceiver}
        isMissed={this.isMissed}
        onTake={() => void this.take(gift)}
        onSeeMine={this.seeMine}
      />
    );

  render() {
    const texts = this.texts('vopp');
    const { gift, taken } = this;
    const isUnknown = Number(gift.obstacle?.code) === unknownGift;
    const hasBar = isUnknown || !!gift.data?.isSender;
    return (
      <>
        <CustomNavBar
          isHome
          isText={hasBar}
          titleTxt={isUnknown ? texts.vopp_card_nav_title : giftCardTexts.giftSent}
          isPosition={!hasBar}
          fontColor={colors.ink}
        />
        {isUnknown ? (
          <LostPage />
        ) : (
          <Answered
            loginForce
            answer={gift}
            skeleton={
              <View style={styles.coming}>
                <Icon
                  src="/img/my/gift_card/giftcard_accept_icon_loading.png"
                  style={styles.picture}
                />
                <Text style={styles.text}>{giftCardTexts.giftOnItsWay}</Text>
              </View>
            }
          >
            {this.renderGift}
          </Answered>
        )}
        {taken && this.isTelling && (
          <ArrivedBox card={taken} isAbroad={this.isAbroad} onClose={this.stopTelling} />
        )}
      </>
    );
  }
}

const styles = createStyles({
  /** Stays above the login sheet, which most receivers see first. */
  coming: { alignItems: 'center', gap: 12, paddingTop: 80 },
  picture: { width: 240, height: 200 },
  text: type.text,
});
