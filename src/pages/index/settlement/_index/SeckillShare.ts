import { action, observableRef, reaction } from 'mobx';
import { askModal, tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import type { DeliveryAddress } from '#/api/records/address';
import type { SeckillPlace } from '#/api/records/seckill';
import { checkScekillAddress, getSeckillLineUpCheck } from '#/api/seckill';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { getMallGoodsInfo } from '#/rules/checkout/mallPrices';
import { locationOf } from '#/rules/shop/position';
import { plus } from '#/utils/decimalMath';
import { chooseMallAddress } from '../_address/editor';
import { MallShare } from './MallShare';

const wonShown = 2000;
const triesBeforeMenu = 3;

/** The only goods of a flash sale: their price is the sale's, and the customer lines up for them. */
export class SeckillShare extends MallShare {
  /** Of the flash sales' own address book. */
  @observableRef private accessor chosenAddress: DeliveryAddress | null = null;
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

  override takeAddress(address: DeliveryAddress) {
    this.failures = 0;
    this.setAddress(address);
    void this.price();
  }

  @action private setAddress(address: DeliveryAddress | null) {
    this.chosenAddress = address;
  }

  private get activityNo() {
    return this.checkout.seckillNo ?? '';
  }

  /** What it costs to send them to the address. */
  override price = async (): Promise<void> => {
    const { items, mallAddress, activityNo } = this;
    const [first] = items;
    const isAwaited = this.checkout.awaits('mallPrice');
    // An address without a position can't be judged.
    if (!first || !mallAddress?.latitude) return this.takeFee(this.mallGoods.deliveryPrice);
    this.setPricing(true, false);
    const { code, data } = await checkScekillAddress({
      adcode: mallAddress.ad_code ?? '',
      itemNo: first.itemNo,
      activityNo,
    });
    if (!isAwaited()) return;
    if (code === 0 && data && Number(data.success) === 0)
      return this.chooseOtherAddress(data.message);
    const fee = Number(data?.deliveryFee);
    if (code !== 0 || !Number.isFinite(fee)) return this.askAgain();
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
    const mayLeave = this.failures > triesBeforeMenu;
    const isWanted = await askModal({
      title: texts.common_hint,
      content: texts.sett_freight_failed,
      confirmText: texts.common_reload,
      confirmColor: colors.gold,
      showCancel: mayLeave,
      cancelText: texts.sett_btn_reelect,
    });
    if (isWanted) return this.price();
    // The question also ends when the customer goes back.
    this.setPricing(false, true);
    if (mayLeave && this.checkout.isInView()) Navigator.tab(routes.menu);
  }

  private async chooseOtherAddress(message?: string) {
    const { texts } = this;
    const isWanted = await askModal({
      title: texts.common_hint,
      content: message || texts.sett_area_unserved,
      confirmText: texts.sett_address_reselect,
      confirmColor: colors.gold,
    });
    this.setAddress(null);
    this.takeFee(0);
    if (isWanted) chooseMallAddress(true);
  }

  // In the queue

  override async partIn() {
    const { texts, activityNo } = this;
    const [first] = this.items;
    if (!first) return true;
    const { userLocation } = this.checkout.stores.user;
    void UiFeedback.showLoading({ title: texts.common_loading, mask: true });
    const { code, data, msg } = await getSeckillLineUpCheck({
      activityNo,
      productId: first.itemNo,
      productType: 1,
      quantity: this.mallGoods.goodsQuantity,
      addrNo: this.mallAddress?.addr_no ?? '',
      totalFee: Number(this.mallGoods.paymentPrice),
      skuId: first.sku?.skuId ?? first.itemNo,
      ...(userLocation.latitude && { location: locationOf(userLocation) }),
    });
    UiFeedback.hideLoading();
    if (!this.checkout.isInView()) return true;
    if (code === 0 && data) await this.takePlace(data);
    else tell(msg || texts.common_error);
    return true;
  }

  private async takePlace({ isPartIn, msg, ...place }: SeckillPlace) {
    const { texts, activityNo } = this;
    const say = (title?: string) => tell(msg || title);
    switch (String(isPartIn)) {
      case '0':
      case '4':
        if (!place.secKillToken || !place.traceId || !place.activityNo || !place.skuId)
          return say(texts.sett_seckill_failed);
        return Navigator.redirect(
          url(routes.seckillLineUp, {
            secKillToken: place.secKillToken,
            traceId: place.traceId,
            skuNo: place.skuId,
            productType: place.productType,
            lintUpWaitTime: place.lintUpWaitTime,
          }),
        );
      case '1':
        return say(texts.sett_seckill_crowded);
      case '2':
        return say(texts.sett_seckill_one_each);
      case '3': {
        say(texts.sett_seckill_won);
        const orders = { tabType: 'orders', tabIndex: 2, payWait: true };
        const which = activityNo ? { activityNo } : { showBottomBar: false };
        // Until then another tap would line up again.
        await this.checkout.rest(wonShown);
        return Navigator.redirect(url(routes.seckillHome, { ...orders, ...which }));
      }
      default:
        return say(texts.sett_seckill_failed);
    }
  }
}
