import { action, observable } from 'mobx';
import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { askModal, tell, waiting } from '#/adapter/feedback';
import { type ApiResponse, isTurnedAway } from '#/api/client';
import type { SavedCard } from '#/api/records/card';
import { Answered } from '#/components/Answered';
import { colors } from '#/config/colors';
import type { RouteParams } from '#/config/routes';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import { textStyles } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { cardCurrency } from '#/store/payment/cards';
import { oneOf } from '#/utils/shape';
import { AddCardItem, BankCardItem } from './CardItems';

const orderCurrency = oneOf(['HKD', 'SGD']);

/** The customer's bank cards that a payment service has saved. */
export abstract class SavedCardsPage extends Page<RouteParams['/pages/card/index']> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  readonly cards = this.answerTo(() => this.ask(this.currency));
  @observable accessor isEditing = false;

  /** Whether cards can be added in editing mode, too. */
  protected readonly addsAlways: boolean = false;
  protected abstract ask(currency: string): Promise<ApiResponse<SavedCard[]>>;
  protected abstract remove(cardId: string): Promise<ApiResponse>;
  /** Adds a card after the customer has confirmed the check of the card. */
  protected abstract add(): Promise<void>;
  /** Returns the reason if no card can be added at present. */
  protected refusal(): string | undefined {
    return undefined;
  }
  /** Optional notice on the page. */
  protected renderTip(): ReactNode {
    return null;
  }

  /** Currency of the order that waits for a card, otherwise that of the current shop. */
  protected get currency() {
    const { currency } = this.params;
    return orderCurrency(currency) ?? cardCurrency(this.shoppingBagStore.shop.currency);
  }

  override componentDidMount() {
    this.setTitle(() => this.texts('my').bankCard ?? '');
    void this.cards.load();
  }

  private readonly delAction = async ({ cardId }: SavedCard) => {
    const texts = this.texts('bank_card');
    const isSure = await askModal({
      title: texts.common_tips,
      content: texts.bank_card_delete,
      confirmText: texts.common_ensure,
      cancelText: texts.common_cancel,
    });
    if (!isSure) return;
    const { code } = await waiting(texts.common_loading, this.remove(cardId));
    if (isTurnedAway(code)) return tell(texts.common_fail);
    await this.cards.load();
    // The card may have been removed although the response was lost.
    const isThere = this.cards.data?.some((card) => card.cardId === cardId);
    if (code !== 0 && isThere) tell(texts.common_fail);
    if (!this.cards.data?.length) this.edit(false);
  };

  private readonly addAction = async () => {
    const texts = this.texts('bank_card');
    const refusal = this.refusal();
    if (refusal) return tell(refusal);
    const isSure = await askModal({
      title: texts.common_tips,
      content: LangStore.template(texts.add_credit_card_tip, { currency: this.currency }),
      confirmText: texts.add,
      cancelText: texts.common_cancel,
    });
    if (isSure) await this.add();
  };

  @action private edit(isEditing: boolean) {
    this.isEditing = isEditing;
  }

  private readonly renderCards = (cards: SavedCard[]) => {
    const texts = this.texts('bank_card');
    const isManaging = this.isEditing && cards.length > 0;
    return (
      <PageScroll style={styles.page} contentContainerStyle={styles.cards}>
        {this.renderTip()}
        {cards.length > 0 && (
          <Tappable hitSlop={10} style={styles.manage} onPress={() => this.edit(!isManaging)}>
            <Text style={textStyles.label}>{isManaging ? texts.complete : texts.manage}</Text>
          </Tappable>
        )}
        {cards.map((card) => (
          <BankCardItem
            key={card.cardId}
            item={card}
            show={isManaging}
            delAction={this.delAction}
          />
        ))}
        {(this.addsAlways || !isManaging) && <AddCardItem addAction={this.addAction} />}
      </PageScroll>
    );
  };

  render() {
    return <Answered answer={this.cards}>{this.renderCards}</Answered>;
  }
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: colors.ground },
  manage: { alignSelf: 'flex-end', marginBottom: 10 },
  cards: { padding: 16 },
});
