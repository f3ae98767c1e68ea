import { action, observable } from 'mobx';
import { Navigator } from '#/adapter/navigate';
import { asksForLogin, isBusy } from '#/api/client';
import { getGiftCardOrderDetail } from '#/api/giftCard';
import type { GiftCardPurchaseDetail } from '#/api/records/giftCard';
import { requestType } from '#/api/records/invoice';
import { Answered } from '#/components/Answered';
import { faceValue } from '#/components/giftCard/faceValue';
import { tellOfCards } from '#/components/giftCard/tellOfCards';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { currentPages } from '#/framework/stack';
import { inYuan } from '#/lang/phrases';
import { Page } from '#/pages/Page';
import { InvoiceInProgress } from '#/store/invoiceInProgress';
import { ComingCard } from '../_gift_card/gift_detail_com/ComingCard';
import {
  GiftCardDetailPanel,
  type GiftDetailConfig,
} from '../_gift_card/gift_detail_com/GiftCardDetailPanel';
import { giveCard } from '../_gift_card/giving';
import {
  bought,
  finished,
  isBought,
  purchaseStates,
  purchaseStatusConfig,
} from '../_gift_card/records/cardStates';

const notInvoiced = -1;
/** Milliseconds between requests while the card is being created. */
const pace = 2000;
/** Milliseconds after which a paid card that doesn't exist yet counts as an error. */
const patience = 15_000;

/**
 * A card that the customer has bought. Right after the purchase it can be given away; later the
 * page shows the purchase.
 */
export default class GiftCardDetailPage extends Page<
  RouteParams['/pages/gift_card/card_detail/index']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly purchase = this.answerTo(async () => {
    const { cardNo = '' } = this.params;
    const { data, ...answer } = await getGiftCardOrderDetail(this.params);
    const isKnown = data && (isBought(data) || (cardNo && data.cardName));
    // Not an error of the server, so the page keeps asking until the card exists.
    return isKnown ? { ...answer, data: { ...data, cardNo: data.cardNo || cardNo } } : answer;
  });
  private readonly isNew = this.params.isTradeSucc === '1';
  private isForLater = false;
  @observable private accessor isPatient = true;

  override componentDidMount() {
    this.setTitle(() => this.texts('vopp').vopp_card_order_detail);
    this.takes('invoiceAsked', () => void this.purchase.reload());
    this.after(
      patience,
      action(() => {
        this.isPatient = false;
      }),
    );
    this.every(pace, async () => {
      const isAwaited = this.isComing || this.isNumberComing;
      if (isAwaited && !this.purchase.isLoading) await this.purchase.load();
      return !isBusy(this.purchase.obstacle?.code);
    });
  }

  override componentDidShow() {
    void this.purchase.load();
  }

  /** The timeout lets the shop page appear first, so that it receives the event. */
  override componentWillUnmount() {
    if (this.isForLater) setTimeout(() => tellOfCards(2));
  }

  /**
   * A paid card may not exist yet. Links from outside the app can't claim that an order was paid.
   */
  private get isComing() {
    const { data, obstacle } = this.purchase;
    const isPaid = !!this.params.orderNo && !this.frame.isForeign;
    return isPaid && this.isPatient && !data && !asksForLogin(obstacle?.code);
  }

  /** A new card may get its number later. Without the number, it can't be given away. */
  private get isNumberComing() {
    const { data, obstacle } = this.purchase;
    return this.isNew && this.isPatient && data?.cardNo === '' && !obstacle;
  }

  /** Replaces the server's message, except for problems with the connection. */
  private get reason() {
    const { obstacle } = this.purchase;
    return isBusy(obstacle?.code) ? undefined : this.texts('vopp').vopp_card_request_detail_error;
  }

  private giveNow = (card: GiftCardPurchaseDetail) =>
    giveCard(
      { ...card, isForm: 'purchaseSucc' },
      { pageFrom: '1' },
      IEventName.VOPP_CARD_PURCHASE_GO_PRESENT_PAGE,
    );

  /**
   * Keeps the card for later and returns to the shop without leaving the purchase page in the
   * history.
   */
  private giveLater = () => {
    if (!this.params.from) return Navigator.back(2);
    this.isForLater = true;
    const isFromShop = `/${currentPages().at(-3)?.path}` === routes.giftCard;
    Navigator.back(isFromShop ? 2 : 1);
    Navigator.redirect(url(routes.giftCard, { tab: 1 }));
  };

  private askForInvoice({ outTradeNo }: GiftCardPurchaseDetail) {
    const { giftCard: orderType } = requestType;
    InvoiceInProgress.openInvoiceData = { orderNoA: [outTradeNo], orderType };
    InvoiceInProgress.successRoute = '1';
    Navigator.to(routes.invoiceOpen);
  }

  /** Shown right after the purchase. */
  private newView(card: GiftCardPurchaseDetail): Partial<GiftDetailConfig> {
    const texts = this.texts('vopp');
    const give = { text: texts.vopp_card_to_send_friend, onPress: () => this.giveNow(card) };
    return {
      isNew: true,
      state: bought,
      tag: purchaseStatusConfig[0],
      note: `${faceValue(card.cardAmount)} · ${texts.vopp_card_valid_period} ${card.expiredTime.slice(0, 10)}`,
      buttons: [
        { kind: 'second', text: texts.vopp_card_wait_to_send, onPress: this.giveLater },
        // Only the number of a card lets the server find it.
        ...(card.cardNo ? [give] : []),
      ],
    };
  }

  private view(card: GiftCardPurchaseDetail): Partial<GiftDetailConfig> {
    const state = purchaseStates[card.state];
    if (card.state !== finished) return { state };
    const isInvoiceable = card.alipayInvoiceButton && card.invoiceStatus === notInvoiced;
    return {
      state,
      request: this.texts('vopp').vopp_card_want_refund,
      onInvoice: isInvoiceable ? () => this.askForInvoice(card) : undefined,
    };
  }

  render() {
    const texts = this.texts('vopp');
    if (this.isComing) return <ComingCard />;
    return (
      <Answered answer={this.purchase} reason={this.reason}>
        {(card) => (
          <GiftCardDetailPanel
            card={card}
            // The face value can differ from the price.
            note={faceValue(card.cardAmount)}
            rows={[
              { label: texts.vopp_card_gift_card_no, value: card.cardNo },
              { label: texts.vopp_card_gift_outTrade_no, value: card.outTradeNo },
              { label: texts.vopp_card_gift_buy_time, value: card.finishTime },
              // A card that cost nothing would read "Paid: 0 yuan".
              ...(Number(card.tradeAmount)
                ? [{ label: texts.vopp_card_gift_trade_amount, value: inYuan(card.tradeAmount) }]
                : []),
            ]}
            {...(this.isNew ? this.newView(card) : this.view(card))}
          />
        )}
      </Answered>
    );
  }
}
