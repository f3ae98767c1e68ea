import { action, observable, observableRef } from 'mobx';
import { ScrollView } from 'react-native';
import { askModal, tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { track } from '#/api/analytics';
import { asksForLogin, isBusy } from '#/api/client';
import { getMallProductDetail, getProductExchangeInfo } from '#/api/pointsMall';
import type { PointsMallProduct } from '#/api/records/pointsMall';
import { Answered } from '#/components/Answered';
import { logInAndGoOn } from '#/components/login/askLogin';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { mallTexts } from '#/texts/mall';
import { soon } from '#/utils/asyncUtil';
import { chooseGift } from '../_mall/chosenGift';
import { type ExchangeEnd, GiftExchange, hasArrived } from '../_mall/GiftExchange';
import { giftRefusalText, refusals } from '../_mall/refusals';
import { askPoints, pointsFor } from '../_mall/usablePoints';
import { AreaTypes, areaName, mallTypes, typeReqKey } from '../constants';
import { GiftFoot } from './_parts/GiftFoot';
import { GiftHead } from './_parts/GiftHead';
import { GiftIntro } from './_parts/GiftIntro';
import { OptionSheet } from './_parts/OptionSheet';
import type { GiftView } from './_parts/obstacle';
import { type Chosen, hasOptions, optionsOf, variantOf, variantsOf } from './_parts/options';

/** Milliseconds to wait for the points before the gift is shown without them. */
const patience = 2000;

type Params = RouteParams['/pages/mall/mall_detail/index'];

export default class PointsMallDetailPage extends Page<Params> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly id = this.params.id ?? '';
  private readonly gift = this.answerTo(() => this.find());
  private exchange = new GiftExchange();
  @observable accessor isChoosing = false;
  /** Marks the options that still have to be chosen. */
  @observable accessor isMissing = false;
  @observableRef accessor chosen: Chosen = [];
  private isBusy = false;

  override componentDidMount() {
    this.setTitle(() => this.texts('mall').mall_detail_goods_title);
    this.onCustomerChange(() => {
      this.exchange = new GiftExchange();
      this.showOptions(false);
      this.choose([]);
    });
  }

  /** Points and stock may have changed on other pages. */
  override async componentDidShow() {
    const view = await this.gift.load();
    if (view && !this.isBusy) await this.announceEarlierExchange(view.product);
  }

  /** Announces an exchange that was completed while the page was reloading or closed. */
  private async announceEarlierExchange(product: PointsMallProduct): Promise<boolean> {
    const isTheirs = await hasArrived(this.id);
    if (isTheirs) await this.tellEnd({ code: 0 }, product);
    return isTheirs;
  }

  private async find() {
    const { data: product, ...answer } = await getMallProductDetail({ id: this.id });
    if (answer.code !== 0 || !product) {
      return { ...answer, msg: answer.msg || this.texts('mall').mall_detail_load_data_error };
    }
    const points = await soon(pointsFor(product.score), undefined, patience);
    return { ...answer, data: { product, points } };
  }

  @action private showOptions(isChoosing: boolean) {
    this.isChoosing = isChoosing;
    this.isMissing = false;
  }

  @action private choose = (chosen: Chosen) => {
    this.chosen = chosen;
    this.isMissing = false;
  };

  private get area() {
    return this.params.type === typeReqKey.star ? AreaTypes.STAR : AreaTypes.VY;
  }

  private report(name: 'EXCHANGE_BTN_CLICK' | 'EXCHANGE_SUCCESS', product: PointsMallProduct) {
    track(IEventName[name], '积分兑换', {
      giftName_var: product.name,
      exchange_var: areaName(this.area, this.texts('mall')),
      point_var: product.score,
    });
  }

  /** Ignores taps while an action is running. */
  private async runAlone(act: () => Promise<void>) {
    if (this.isBusy) return;
    this.isBusy = true;
    await act().finally(() => {
      this.isBusy = false;
    });
  }

  private press = (product: PointsMallProduct) => {
    this.report('EXCHANGE_BTN_CLICK', product);
    if (hasOptions(product)) {
      const { length } = optionsOf(product);
      if (this.chosen.length !== length) this.choose(Array.from({ length }, () => undefined));
      return this.showOptions(true);
    }
    void this.redeem(product);
  };

  private redeem = (product: PointsMallProduct): Promise<void> =>
    this.runAlone(async () => {
      if (await this.announceEarlierExchange(product)) return;
      if (!(await this.isAllowed(() => this.redeem(product)))) return;
      await (product.mall_type === mallTypes.Entity ? this.sendHome : this.confirm)(product);
    });

  /**
   * Asks the server whether the customer may have the gift. Otherwise shows the reason, or the
   * login.
   */
  private async isAllowed(tryAgain: () => void): Promise<boolean> {
    const texts = this.texts('mall');
    const check = getProductExchangeInfo({ id: this.id });
    const { code } = await waiting(texts.common_loading, check);
    if (!this.isInView || code === 0) return this.isInView;
    if (asksForLogin(code)) logInAndGoOn(this.user, tryAgain);
    else if (Number(code) === refusals.frozen) this.warnOfPoints();
    else if (Number(code) === refusals.limit) tell(texts.mall_detail_exchanged_exceeding_limit);
    else tell(texts.mall_detail_exchang_check_fail);
    return false;
  }

  /** Explains that the customer's points are on hold. */
  private warnOfPoints() {
    const texts = this.texts('mall');
    const content = `${texts.mall_detail_point_had_frozen}\n${texts.mall_detail_please_call_me}`;
    if (!this.isInView) return tell(content);
    void UiFeedback.showModal({
      title: texts.mall_detail_point_state_abnormal,
      content,
      showCancel: false,
      confirmText: texts.mall_detail_close,
    });
  }

  // Virtual gifts

  private confirm = async (product: PointsMallProduct) => {
    const texts = this.texts('mall');
    const { name, score } = product;
    const isWanted = await askModal({
      title: texts.mall_detail_sure_exhange,
      content: LangStore.template(mallTexts.exchangePrice, { name, count: score }),
      cancelText: texts.mall_detail_think_again,
      confirmText: texts.mall_detail_exchange,
    });
    if (isWanted) await this.spend(product);
  };

  private async spend(product: PointsMallProduct) {
    const { exchange } = this;
    const { mall_detail_exchanging } = this.texts('mall');
    const end = await waiting(mall_detail_exchanging, this.take(exchange, product));
    // The customer may have changed since.
    if (exchange === this.exchange) await this.tellEnd(end, product);
  }

  private async take(exchange: GiftExchange, product: PointsMallProduct): Promise<ExchangeEnd> {
    const { id } = product;
    const lock = await exchange.lock(id, null);
    return lock.code === 0 ? exchange.pay({ id }, product) : lock;
  }

  private async tellEnd(end: ExchangeEnd, product: PointsMallProduct) {
    const texts = this.texts('mall');
    if (end === 'unknown') return this.offerRecords();
    if (asksForLogin(end.code)) {
      return logInAndGoOn(this.user, () => this.runAlone(() => this.spend(product)));
    }
    if (Number(end.code) === refusals.frozen) return this.warnOfPoints();
    if (end.code !== 0) {
      tell(giftRefusalText(end, texts));
      // The stock or the points are lower than the page shows.
      if (!isBusy(end.code) && (await askPoints()) !== undefined) await this.gift.reload();
      return;
    }
    this.exchange = new GiftExchange();
    this.report('EXCHANGE_SUCCESS', product);
    void UiFeedback.showToast({
      title: texts.mall_detail_success ?? '',
      icon: 'success',
      duration: 1000,
    });
    this.setPoints(await askPoints());
  }

  @action private setPoints(points: number | undefined) {
    if (this.gift.data) this.gift.data = { ...this.gift.data, points };
  }

  /** The outcome is unknown, so the customer is offered the list of exchanges. */
  private async offerRecords() {
    const texts = this.texts('mall');
    if (!this.isInView) return tell(mallTexts.exchangeUnknown);
    const isWanted = await askModal({
      content: mallTexts.exchangeUnknown,
      cancelText: texts.mall_detail_close,
      confirmText: mallTexts.seeExchanges,
    });
    if (isWanted) Navigator.to(routes.myExchange);
  }

  // Physical gifts

  private goOn = (product: PointsMallProduct) => {
    if (!variantOf(variantsOf(product), this.chosen)) return this.tellMissing();
    void this.runAlone(async () => {
      const isAllowed = await this.isAllowed(() => this.goOn(product));
      this.showOptions(false);
      if (isAllowed) await this.sendHome(product);
    });
  };

  @action private tellMissing() {
    this.isMissing = true;
  }

  private sendHome = async (product: PointsMallProduct) => {
    const { id, name, score, http_url, image_url } = product;
    const variant = hasOptions(product) ? variantOf(variantsOf(product), this.chosen) : undefined;
    await chooseGift({
      ...{ id, name, score, http_url, image_url },
      chooseFormatArray: variant ? [...variant.ids].sort((one, other) => one - other) : null,
      skuId: variant?.sku.id ?? null,
      chosseSkus: variant?.sku.specification ?? null,
      productUserType: areaName(this.area, this.texts('mall')) ?? '',
    });
    if (this.isInView) Navigator.to(routes.mallSureExchange);
  };

  // Rendering

  private renderGift = (view: GiftView) => {
    const { product } = view;
    return (
      <>
        <ScrollView style={styles.page} contentContainerStyle={styles.parts}>
          <GiftHead product={product} isForStars={this.area === AreaTypes.STAR} />
          <GiftIntro product={product} />
        </ScrollView>
        <GiftFoot view={view} onPress={() => this.press(product)} />
        {this.isChoosing && (
          <OptionSheet
            product={product}
            chosen={this.chosen}
            isMissing={this.isMissing}
            onChoose={this.choose}
            onGoOn={() => this.goOn(product)}
            onClose={() => this.showOptions(false)}
          />
        )}
      </>
    );
  };

  render() {
    return <Answered answer={this.gift}>{this.renderGift}</Answered>;
  }
}

const styles = createStyles({
  page: { flex: 1 },
  parts: { gap: 8, paddingBottom: 24 },
});
