import { action, observable, observableRef, runInAction } from 'mobx';
import type { ReactNode } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { askModal, tell, waiting } from '#/adapter/feedback';
import { type ApiResponse, asksForLogin } from '#/api/client';
import type { SavedCard } from '#/api/records/card';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { FailedPage } from '#/kit/FailedPage';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { cardCurrency } from '#/store/payment/cards';
import { money } from '#/utils/money';
import { like, listIn } from '#/utils/shape';
import { AddCardItem, BankCardItem } from './CardItems';

const soundCard = like<SavedCard>({ cardId: 0, maskedAccountNumber: '' });

/** The cards that a card service keeps for the customer. */
export abstract class SavedCardsPage extends Page {
  static override settings = { disableScroll: true };

  /** Undefined until the service has told. */
  @observableRef accessor cards: SavedCard[] | undefined;
  @observable accessor isEditing = false;
  /** Why there are none to see. */
  @observableRef private accessor obstacle: ApiResponse | undefined;

  /** Cards can be added while others are managed. */
  protected readonly addsAlways: boolean = false;
  protected abstract ask(currency: string): Promise<ApiResponse<SavedCard[]>>;
  protected abstract remove(cardId: string): Promise<ApiResponse>;
  /** The customer wants to add a card, and knows that it will be checked. */
  protected abstract add(): Promise<void>;
  /** Says why none can be added now. */
  protected refusal(): string | undefined {
    return undefined;
  }
  /** What the customer should know beforehand. */
  protected renderTip(): ReactNode {
    return null;
  }

  /** In which the current shop charges cards. */
  protected get currency() {
    return cardCurrency(this.shoppingBagStore.shop.currency);
  }

  override componentDidMount() {
    this.setTitle(() => this.texts('my').bankCard ?? '');
    this.onCustomerChange(
      action(() => {
        this.cards = undefined;
        this.isEditing = false;
        void this.load();
      }),
    );
    void this.load();
  }

  protected readonly load = async () => {
    const isAwaited = this.awaits('cards');
    const answer = await this.ask(this.currency);
    if (!isAwaited()) return;
    const cards = answer.code === 0 ? listIn(answer.data ?? [], soundCard) : undefined;
    runInAction(() => {
      this.cards = cards ?? this.cards;
      this.obstacle = this.cards && !asksForLogin(answer.code) ? undefined : answer;
    });
  };

  private readonly delAction = async ({ cardId }: SavedCard) => {
    const texts = this.texts('bank_card');
    const isSure = await askModal({
      title: texts.common_tips,
      content: texts.bank_card_delete,
      confirmText: texts.common_ensure,
      cancelText: texts.common_cancel,
    });
    if (!isSure) return;
    const { code } = await waiting(texts.common_loading, this.remove(String(cardId)));
    const isOther = (card: SavedCard) => card.cardId !== cardId;
    // It may be gone, and only the answer was lost.
    if (code !== 0) await this.load();
    if (code !== 0 && !this.cards?.every(isOther)) return tell(texts.common_fail);
    runInAction(() => {
      this.cards = this.cards?.filter(isOther);
      this.isEditing &&= !!this.cards?.length;
    });
  };

  private readonly addAction = async () => {
    const texts = this.texts('bank_card');
    const refusal = this.refusal();
    if (refusal) return tell(refusal);
    const isSure = await askModal({
      title: texts.common_tips,
      content: LangStore.template(texts.add_credit_card_tip, { amount: money(1, this.currency) }),
      confirmText: texts.add,
      cancelText: texts.common_cancel,
    });
    if (isSure) await this.add();
  };

  @action private readonly flip = () => {
    this.isEditing = !this.isEditing;
  };

  render() {
    const { cards = [], isEditing, obstacle } = this;
    const texts = this.texts('bank_card');
    const isManaging = isEditing && cards.length > 0;
    return (
      <LoginWrapper resMainData={obstacle} onReLoad={this.load}>
        <View style={styles.page}>
          {obstacle && !this.cards ? (
            <FailedPage retry={this.load} />
          ) : (
            <ScrollView contentContainerStyle={styles.cards}>
              {this.renderTip()}
              {cards.length > 0 && (
                <Tappable hitSlop={10} style={styles.manage} onPress={this.flip}>
                  <Text style={styles.manageText}>
                    {isManaging ? texts.complete : texts.manage}
                  </Text>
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
              {this.cards && (this.addsAlways || !isManaging) && (
                <AddCardItem addAction={this.addAction} />
              )}
            </ScrollView>
          )}
        </View>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: colors.ground },
  manage: { alignSelf: 'flex-end', marginBottom: 10 },
  manageText: { fontSize: 14, color: colors.text },
  cards: { padding: 16 },
});
