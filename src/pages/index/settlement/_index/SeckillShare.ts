import { action, compareStructural, observableRef, reaction } from 'mobx';
import { askModal, tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { asksForLogin } from '#/api/client';
import type { DeliveryAddress } from '#/api/records/address';
import { SeckillProductType } from '#/api/records/seckill';
import { checkScekillAddress, getSeckillAddressList } from '#/api/seckill';
import { logInAndGoOn } from '#/components/login/askLogin';
import { readingTime, takePlace } from '#/components/seckill/takePlace';
import { chooseMallAddress } from '#/components/UserAddress';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { LangStore } from '#/lang/langStore';
import { tabMemory } from '#/platform/tabMemory';
import { getMallGoodsInfo } from '#/rules/checkout/mallPrices';
import { locationOf } from '#/rules/shop/position';
import { checkoutTexts } from '#/texts/checkout';
import { seckillTexts } from '#/texts/seckill';
import { soon } from '#/utils/asyncUtil';
import { plus } from '#/utils/decimalMath';
import { text } from '#/utils/shape';
import { newAddress, openEditor } from '../_address/editor';
import { MallShare } from './MallShare';

const triesBeforeMenu = 3;
/** Milliseconds to wait for the address book before going on without it. */
const bookPatience = 3000;
const addressMemory = 'seckillAddress';

/** The goods of a flash sale. They have the sale's price, and the customer queues for them. */
export class SeckillShare extends MallShare {
  override readonly isBoughtAtOnce = true;
  /** Flash sales have an address book of their own. */
  @observableRef private accessor chosenAddress: DeliveryAddress | null = null;
  /** Undefined until the address book has been loaded. */
  private book: readonly DeliveryAddress[] | undefined;
  private reading: Promise<void> = Promise.resolve();
  private failures = 0;

  override get mallAddress() {
    return this.chosenAddress;
  }

  override open() {
    return reaction(
      () => this.items,
      () => void this.price(),
      { fireImmediately: true },
    );
  }

  override retry = () => void this.price();

  override renew() {
    if (this.hasFailed) this.retry();
  }

  // The address

  override componentDidShow() {
    this.reading = this.readBook();
  }

  /** Reloads the addresses, which the customer may have changed on another page. */
  private async readBook() {
    const isAwaited = this.checkout.awaits('seckillAddresses');
    const { code, data } = await getSeckillAddressList();
    const book = code === 0 ? data : undefined;
    if (!isAwaited()) return;
    if (asksForLogin(code)) logInAndGoOn(this.checkout.stores.user, () => this.componentDidShow());
    if (!book) return;
    const address = this.wantedIn(book) ?? null;
    this.book = book;
    if (!compareStructural(address, this.chosenAddress)) this.takeAddress(address);
    // An address from earlier orders can be proposed for an empty address book.
    if (!book.length) void this.bags.findDepartmentAddress();
  }

  /** Returns the chosen address, or the one that was just added if none was chosen. */
  private wantedIn(book: readonly DeliveryAddress[]) {
    const { book: known = [], chosenAddress } = this;
    const chosen = chosenAddress?.addr_no ?? tabMemory.read(addressMemory, text);
    const kept = book.find(({ addr_no }) => addr_no === chosen);
    if (kept || chosenAddress) return kept;
    const added = book.filter(({ addr_no }) => !known.some((old) => old.addr_no === addr_no));
    return added.find(({ is_default }) => is_default === 1) ?? added.at(-1);
  }

  /** Proposes an address from elsewhere if the address book is empty. */
  override chooseAddress = async () => {
    if (!this.book) {
      await waiting(this.texts.common_loading, soon(this.reading, undefined, bookPatience));
      if (!this.checkout.isInView()) return;
    }
    if (this.book?.length !== 0) return chooseMallAddress(this.chosenAddress, true);
    const { departmentAddress, ownPlace } = this.bags;
    const { takeoutAddress, shop } = ownPlace ?? this.bags;
    const known = departmentAddress ?? (AppConfig.isMainland(shop) ? takeoutAddress : null);
    openEditor(known && { ...known, id: newAddress, addr_no: '' }, true);
  };

  override takeAddress(address: DeliveryAddress | null) {
    this.failures = 0;
    this.setAddress(address);
    void this.price();
  }

  @action private setAddress(address: DeliveryAddress | null) {
    this.chosenAddress = address;
    tabMemory.write(addressMemory, address?.addr_no);
  }

  private get activityNo() {
    return this.checkout.seckillNo ?? '';
  }

  /** Loads the delivery fee for the address. */
  override price = async (): Promise<void> => {
    const isAwaited = this.checkout.awaits('mallPrice');
    this.showGoods();
    await soon(this.reading, undefined, bookPatience);
    if (!isAwaited()) return;
    const { items, mallAddress, activityNo } = this;
    const [first] = items;
    if (!first || !mallAddress) return this.takeFee(0);
    // The server can't check an address without a position.
    if (!mallAddress.latitude) return this.takeFee(this.mallGoods.deliveryPrice);
    const { code, data } = await checkScekillAddress({
      adcode: mallAddress.ad_code ?? '',
      itemNo: first.itemNo,
      activityNo,
    });
    if (!isAwaited()) return;
    if (code === 0 && data?.success === 0) return this.chooseOtherAddress(data.message);
    if (asksForLogin(code)) {
      this.setPricing(false, true);
      return logInAndGoOn(this.checkout.stores.user, this.price);
    }
    const fee = code === 0 ? data?.deliveryFee : undefined;
    if (fee === undefined) return this.askAgain();
    this.takeFee(fee);
  };

  @action private setPricing(isPricing: boolean, hasFailed: boolean) {
    this.isPricing = isPricing;
    this.hasFailed = hasFailed;
  }

  @action private takeFee(deliveryPrice: number) {
    const { newMallFusionBagList, goodsPayment, goodsQuantity } = getMallGoodsInfo(this.items);
    const total = plus(goodsPayment, deliveryPrice);
    this.mallGoods = {
      ...this.mallGoods,
      mallShoppingcart: newMallFusionBagList,
      goodsQuantity,
      deliveryPrice,
      totalPrice: total,
      paymentPrice: total,
      mallAddress: this.mallAddress,
    };
    this.setPricing(false, false);
  }

  private async askAgain(): Promise<void> {
    const { texts } = this;
    this.failures += 1;
    const isWanted = await askModal({
      title: texts.common_hint,
      content: checkoutTexts.freightFailed,
      confirmText: checkoutTexts.freightAgain,
      confirmColor: colors.gold,
      showCancel: this.failures > triesBeforeMenu,
      cancelText: LangStore.getLang('', 'code').order_again,
    });
    if (isWanted) return this.price();
    this.setPricing(false, true);
    if (isWanted === false && this.checkout.isInView()) Navigator.tab(routes.menu);
  }

  private async chooseOtherAddress(message?: string) {
    const { texts } = this;
    const isWanted = await askModal({
      title: texts.common_hint,
      content: message || checkoutTexts.areaUnserved,
      confirmText: checkoutTexts.addressReselect,
      confirmColor: colors.gold,
    });
    if (isWanted === undefined) return this.setPricing(false, true);
    this.setAddress(null);
    this.takeFee(0);
    if (isWanted) this.chooseAddress();
  }

  // The queue

  override async joinQueue() {
    const { texts, activityNo, checkout } = this;
    const [first] = this.items;
    if (!first) return true;
    const { user } = checkout.stores;
    const { userLocation } = user;
    const wish = takePlace({
      activityNo,
      productId: first.itemNo,
      productType: SeckillProductType.goods,
      quantity: this.mallGoods.goodsQuantity,
      addrNo: this.mallAddress?.addr_no ?? '',
      totalFee: this.mallGoods.paymentPrice,
      skuId: first.sku?.skuId ?? first.itemNo,
      ...(userLocation.latitude && { location: locationOf(userLocation) }),
    });
    const { says, link, code } = await waiting(texts.common_loading, wish);
    if (!checkout.isInView()) {
      if (says || link) tell(says ?? seckillTexts.placeAsked, 3000);
      return true;
    }
    if (asksForLogin(code)) logInAndGoOn(user, () => this.joinQueue());
    if (says) tell(says);
    // Wait while the customer reads the message, so that another tap doesn't queue again.
    if (says && link) await checkout.rest(readingTime);
    if (link && checkout.isInView()) Navigator.redirect(link);
    return true;
  }
}
