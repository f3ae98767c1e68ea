import { action, observableRef, reaction, runInAction } from 'mobx';
import { tell, waiting } from '#/adapter/feedback';
import { UiFeedback } from '#/adapter/uiFeedback';
import { LangStore } from '#/lang/langStore';
import { menuTexts } from '#/texts/menu';
import type { Outcome } from './Outcome';
import type { CheckoutParts } from './parts';

/** Milliseconds that the customer sees the total with the cooler bag before the payment goes on. */
const newTotalShown = 1900;

type QuestionKind = 'packing' | 'nearbyShops' | 'balance';
/** "no" is a decision, "close" leaves the question open. */
export type Reply = 'yes' | 'no' | 'close';

/** Questions that the customer answers between the tap on "pay" and the order. */
export class CheckoutQuestions {
  @observableRef accessor current: {
    kind: QuestionKind;
    answer: (answer: Reply) => void;
  } | null = null;

  constructor(
    private readonly parts: CheckoutParts,
    private readonly outcome: Outcome,
  ) {}

  private get texts() {
    return LangStore.getLang(this.parts.checkout.stores.user.lang, 'settlement');
  }

  ask(kind: QuestionKind) {
    return new Promise<Reply>((resolve) => {
      const answer = action((given: Reply) => {
        stop();
        this.current = null;
        resolve(given);
      });
      // Close the question if another window has ordered everything.
      const stop = reaction(
        () => !this.outcome.contents.kind,
        () => answer('close'),
      );
      runInAction(() => {
        this.current = { kind, answer };
      });
    });
  }

  /** Offers a cooler bag for drinks that are delivered. Returns whether the payment can go on. */
  async offerPacking() {
    const { outcome } = this;
    const { checkout, tea, means } = this.parts;
    const { boxFee, packingFee } = tea.zolveaGoods;
    if (tea.selectMode !== 'take_out' || boxFee > 0 || packingFee <= 0) return true;
    outcome.reportPacking();
    const answer = await this.ask('packing');
    if (answer === 'close') return false;
    outcome.reportPacking(answer === 'yes');
    if (answer === 'no') return true;
    checkout.stores.shoppingBagStore.setIsSelectPackingFee(true);
    const price = means.orderPayment;
    const title = this.texts.sett_box_fee_modal_loading ?? '';
    void UiFeedback.showToast({ title, duration: 2000, mask: true });
    await checkout.rest(newTotalShown);
    // A coupon that saves another amount with the cooler bag has been put back meanwhile. The customer pays the
    // total without it only after another tap.
    return means.orderPayment === price;
  }

  /** Reloads the chosen balance and has the customer confirm what it pays now. */
  async confirmBalance() {
    const { texts } = this;
    const { checkout, means } = this.parts;
    if (!means.selectWallet) return true;
    const { toPay } = means;
    await waiting(texts.common_paying, means.getZolveaWallet());
    // The session has ended: the customer has to log in first.
    if (!checkout.stores.user.loginStatus) return false;
    if (means.isGiftCardChosen) return (await this.ask('balance')) === 'yes';
    if (means.toPay === toPay) return true;
    tell(menuTexts.pricesChanged);
    return false;
  }
}
