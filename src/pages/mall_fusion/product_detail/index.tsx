import { action, observable } from 'mobx';
import { ScrollView, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { RichTextWebView } from '#/components/richText/RichTextWebView';
import { StatusBarHeader } from '#/components/StatusBarHeader';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import type { Answer } from '#/kit/Answer';
import { Block } from '#/kit/Block';
import { Page } from '#/pages/Page';
import { AnsweredByStore } from '../_goods/AnsweredByStore';
import { MallFusionLoadingOverlay } from '../_goods/MallFusionLoadingOverlay';
import { MallBag, shareDataOf } from '../_goods/MallScreen';
import { Delivery } from './_product_detail/Delivery';
import { GoodsBar } from './_product_detail/GoodsBar';
import { GoodsFacts } from './_product_detail/GoodsFacts';
import { GoodsHead, GoodsPictures } from './_product_detail/GoodsHead';
import { GoodsSkeleton } from './_product_detail/GoodsSkeleton';
import { askForGoods, type OfferedGoods } from './_product_detail/offeredGoods';
import { MallFusionSkuSelector } from './_product_detail/SkuSelector';

type Params = RouteParams['/pages/mall_fusion/product_detail/index'];

export default class MallFusionProductDetailPage extends Page<Params> {
  static override settings = { navigationStyle: 'custom' as const, disableScroll: true };

  /** The open option sheet: for a direct purchase or for the bag. */
  @observable private accessor choice: 'none' | 'atOnce' | 'bag' = 'none';
  private readonly itemNo = this.params.itemNo ?? '';
  /** Taken from the link until the server responds. */
  private isInSale = !!this.params.isSeckill;
  private readonly delivery = new Delivery(this.itemNo, this.shoppingBagStore);
  private readonly goods: Answer<OfferedGoods> = this.answerTo(() => {
    const activityNo = this.goods.data?.activityNo;
    return askForGoods({ itemNo: this.itemNo, isSeckill: !!this.params.isSeckill, activityNo });
  });

  override componentDidMount() {
    this.setTitle(() => this.texts('mall_fusion').mall_fusion_product_detail);
    if (this.user.isGuest) void this.user.refreshUser();
    this.onCustomerChange(() => {
      this.choose('none');
      this.delivery.forget();
      this.checkDelivery();
    });
    this.onReconnect(() => !this.delivery.strategy && this.checkDelivery());
  }

  /** The customer may have chosen another address, or the stock may have changed. */
  override componentDidShow() {
    void this.shoppingBagStore.locatePhone();
    this.checkDelivery();
    void this.loadGoods();
  }

  private async loadGoods() {
    const goods = await this.goods.load();
    if (!goods || goods.isSeckill === this.isInSale) return;
    // The price and the delivery rules change when a sale starts or ends.
    this.isInSale = goods.isSeckill;
    this.choose('none');
    this.checkDelivery();
  }

  override onShareAppMessage() {
    const { title, path, thumbImage } = this.shared;
    return { title, path, imageUrl: thumbImage };
  }

  private get shared() {
    const { wxItem, materialUrls } = this.goods.data ?? {};
    const path = url(routes.mallFusionProductDetail, { itemNo: this.itemNo });
    return shareDataOf(wxItem?.name ?? '', path, materialUrls?.[0]);
  }

  /** Flash sales have their own delivery rules. */
  private checkDelivery() {
    if (!this.isInSale) void this.delivery.check();
  }

  private readonly choose = action((choice: MallFusionProductDetailPage['choice']) => {
    this.choice = choice;
  });

  private readonly chooseAddress = () => {
    const addressId = this.shoppingBagStore.departmentAddress?.id;
    Navigator.to(url(routes.shoppingAddress, { mall: 1, mallShowAddress: 1, addressId }));
  };

  /** The regular delivery terms don't apply to flash sales. */
  private get strategy() {
    return this.goods.data?.isSeckill ? undefined : this.delivery.strategy;
  }

  private renderGoods(goods: OfferedGoods) {
    const { mall_fusion_product_detail } = this.texts('mall_fusion');
    const { describe } = goods.wxItem;
    return (
      <>
        {/* A touch gives the description the focus, and Android would scroll to its beginning. */}
        <ScrollView scrollsChildToFocus={false} contentContainerStyle={styles.parts}>
          <View>
            <GoodsPictures goods={goods} />
            <GoodsHead goods={goods} />
          </View>
          <GoodsFacts goods={goods} strategy={this.strategy} chooseAddress={this.chooseAddress} />
          {!!describe && (
            <View style={styles.about}>
              <Block title={mall_fusion_product_detail} />
              <RichTextWebView nodes={describe} />
            </View>
          )}
        </ScrollView>
        {!goods.isSeckill && <MallBag bottom={8} />}
      </>
    );
  }

  private renderSale(goods: OfferedGoods) {
    const { strategy } = this;
    return (
      <>
        <GoodsBar
          goods={goods}
          isDelivered={strategy?.areaStatus !== false}
          buy={(isAtOnce) => this.choose(isAtOnce ? 'atOnce' : 'bag')}
        />
        {this.choice !== 'none' && (
          <MallFusionSkuSelector
            iwxItem={goods.wxItem}
            skuInfoList={goods.skuInfoList}
            skuTreeList={goods.skuTreeList}
            isPurchaseImmediately={this.choice === 'atOnce'}
            limitSaleNum={strategy?.limitSaleNum ?? null}
            saleNum={strategy?.saleNum ?? null}
            isSeckill={goods.isSeckill}
            activityNo={goods.activityNo}
            activitiesInfo={goods.activities}
            onCloseAction={() => this.choose('none')}
          />
        )}
      </>
    );
  }

  render() {
    const { goods } = this;
    return (
      <View style={styles.page}>
        <StatusBarHeader
          title={this.texts('mall_fusion').mall_fusion_product_detail}
          hasBack
          hasShare={!!goods.data}
          rnShareData={this.shared}
        />
        <View style={styles.content}>
          <AnsweredByStore answer={goods} skeleton={<GoodsSkeleton />}>
            {(found) => this.renderGoods(found)}
          </AnsweredByStore>
          <MallFusionLoadingOverlay loading={!goods.data && !goods.obstacle} />
        </View>
        {goods.data && this.renderSale(goods.data)}
      </View>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: colors.ground },
  content: { flex: 1 },
  about: { backgroundColor: '#fff' },
  parts: { gap: 8, paddingBottom: 84 },
});
