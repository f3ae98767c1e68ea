import { observable, runInAction } from 'mobx';
import { createRef } from 'react';
import { type FlatList, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { Analytics, track } from '#/api/analytics';
import { asksForLogin, readAs } from '#/api/client';
import { getMallPageConfig, getRecommendProducts } from '#/api/mall';
import type { MallGoodsEntry } from '#/api/records/mall';
import { Answered } from '#/components/Answered';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { IEventName } from '#/config/analyticsEvents';
import { routes } from '#/config/routes';
import { switchTab } from '#/framework/stack';
import { createStyles } from '#/framework/units';
import { AlertText } from '#/kit/AlertText';
import { Button } from '#/kit/Button';
import { EmptyList } from '#/kit/EmptyList';
import { Icon } from '#/kit/Icon';
import { NoMoreLine } from '#/kit/NoMoreLine';
import { PagedList } from '#/kit/PagedList';
import { PagedRecords } from '#/kit/PagedRecords';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { getSystemInfoSync } from '#/platform/systemInfo';
import { MallFusionGridCard, sideBySide } from './_goods/GoodsCards';
import { MallScreen, shareDataOf, sharedPicture } from './_goods/MallScreen';
import { HomeSkeleton } from './_modules/HomeSkeleton';
import { MallModules } from './_modules/MallModules';

const pageSize = 10;
/** Largest number of recommended goods. */
const most = 3 * pageSize;

function inStockFirst(goods: readonly MallGoodsEntry[]) {
  const isThere = ({ itemStock = 0 }: MallGoodsEntry) => itemStock > 0;
  return [...goods.filter(isThere), ...goods.filter((one) => !isThere(one))];
}

/** Milliseconds between the taps of a double tap, and between two reloads by double taps. */
const doubleTap = 400;
const pause = 1500;

/** The department store's tab: a page composed by the marketing team, then recommended goods. */
export default class MallFusionHomePage extends Page {
  static override settings = { navigationStyle: 'custom' as const, disableScroll: true };

  private readonly composed = this.answerTo(getMallPageConfig);
  readonly liked = new PagedRecords<MallGoodsEntry>(
    (pageNo, size) => {
      if (pageNo === 1 && !this.composed.isLoading) void this.composed.load();
      return getRecommendProducts({ pageSize: size, pageNo }).then(
        readAs((records) => ({ records, pages: records.length ? most / size : 1 })),
      );
    },
    ({ itemNo }) => itemNo,
    pageSize,
    inStockFirst,
  );

  /** A shop that the open bag brings along doesn't change the page before it is shown again. */
  @observable private accessor isOffered = this.shoppingBagStore.sellsMallGoods;
  private readonly scroll = createRef<FlatList<MallGoodsEntry>>();
  private enterTime = 0;
  private tappedAt = 0;
  private refreshedAt = 0;

  override componentDidMount() {
    this.onCustomerChange(() => void this.liked.restart());
  }

  override componentDidShow() {
    this.enterTime = Date.now();
    void this.open();
  }

  private async open() {
    await this.shoppingBagStore.locatePhone();
    runInAction(() => {
      this.isOffered = this.shoppingBagStore.sellsMallGoods;
    });
    if (this.isOffered) this.refresh();
  }

  override componentDidHide() {
    const stay = { enterTime: this.enterTime, leaveTime: Date.now() };
    Analytics.postUserBase({ type: 'show', data: { eventId: '1.4.1.1', ...stay } });
  }

  override onTabItemTap() {
    const now = Date.now();
    const isDouble = now - this.tappedAt <= doubleTap;
    this.tappedAt = now;
    if (!isDouble || now - this.refreshedAt < pause) return;
    this.refreshedAt = now;
    this.refresh();
    this.scroll.current?.scrollToOffset({ offset: 0 });
  }

  override onShareAppMessage() {
    return { title: this.title, path: routes.mallFusion, imageUrl: this.picture };
  }

  private readonly refresh = () => void this.liked.refresh();

  private get isLoading() {
    const { composed, liked } = this;
    const areAwaited = !liked.records.length && !liked.isComplete && !liked.hasFailed;
    return areAwaited || (!composed.data && !composed.obstacle);
  }

  private get title() {
    return this.texts('mall_fusion').mall_fusion_nav_title ?? '';
  }

  /** Picture for the shared link: the first banner. */
  private get picture() {
    const banner = this.composed.data?.find((module) => module.id === 'imageModule');
    return banner?.config?.data?.[0]?.src ?? sharedPicture;
  }

  /**
   * Shown for shops without a store. Abroad, no shop has one, so there is no link to choose
   * another.
   */
  private renderNotOffered() {
    const texts = this.texts('mall_fusion');
    return (
      <View style={styles.notOffered}>
        <Icon src="/img/gif/coming_soon.gif" style={styles.shop} />
        <Icon src="/img/index/coming_soon.png" style={styles.soon} />
        <AlertText style={styles.reason}>{texts.mall_fusion_not_supported_the_moment}</AlertText>
        {!this.shoppingBagStore.isOverseasShop && (
          <Button
            size="medium"
            text={texts.mall_fusion_select_other_shop}
            style={styles.other}
            onPress={() => void this.selectOtherShop()}
          />
        )}
      </View>
    );
  }

  private async selectOtherShop() {
    await switchTab(routes.menu);
    Navigator.to(routes.chooseShop);
  }

  private readonly renderGoods = (goods: MallGoodsEntry) => {
    const report = () =>
      track(IEventName.CLICK_MALL_FUSION_LIKE_PRODUCT, 'Zolvea百货猜你喜欢商品点击', {
        goodsId_var: goods.itemNo,
        page_num: String(Math.floor(this.liked.records.indexOf(goods) / pageSize) + 1),
      });
    return <MallFusionGridCard productInfo={goods} onOpen={report} />;
  };

  private renderContent() {
    const texts = this.texts('mall_fusion');
    const { composed, liked } = this;
    /**
     * If everything failed, the list's reload button is enough, because it reloads the whole page.
     */
    const isAllMissing = !!composed.obstacle && liked.hasFailed && !liked.records.length;
    return (
      <PagedList
        ref={this.scroll}
        list={liked}
        numColumns={2}
        columnWrapperStyle={[sideBySide, { marginTop: sideBySide.gap }]}
        renderItem={this.renderGoods}
        ListHeaderComponent={
          isAllMissing ? null : (
            <View style={!composed.data && !composed.obstacle && wholeWindow()}>
              <Answered isPart answer={composed} skeleton={<HomeSkeleton />}>
                {(modules) => <MallModules modules={modules} />}
              </Answered>
            </View>
          )
        }
        empty={
          <EmptyList
            picture="/img/mall_fusion/product_default_n.png"
            text={texts.mall_fusion_no_data}
          />
        }
        end={<NoMoreLine text={texts.mall_fusion_scroll_to_down} />}
      />
    );
  }

  render() {
    if (!this.isOffered) return this.renderNotOffered();
    const { composed, liked, title } = this;
    return (
      <MallScreen
        isTab
        loading={this.isLoading}
        title={title}
        rnShareData={shareDataOf(title, routes.mallFusion, this.picture)}
      >
        <LoginWrapper
          // If only the recommendations fail, the rest of the page stays visible.
          resMainData={composed.obstacle ?? (liked.needsLogin ? liked.obstacle : undefined)}
          onReLoad={this.refresh}
          loginForce
        >
          {!composed.data && asksForLogin(composed.obstacle?.code) ? (
            <HomeSkeleton />
          ) : (
            this.renderContent()
          )}
        </LoginWrapper>
      </MallScreen>
    );
  }
}

/**
 * Keeps goods that load first below the screen, or the rest of the page would push them away while
 * the customer taps.
 */
const wholeWindow = () => ({ minHeight: getSystemInfoSync().windowHeight });

const styles = createStyles({
  notOffered: { flex: 1, alignItems: 'center', paddingTop: 170, backgroundColor: '#fff' },
  shop: { width: 250, height: 250 },
  soon: { width: 155, height: 18, resizeMode: 'contain' },
  reason: { ...type.text, marginTop: 16, paddingHorizontal: 32, textAlign: 'center' },
  other: { minWidth: 160, marginTop: 24 },
});
