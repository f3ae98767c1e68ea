import { AppEvents } from '#/adapter/appEvents';
import { money } from '#/adapter/money';
import { Navigator } from '#/adapter/navigate';
import { track } from '#/api/analytics';
import { getPurchaseHistory } from '#/api/giftCard';
import type { GiftCardPurchaseRecord } from '#/api/records/giftCard';
import { MemberList } from '#/components/MemberList';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { EmptyList } from '#/kit/EmptyList';
import { Page } from '#/pages/Page';
import { cardFacts, giveCard, withdrawGift } from '../_gift_card/giving';
import { cardRecords } from '../_gift_card/records/cardRecords';
import { purchaseStatusConfig } from '../_gift_card/records/cardStates';
import { GiftRecordItem } from '../_gift_card/records/GiftRecordItem';

const inactive = '0';
const giving = '2';

/** The cards that the customer has bought, including those that were given away. */
export default class GiftCardPurchaseHistoryPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  readonly list = cardRecords(
    getPurchaseHistory,
    ({ state }) => state in purchaseStatusConfig,
    ({ cardNo }) => cardNo,
  );

  override componentDidMount() {
    this.setTitle(() => this.texts('vopp').vopp_card_bug_history);
    const refresh = () => void this.list.refresh();
    this.listen(AppEvents.getInstance().events.on(eventNames.refreshMyGiftCards, refresh));
  }

  override componentDidShow() {
    void this.list.refresh();
  }

  private takeBack = (card: GiftCardPurchaseRecord) =>
    withdrawGift(card, () => {
      const presentTime_var = Date.now();
      track(IEventName.VOPP_CARD_PRESENT_CANCEL, '', { presentTime_var, ...cardFacts(card) });
    });

  /** Buttons for the current state of a card. */
  private actionsOf(card: GiftCardPurchaseRecord) {
    const texts = this.texts('vopp');
    const give = () => giveCard(card, {}, IEventName.VOPP_CARD_HISTORY_GO_PRESENT_PAGE);
    switch (card.state) {
      case inactive:
        return [{ text: texts.vopp_card_go_to_send, isMain: true, onPress: give }];
      case giving:
        return [{ text: texts.vopp_card_cancel_giving, onPress: () => void this.takeBack(card) }];
      default:
        return [];
    }
  }

  private row = (card: GiftCardPurchaseRecord) => {
    const texts = this.texts('vopp');
    const { cardNo, state, finishTime, tradeAmount } = card;
    const details = () => Navigator.to(url(routes.giftCardDetail, { cardNo }));
    return (
      <GiftRecordItem
        card={card}
        state={purchaseStatusConfig[state]}
        info={[
          { label: texts.vopp_card_gift_buy_time, value: finishTime },
          ...(Number(tradeAmount)
            ? [
                {
                  label: texts.vopp_card_gift_trade_amount,
                  value: money(tradeAmount, 'CNY'),
                },
              ]
            : []),
        ]}
        buttons={[{ text: texts.vopp_card_go_detail, onPress: details }, ...this.actionsOf(card)]}
      />
    );
  };

  render() {
    return (
      <MemberList
        list={this.list}
        renderItem={this.row}
        empty={
          <EmptyList
            picture="/img/common/img_norecord.png"
            text={this.texts('coupon').coupon_no_record}
          />
        }
      />
    );
  }
}
