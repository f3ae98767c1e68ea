import { action } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import { getSenderRecordDetail } from '#/api/giftCard';
import { GiftLinkStatus, type SentGiftDetail } from '#/api/records/giftCard';
import { Answered } from '#/components/Answered';
import { nameAndValue } from '#/components/giftCard/faceValue';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import type { RouteParams } from '#/config/routes';
import { Page } from '#/pages/Page';
import { giftCardTexts } from '#/texts/giftCard';
import {
  GiftCardDetailPanel,
  type GiftDetailConfig,
} from '../_gift_card/gift_detail_com/GiftCardDetailPanel';
import { sendAgain, withdrawGift } from '../_gift_card/giving';
import { letters } from '../_gift_card/letters';
import { sendStatusConfig, sentStates } from '../_gift_card/records/cardStates';

/** Milliseconds before the page closes, so that the customer can read the message. */
const untilRead = 1500;

/**
 * A card that the customer has given away. The gift can be cancelled until the friend takes the
 * card.
 */
export default class SentGiftCardDetailPage extends Page<
  RouteParams['/pages/gift_card/transform_card_detail/index']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly gift = this.answerTo(() => getSenderRecordDetail(this.params.id ?? ''));

  private unfollow = () => {};

  override componentDidMount() {
    this.setTitle(() => this.texts('vopp').vopp_card_card_status_detail);
    // The friend may have taken the card in the meantime.
    const reload = () => void this.gift.reload();
    const { events } = AppEvents.getInstance();
    this.unfollow = this.listen(events.on(eventNames.refreshMyGiftCards, reload));
  }

  override componentDidShow() {
    void this.gift.load();
  }

  private withdraw = (gift: SentGiftDetail) =>
    withdrawGift(
      gift,
      action(() => {
        // The server may no longer find a cancelled gift, so the page stops reloading it.
        this.unfollow();
        this.gift.data = { ...gift, state: GiftLinkStatus.CANCELLED };
        this.after(untilRead, this.goBack);
      }),
    );

  private viewOf(gift: SentGiftDetail): Partial<GiftDetailConfig> {
    const texts = this.texts('vopp');
    if (gift.state === sendStatusConfig.S_SENDE_OUT) return {};
    if (gift.state !== sendStatusConfig.S_GIVING) return { note: giftCardTexts.giftSentBack };
    const card = { ...gift, cardName: nameAndValue(gift.cardName, gift.cardAmount) };
    // Only the number of a card lets the server find it.
    if (!gift.cardNo) return { card };
    const kind = 'second' as const;
    const withdraw = () => void this.withdraw(gift);
    const again = () => sendAgain(gift);
    return {
      card,
      hint: texts.vopp_send_24_hours_tip,
      buttons: [
        { kind, text: texts.vopp_card_cancel_sending, onPress: withdraw },
        ...(letters.of(gift.cardNo)
          ? [{ kind, text: giftCardTexts.giftSendAgain, onPress: again }]
          : []),
      ],
    };
  }

  render() {
    const texts = this.texts('vopp');
    return (
      <Answered answer={this.gift}>
        {(gift) => {
          const { cardNo, sendTime, receiverName, receiverIcon } = gift;
          const receiver = {
            label: texts.vopp_card_reveiver_user,
            value: receiverName,
            friend: { icon: receiverIcon },
          };
          return (
            <GiftCardDetailPanel
              card={gift}
              state={sentStates[gift.state]}
              rows={[
                ...(receiverName ? [receiver] : []),
                { label: texts.vopp_card_gift_card_no, value: cardNo },
                { label: texts.vopp_card_send_time, value: sendTime },
              ]}
              {...this.viewOf(gift)}
            />
          );
        }}
      </Answered>
    );
  }
}
