import { action, autorun, observable, observableRef, runInAction } from 'mobx';
import { ScrollView, Text, View } from 'react-native';
import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { RoutePassParams } from '#/adapter/routePassParams';
import { ShareApi } from '#/adapter/share';
import { WeChatSdk } from '#/adapter/weChatSdk';
import { track } from '#/api/analytics';
import { asksForLogin, isBusy } from '#/api/client';
import { getSenderCode } from '#/api/giftCard';
import type { GivableGiftCard, SenderCodeResult } from '#/api/records/giftCard';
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
import { tabMemory } from '#/platform/tabMemory';
import { giftCardTexts } from '#/texts/giftCard';
import { oneceRunFunction } from '#/utils/asyncUtil';
import { money } from '#/utils/money';
import { like } from '#/utils/shape';
import { CardLight } from '../_gift_card/CardLight';
import { cardFacts, letterToFriend, takeBack, withdrawing } from '../_gift_card/giving';
import { Envelope } from './_index/Envelope';
import { GiftMessageInput } from './_index/GiftMessageInput';
import { giftLink } from './_index/share';

type Gift = GivableGiftCard & { isForm?: 'purchaseSucc' };

const gift = like<Gift>({ cardNo: '' });
/** As far as it was written before a reload. */
const letter = like<Partial<Letter>>({});
interface Letter {
  card: Gift;
  words: string;
  sealed: SenderCodeResult;
}

/** The messenger comes up meanwhile. */
const untilSent = 500;

/** A letter to a friend, with a card in it. */
export default class SendGiftCardPage extends Page<
  RouteParams['/pages/gift_card/send_gift_card/index']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly handed = RoutePassParams.getInstance().giftCardDetail;
  private readonly kept = tabMemory.read(letterToFriend, letter) ?? {};
  @observableRef accessor card = gift(this.handed) ?? gift(this.kept.card);
  @observable accessor words = this.kept.words ?? '';
  @observable accessor isSealing = false;
  /** What opens the gift, once the letter is sealed. */
  @observableRef accessor sealed = this.kept.sealed;
  /** The server may have been told that the card is a gift. */
  private isOffered = !!this.sealed;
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
    const keep = autorun(() => {
      const { card, words, sealed } = this;
      tabMemory.write(letterToFriend, { card, words, sealed });
    });
    this.listen({ remove: keep });
  }

  override componentWillUnmount() {
    tabMemory.write(letterToFriend, null);
    const passed = RoutePassParams.getInstance();
    if (passed.giftCardDetail === this.handed) passed.giftCardDetail = null;
    if (this.isOffered) this.tellOpener();
  }

  private tellOpener = () => void tellOfCards(this.params.pageFrom === '1' ? 6 : 4);

  private readonly write = action((words: string) => {
    this.words = words;
  });

  /** What the friend reads if the customer writes nothing. */
  private usualWords = ({ description }: Gift) =>
    description || this.texts('vopp').vopp_card_default_remark || '';

  /** What was asked for before may have been done, though no answer came: its link is lost, and the card still given. */
  private async offer(cardNo: string, remark: string) {
    if (this.isOffered) await takeBack(cardNo);
    return getSenderCode({ cardNo, remark });
  }

  private readonly seal = async (card: Gift): Promise<void> => {
    if (this.isSealing) return;
    const words = this.words || this.usualWords(card);
    if (!words) return tell(giftCardTexts.blessingNone);
    const isAwaited = this.awaits('gift');
    const offer = this.offer(card.cardNo, words);
    this.isOffered = true;
    runInAction(() => {
      this.isSealing = true;
    });
    const { code, data, msg } = await offer;
    // The card waits for a friend all the same.
    if (!isAwaited()) return this.tellOpener();
    runInAction(() => {
      this.isSealing = false;
      this.sealed = code === 0 && data?.tradeNo && this.card ? data : undefined;
    });
    if (this.sealed) return;
    this.isOffered = isBusy(code);
    if (asksForLogin(code)) return logInAndGoOn(this.user, () => this.seal(card));
    tell(msg);
  };

  private readonly open = async (card: Gift): Promise<void> => {
    const texts = this.texts('vopp');
    const { code, msg } = await waiting(withdrawing(), takeBack(card.cardNo));
    if (asksForLogin(code)) return logInAndGoOn(this.user, () => this.open(card));
    const isUnheard = isBusy(code);
    if (code !== 0) tell(msg || texts.vopp_card_cancel_fail);
    if (code !== 0 && !isUnheard) return;
    this.isOffered = isUnheard;
    // Unheard, the link may be dead: sealed anew, the letter has one that opens it.
    runInAction(() => {
      this.sealed = undefined;
    });
  };

  /** However often it is tapped, the messenger comes up once, and the page leaves once. */
  private readonly send = oneceRunFunction(async (card: Gift) => {
    if (this.isSent) return;
    if (!(await WeChatSdk.isWXAppInstalled())) {
      return tell(giftCardTexts.noMessenger);
    }
    if (!this.sealed || !this.isInView) return;
    const { tradeNo, linkImgUrl } = this.sealed;
    this.isSent = true;
    // It may never answer, whatever the customer does there.
    const words = this.words || this.usualWords(card);
    const link = giftLink(tradeNo, { title: card.label, words, picture: linkImgUrl });
    void ShareApi.shareToFriend(link).catch(() => {});
    this.after(untilSent, () => this.leave(card));
  });

  private leave(card: Gift) {
    track(IEventName.VOPP_CARD_PRESENT, '', { presentTime_var: Date.now(), ...cardFacts(card) });
    if (!this.isInView) return;
    if (this.params.pageName === 'hostAgain') return Navigator.redirect(ownCardsPage(this.user));
    if (card.isForm !== 'purchaseSucc') return Navigator.back(1);
    Navigator.back(2);
    // Where the card was bought, nothing else says that it is on its way.
    tell(this.texts('vopp').vopp_send_24_hours_tip, 3000);
  }

  private renderLetter(card: Gift) {
    const { cardName, cardAmount, cardImage, imagePath } = card;
    return (
      <>
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.desk}>
          <CardLight src={cardImage || imagePath} />
          <CardFace src={cardImage || imagePath} />
          <View style={styles.caption}>
            <Text style={styles.name}>{cardName}</Text>
            <Text style={styles.amount}>{money(cardAmount, 'CNY', 'sent')}</Text>
          </View>
          <GiftMessageInput
            label={giftCardTexts.blessing}
            placeholder={this.usualWords(card)}
            value={this.words}
            isLocked={!!this.sealed || this.isSealing}
            onChangeText={this.write}
          />
        </ScrollView>
        <Foot>
          <Button
            kind="gold"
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
            onOpen={() => void this.open(card)}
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
