import { action, computed, observable, observableRef, runInAction } from 'mobx';
import { tell } from '#/adapter/feedback';
import { asksForLogin } from '#/api/client';
import { fetchCreditCards, getFirstDataCardList } from '#/api/payment';
import type { SavedCard } from '#/api/records/card';
import { getUserGiftCardAndWalletInfo } from '#/api/user';
import { AppConfig } from '#/config/appConfig';
import { LangStore } from '#/lang/langStore';
import { getWalletWithGiftStatus, MixWalletWithGiftStatus } from '#/rules/checkout/balance';
import type { PaymentMethodItem } from '#/store/payment/methods';
import type { Choice } from '#/store/payment/purchase';
import { checkoutTexts } from '#/texts/checkout';
import { minus, plus } from '#/utils/decimalMath';
import type { Checkout } from './context';
import type { MallShare } from './MallShare';
import { mixName } from './MixPay';
import type { TeaShare } from './TeaShare';

const noBalance = getWalletWithGiftStatus();
const { WALLET_GIFT, WALLET_UN_GIFT, UN_WALLET_GIFT } = MixWalletWithGiftStatus;

/** What the customer can pay with, and what of it they chose. */
export class PayMeans {
  /** The picker names the first one of the region. */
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

  /** The balance pays for drinks alone; another window can add goods to them. */
  private get isForDrinks() {
    return !this.mall.items.length;
  }

  get mixPayInfoStatus() {
    return this.isForDrinks ? this.balance : noBalance;
  }

  get selectWallet() {
    return this.isForDrinks && this.isBalanceChosen && this.balance.useBlance > 0;
  }

  /** Of the whole order. */
  @computed get orderPayment() {
    return plus(this.tea.zolveaGoods.paymentPrice, this.mall.mallGoods.paymentPrice);
  }

  /** The mainland's gift cards pay for drinks. */
  async getZolveaWallet() {
    const { user } = this.checkout.stores;
    if (!AppConfig.isMainland(this.shop) || !this.isForDrinks || !user.isMember) return;
    const isAwaited = this.checkout.awaits('wallet');
    const { code, data } = await getUserGiftCardAndWalletInfo();
    // Whose session is over logs in when they pay.
    if (!isAwaited() || asksForLogin(code)) return;
    if (code !== 0) {
      const { sett_toast_getWall_error: title } = LangStore.getLang('', 'settlement');
      return tell(title);
    }
    runInAction(() => {
      this.balance = getWalletWithGiftStatus(data?.cashStorage, data?.giftCard);
    });
  }

  /** What didn't come may come now. */
  renew() {
    if (this.balance === noBalance) void this.getZolveaWallet();
  }

  /** Saved with the acquirer of the region. */
  async getCards() {
    const isAwaited = this.checkout.awaits('cards');
    const answer = await this.askForCards();
    if (answer?.status !== 200 || answer.code !== 0 || !isAwaited()) return;
    runInAction(() => {
      this.creditCard = Array.isArray(answer.data) ? answer.data : [];
    });
  }

  /** One that was unbound elsewhere pays nothing: another way stands in its place, and the customer is told. */
  async isCardThere() {
    const { tokenId } = this.currentPayment ?? {};
    if (!tokenId) return true;
    await this.getCards();
    if (this.creditCard.some((card) => card.tokenId === tokenId)) return true;
    tell(checkoutTexts.cardGone, 3000);
    return false;
  }

  private askForCards() {
    const { country_code, city_code } = this.shop;
    if (AppConfig.isSingapore(country_code)) return getFirstDataCardList('SGD');
    if (!AppConfig.isHKshop(city_code)) return undefined;
    return fetchCreditCards({ userId: this.checkout.stores.user.userInfo.id, currency: 'HKD' });
  }

  onCurrentPayment = action((method: PaymentMethodItem) => {
    this.currentPayment = method;
  });

  onSelectMixPay = action((isSelected: boolean) => {
    this.isBalanceChosen = isSelected;
  });

  /** How this order is to be paid. */
  get choice(): Choice | undefined {
    const { currentPayment: method, selectWallet } = this;
    const { mixStatus } = this.mixPayInfoStatus;
    const hasWallet = mixStatus === WALLET_GIFT || mixStatus === WALLET_UN_GIFT;
    const balanceName = mixName(mixStatus);
    return method ? { method, selectWallet, hasWallet, balanceName } : undefined;
  }

  /** The gift cards pay at least a part: the customer says yes to that first. */
  get isGiftCardChosen() {
    const { mixStatus, giftBalance } = this.mixPayInfoStatus;
    if (!this.selectWallet || Number(giftBalance) <= 0) return false;
    const isCovered = Number(giftBalance) >= this.tea.zolveaGoods.paymentPrice;
    return mixStatus === UN_WALLET_GIFT || (mixStatus === WALLET_GIFT && isCovered);
  }

  /** Of the whole order, once the balance has paid what it can. */
  get toPay() {
    return this.getSubtotalPrice(this.orderPayment);
  }

  /** What of an amount the balance leaves to pay. */
  getSubtotalPrice = (amount: number) =>
    this.selectWallet ? Math.max(0, minus(amount, this.mixPayInfoStatus.useBlance)) : amount;
}
