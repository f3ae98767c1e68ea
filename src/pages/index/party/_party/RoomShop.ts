import { observable, observableRef, runInAction } from 'mobx';
import { tell } from '#/adapter/feedback';
import { findPositionSoon } from '#/adapter/location';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { UiFeedback } from '#/adapter/uiFeedback';
import { redoGetAddressList } from '#/api/address';
import type { ApiResponse } from '#/api/client';
import { partyChangeInvalidGoods, partyClearInvalidGoods } from '#/api/party';
import { addressIn, type DeliveryAddress } from '#/api/records/address';
import type { PartyOrder } from '#/api/records/party';
import type { ShopRecord } from '#/api/records/shop';
import { serverTime } from '#/api/serverTime';
import { getClosetStore } from '#/api/shop';
import { changePartyShop } from '#/pages/index/_menu/party/changePartyShop';
import { ofMember } from '#/rules/bag/changes';
import { isSamePrice, type ProductChange } from '#/rules/bag/check';
import { movedKey } from '#/rules/bag/keys';
import type { TeaBagItem } from '#/rules/bag/records';
import { isDelivered } from '#/rules/checkout/obstacles';
import type { MenuSection } from '#/rules/menu/menuData';
import { timeToClosing } from '#/rules/shop/closing';
import { locationOf } from '#/rules/shop/position';
import { presentMenu } from '#/store/bag/presentMenu';
import { partyPack, type RoomPage } from './context';
import type { Room } from './Room';
import { type AskedShop, shopQuestion } from './shopQuestions';

const toastDelay = 200;
/** Milliseconds before closing time from which the group is warned. */
const closesSoon = 30 * 60_000;

/** Key of an item in the common bag. The server keeps the key that the member's phone has sent. */
const choiceIn = (item: TeaBagItem) => ofMember(item).uniqueId;

export interface ShopInfo {
  id?: number;
  shopName: string;
  /** Metres. */
  shopDistance?: number;
  limitCup?: number;
}

/** The shop of the group order, its delivery address, and the drinks that it no longer sells. */
export class RoomShop {
  @observableRef accessor info: ShopInfo | undefined;
  @observableRef accessor invalidGoodsList: TeaBagItem[] = [];
  /** New prices of drinks that have to be chosen again because of them. */
  @observableRef private accessor newPrices: ReadonlyMap<string, number> = new Map();
  /** The drinks in this customer's language. Members may have chosen them in others. */
  @observableRef private accessor renewed: ReadonlyMap<string, TeaBagItem> = new Map();
  @observableRef accessor pageAddress: DeliveryAddress | undefined;
  /** Closing time if the shop closes soon, otherwise empty. */
  @observable accessor closeTimeString = '';
  /** The next closing time, as told and as a moment. NaN if it is unknown. */
  private closing = { closeAt: '', at: Number.NaN };

  private pendingLoads = 0;
  /** Title of the last question about the shop's state, which isn't asked twice. */
  private lastQuestion?: string;

  constructor(
    private readonly page: RoomPage,
    private readonly room: Room,
  ) {}

  private get bags() {
    return this.page.stores.shoppingBagStore;
  }

  /** Whether the shop makes as many cups for one order as the group has chosen. */
  get isWithinLimit() {
    return (this.info?.limitCup ?? 0) >= this.room.noPreMadeTotalCount;
  }

  translated(item: TeaBagItem): TeaBagItem {
    return this.renewed.get(choiceIn(item)) ?? item;
  }

  /** The item as the shop sells it, in the quantity that the member has chosen. */
  sold(item: TeaBagItem): TeaBagItem {
    return { ...this.translated(item), quantity: item.quantity, uId: item.uId };
  }

  /** The shop doesn't sell the item any more, not at this price, or not to this group. */
  isGone(item: TeaBagItem) {
    return this.invalidGoodsList.some(
      (gone) =>
        choiceIn(gone) === choiceIn(item) && gone.price.originPrice === item.price.originPrice,
    );
  }

  /** Another member has chosen the same at its new price, and this one hasn't. */
  isOutdated = (item: TeaBagItem) => {
    const now = this.renewed.get(choiceIn(item));
    return !!now && !isSamePrice(ofMember(item), now);
  };

  newPriceOf(item: TeaBagItem) {
    return this.newPrices.get(choiceIn(item));
  }

  /** The group wants a delivery, and the item is only sold for pickup. */
  isUndeliverable(item: TeaBagItem) {
    return this.room.isTakeaway && !isDelivered(this.translated(item));
  }

  async load(order: PartyOrder) {
    this.bags.enterParty();
    this.pendingLoads++;
    await Promise.all([this.getTakeawayAddress(order.addressId), this.getShopsInfo(order)]);
    this.pendingLoads--;
  }

  /** The shop has to be loaded again: a request failed, or ended while another page was in view. */
  get isMissed() {
    const { order } = this.room;
    return !!order && !this.pendingLoads && !this.isShopOf(order);
  }

  /** Reloads the shop and the address if necessary. Returns whether they are the group's. */
  async isUpToDate(order: PartyOrder) {
    const isUpToDate = () => this.isShopOf(order) && this.isAddressOf(order);
    if (!isUpToDate()) await this.load(order);
    return isUpToDate();
  }

  /** The master may have changed the shop in another window. */
  private isShopOf = ({ shopId }: PartyOrder) => !!this.info && this.info.id === shopId;

  private isAddressOf = ({ addressId }: PartyOrder) =>
    (this.bags.takeoutAddress?.id || 0) === (addressId || 0);

  private async getShopsInfo(order: PartyOrder) {
    const isAwaited = this.page.awaits('shop');
    const shop = await this.loadShop(order, isAwaited);
    if (!shop) return;
    if (order.status === 0) this.checkShopIsSameCity(shop);
    this.checkShopStatus(shop);
    await this.getMenu(shop.id, isAwaited);
  }

  /**
   * Reloads the shop, which may have closed or opened meanwhile. If there are invalid drinks, also
   * reloads the menu, as they may be sold again.
   */
  async lookAgain(order: PartyOrder) {
    const shop = await this.loadShop(order, this.page.awaits('state'));
    if (shop && this.invalidGoodsList.length) {
      await this.getMenu(shop.id, this.page.awaits('shop'));
    }
  }

  private async loadShop({ shopId }: PartyOrder, isAwaited: () => boolean) {
    const fix = await findPositionSoon();
    const location = fix?.latitude ? locationOf(fix) : '';
    const { code, data: shop } = await getClosetStore({ shopId, location });
    // The customer may have changed shops after leaving the group order.
    const isLate = !isAwaited() || !this.page.isInView();
    if (isLate || code !== 0 || shop?.id !== shopId) return;
    void this.bags.setShop(shop, { isParty: true });
    this.setShopInfo({
      id: shop.id,
      shopName: shop.name,
      shopDistance: shop.distance,
      limitCup: shop.limit_cup,
    });
    this.computeTime(shop);
    return shop;
  }

  /** Also called when the master has just chosen another shop. */
  setShopInfo = (info: ShopInfo) => {
    const { shopId } = this.room.order ?? {};
    runInAction(() => {
      this.info = info;
    });
    if (!shopId || !info.id || info.id === shopId) return;
    this.room.change({ shopId: info.id });
    this.page.after(toastDelay, () => tell(partyPack(this.page).party_shop_change_success));
  };

  private computeTime({ business_time_list: times, country_code }: ShopRecord) {
    const hours = times[this.room.isTakeaway ? 1 : 0];
    const now = serverTime();
    const at = hours ? now + timeToClosing(hours, country_code, now) : Number.NaN;
    this.closing = { closeAt: hours?.closeAt ?? '', at };
    this.checkClosing();
  }

  /** Warns the group in time. Returns whether the shop has closed since it was loaded. */
  checkClosing() {
    const { closeAt, at } = this.closing;
    const left = at - serverTime();
    runInAction(() => {
      this.closeTimeString = left > 0 && left <= closesSoon ? closeAt : '';
    });
    return left <= 0;
  }

  /** Asks a member once whether to join a group order in another city. */
  private checkShopIsSameCity({ id, is_current_city }: ShopRecord) {
    const { room, page } = this;
    const { user } = page.stores;
    const key = `${room.no}_${id}`;
    if (is_current_city !== false || room.isMaster || user.partyShopCityTips[key]) return;
    user.setPartyShopCityTips(key);
    const { party_same_city, party_join, party_not_join } = partyPack(page);
    void UiFeedback.showModal({
      title: party_same_city,
      cancelText: party_join,
      confirmText: party_not_join,
      onConfirmPress: () => {
        user.clearPartyShopCityTips();
        void room.exitOrder();
      },
    });
  }

  private checkShopStatus(shop: AskedShop) {
    const { room, selectShop } = this;
    if (!room.isMaster || room.isShowLock) return;
    const question = shopQuestion(this.page, shop, { isTakeaway: room.isTakeaway, selectShop });
    const occasion = `${shop.id} ${question?.title}`;
    const isNew = occasion !== this.lastQuestion;
    this.lastQuestion = occasion;
    if (question && isNew) void UiFeedback.showModal(question);
  }

  selectShop = () => changePartyShop(this.page.stores);

  // The menu

  private async getMenu(shopId: number, isAwaited: () => boolean) {
    const menu = await presentMenu(this.page.stores, shopId, true);
    if (menu && isAwaited()) await this.checkDrinks(shopId, menu.productsArr, isAwaited);
  }

  private async checkDrinks(shopId: number, sections: MenuSection[], isAwaited: () => boolean) {
    const { bagList } = this.room;
    const drinks = bagList.map(ofMember);
    const result = await this.bags.checkShoppingBagList(shopId, sections, { bagList: drinks });
    if (!isAwaited()) return;
    runInAction(() => {
      this.renewed = result.renewed;
      this.newPrices = new Map(
        result.invalidProducts.flatMap(({ uniqueId, repriced }) =>
          repriced ? [[uniqueId, repriced.to.price.originPrice]] : [],
        ),
      );
      this.invalidGoodsList = bagList.filter(
        (item) =>
          !result.renewed.has(choiceIn(item)) ||
          this.isOutdated(item) ||
          this.isUndeliverable(item),
      );
    });
    await this.autoChangeProductsInfo(result.needChangeProductsList);
  }

  /** Tells the server which drinks have new ids in the menu. */
  private autoChangeProductsInfo(changes: ProductChange[]) {
    const moved = new Map(changes.map((change) => [change.old_unique_id, change.new_product]));
    return this.replace((item) => {
      const product = moved.get(choiceIn(item));
      if (!product || this.isOutdated(item)) return undefined;
      const uniqueId = movedKey(item.uniqueId, product.uniqueId);
      return { ...product, uniqueId, quantity: item.quantity };
    });
  }

  /** Replaces items of the members by what `other` returns for them. Returns the refusal, if any. */
  private async replace(other: (item: TeaBagItem) => TeaBagItem | undefined) {
    const change_list = (this.room.memberList ?? []).flatMap(({ productsList, userMainId }) =>
      productsList.flatMap((item) => {
        const product = other(item);
        if (!product || !userMainId) return [];
        const new_product = JSON.stringify(product);
        return [{ old_unique_id: item.uniqueId, new_product, user_main_id: userMainId }];
      }),
    );
    if (!change_list.length) return undefined;
    const answer = await partyChangeInvalidGoods({ unique_id: this.room.no, change_list });
    return answer.code === 0 ? undefined : answer;
  }

  /**
   * Clears the invalid items. The server clears a key for all members, so outdated items first get
   * keys of their own.
   */
  async clearInvalid(): Promise<ApiResponse> {
    const renamed = (item: TeaBagItem) =>
      this.isOutdated(item) ? { ...item, uniqueId: `${item.uniqueId}-old` } : undefined;
    const uniqueIdList = this.invalidGoodsList.map((item) => (renamed(item) ?? item).uniqueId);
    const refusal = await this.replace(renamed);
    return refusal ?? partyClearInvalidGoods({ unique_id: this.room.no, uniqueIdList });
  }

  // The delivery address

  private async getTakeawayAddress(addressId?: number) {
    const { takeoutAddress } = this.bags;
    if (!addressId) {
      if (takeoutAddress) this.bags.setTakeoutAddress(null);
      return;
    }
    if (takeoutAddress?.id === addressId) return;
    const isAwaited = this.page.awaits('address');
    const address = await this.findAddress(addressId);
    const isWanted = isAwaited() && this.room.order?.addressId === addressId;
    // Whoever has gone on to the menu needs it, too.
    if (!address || !isWanted || !this.bags.ownPlace) return;
    GetRoutePassParamSingleton().setIndexTakeawayStatus(1);
    this.bags.setTakeoutAddress(address);
    runInAction(() => {
      this.pageAddress = address;
    });
  }

  /** Only the master's address book has it. For the other members, its id is enough to choose for a delivery. */
  private async findAddress(id: number) {
    if (!this.room.isMaster) return addressIn({ id });
    const { code, data } = await redoGetAddressList({});
    return code === 0 ? data?.find((one) => one.id === id) : undefined;
  }
}
