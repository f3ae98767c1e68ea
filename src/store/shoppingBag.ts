import { action, autorun, reaction, runInAction } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import { money } from '#/adapter/money';
import type { MemberActivityRecord } from '#/api/records/activity';
import type { DeliveryAddress } from '#/api/records/address';
import { eventNames } from '#/config/names';
import type { Items } from '#/rules/bag/changes';
import type { BagCheckResult, InvalidBagEntry } from '#/rules/bag/check';
import { freeCupDeal } from '#/rules/bag/freeCups';
import type { MenuSection } from '#/rules/menu/menuData';
import type { TeaBag } from './bag/bag';
import { rememberBoughtAtOnce, rememberShop, restoreBags } from './bag/memory';
import { type CheckOptions, checkBag, judgeDrinks } from './bag/menuCheck';
import { tellFreeCupsGone, tellTooManyCups } from './bag/notices';
import { takeWaitingOrder } from './bag/orderAgain';
import { followOrders } from './bag/ordered';
import { type CurrentShop, packs } from './currentShop';
import { MenuProductCache } from './menu/menuProductCache';
import { speakAsIn } from './shopLanguage';
import { TeaBagsStore } from './teaBags';

const trigger: AppEvents['events']['trigger'] = (name, ...values) =>
  AppEvents.getInstance().events.trigger(name, ...values);

interface PlaceOptions {
  /** The group order moves there, not the customer. */
  isParty?: boolean;
  /** The address has decided on the shop. */
  isFound?: boolean;
}

/** Tells the customer when a member price or a redemption costs them their free cups. */
const watchFreeCups = (bag: TeaBag) =>
  reaction(
    () => bag.freeCupSaving,
    (saving, before) => {
      const { freeCupActivity: activity, selected, terms } = bag;
      const isReplaced = !!activity && !freeCupDeal(activity, selected);
      if (isReplaced && before > saving) tellFreeCupsGone(money(before, terms.shop.currency));
    },
  );

/** The current shop and the bags, stored on the phone and checked against the shop's menu. */
export class ShoppingBagStore extends TeaBagsStore {
  /** Resolves once the bags of the last run are loaded. Changes are stored only from then on. */
  readonly restored = restoreBags(this);

  constructor() {
    super();
    rememberShop(this);
    rememberBoughtAtOnce(this);
    followOrders(this, this.restored);
    autorun(() => this.onBagChange());
    void this.restored.then(() => [this.tea, this.party].map(watchFreeCups));
  }

  /** Warns about too many cups, and closes the pop-up of a bag that can't be ordered. */
  private onBagChange() {
    const { tea, party, mallFusionBagList, shop, takesOrders } = this;
    const { list } = tea;
    const isOverLimit =
      !this.ownPlace && this.shopIsServing && tea.noPreMadeTotalCount > Number(shop.limit_cup);
    const isEmpty = !list.length && !mallFusionBagList.length;
    const isPartyEmpty = !party.list.length;

    runInAction(() => {
      if (isOverLimit) tellTooManyCups();
      if (isEmpty || !takesOrders) tea.isShowDetail = false;
      if (isPartyEmpty || !takesOrders) party.isShowDetail = false;
    });
  }

  @action async setShop(
    shop: CurrentShop | null | undefined,
    options: { reFreshOpenScreen?: boolean; isParty?: boolean } = { reFreshOpenScreen: true },
  ) {
    if (!shop) return;
    const isInGroup = !!options.isParty && !!this.ownPlace;
    if (options.isParty) this.enterParty();
    else if (this.ownPlace) return this.changeOwnPlace({ shop });
    const isOther = shop.id !== this.shop.id;
    if (isOther) {
      trigger(eventNames.resetMenuList);
      // The other bag belongs to a shop that hasn't changed, so its prices stay valid.
      const bag = this.bagOf(options.isParty);
      this.isSelectPackingFee = false;
      bag.distrust();
      bag.offers.clear();
    }
    this.checkPackingFeeChanging(shop);
    // Group orders can't be booked for later, whatever the shop offers.
    this.shop = { ...shop, ...(options.isParty && { appointable: false }) };
    // A group keeps its address, and looks for another shop.
    if (!shop.support_takeaway && !isInGroup) this.takeoutAddress = null;
    this.setAppointmentStatus(this.shop);
    if (options.reFreshOpenScreen) trigger(eventNames.openScreenCouponReFresh);
    void speakAsIn(shop);
  }

  /** Called when the customer has chosen a shop: for pickup, or for a delivery to `address`. */
  choosePlace(shop: CurrentShop, address: DeliveryAddress | null, options?: PlaceOptions) {
    if (!options?.isParty) MenuProductCache.getInstance().want();
    // The server has measured the way of a delivery from its address, not from the customer.
    const { distance, same_city: is_current_city } = address ?? {};
    this.enterPlace(address ? { ...shop, distance, is_current_city } : shop, address, options);
    trigger(eventNames.refreshMenu);
  }

  /** Makes a shop current together with the way of ordering there. */
  @action enterPlace(
    shop: CurrentShop,
    address: DeliveryAddress | null,
    { isParty, isFound = false }: PlaceOptions = {},
  ) {
    if (!isParty) this.foundShopId = isFound ? shop.id : undefined;
    if (!isParty && this.ownPlace) {
      const isSelectPackingFee = packs(shop, address);
      return this.changeOwnPlace({ shop, takeoutAddress: address, isSelectPackingFee });
    }
    const before = this.takeoutAddress;
    void this.setShop(shop, isParty ? { isParty } : undefined);
    // Otherwise the customer keeps their choice of packing. A shop that doesn't deliver has dropped the address.
    if (address !== before || address !== this.takeoutAddress) this.setTakeoutAddress(address);
  }

  /** Returns from a group order to the customer's own shop, address and packing choice. */
  @action leaveParty() {
    const { ownPlace: own } = this;
    if (!own) return;
    this.ownPlace = null;
    this.takeoutAddress = own.takeoutAddress;
    void this.setShop(own.shop, {});
    this.isSelectPackingFee = own.isSelectPackingFee;
  }

  /** Requires both bags to be checked against the menu again before the next checkout. */
  distrustBags() {
    this.tea.distrust();
    this.party.distrust();
  }

  /**
   * Checks a bag against the menu of its shop, and returns the entries that had to be removed. With
   * `bagList`, it checks those drinks of a group order instead, and changes no bag.
   */
  checkShoppingBagList(
    shopId: number,
    sections: readonly MenuSection[],
    options?: CheckOptions,
  ): Promise<InvalidBagEntry[]>;
  checkShoppingBagList(
    shopId: number,
    sections: readonly MenuSection[],
    options: { bagList: Items },
  ): Promise<BagCheckResult>;
  checkShoppingBagList(
    shopId: number,
    sections: readonly MenuSection[],
    options: CheckOptions & { bagList?: Items } = {},
  ): Promise<InvalidBagEntry[] | BagCheckResult> {
    const { bagList, isParty } = options;
    if (bagList) return judgeDrinks(this, shopId, sections, bagList);
    const check = checkBag(this, shopId, sections, options);
    this.bagOf(isParty).checked = check;
    return check;
  }

  /** Puts the drinks of a past order that the customer wants again into the bag. */
  checkOneMoreOrder(
    shopId: number,
    sections: readonly MenuSection[],
    activities: readonly MemberActivityRecord[],
  ) {
    return takeWaitingOrder(this, { shopId, sections, activities });
  }
}
