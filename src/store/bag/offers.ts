import { action, observable, observableRef, runInAction } from 'mobx';
import { redemptionProductsIn } from '#/api/records/product';
import { getRedemptionActivity } from '#/api/shop';
import { hasRedemption, withdrawn } from '#/rules/bag/changes';
import {
  type IShoppingBagItem,
  isProduct,
  isRedeemed,
  type RedemptionOffer,
  type TeaBagItem,
} from '#/rules/bag/records';
import type { TeaBag } from './bag';
import { tellRedemptionsEnded } from './notices';

/** They don't come up under the finger that is still adding drinks. */
const showAfter = 1200;

/** Goods that others in a bag make cheaper. */
export class BagOffers {
  @observableRef accessor list: readonly RedemptionOffer[] = [];
  /** The customer chooses among them. */
  @observable accessor isOpen = false;
  /** Another number for each question, so that a late answer is known. */
  private asked = 0;

  constructor(private readonly bag: TeaBag) {}

  @action setIsOpen(isOpen: boolean) {
    this.isOpen = isOpen;
  }

  /** There are none, whatever is still being asked. */
  @action clear() {
    this.asked += 1;
    this.list = [];
  }

  /** Asks what the selection earns, and ends the redemptions that it doesn't earn any more. */
  async refresh() {
    this.asked += 1;
    const { asked } = this;
    const isLate = () => this.asked !== asked;
    const offers = await this.earned();
    if (isLate()) return;
    if (offers) this.dropUnearned(offers);
    else this.clearRedemptionProducts();
    setTimeout(() => {
      if (isLate()) return;
      runInAction(() => {
        this.list = offers ?? [];
      });
    }, showAfter);
  }

  /** Undefined: nothing is earned. */
  private async earned(): Promise<RedemptionOffer[] | undefined> {
    const earning = this.bag.selected.filter(isProduct).filter((item) => !isRedeemed(item));
    if (!earning.length) return undefined;
    const { id = 0, region_code = '' } = this.bag.terms.shop;
    const { code, data } = await getRedemptionActivity({
      categoryIds: [...new Set(earning.map(({ categoryId }) => String(categoryId)))],
      productIds: [...new Set(earning.map(({ productId }) => String(productId)))],
      shopId: String(id),
      region: region_code,
    });
    if (code !== 0 || !data || data.discountProducts === null) return undefined;
    const { discountProducts, discountValue, activityNo } = data;
    return redemptionProductsIn(discountProducts)?.map((product) => ({
      ...product,
      discountValue,
      activityNo,
    }));
  }

  /** What was redeemed, and isn't among them. */
  private unearned(offers: readonly RedemptionOffer[]): TeaBagItem[] {
    const isOffered = ({ productId, redemptionNo }: IShoppingBagItem) =>
      offers.some(
        (offer) => Number(offer.productId) === productId && offer.activityNo === redemptionNo,
      );
    return this.bag.selected.filter(
      (item) => isProduct(item) && isRedeemed(item) && !isOffered(item),
    );
  }

  @action private dropUnearned(offers: readonly RedemptionOffer[]) {
    const { bag } = this;
    const unearned = this.unearned(offers);
    if (unearned.length) bag.change(bag.list.filter((item) => !unearned.includes(item)));
  }

  /** The members of a group order keep what they chose, at its ordinary price where it isn't earned any more. */
  async withdrawUnearned() {
    const { bag } = this;
    if (!hasRedemption(bag.list)) return;
    const unearned = this.unearned((await this.earned()) ?? []);
    if (!unearned.length) return;
    bag.replace(withdrawn(unearned));
    bag.shareDiscount();
    tellRedemptionsEnded();
  }

  /** Redeemed goods stay at their ordinary price, and no longer go to the checkout by themselves. */
  @action clearRedemptionProducts() {
    const { bag } = this;
    if (!hasRedemption(bag.list)) return;
    const others = withdrawn(bag.list);
    bag.change(bag.list.map((item) => others.get(item.uniqueId) ?? item));
    tellRedemptionsEnded();
  }
}
