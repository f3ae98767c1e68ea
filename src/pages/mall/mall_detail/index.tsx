import { action, observable, observableRef } from 'mobx';
import { ScrollView } from 'react-native';
import { askModal, tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { track } from '#/api/analytics';
import type { ApiResponse } from '#/api/client';
import { getAllPointJava } from '#/api/member';
import { getMallProductDetail, getProductExchangeInfo } from '#/api/pointsMall';
import type { PointsMallProduct } from '#/api/records/pointsMall';
import { Answered } from '#/components/Answered';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { soon } from '#/utils/asyncUtil';
import { like } from '#/utils/shape';
import { leaveChosenGift } from '../_mall/chosenGift';
import { type ExchangeEnd, GiftExchange, hasArrived } from '../_mall/GiftExchange';
import { refusals, refusalText } from '../_mall/refusals';
import { AreaTypes, areaName, mallTypes, typeReqKey } from '../constants';
import { GiftFoot } from './_parts/GiftFoot';
import { GiftHead } from './_parts/GiftHead';
import { GiftIntro } from './_parts/GiftIntro';
import { OptionSheet } from './_parts/OptionSheet';
import { type GiftView, obstacleOf } from './_parts/obstacle';
import { type Chosen, hasOptions, optionsOf, variantOf, variantsOf } from './_parts/options';

const soundGift = like<GiftView>({
  product: { id: 0, name: '', score: 0, store: 0, mall_type: 1 },
});

const verdicts: number[] = [0, refusals.limit, refusals.frozen];

/** Who only looks at a gift waits no longer to hear whether they may have it. */
const patience = 2000;

type Params = RouteParams['/pages/mall/mall_detail/index'];

/** A gift, and how a member gets it. */
export default class PointsMallDetailPage extends Page<Params> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly id = this.params.id ?? '';
  private readonly gift = this.answerTo(() => this.find(), soundGift);
  private exchange = new GiftExchange();
  /** The options are in view. */
  @observable accessor isChoosing = false;
  /** One of them is still open, and the customer wanted to go on. */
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

  /** Points and pieces change elsewhere, too. */
  override async componentDidShow() {
    const view = await this.gift.load();
    if (view && !this.isBusy) await this.tellArrived(view.product);
  }

  /** The page was reloaded, or left, before the answer came. */
  private async tellArrived(product: PointsMallProduct): Promise<boolean> {
    const isTheirs = await hasArrived(this.id);
    if (isTheirs) await this.tellEnd({ code: 0 }, product);
    return isTheirs;
  }

  private async find() {
    const { id } = this;
    const inTime = (answer: Promise<ApiResponse<unknown>>) =>
      this.isBusy ? answer : soon(answer, { code: 600 }, patience);
    const [{ data: product, ...answer }, { data: score }, check] = await Promise.all([
      getMallProductDetail({ id }),
      inTime(getAllPointJava()),
      inTime(getProductExchangeInfo({ id })),
    ]);
    const verdict = verdicts.find((known) => known === Number(check.code));
    const points = like<{ usableScore: number }>({ usableScore: 0 })(score)?.usableScore;
    return { ...answer, data: { product, points, verdict } };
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

  /** What was tapped twice is done once. */
  private async alone(act: () => Promise<void>) {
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
    const goOn = product.mall_type === mallTypes.Entity ? this.sendHome : this.confirm;
    void this.alone(async () => {
      const view = (await this.tellArrived(product)) ? undefined : await this.checked();
      if (view) await goOn(view);
    });
  };

  /** As it stands now. Nothing where it can't be had any more: the page says why. */
  private async checked(): Promise<GiftView | undefined> {
    const texts = this.texts('mall');
    const view = await waiting(texts.common_loading, this.gift.load());
    if (!this.isInView) return undefined;
    const obstacle = view && obstacleOf(view, texts);
    const isAllowed = !obstacle && view?.verdict === 0;
    if (!isAllowed) tell(obstacle?.reason ?? texts.mall_detail_exchang_check_fail);
    return isAllowed ? view : undefined;
  }

  // What is there at once

  private confirm = async ({ product, points }: GiftView) => {
    const texts = this.texts('mall');
    const { name, score } = product;
    const price = LangStore.template(texts.mall_exchange_price, { name, count: score });
    const left =
      points === undefined
        ? ''
        : `\n${LangStore.template(texts.mall_points_left, { count: points - score })}`;
    const isWanted = await askModal({
      title: texts.mall_detail_sure_exhange,
      content: price + left,
      cancelText: texts.mall_detail_think_again,
      confirmText: texts.mall_detail_exchange,
    });
    if (!isWanted) return;
    const { exchange } = this;
    const end = await waiting(texts.mall_detail_exchanging, this.take(exchange, product.id));
    // Another customer is here by now.
    if (exchange !== this.exchange) return;
    void this.gift.load();
    await this.tellEnd(end, product);
  };

  private async take(exchange: GiftExchange, id: number): Promise<ExchangeEnd> {
    const lock = await exchange.lock(id, null);
    return lock.code === 0 ? exchange.pay({ id }) : lock;
  }

  private async tellEnd(end: ExchangeEnd, product: PointsMallProduct) {
    const texts = this.texts('mall');
    const toRecords = () => Navigator.to(routes.myExchange);
    if (end === 'unknown') {
      const content = texts.mall_exchange_unknown;
      return this.offer({ content, confirmText: texts.mall_see_exchanges }, toRecords);
    }
    if (end.code !== 0) return tell(refusalText(end, texts));
    this.exchange = new GiftExchange();
    this.report('EXCHANGE_SUCCESS', product);
    const { name, score, mall_type } = product;
    const title = texts.mall_detail_success;
    if (mall_type === mallTypes.Entity) {
      const content = LangStore.template(texts.mall_exchange_price, { name, count: score });
      return this.offer({ title, content, confirmText: texts.mall_see_exchanges }, toRecords);
    }
    const content = LangStore.template(texts.mall_now_in_coupons, { name });
    return this.offer({ title, content, confirmText: texts.mall_order_now }, () =>
      Navigator.tab(routes.menu),
    );
  }

  private async offer(question: Parameters<typeof askModal>[0], goOn: () => void) {
    if (!this.isInView) return tell(question.title ?? question.content);
    const { mall_detail_close: cancelText } = this.texts('mall');
    if (await askModal({ ...question, cancelText })) goOn();
  }

  // What is sent home

  private goOn = (product: PointsMallProduct) => {
    if (!variantOf(variantsOf(product), this.chosen)) return this.tellMissing();
    void this.alone(async () => {
      const view = await this.checked();
      this.showOptions(false);
      if (view) await this.sendHome(view);
    });
  };

  @action private tellMissing() {
    this.isMissing = true;
  }

  private sendHome = async ({ product }: GiftView) => {
    const { id, name, score, http_url, image_url } = product;
    const variant = hasOptions(product) ? variantOf(variantsOf(product), this.chosen) : undefined;
    // Somebody else took the last one.
    if (hasOptions(product) && !variant)
      return tell(this.texts('mall').mall_sure_confirm_error_2001);
    leaveChosenGift({
      ...{ id, name, score, http_url, image_url },
      skuId: variant?.sku.id ?? null,
      chosseSkus: variant?.sku.specification ?? null,
      productUserType: areaName(this.area, this.texts('mall')) ?? '',
    });
    Navigator.to(routes.mallSureExchange);
  };

  // How it is drawn

  private renderGift = (view: GiftView) => {
    const { product } = view;
    return (
      <>
        <ScrollView style={styles.page} contentContainerStyle={styles.parts}>
          <GiftHead product={product} isForStars={this.area === AreaTypes.STAR} />
          <GiftIntro product={product} />
        </ScrollView>
        <GiftFoot view={view} onPress={() => this.press(product)} goBack={this.goBack} />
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
