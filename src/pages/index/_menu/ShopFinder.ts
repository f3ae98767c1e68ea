import { action, observable, observableRef, runInAction } from 'mobx';
import { tell } from '#/adapter/feedback';
import { LocationAdapter } from '#/adapter/location';
import { UiFeedback } from '#/adapter/uiFeedback';
import { Analytics, track } from '#/api/analytics';
import type { ApiResponse } from '#/api/client';
import type { ShopRecord } from '#/api/records/shop';
import { getClosetStore } from '#/api/shop';
import { measureShop } from '#/components/shop/measureShop';
import { IEventName } from '#/config/analyticsEvents';
import { routes } from '#/config/routes';
import { currentPages } from '#/framework/stack';
import { isUnexpected } from '#/kit/reason';
import { LangStore } from '#/lang/langStore';
import { isSamePlace, locationOf, type Position } from '#/rules/shop/position';
import type { Wish } from '#/store/menu/menuProductCache';
import { menuTexts } from '#/texts/menu';
import { soon } from '#/utils/asyncUtil';
import { anyFailure, counting, type Host, isObstacle, type Opening } from './opening';

const noShopInCity = 1206;
/** Error codes after which the current shop and its menu stay in view, without a message. */
const silent = [1207, 401];
/** Milliseconds after which the first shop is requested once more if that has failed. */
const firstLoadTimeout = 6000;
const locationTimeout = 800;
/** Milliseconds within which a phone tells that it mustn't be located. */
const refusalTimeout = 100;
const tipsDelay = 400;

/** The menu in view, as far as finding a shop needs it. */
interface MenuInView {
  shopId: number;
  /** It needn't be loaded again. */
  isFresh: boolean;
  /** The current shop is another one. */
  isOfOtherShop: boolean;
  isOutOfDate: boolean;
  hide: () => void;
  /** Called if no other shop is found. */
  stay: () => void;
  open: (shop: Opening, isFresh?: boolean) => Promise<void>;
}

/** Finds the shop that the customer wants, and makes it current. */
export class ShopFinder {
  /** The nearest shop is wanted, and waits for the phone's position. */
  @observable accessor isLocating = false;
  /** Why the last `start` has found no shop: nobody knows where the customer is, or what the server says. */
  @observableRef accessor trouble: 'unplaced' | 'noneInCity' | ApiResponse | undefined;
  /** Shop and language that were asked for last. */
  @observable accessor asked = '';
  private language?: string;
  /** What the customer wanted then. */
  private wish?: Wish;
  /** Shop whose notices were requested since, perhaps by another `start` that is still under way. */
  private askedAbout?: number;
  private isFirst = true;

  constructor(
    private readonly host: Host,
    private readonly menu: MenuInView,
  ) {}

  private get bags() {
    return this.host.stores.shoppingBagStore;
  }

  /** The shop was asked for in the current language. */
  get isInTime() {
    return this.language === LangStore.wanted;
  }

  /** The customer has chosen another place since. */
  get isOvertaken() {
    return this.wish !== this.host.wishes.latest;
  }

  /** What the server has said, if it has refused or failed. */
  get failure() {
    return typeof this.trouble === 'string' ? undefined : this.trouble;
  }

  async start({ isReturn = false } = {}) {
    this.host.hideLoading();
    const startedAt = Date.now();
    const { wishes } = this.host;
    this.wish = wishes.latest;
    // Nobody should choose from the menu that they are leaving.
    if (wishes.isLeaving(this.menu.shopId)) this.menu.hide();
    const wished = await wishes.findShop();
    if (!wished) return;
    if (wished.failure) return this.refuse(wished.failure);
    this.language = LangStore.wanted;
    this.askedAbout = undefined;
    const opening = wished.id ? this.openNamed(wished.id, isReturn) : await this.openNearest();
    if (!opening) return;
    this.reportLoaded(startedAt, await opening.shop);
    await opening.menu;
  }

  /** Opens a shop whose id is known. Its menu is requested at the same time. */
  private openNamed(shopId: number, isReturn: boolean) {
    const isWanted = this.want(shopId);
    const isKnown = isReturn && shopId === this.bags.shop.id;
    const isFresh = isKnown && this.menu.isFresh;
    if (isKnown) this.askAbout(shopId, isFresh);
    const known = this.host.stores.user.userLocation;
    const location = this.findLocation();
    // The menu needs no distances, so the position may arrive later.
    const shop = soon(location, null, locationTimeout).then(async (now) => {
      const place = now ?? known;
      const found = await this.enter(place, isWanted, shopId);
      void location.then(
        (later) => later && !isSamePlace(place, later) && measureShop(this.host.stores, later),
      );
      return found;
    });
    return { shop, menu: this.menu.open({ shopId, shop, isWanted }, isFresh) };
  }

  private async openNearest() {
    const isWanted = this.want('nearest');
    const known = this.host.stores.user.userLocation;
    const location = this.findLocation();
    // Whoever still refuses their position keeps the page that asks for it.
    const isRefused =
      this.trouble === 'unplaced' && (await soon(location, undefined, refusalTimeout)) === null;
    if (!isWanted()) return undefined;
    runInAction(() => {
      if (this.trouble === 'unplaced' && !isRefused) this.trouble = undefined;
      // What the server has said stays until it says something else.
      if (!this.trouble) this.menu.hide();
    });
    const place = known.latitude
      ? ((await soon(location, null, locationTimeout)) ?? known)
      : await location;
    if (!isWanted()) return undefined;
    runInAction(() => {
      this.isLocating = false;
      if (place) return;
      this.trouble = 'unplaced';
      this.menu.stay();
    });
    const shop = place && (await this.enter(place, isWanted));
    return shop ? this.openFound(shop) : undefined;
  }

  private openFound(record: ShopRecord) {
    const shopId = record.id;
    const shop = Promise.resolve(record);
    return { shop, menu: this.menu.open({ shopId, shop, isWanted: this.want(shopId) }) };
  }

  /** Notes which shop is looked for. The returned function tells whether it is still wanted in this language. */
  @action private want(shopId: number | 'nearest') {
    const { wish } = this;
    const asked = `${shopId} ${this.language}`;
    // A shop that has been chosen instead needs neither a position nor a city.
    if (asked !== this.asked && !this.failure) this.trouble = undefined;
    this.asked = asked;
    this.isLocating = shopId === 'nearest';
    const isAwaited = this.host.awaits('shop', asked);
    return () => isAwaited() && wish === this.host.wishes.latest;
  }

  private async findLocation() {
    const fix = await LocationAdapter.getLocation();
    if (!fix) return null;
    const { longitude, latitude } = fix;
    this.host.stores.user.setUserLocation({ longitude, latitude });
    return { longitude, latitude };
  }

  /** Makes a shop current, by default the nearest. Null if there is none, or if another is wanted by now. */
  private async enter(place: Position, isWanted: () => boolean, shopId?: number) {
    const askedAt = Date.now();
    const counts = counting(this.host, 'closest', isWanted);
    const ask = () => getClosetStore({ shopId, location: locationOf(place) });
    const first = await ask();
    // A single response without its data is no reason to give up the shop of a link or a past order.
    const answer = isUnexpected(first) ? await ask() : first;
    if (!counts(answer)) return null;
    const { isParty, wishes } = this.host;
    const own = this.bags.ownPlace?.shop ?? this.bags.shop;
    const isPaying = currentPages().some(({ path }) => `/${path}` === routes.settlement);
    // A checkout that was opened meanwhile has entered the shop of the bag. Without a wish, `start` runs
    // again when the customer returns.
    if (!shopId && !wishes.latest.place && own.id && isPaying) {
      this.wish = undefined;
      return null;
    }
    this.host.hideLoading();
    if (answer.code === 0 || Number(answer.code) === noShopInCity) this.isFirst = false;
    if (this.isFirst) {
      this.host.after(Math.max(0, askedAt + firstLoadTimeout - Date.now()), () => {
        if (!counts(answer)) return;
        this.isFirst = false;
        void this.start();
      });
    }
    const shop = answer.code === 0 ? answer.data : undefined;
    if (!shop) {
      this.refuse(answer, shopId);
      return null;
    }
    const isTold = this.askedAbout === shop.id;
    wishes.enter(shop, isParty || isTold ? { isParty } : undefined);
    runInAction(() => {
      this.trouble = undefined;
    });
    if (!isTold) this.askAbout(shop.id);
    this.tellAbout(shop);
    // For an unknown shop the server returns the nearest one, which has another menu.
    if (shopId && shop.id !== shopId) this.openFound(shop);
    return shop;
  }

  /** What follows if the server names no shop. */
  private meaningOf(answer: ApiResponse): 'stay' | 'failed' | 'gone' | 'noneInCity' {
    const code = Number(answer.code);
    if (silent.includes(code) && this.bags.shop.id) return 'stay';
    if (isObstacle(answer)) return 'failed';
    if (this.host.wishes.latest.place?.shopId) return 'gone';
    return code === noShopInCity ? 'noneInCity' : 'failed';
  }

  /** Stays in the current shop or says why there is none, and looks for another if the wanted one is gone. */
  @action private refuse(answer: ApiResponse, shopId?: number) {
    const { menu } = this;
    const meaning = this.meaningOf(answer);
    // Otherwise, a link or a past order would lead to a shop that has closed for good again and again.
    if (meaning !== 'failed') this.host.wishes.giveUp();
    if (meaning === 'gone') {
      tell(menuTexts.shopIsGone, 3000);
      return void this.start();
    }
    const hadFailed = !!this.failure;
    if (meaning === 'failed') this.trouble = isObstacle(answer) ? answer : anyFailure;
    else this.trouble = meaning === 'stay' ? undefined : meaning;
    menu.stay();
    // The menu of the current shop was given up when the customer chose the refused one.
    const isStuck = menu.isOfOtherShop && shopId !== this.bags.shop.id;
    if (meaning === 'stay' && isStuck) return void this.start();
    if (!hadFailed || !this.failure || menu.isOutOfDate) return;
    const { common_reload_failed } = LangStore.getLang(this.host.stores.user.lang, 'index');
    void UiFeedback.showToast({ title: common_reload_failed ?? '' });
  }

  private tellAbout(shop: ShopRecord) {
    const { isInView, tips, wishes } = this.host;
    this.host.after(tipsDelay, () => {
      // If another page is open, the notices wait until the customer returns.
      if (!tips.isAgreementAsked && isInView()) tips.showState();
    });
    const { code } = wishes.latest;
    wishes.latest.code = undefined;
    void tips.showBoxes(shop, code?.tips);
    const { id: shop_id, name: shop_name } = shop;
    Analytics.postUserBase({ type: 'show', data: { shop_id, shop_name, action_type: 'menu' } });
    if (code?.shopId && code.qrcodeId) void this.reportScan(code.qrcodeId, shop.id);
  }

  /** Requests the notices for this customer and shop. */
  private askAbout(shopId: number, isMenuFresh = false) {
    const { tips, stores } = this.host;
    this.askedAbout = shopId;
    void tips.checkShopBeforeClosed(shopId);
    if (isMenuFresh) return;
    void tips.checkBindState();
    void stores.user.refreshUser();
  }

  private reportLoaded(startedAt: number, shop: ShopRecord | null) {
    const data = {
      loadTime_var: (Date.now() - startedAt) / 1000,
      ...(shop && { storeId_var: String(shop.id), storeName_var: shop.name }),
    };
    track(IEventName.LOAD_SUCCEDD, '小程序首页加载完成', data);
  }

  private async reportScan(qrcodeId: string, shopId: number) {
    const { id } = await this.host.stores.user.identify();
    const data = {
      sales_plat: 'rn',
      storeId_var: shopId,
      user_id: id || '',
      qr_code_id: qrcodeId,
    };
    track(IEventName.QRCODE, '扫二维码进入小程序', data);
  }
}
