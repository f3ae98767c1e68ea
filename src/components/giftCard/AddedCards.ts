import { action, observableRef } from 'mobx';
import { tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import type { GiftCardExchangeReply } from '#/api/records/giftCard';
import { LangStore } from '#/lang/langStore';
import type { User } from '#/store/user';
import { recordOf, text } from '#/utils/shape';
import { ownCardsPage } from './entries';
import { tellOfCards } from './tellOfCards';

const cardIn = recordOf<GiftCardExchangeReply>(
  { cardName: '', cardAmount: text, imagePath: '' },
  'cardName',
);

/** The printed cards that a page has made the customer's, and the way from there to their cards. */
export class AddedCards {
  /** Lies over the page until the customer goes on. */
  @observableRef accessor shown: GiftCardExchangeReply | undefined;
  private hasAny = false;

  constructor(
    private readonly user: User,
    private readonly goBack: () => void,
    /** "myGiftCard": the list of their cards lies below. */
    private readonly from?: string,
  ) {}

  add(sent: unknown, isInView: boolean) {
    this.hasAny = true;
    const card = cardIn(sent);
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

  /** Whoever came by a link stays. */
  view = () => {
    if (this.from) this.openAll();
    this.hide();
  };

  /** The page is gone: the list below asks anew. */
  leave() {
    if (this.hasAny && this.from === 'myGiftCard') tellOfCards(3);
  }
}
