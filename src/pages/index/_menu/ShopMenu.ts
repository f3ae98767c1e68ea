import { action, computed, observable, observableRef } from 'mobx';
import { type ApiResponse, isLost } from '#/api/client';
import type { MenuReply } from '#/api/records/menu';
import type { ShopRecord } from '#/api/records/shop';
import { getStoreMenu } from '#/api/shop';
import { currentPages } from '#/framework/stack';
import { isUnexpected, reasonOf, refusalIn } from '#/kit/reason';
import { hasProducts, MenuData } from '#/rules/menu/menuData';
import { getShopState } from '#/rules/shop/shopState';
import { settleOrders } from '#/store/orders/settleOrders';
import { soon } from '#/utils/asyncUtil';
import { anyFailure, counting, type Host, isObstacle, type Opening } from './opening';
import { ShopFinder } from './ShopFinder';
import { ShopNews } from './ShopNews';

/** Error codes of menus. */
const noMenu = [1202, 1703];
const opensSoon = 1125;
/** Milliseconds that a menu, once it has arrived, waits for the ads above it. */
const adsTimeout = 600;
/** Milliseconds after which a menu is reloaded when the customer returns to it. */
const maxMenuAge = 60_000;

/**
 * How the last request for a menu has ended. `failed`: something is wrong with this menu. `blocked`: the menu
 * before stays, for instance because the server is busy or asks for a login.
 */
interface Outcome {
  shopId?: number;
  is?: 'shown' | 'none' | 'opensSoon' | 'failed' | 'blocked';
  failure?: ApiResponse;
}

function outcomeOf(failure: ApiResponse, hasMenu: boolean): Outcome['is'] {
  const code = Number(failure.code);
  if (isObstacle(failure) || (hasMenu && isUnexpected(failure))) return 'blocked';
  if (code === opensSoon) return 'opensSoon';
  return noMenu.includes(code) ? 'none' : 'failed';
}

const emptyMenu = new MenuData({ categories: [], activities: [], actived: [] });

/** The menu in view, or what takes its place. `ShopFinder` finds its shop, and `ShopNews` is what stands above it. */
export class ShopMenu {
  /** The page is covered until the menu has arrived. */
  @observable accessor loading = true;
  @observableRef private accessor outcome: Outcome = {};
  /** The last menu that has arrived. */
  @observableRef accessor data = emptyMenu;
  /** Its shop, what it was loaded for, and when (milliseconds). */
  @observableRef private accessor lastMenu = { shopId: 0, wanted: '', at: 0, isForGuests: true };
  /** A menu with the same hash isn't drawn again. */
  private hash?: string;
  /** A page above the tabs was open, such as the checkout. Orders there can change the menu. */
  private wasCovered = false;

  readonly news = new ShopNews((shopId) => !this.loading && this.outcome.shopId === shopId);
  readonly finder: ShopFinder;

  constructor(private readonly host: Host) {
    this.finder = new ShopFinder(host, this);
  }

  private get bags() {
    return this.host.stores.shoppingBagStore;
  }

  private get bag() {
    return this.bags.bagOf(this.host.isParty);
  }

  get products() {
    return this.data.productsArr;
  }

  /** A menu depends on the shop, the language and the customer. */
  private get wanted() {
    return `${this.finder.asked} ${this.host.stores.user.getToken().token}`;
  }

  /** Shop of the menu in view. */
  @computed get shopId() {
    return this.lastMenu.shopId;
  }

  get loadedAt() {
    return this.lastMenu.at;
  }

  /** Members have other offers than guests. */
  get isForGuests() {
    return this.lastMenu.isForGuests;
  }

  get isPlaceUnknown() {
    return this.finder.trouble === 'unplaced';
  }

  get curCityNoShop() {
    return this.finder.trouble === 'noneInCity';
  }

  /** The menu in view is the wanted one. */
  private get isThere() {
    const isOfShop = this.products.length > 0 && this.shopId === this.bags.shop.id;
    return isOfShop && this.lastMenu.wanted === this.wanted;
  }

  /** The menu in view is the wanted one, but couldn't be updated. */
  @computed get isOutOfDate() {
    return isLost(this.failure?.code) && this.isThere;
  }

  /** The shop has changed, and its own menu hasn't arrived yet. */
  @computed get isOfOtherShop() {
    const { id } = this.bags.shop;
    if (this.products.length) return this.shopId !== id;
    return !!this.outcome.is && this.outcome.is !== 'blocked' && this.outcome.shopId !== id;
  }

  /** Another shop can have a menu. */
  @computed private get ownOutcome(): Outcome {
    return this.outcome.shopId === this.bags.shop.id ? this.outcome : {};
  }

  get emptiness() {
    const { is } = this.ownOutcome;
    if (is === 'none' || is === 'opensSoon') return 'none';
    if (is === 'shown' && !this.products.length) return 'none';
    return is === 'failed' ? is : undefined;
  }

  /** The server's explanation. */
  get reason() {
    return reasonOf(this.ownOutcome.failure);
  }

  get curShopIsComingSoon() {
    const { is } = this.ownOutcome;
    return is === 'opensSoon' || (is !== 'failed' && this.bags.shopIsComingSoon);
  }

  private get failure() {
    const { is, failure } = this.ownOutcome;
    return this.finder.failure ?? (is === 'blocked' ? failure : undefined);
  }

  /** The response that takes the place of the menu. A current shop that has closed for good can be left. */
  get obstacle() {
    const canLeave = this.finder.failure === anyFailure && !!this.emptiness;
    return this.isOutOfDate || canLeave ? undefined : this.failure;
  }

  /** Why the menu couldn't be updated, or undefined if the server was out of reach. */
  get refusal() {
    return refusalIn(this.failure);
  }

  /** Whether the menu is loading in the current language. */
  get isInTime() {
    return this.loading && this.finder.isInTime;
  }

  /** Nothing can have changed since the menu was loaded. */
  get isFresh() {
    const isRecent = this.shopId === this.bags.shop.id && Date.now() - this.loadedAt < maxMenuAge;
    return isRecent && !!this.hash && this.bag.isChecked && !this.wasCovered && !this.loading;
  }

  /** Shows the next response even if the menu is the same. */
  distrust() {
    this.hash = undefined;
  }

  leave() {
    this.wasCovered = currentPages().length > 1;
  }

  @action hide() {
    this.loading = true;
  }

  /** Called if no other shop can be opened. */
  @action stay() {
    this.loading = false;
    const isBlank = !this.products.length && !this.finder.trouble && !this.emptiness;
    const { shop, shopIsComingSoon } = this.bags;
    if (isBlank) this.outcome = { shopId: shop.id, is: shopIsComingSoon ? 'opensSoon' : 'failed' };
  }

  start(options?: { isReturn?: boolean }) {
    return this.finder.start(options);
  }

  /** Returns whether the menu is up to date. */
  @action again = async () => {
    this.loading = !this.products.length;
    await this.start();
    return !this.failure && this.emptiness !== 'failed';
  };

  /** Keeps a fresh menu and the checked bag, unless the state of the shop has changed. */
  async open(opening: Opening, isFresh = false) {
    if (!isFresh) return this.load(opening);
    const stateOf = (shop: Partial<ShopRecord>) =>
      `${getShopState(shop, 0)} ${getShopState(shop, 1)}`;
    const before = stateOf(this.bags.shop);
    const shop = await opening.shop;
    if (!shop || !opening.isWanted()) return;
    if (stateOf(shop) === before) await this.fulfilWishes(shop.id);
    else await this.load(opening);
  }

  private async load(opening: Opening) {
    const { shopId, shop, isWanted } = opening;
    // The page would otherwise stay blank after looking for the nearest shop.
    if (this.outcome.shopId !== shopId) this.hide();
    void this.news.loadNotices(opening);
    const ads = this.news.loadAds(opening);
    const counts = counting(this.host, 'menu', isWanted);
    await settleOrders();
    const answer = await getStoreMenu({ shopId, menuType: this.host.isParty });
    // Ads come first. Later ones would move the products, so they stay hidden until the customer returns.
    if (this.loading) await soon(ads, undefined, adsTimeout);
    // Prices and buttons depend on the shop, which may still be loading.
    if (this.bags.shop.id !== shopId && !(await shop)) return;
    if (!counts(answer)) return;
    this.host.hideLoading();
    this.show(answer, shopId);
    void this.apply(opening, Number(answer.code));
  }

  /** Shows a menu, or why there is none. */
  @action private show(answer: ApiResponse<MenuReply>, shopId: number) {
    this.loading = false;
    this.news.show(shopId);
    if (answer.code === 0 && answer.data) {
      this.outcome = { shopId, is: 'shown' };
      return this.take(answer.data, shopId);
    }
    this.outcome = { shopId, is: outcomeOf(answer, this.isThere), failure: answer };
    this.distrust();
    if (this.outcome.is !== 'blocked') this.data = emptyMenu;
  }

  private take(menu: MenuReply, shopId: number) {
    // Another shop's menu can have the same hash.
    const isSame = !!menu.hash_code && menu.hash_code === this.hash && shopId === this.shopId;
    const isForGuests = !this.host.stores.user.isMember;
    this.lastMenu = { shopId, wanted: this.wanted, at: Date.now(), isForGuests };
    if (isSame && this.products.length) return;
    this.hash = menu.hash_code;
    this.data = new MenuData(menu, this.bags.shop.currency);
    const { activities } = this.bag;
    activities.setOrderActivities(this.data.actived);
    activities.setMemberActivities(this.data.memberActivities);
  }

  /** Does what waits for the menu, and checks the bag against it. */
  private async apply({ shopId, shop, isWanted }: Opening, code: number) {
    if (!(await shop) || !isWanted()) return;
    if (code === 0) await this.fulfilWishes(shopId);
    // What is in the bag waits for a shop that is open.
    if (code === opensSoon) return;
    const { isParty, isInView } = this.host;
    const { bags, products } = this;
    if ((code === 0 && hasProducts(products)) || noMenu.includes(code)) {
      const activities = this.bag.activities.memberActivities;
      const options = { activities, isParty, isInUse: !isInView() };
      void bags.checkShoppingBagList(shopId, products, options);
    }
    void bags.getRedemptionsActivity({ isParty });
  }

  /** Handles requests from other pages that need the menu. */
  private async fulfilWishes(shopId: number) {
    const { memberActivities } = this.bag.activities;
    if (!this.host.isParty) {
      await this.bags.checkOneMoreOrder(shopId, this.products, memberActivities);
    }
    this.host.onMenu();
  }
}
