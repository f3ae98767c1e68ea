import { runInAction } from 'mobx';
import { Navigator } from '../../../../adapter/navigate';
import { UiFeedback } from '../../../../adapter/uiFeedback';
import type { SeckillPlace } from '../../../../api/records/seckill';
import { checkScekillAddress, getSeckillLineUpCheck } from '../../../../api/seckill';
import { colors } from '../../../../config/colors';
import { routes } from '../../../../config/routes';
import { url } from '../../../../framework/address';
import { plus } from '../../../../utils/decimalMath';
import { askModal, tell } from '../_utils/feedback';
import { getMallGoodsInfo } from '../_utils/mallPrices';
import { MallShare } from './MallShare';

const wonShown = 2000;
const triesBeforeMenu = 3;

/** The only goods of a flash sale: their price is the sale's, and the customer lines up for them. */
export class SeckillShare extends MallShare {
  private tries = 0;

  override async open() {
    if (this.items.length) await this.price();
  }

  private get activityNo() {
    return this.checkout.seckillNo ?? '';
  }

  /** What it costs to send them to the address; each answer but a fee tells why they don't go there. */
  override price = async (): Promise<void> => {
    const [first] = this.items;
    if (!first) return;
    const { mallAddress } = this;
    const isAwaited = this.checkout.awaits('mallPrice');
    this.showPrice(this.mallGoods.deliveryPrice);
    // An address without a position can't be judged.
    if (!mallAddress?.latitude) return this.endPricing();
    runInAction(() => {
      this.isPricing = true;
    });
    const { code, data } = await checkScekillAddress({
      adcode: mallAddress.ad_code ?? '',
      itemNo: first.itemNo,
      activityNo: this.activityNo,
    });
    if (!isAwaited()) return;
    if (code !== 0 || !data) return this.askAgain();
    if (Number(data.success) === 0) return this.chooseOtherAddress(data.message);
    this.showPrice(Number(data.deliveryFee ?? 0));
    this.endPricing();
  };

  private endPricing() {
    runInAction(() => {
      this.isPricing = false;
    });
  }

  private showPrice(deliveryPrice: number) {
    const { newMallFusionBagList, goodsPayment, goodsQuantity } = getMallGoodsInfo(this.items);
    const total = plus(goodsPayment, deliveryPrice);
    runInAction(() => {
      this.mallGoods = {
        ...this.mallGoods,
        mallShoppingcart: newMallFusionBagList,
        goodsQuantity,
        deliveryPrice,
        totalPrice: total,
        paymentPrice: total,
        mallAddress: this.mallAddress,
      };
    });
  }

  private async askAgain(): Promise<void> {
    const { texts } = this;
    this.tries += 1;
    const isWanted = await askModal({
      title: texts.common_hint,
      content: texts.sett_freight_failed,
      confirmText: texts.common_reload,
      confirmColor: colors.gold,
      showCancel: this.tries > triesBeforeMenu,
      cancelText: texts.sett_btn_reelect,
    });
    if (isWanted) return this.price();
    Navigator.tab(routes.menu);
  }

  private async chooseOtherAddress(message?: string) {
    const { texts } = this;
    const isWanted = await askModal({
      title: texts.common_hint,
      content: message || texts.sett_area_unserved,
      confirmText: texts.sett_address_reselect,
      confirmColor: colors.gold,
    });
    runInAction(() => {
      this.mallAddress = null;
    });
    this.showPrice(0);
    this.endPricing();
    if (!isWanted) return;
    const query = { isShowUselessAddress: 1, mallShowAddress: true, isSeckill: true };
    Navigator.to(url(routes.shoppingAddress, query));
  }

  // In the queue

  override async partIn() {
    const { texts, activityNo } = this;
    const [first] = this.items;
    if (!first) return true;
    const { longitude, latitude } = this.checkout.stores.user.userLocation;
    void UiFeedback.showLoading({ title: texts.common_loading, mask: true });
    const { code, data, msg } = await getSeckillLineUpCheck({
      activityNo,
      productId: first.itemNo,
      productType: 1,
      quantity: this.mallGoods.goodsQuantity,
      addrNo: this.mallAddress?.addr_no ?? '',
      totalFee: Number(this.mallGoods.paymentPrice),
      skuId: first.sku?.skuId ?? first.itemNo,
      ...(longitude && latitude && { location: `${longitude},${latitude}` }),
    });
    UiFeedback.hideLoading();
    if (code === 0 && data) this.follow(data);
    else tell(msg || texts.common_error);
    return true;
  }

  private follow({ isPartIn, msg, ...place }: SeckillPlace) {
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
        return this.checkout.after(wonShown, () =>
          Navigator.redirect(url(routes.seckillHome, { ...orders, ...which })),
        );
      }
      default:
        return say(texts.sett_seckill_failed);
    }
  }
}
