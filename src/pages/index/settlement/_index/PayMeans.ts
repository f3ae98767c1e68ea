import { action, computed, observable, observableRef, runInAction } from 'mobx';
import { tell } from '#/adapter/feedback';
import { asksForLogin } from '#/api/client';
import type { SavedCard } from '#/api/records/card';
import { getUserGiftCardAndWalletInfo } from '#/api/user';
import { AppConfig } from '#/config/appConfig';
import { LangStore } from '#/lang/langStore';
import { getWalletWithGiftStatus, MixWalletWithGiftStatus } from '#/rules/checkout/balance';
import { type PaymentMethodItem, paymentRegion } from '#/store/payment/methods';
import type { PaymentChoice } from '#/store/payment/purchase';
import { fetchSavedCards } from '#/store/payment/savedCards';
import { checkoutTexts } from '#/texts/checkout';
import { minus, plus } from '#/utils/decimalMath';
import type { Checkout } from './context';
import type { MallShare } from './MallShare';
import { mixName } from './MixPay';
import type { TeaShare } from './TeaShare';

const noBalance = getWalletWithGiftStatus();
const { WALLET_GIFT, WALLET_UN_GIFT, UN_WALLET_GIFT } = MixWalletWithGiftStatus;

/** The ways in which the customer can pay, and the ones they chose. */
export class PayMeans {
  /** `PaymentWay` sets it to the first method of the region. */
  @observableRef accessor currentPayment: PaymentMethodItem | null = null;
  @observableRef accessor creditCard: SavedCard[] = [];
  @observableRef private accessor balance = noBalance;
  @observable private accessor isBalanceChosen = false;

  constructor(
    private readonly checkout: Checkout,
    private readonly tea: TeaShare,
    private readonly mall: MallShare,
  ) {}

  private get shop() {
    return this.checkout.stores.shoppingBagStore.shop;
  }

  /** The balance pays only for orders without goods of the department store. */
  private get isForDrinks() {
    return !this.mall.items.length;
  }

  /** There is none to choose if coupons already cover the order. */
  get mixPayInfoStatus() {
    return this.isForDrinks && this.orderPayment > 0 ? this.balance : noBalance;
  }

  get selectWallet() {
    return this.isBalanceChosen && this.mixPayInfoStatus.useBlance > 0;
  }

  /** Total of the order before the balance is subtracted. */
  @computed get orderPayment() {
    return plus(this.tea.zolveaGoods.paymentPrice, this.mall.mallGoods.paymentPrice);
  }

  /**
   * Gift cards and the balance exist only on the mainland. After a payment, the customer reads how
   * that ended instead of a failure here.
   */
  async getZolveaWallet(tellsFailure = true) {
    const { user } = this.checkout.stores;
    if (!AppConfig.isMainland(this.shop) || !this.isForDrinks || !user.isMember) return;
    const isAwaited = this.checkout.awaits('wallet');
    const { code, data } = await getUserGiftCardAndWalletInfo();
    // A customer whose session has ended logs in when they pay.
    if (!isAwaited() || asksForLogin(code)) return;
    if (code !== 0) {
      if (!tellsFailure) return;
      const { sett_toast_getWall_error: title } = LangStore.getLang('', 'settlement');
      return tell(title);
    }
    runInAction(() => {
      this.balance = getWalletWithGiftStatus(data?.cashStorage, data?.giftCard);
    });
  }

  /** Another window may have spent or topped up the balance. */
  renew() {
    void this.getZolveaWallet(this.balance === noBalance);
  }

  /** Loads the bank cards that the customer has saved with the region's acquirer. */
  async getCards() {
    const isAwaited = this.checkout.awaits('cards');
    const { status, code, data } = (await fetchSavedCards(paymentRegion(this.shop))) ?? {};
    if (status !== 200 || code !== 0 || !data || !isAwaited()) return;
    runInAction(() => {
      this.creditCard = data;
    });
  }

  /** Returns whether the chosen bank card is still saved, and tells the customer if it isn't. */
  async isCardThere() {
    const { tokenId } = this.currentPayment ?? {};
    if (!tokenId) return true;
    await this.getCards();
    if (this.creditCard.some((card) => card.tokenId === tokenId)) return true;
    tell(checkoutTexts.cardGone, 3000);
    return false;
  }

  onCurrentPayment = action((method: PaymentMethodItem) => {
    this.currentPayment = method;
  });

  onSelectMixPay = (isSelected: boolean) => {
    this.checkout.choosesAnew();
    this.chooseBalance(isSelected);
  };

  @action private chooseBalance(isChosen: boolean) {
    this.isBalanceChosen = isChosen;
  }

  /** The balance pays again what it can, as it has for an order that is cancelled now. */
  chooseAgain() {
    this.chooseBalance(true);
    void this.getZolveaWallet(false);
  }

  get choice(): PaymentChoice | undefined {
    const { currentPayment: method, selectWallet } = this;
    const { mixStatus } = this.mixPayInfoStatus;
    const hasWallet = mixStatus === WALLET_GIFT || mixStatus === WALLET_UN_GIFT;
    const balanceName = mixName(mixStatus);
    return method ? { method, selectWallet, hasWallet, balanceName } : undefined;
  }

  /** Whether gift cards pay a part of the order, which the customer has to confirm. */
  get isGiftCardChosen() {
    const { mixStatus, giftBalance } = this.mixPayInfoStatus;
    if (!this.selectWallet || Number(giftBalance) <= 0) return false;
    const isCovered = Number(giftBalance) >= this.tea.zolveaGoods.paymentPrice;
    return mixStatus === UN_WALLET_GIFT || (mixStatus === WALLET_GIFT && isCovered);
  }

  /** Total of the order after the balance is subtracted. */
  get toPay() {
    return this.getSubtotalPrice(this.orderPayment);
  }

  /** Subtracts the balance, if the customer uses it. */
  getSubtotalPrice = (amount: number) =>
    this.selectWallet ? Math.max(0, minus(amount, this.mixPayInfoStatus.useBlance)) : amount;
}
