import { action, autorun, observable, observableRef, runInAction } from 'mobx';
import { ScrollView, Text, View } from 'react-native';
import { tell, waiting } from '#/adapter/feedback';
import { money } from '#/adapter/money';
import { Navigator } from '#/adapter/navigate';
import { handed, RoutePassParams } from '#/adapter/routePassParams';
import { ShareApi } from '#/adapter/share';
import { WeChatSdk } from '#/adapter/weChatSdk';
import { track } from '#/api/analytics';
import { asksForLogin, isBusy, isLost } from '#/api/client';
import { getSenderCode, requestSenderCodeDetail } from '#/api/giftCard';
import { GiftLinkStatus, type SenderCodeResult, unknownGift } from '#/api/records/giftCard';
import { CardFace } from '#/components/giftCard/CardFace';
import { ownCardsPage } from '#/components/giftCard/entries';
import { tellOfCards } from '#/components/giftCard/tellOfCards';
import { logInAndGoOn } from '#/components/login/askLogin';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import type { RouteParams } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { EmptyList } from '#/kit/EmptyList';
import { Foot } from '#/kit/Foot';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { isAppInView } from '#/platform/appReturn';
import { giftCardTexts } from '#/texts/giftCard';
import { oneceRunFunction, soon } from '#/utils/asyncUtil';
import { like } from '#/utils/shape';
import { CardLight } from '../_gift_card/CardLight';
import { cardFacts, takeBack, withdrawing } from '../_gift_card/giving';
import { letters } from '../_gift_card/letters';
import type { GivenCard } from '../params';
import { Envelope } from './_index/Envelope';
import { GiftMessageInput } from './_index/GiftMessageInput';
import { giftLink } from './_index/share';

/** Milliseconds that the messenger needs to open. */
const untilSent = 500;
/** Milliseconds to wait for the state of the gift before it is sent anyway. */
const patience = 3000;

/** Gives a card to a friend with a message. */
export default class SendGiftCardPage extends Page<
  RouteParams['/pages/gift_card/send_gift_card/index']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly handed = handed('giftCardDetail', like<GivenCard>({ cardNo: '', cardName: '' }));
  @observableRef accessor card = this.handed;
  @observable accessor words = this.handed?.words ?? '';
  @observable accessor isSealing = false;
  /** The code of the gift, once it is created. */
  @observableRef accessor sealed = this.handed?.sealed;
  private isSent = false;

  override componentDidMount() {
    this.setTitle(() => this.texts('vopp').vopp_card_send_vopp_card);
    this.onCustomerChange(
      action(() => {
        this.card = undefined;
        this.sealed = undefined;
        this.words = '';
      }),
    );
    // A reload restores them together with the card.
    const keep = autorun(() => {
      const { words, sealed } = this;
      if (this.handed) Object.assign(this.handed, { words, sealed });
    });
    this.listen({ remove: keep });
  }

  override componentWillUnmount() {
    const passed = RoutePassParams.getInstance();
    if (passed.giftCardDetail === this.handed) passed.giftCardDetail = null;
    if (this.card && letters.of(this.card.cardNo)) this.tellOpener();
  }

  private tellOpener = () => void tellOfCards(this.params.pageFrom === '1' ? 6 : 4);

  private readonly write = action((words: string) => {
    this.words = words;
  });

  /** Text that is sent if the customer writes nothing. */
  private defaultMessage = ({ description }: GivenCard) =>
    description || this.texts('vopp').vopp_card_default_remark || '';

  private async offer(card: GivenCard, remark: string): ReturnType<typeof getSenderCode> {
    const { cardNo, label } = card;
    const earlier = letters.of(cardNo);
    if (earlier && !earlier.sealed) {
      // An earlier gift whose response was lost is cancelled first, because its link is unknown.
      const { code, msg } = await takeBack(cardNo);
      if (isBusy(code) || asksForLogin(code)) return { code, msg };
    }
    const letter = { cardNo, label, words: this.words, description: this.defaultMessage(card) };
    if (!earlier?.sealed) await letters.keep(letter);
    const answer = await getSenderCode({ cardNo, remark });
    const isKnown = !!letters.of(cardNo)?.sealed;
    if (answer.code === 0) void letters.keep({ ...letter, sealed: answer.data });
    // The server also refuses a card that another window has just sent.
    else if (!isLost(answer.code) && !isKnown) void letters.forget(cardNo);
    return answer;
  }

  private readonly seal = async (card: GivenCard): Promise<void> => {
    // A second tap may come before the finished gift is drawn.
    if (this.isSealing || this.sealed) return;
    const words = this.words || this.defaultMessage(card);
    if (!words) return tell(giftCardTexts.blessingNone);
    const isAwaited = this.awaits('gift');
    const offer = this.offer(card, words);
    runInAction(() => {
      this.isSealing = true;
    });
    const { code, data, msg } = await offer;
    // The gift was created although the customer has left.
    if (!isAwaited()) return this.tellOpener();
    runInAction(() => {
      this.isSealing = false;
      this.sealed = code === 0 && this.card ? data : undefined;
    });
    if (this.sealed) return;
    if (asksForLogin(code)) return logInAndGoOn(this.user, () => this.seal(card));
    tell(msg);
  };

  private readonly open = async (card: GivenCard): Promise<void> => {
    const texts = this.texts('vopp');
    const { code, msg } = await waiting(withdrawing(), takeBack(card.cardNo));
    if (asksForLogin(code)) return logInAndGoOn(this.user, () => this.open(card));
    if (code !== 0) tell(msg || texts.vopp_card_cancel_fail);
    if (code !== 0 && !isLost(code)) return;
    // After a lost response the link may be invalid, so the gift has to be created again.
    const letter = letters.of(card.cardNo);
    if (letter) void letters.keep({ ...letter, sealed: undefined });
    runInAction(() => {
      this.sealed = undefined;
    });
  };

  /** Creates the gift again if another phone has cancelled it, or if it has expired. */
  private async renew(card: GivenCard, { tradeNo }: SenderCodeResult) {
    const answer = await soon(requestSenderCodeDetail(tradeNo), undefined, patience);
    const status = answer?.data?.cardStatus;
    const isOpen = !status && Number(answer?.code) !== unknownGift;
    if (isOpen || !this.isInView) return;
    runInAction(() => {
      this.sealed = undefined;
    });
    if (status !== GiftLinkStatus.SENDE_OUT) return this.seal(card);
    tell(giftCardTexts.giftSentTaken);
    this.goBack();
  }

  /** Runs once, no matter how often the button is tapped. */
  private readonly send = oneceRunFunction(async (card: GivenCard) => {
    if (this.isSent) return;
    if (!(await WeChatSdk.isWXAppInstalled())) {
      return tell(giftCardTexts.noMessenger);
    }
    if (this.sealed)
      await waiting(this.texts('vopp').common_loading, this.renew(card, this.sealed));
    // Phones don't show the messenger to a customer who has left for another app, as for a call.
    if (!this.sealed || !this.isInView || !isAppInView()) return;
    const { tradeNo, linkImgUrl } = this.sealed;
    this.isSent = true;
    // The promise may never settle, depending on what the customer does in the messenger.
    const words = this.words || this.defaultMessage(card);
    const link = giftLink(tradeNo, { title: card.label, words, picture: linkImgUrl });
    void ShareApi.shareToFriend(link).catch(() => {});
    this.after(untilSent, () => this.leave(card));
  });

  private leave(card: GivenCard) {
    track(IEventName.VOPP_CARD_PRESENT, '', { presentTime_var: Date.now(), ...cardFacts(card) });
    if (!this.isInView) return;
    if (this.params.pageName === 'hostAgain') return Navigator.redirect(ownCardsPage(this.user));
    if (card.isForm !== 'purchaseSucc') return Navigator.back(1);
    Navigator.back(2);
    // After a purchase, no list shows that the gift is waiting for the friend.
    tell(this.texts('vopp').vopp_send_24_hours_tip, 3000);
  }

  private renderLetter(card: GivenCard) {
    const { cardName, cardAmount, cardImage, imagePath } = card;
    return (
      <>
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.desk}>
          <CardLight src={cardImage || imagePath} />
          <CardFace src={cardImage || imagePath} />
          <View style={styles.caption}>
            <Text style={styles.name}>{cardName}</Text>
            <Text style={styles.amount}>{money(cardAmount, 'CNY')}</Text>
          </View>
          <GiftMessageInput
            label={giftCardTexts.blessing}
            placeholder={this.defaultMessage(card)}
            value={this.words}
            isLocked={!!this.sealed || this.isSealing}
            onChangeText={this.write}
          />
        </ScrollView>
        <Foot>
          <Button
            text={giftCardTexts.blessingDone}
            isAtWork={this.isSealing}
            onPress={() => void this.seal(card)}
          />
        </Foot>
      </>
    );
  }

  render() {
    const texts = this.texts('vopp');
    const { card, sealed } = this;
    if (!card) {
      return (
        <EmptyList
          picture="/img/my/gift_card/giftcard_accept_icon_loading.png"
          text={giftCardTexts.notFound}
        >
          <Button
            kind="second"
            size="medium"
            text={texts.vopp_card_mine}
            onPress={() => Navigator.redirect(ownCardsPage(this.user))}
          />
        </EmptyList>
      );
    }
    return (
      <LoginWrapper>
        {this.renderLetter(card)}
        {sealed && (
          <Envelope
            card={card}
            {...(card.isAgain ? { onClose: this.goBack } : { onOpen: () => void this.open(card) })}
            onSend={() => void this.send(card)}
          />
        )}
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  desk: { flexGrow: 1, gap: 14, paddingVertical: 20, paddingHorizontal: 24 },
  caption: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'baseline',
    gap: 12,
  },
  name: { ...type.item, flexShrink: 1 },
  amount: type.item,
});
