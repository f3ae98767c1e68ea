import { action, observableRef } from 'mobx';
import { tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import type { GiftCardExchangeReply } from '#/api/records/giftCard';
import { LangStore } from '#/lang/langStore';
import type { User } from '#/store/user';
import { ownCardsPage } from './entries';
import { tellOfCards } from './tellOfCards';

/** The printed gift cards that the customer has added on a page. */
export class AddedCards {
  /** The card just added, shown in a dialog. */
  @observableRef accessor shown: GiftCardExchangeReply | undefined;
  private hasAny = false;

  constructor(
    private readonly user: User,
    private readonly goBack: () => void,
    /** "myGiftCard" if the customer came from the list of their cards. */
    private readonly from?: string,
  ) {}

  add(card: GiftCardExchangeReply | undefined, isInView: boolean) {
    this.hasAny = true;
    if (card && isInView) this.show(card);
    else tell(LangStore.getLang('', 'vopp').vopp_card_exchange_succ);
  }

  private show = action((card?: GiftCardExchangeReply) => {
    this.shown = card;
  });

  hide = () => this.show();

  openAll = () => {
    if (this.from === 'myGiftCard') return this.goBack();
    Navigator.redirect(ownCardsPage(this.user, { exchange: this.shown && 1 }));
  };

  /** Opens the customer's cards, unless they came by a link. */
  view = () => {
    if (this.from) this.openAll();
    this.hide();
  };

  /** Call this when the page closes, so that the list of cards below reloads. */
  leave() {
    if (this.hasAny && this.from === 'myGiftCard') tellOfCards(3);
  }
}
