import { Answered } from '#/components/Answered';
import { askForOwnCards } from '#/components/giftCard/ownCards';
import { colors } from '#/config/colors';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import { Page } from '#/pages/Page';
import { CardsSkeleton } from '../_gift_card/my_gift_card/CardsSkeleton';
import { cardTypes, GiftCardItem } from '../_gift_card/my_gift_card/GiftCardItem';
import { NoCards } from '../_gift_card/my_gift_card/NoCards';

/** Cards with no money left and links to their history. */
export default class UsedUpGiftCardPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly cards = this.answerTo(askForOwnCards);

  override componentDidMount() {
    this.setTitle(() => this.texts('vopp').vopp_card_use_up_title);
  }

  /** A refund may have added money to a card. */
  override componentDidShow() {
    void this.cards.load();
  }

  render() {
    return (
      <Answered answer={this.cards} skeleton={<CardsSkeleton />}>
        {({ usedUp }) => (
          <PageScroll contentContainerStyle={styles.cards} onRefresh={this.cards.reload}>
            {usedUp.map((card) => (
              <GiftCardItem key={card.cardNo} card={card} cardType={cardTypes.usedUp} />
            ))}
            {!usedUp.length && <NoCards />}
          </PageScroll>
        )}
      </Answered>
    );
  }
}

const styles = createStyles({
  cards: { gap: 14, paddingTop: 20, paddingHorizontal: 16, paddingBottom: 32 },
});
