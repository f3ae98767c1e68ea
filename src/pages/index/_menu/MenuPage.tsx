import { action, observable, reaction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { UiFeedback } from '#/adapter/uiFeedback';
import { RedemptionSelect } from '#/components/bag/RedemptionSelect';
import { ShoppingBag } from '#/components/bag/ShoppingBag';
import { ShoppingBagDetail } from '#/components/bag/ShoppingBagDetail';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { ProductDetailPanel } from '#/components/sheet/ProductDetailPanel';
import { pickUp } from '#/components/shop/pickUp';
import { eventNames } from '#/config/names';
import { type RouteParams, routes } from '#/config/routes';
import type { ShareMessage } from '#/framework/page';
import { u } from '#/framework/units';
import { FailedPage } from '#/kit/FailedPage';
import { OutdatedNote } from '#/kit/OutdatedNote';
import { Page } from '#/pages/Page';
import { showSelectSpecificationView } from '#/store/menu/menuProductCache';
import { FallingEffectOverlay } from './dialogs/FallingEffectOverlay';
import { MenuAgreementModal } from './dialogs/MenuAgreementModal';
import { OpenScreenCoupons } from './dialogs/OpenScreenCoupons';
import { QrCouponsModal } from './dialogs/QrCouponsModal';
import { ShopStatusModal } from './dialogs/ShopStatusModal';
import { MenuHeader } from './head/MenuHeader';
import { shopLineHeight, shownNotices } from './head/menuTop';
import { ReportTag } from './head/ReportTag';
import { feverTipHeight, isFeverish, ShopFeverTip } from './head/ShopFeverTip';
import { ShopLine } from './head/ShopLine';
import { ShopStateTip } from './head/ShopStateTip';
import { StoreHeader } from './head/StoreHeader';
import { StoreNotices } from './head/StoreNotices';
import { anchorOf } from './list/listLayout';
import { MenuProductList } from './list/ProductList';
import { MenuWishes } from './MenuWishes';
import { PartyStart } from './party/PartyStart';
import { PartyTypeModal } from './party/PartyTypeModal';
import { ShopMenu } from './ShopMenu';
import { ShopTips } from './ShopTips';
import {
  CityNoStoreView,
  ComingSoonStoreView,
  LocationAccessTip,
  MenuLoadingView,
  NoMenuView,
} from './StateViews';
import { MenuSearch } from './search/MenuSearch';

const openShared = 1200;

/** Ordering screen: a shop with its menu and the bag. */
export class MenuPage extends Page<RouteParams['/pages/index/index']> {
  static override settings = { navigationStyle: 'custom' as const, disableScroll: true };

  /** Whether this is the menu of a group order. */
  protected get isParty() {
    return false;
  }

  @observable accessor isShowSearch = false;
  @observable accessor isShowCard = true;
  @observable accessor isFeverTold = false;
  @observable accessor initTakeawayStatus = 0;

  readonly party = new PartyStart(this, () => this.isInView);
  private readonly tips = new ShopTips(this, () => this.isInView, this.isParty);
  private readonly wishes = new MenuWishes(this, this.isParty);
  readonly menu = new ShopMenu({
    stores: this,
    isParty: this.isParty,
    tips: this.tips,
    wishes: this.wishes,
    isInView: () => this.isInView,
    // The page above may be waiting for something else.
    hideLoading: () => this.isInView && UiFeedback.hideLoading(),
    awaits: (name, wanted) => this.awaits(name, wanted),
    after: (ms, run) => void this.after(ms, run),
    onMenu: () => {
      // While another page is in view, links wait, or are handled by the menu above this one.
      if (!this.isInView) return;
      this.checkPartyOrder();
      this.openSharedProduct();
    },
  });

  private isPartyChecked = false;
  private cardShopId?: number;

  override componentDidMount() {
    const { events } = AppEvents.getInstance();
    this.listen(events.on(eventNames.refreshMenu, () => this.isCurrent && this.refreshMenu()));
    // A new shop can change the language, even while it loads. Everything is then requested again.
    const follow = reaction(
      () => this.user.lang,
      () => {
        this.menu.distrust();
        if (this.isCurrent && !this.menu.isInTime) void this.menu.start();
      },
    );
    this.listen({ remove: follow });
    // The menu contains offers for this customer and their level.
    const forget = reaction(
      () => {
        const { level, star_level } = this.user.userInfo;
        return `${this.user.customerId} ${level} ${star_level}`;
      },
      () => this.menu.distrust(),
    );
    this.listen({ remove: forget });
    // A login above the menu brings the customer's offers, and agreements to accept. The first menu waits for
    // the stored session.
    const greet = reaction(
      () => this.user.isMember,
      (isMember) => {
        if (!isMember || !this.menu.loadedAt) return;
        // The checkout may open before the menu has loaded.
        if (this.menu.isForGuests) this.shoppingBagStore.bagOf(this.isParty).distrust();
        this.renew();
      },
    );
    this.listen({ remove: greet });
    this.onCustomerChange(() => this.renew());
    // The checkout must not rely on prices that couldn't be updated.
    const distrustBag = reaction(
      () => this.menu.isOutOfDate,
      (isOld) => isOld && this.isInView && this.shoppingBagStore.bagOf(this.isParty).distrust(),
    );
    this.listen({ remove: distrustBag });
    this.wishes.read(this.params);
    void this.menu.start();
  }

  @action override componentDidShow() {
    const way = GetRoutePassParamSingleton().getIndexTakeawayStatus();
    if (way !== null) this.initTakeawayStatus = Number(way) || 0;
    const isAsked = this.wishes.read(this.params);
    // The address that has led to this shop may have been deleted.
    const isPickup = !this.shoppingBagStore.takeoutAddress && !this.wishes.latest.place;
    if (isPickup && !this.isParty && this.isCurrent) pickUp(this);
    if (isAsked || (this.menu.loading && this.menu.finder.isOvertaken)) void this.menu.start();
    else if (!this.menu.loading) void this.menu.start({ isReturn: true });
    this.checkCardStatus();
  }

  override componentDidHide() {
    this.menu.leave();
    if (this.shoppingBagStore.bagOf(this.isParty).isShowDetail) {
      this.shoppingBagStore.toggleDetail(this.isParty);
    }
  }

  /** Closes the details of the shop, or the menu below this one would show them. */
  override componentWillUnmount() {
    if (this.shoppingBagStore.isShowShopDetailInfo) this.shoppingBagStore.setIsShowShopDetailInfo();
  }

  override onPullDownRefresh() {
    void UiFeedback.showLoading({ title: this.texts('index').common_loading });
    return this.menu.start();
  }

  override onShareAppMessage(): ShareMessage {
    const { title, imageUrl } = this.menu.news.shared;
    return { title: title || this.texts('index').index_share_content, path: routes.menu, imageUrl };
  }

  /** False while a group order, which has a shop of its own, is open above this menu. */
  private get isCurrent() {
    return this.isParty || !this.shoppingBagStore.ownPlace;
  }

  /** Loads the menu for another customer. */
  private renew() {
    if (this.isInView && this.isCurrent) void this.menu.start();
  }

  /** Called when the customer has changed shops. */
  private refreshMenu() {
    this.tips.rearm();
    this.menu.hide();
    void this.menu.start();
  }

  /** A link or another page can ask for a new group order. */
  private checkPartyOrder() {
    const isAsked = !this.isPartyChecked && this.params.partyOrder === 'auto';
    if (!isAsked && !this.user.autoPartyOrder) return;
    this.isPartyChecked = true;
    this.user.setAutoPartyOrder(false);
    void this.party.clickPartyButton();
  }

  // Around the list

  @action handleToggleSearch = (open: boolean) => {
    this.isShowSearch = open;
  };

  /** Scrolls the menu to a product, or to the place named by `anchor`. */
  onProductPositioning = (productId: number, anchor?: string) => {
    const { events } = AppEvents.getInstance();
    const hidden = anchor || !productId ? undefined : this.foldedCategoryOf(productId);
    if (hidden === undefined) {
      events.trigger(eventNames.rnOnProductPostioning, anchor ?? anchorOf(productId, true));
      return;
    }
    const place = { category_id: hidden, product_id: productId };
    events.trigger(eventNames.openCategorySoldOutMore, place);
  };

  /** Category in which a sold-out product is folded. Only the first sold-out one is visible. */
  private foldedCategoryOf(productId: number) {
    const { productsArr: products, soldOutList } = this.menu.data;
    return products.find(({ id }) => soldOutList[id]?.slice(1).some((row) => row.id === productId))
      ?.id;
  }

  /** Opens a product that a link, a scanned code or another page has asked for. */
  private openSharedProduct() {
    this.after(openShared, () => {
      const productId = this.isInView && this.wishes.takeProduct();
      if (!productId) return;
      this.onProductPositioning(productId);
      showSelectSpecificationView({
        productId,
        onError: () => tell(this.texts('index').index_search_no_goods),
      });
    });
  }

  @action private checkCardStatus() {
    const { id } = this.shoppingBagStore.shop;
    if (id !== this.cardShopId && this.cardShopId !== undefined) this.isShowCard = true;
    this.cardShopId = id;
  }

  @action private closeCard = () => {
    this.isShowCard = false;
  };

  @action private closeFeverTip = () => {
    this.isFeverTold = true;
  };

  /** Shows the notices that had to wait for the agreement. */
  private acceptAgreement = () => {
    this.tips.agreementSure();
    this.tips.showState();
  };

  render() {
    const { isParty, menu, party, tips, wishes, isShowSearch } = this;
    const { news, products } = menu;
    const { notice = [], license = [], attachments = [], activity_texts = [] } = news.notices;
    const { shop, takeoutAddress, shopIsInService, shopIsOnlyTakeaway } = this.shoppingBagStore;
    const notices = shownNotices(
      notice,
      this.shoppingBagStore.bagOf(isParty).activities.activeCupFreeActivity,
    );
    const hasReports = attachments.length > 0 && !menu.loading && this.isShowCard;
    const hasFever = !this.isFeverTold && isFeverish(this.shoppingBagStore);
    const head = (
      <>
        <ShopLine isParty={isParty} notices={notices} />
        {hasFever ? <ShopFeverTip isParty={isParty} onClose={this.closeFeverTip} /> : null}
      </>
    );
    const effects = news.ads.filter(({ position }) => position === 'special-effect');
    const isFestive = shopIsInService && !shopIsOnlyTakeaway && !menu.loading;
    const toggle = this.handleToggleSearch;
    const needCode = this.params.needCode === '1';
    return (
      <LoginWrapper resMainData={menu.obstacle} onReLoad={menu.again}>
        <View style={styles.page}>
          <MenuHeader
            isParty={isParty}
            isShowSearch={isShowSearch}
            handleToggleSearch={toggle}
            curCityNoShop={menu.curCityNoShop}
            clickPartyButton={party.onClickPartyButton}
          />
          <StoreHeader
            isParty={isParty}
            isShowSearch={isShowSearch}
            handleToggleSearch={toggle}
            initTakeawayStatus={this.initTakeawayStatus}
            tag={hasReports ? <ReportTag onClose={this.closeCard} /> : null}
          />
          <View style={styles.content}>
            {menu.emptiness ? head : null}
            {menu.emptiness === 'failed' ? (
              <FailedPage reason={menu.reason} retry={menu.again} />
            ) : null}
            {menu.emptiness === 'none' ? <NoMenuView isParty={isParty} /> : null}
            {products.length ? (
              <MenuProductList
                // A new shop's menu starts at the top.
                key={menu.shopId}
                menu={menu.data.menu}
                products={products}
                soldOutList={menu.data.soldOutList}
                viewProductsAds={news.listAds}
                head={head}
                headHeight={shopLineHeight() + (hasFever ? u(feverTipHeight()) : 0)}
                onProductPositioning={this.onProductPositioning}
                isParty={isParty}
              />
            ) : null}
            <StoreNotices
              isParty={isParty}
              licenses={license}
              notices={notice}
              attachments={attachments}
              orderActivityContents={activity_texts}
            />
            <ShopStateTip isParty={isParty} />
          </View>
          <ShoppingBagDetail isParty={isParty} needCode={needCode} />
          <RedemptionSelect products={products} isParty={isParty} needCode={needCode} />
          <ShoppingBag isParty={isParty} needCode={needCode} products={products} />
          {menu.isOutOfDate ? (
            <OutdatedNote reason={menu.refusal} loadedAt={menu.loadedAt} retry={menu.again} />
          ) : null}
          {isShowSearch ? (
            <MenuSearch
              products={products}
              onProductPositioning={this.onProductPositioning}
              handleToggleSearch={toggle}
            />
          ) : null}
          <ProductDetailPanel isParty={isParty} />
          <ShopStatusModal
            isParty={isParty}
            shop={tips.isAgreementAsked ? undefined : shop}
            orderState={takeoutAddress ? 1 : 0}
            comboData={menu.data.combData}
          />
          <OpenScreenCoupons isParty={isParty} />
          <QrCouponsModal couponId={wishes.couponId} scans={wishes.couponScans} />
          <MenuAgreementModal show={tips.isAgreementAsked} sureAction={this.acceptAgreement} />
          <InPlaceOfMenu menu={menu} isParty={isParty} />
          <PartyTypeModal
            shop={shop.id ? shop : null}
            takeoutAddress={takeoutAddress}
            showPartModel={party.showPartModel}
            hidePartTypeModel={party.hidePartTypeModel}
            clickSelfPart={party.clickSelfPart}
            clickTakeawayPart={party.clickTakeawayPart}
          />
          {isFestive && effects.length ? (
            <FallingEffectOverlay data={effects} update={shop.id ?? 0} />
          ) : null}
        </View>
      </LoginWrapper>
    );
  }
}

/** Covers the menu while it loads, or if there is none. */
const InPlaceOfMenu = observer(({ menu, isParty }: { menu: ShopMenu; isParty: boolean }) => (
  <>
    {menu.curShopIsComingSoon ? <ComingSoonStoreView isParty={isParty} /> : null}
    {menu.isPlaceUnknown ? (
      <LocationAccessTip handleRedierctChooseStore={() => Navigator.to(routes.chooseShop)} />
    ) : null}
    {menu.curCityNoShop ? <CityNoStoreView /> : null}
    <MenuLoadingView
      loading={menu.loading || menu.isOfOtherShop}
      isLocating={menu.finder.isLocating}
      retry={menu.again}
    />
  </>
));

const styles = StyleSheet.create({
  content: { flex: 1 },
  page: { flex: 1, overflow: 'hidden', backgroundColor: '#fff' },
});
