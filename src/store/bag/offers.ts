import { action, observable, observableRef, runInAction } from 'mobx';
import { getRedemptionActivity } from '#/api/shop';
import { hasRedemption, withdrawn } from '#/rules/bag/changes';
import {
  type IShoppingBagItem,
  isProduct,
  isRedeemed,
  type RedemptionOffer,
  type TeaBagItem,
} from '#/rules/bag/records';
import { tellRedemptionsEnded } from './notices';

/** Milliseconds before new offers appear, so that they don't move what the customer is tapping. */
const showAfter = 1200;

/** What the offers need of the bag that they belong to. */
interface OfferedBag {
  readonly list: readonly TeaBagItem[];
  readonly selected: readonly TeaBagItem[];
  readonly terms: { shop: { id?: number; region_code?: string } };
  adapt(change: () => void): void;
  change(list: readonly TeaBagItem[]): void;
  replace(others: ReadonlyMap<string, TeaBagItem>): void;
  shareOffers(): void;
}

/** Redemptions: products that the drinks in a bag make cheaper. */
export class BagOffers {
  @observableRef accessor list: readonly RedemptionOffer[] = [];
  /** Whether the list of offers is shown. */
  @observable accessor isOpen = false;
  /** Number of the latest request; responses to earlier ones are ignored. */
  private asked = 0;

  constructor(private readonly bag: OfferedBag) {}

  @action setIsOpen(isOpen: boolean) {
    this.isOpen = isOpen;
  }

  /** Removes all offers, and ignores the response to a pending request. */
  @action clear() {
    this.asked += 1;
    this.list = [];
  }

  /** Requests the offers for the selection, and ends redemptions that it no longer earns. */
  async refresh() {
    this.asked += 1;
    const { asked } = this;
    const isLate = () => this.asked !== asked;
    const offers = await this.earned();
    if (isLate()) return;
    this.bag.adapt(() => (offers ? this.dropUnearned(offers) : this.clearRedemptionProducts()));
    setTimeout(() => {
      if (isLate()) return;
      runInAction(() => {
        this.list = offers ?? [];
      });
    }, showAfter);
  }

  /** Offers that the selection earns; undefined if it earns none. */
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
    return discountProducts?.map((product) => ({
      ...product,
      discountValue,
      activityNo,
    }));
  }

  /** Selected redemptions that are not among these offers. */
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

  /** Keeps redemptions that are no longer earned selected, but at their ordinary price. */
  async withdrawUnearned() {
    const { bag } = this;
    if (!hasRedemption(bag.list)) return;
    const unearned = this.unearned((await this.earned()) ?? []);
    if (!unearned.length) return;
    bag.replace(withdrawn(unearned));
    bag.shareOffers();
    tellRedemptionsEnded();
  }

  /** Keeps redeemed products in the bag at their ordinary price, but no longer selected. */
  @action clearRedemptionProducts() {
    const { bag } = this;
    if (!hasRedemption(bag.list)) return;
    const others = withdrawn(bag.list);
    bag.change(bag.list.map((item) => others.get(item.uniqueId) ?? item));
    tellRedemptionsEnded();
  }
}
