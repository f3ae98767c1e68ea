import { tell, waiting } from '#/adapter/feedback';
import { PayManager } from '#/adapter/payManager';
import { deleteCreditCard, fetchCreditCards, fetchWireCardSign } from '#/api/payment';
import { AppConfig } from '#/config/appConfig';
import { platformName } from '#/config/platformName';
import { paymentOutcome, unheard } from '#/store/payment/outcome';
import { answerOf, isCode, PaymentResultCode, resultOf } from '#/store/payment/result';
import type { LookUp } from '#/store/payment/standing';
import { rest } from '#/utils/asyncUtil';
import { SavedCardsPage } from './_card/SavedCardsPage';

/** Milliseconds until the payment service knows a new card from the bank. */
const patience = 10_000;

/** Cards for shops in Hong Kong. */
export default class BankCardPage extends SavedCardsPage {
  protected ask = async (currency: string) => {
    const { id: userId } = await this.user.identify();
    return fetchCreditCards({ userId, currency });
  };
  protected remove = (cardId: string) => deleteCreditCard({ cardId });

  protected override refusal() {
    const { country_code } = this.shoppingBagStore.shop;
    const isClosed = AppConfig.isSingapore(country_code) && this.currency !== 'HKD';
    return isClosed ? this.texts('bank_card').maintain_tip_b : undefined;
  }

  protected async add() {
    const texts = this.texts('bank_card');
    const known = this.cards.data?.length ?? 0;
    const lookUp: LookUp = async () =>
      ((await this.cards.load())?.length ?? 0) > known ? 'paid' : undefined;
    const isAdded = await waiting(texts.common_loading, this.authorize(lookUp));
    if (!isAdded) return tell(texts.common_fail);
    if ((this.cards.data?.length ?? 0) > known) return;
    await waiting(texts.common_loading, rest(patience).then(this.cards.reload));
  }

  /** Authorizes a small amount for a moment, which registers the card. */
  private async authorize(lookUp: LookUp) {
    const { currency } = this;
    const { id: userId } = await this.user.identify();
    const { status, code, data } = await fetchWireCardSign({
      transactionType: 'authorization',
      requestedAmount: '1',
      requestedAmountCurrency: currency,
      userId,
      saveCardInfoFlag: 1,
    });
    // Cards can't be saved for yuan.
    if (status !== 200 || code !== 0 || !data || currency === 'CNY') return false;
    const { env, host, merchantAccountId, notificationURL } = AppConfig.WireCardConf[currency];
    const charge = {
      env,
      host: data.baseUrl || host,
      merchantAccountId: data.merchantAccountId || merchantAccountId,
      requestId: data.requestId,
      signature: data.signature,
      currency,
      mantissa: 100,
      exponent: -2,
      transactionType: 1,
      notificationURL,
      needThreeD: 0 as const,
      orderDetail: 'app',
      requestedAmount: '1',
    };
    const answer = answerOf(() => PayManager.cardPay(charge)).then(({ transactionState }) =>
      resultOf({ isPaid: isCode(transactionState, 1) }),
    );
    const outcome = await paymentOutcome(answer, lookUp);
    // On iPhones, the form is part of this app. Customers may leave it to look up their card, and then continue.
    const isStillOpen = outcome === unheard && platformName() === 'ios';
    const { code: end } = isStillOpen ? await answer : outcome;
    return end === PaymentResultCode.SUCCESS;
  }
}
