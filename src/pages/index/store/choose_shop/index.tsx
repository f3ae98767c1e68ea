import { action, observable } from 'mobx';
import { findPositionSoon, type LocationFix } from '#/adapter/location';
import { readAs } from '#/api/client';
import { getMyStoreList } from '#/api/shopDirectory';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import { AnimatedTabPane } from '#/kit/AnimatedTabPane';
import { TabHeader } from '#/kit/TabHeader';
import { TabPaneGroup } from '#/kit/TabPaneGroup';
import { Page } from '#/pages/Page';
import { locationOf } from '#/rules/shop/position';
import { AreaShops } from './_index/AreaShops';
import { SearchShopModal } from './_index/SearchShopModal';
import { type Purpose, ShopChoice } from './_index/ShopChoice';
import { TabSelectShop } from './_index/TabSelectShop';
import { TabStarShop } from './_index/TabStarShop';

const favouritesTab = 1;
/** The server lists this shop among the favourites, but customers can't order there. */
const hiddenShop = 2;

/** Page to choose a shop for the customer's own order, or for a group order. */
export default class ChooseShopPage extends Page<Purpose> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  @observable accessor currentTab = 0;
  @observable accessor searchModalVisible = false;

  readonly area = new AreaShops(this);
  private position: LocationFix | null = null;
  private readonly favourites = this.answerTo(async () => {
    this.position ??= await findPositionSoon(this.measureFavourites);
    const fix = this.position;
    return getMyStoreList(fix ? locationOf(fix) : '').then(
      readAs((shops) => shops.filter(({ id }) => id !== hiddenShop)),
    );
  });
  private readonly measureFavourites = (fix: LocationFix): void => {
    this.position = fix;
    void this.favourites.renew();
  };
  private readonly choice = new ShopChoice(this, this.params, () => this.isInView);

  override componentDidMount() {
    this.setTitle(() => this.texts('index').store_page_title);
    this.listen({ remove: this.area.found.forget });
    void this.area.open();
    this.takes(eventNames.storeSelectArea, this.area.showArea);
    void this.favourites.load();
  }

  override componentDidShow() {
    this.area.refreshOld();
  }

  private openTab(index: number) {
    if (index !== favouritesTab) return this.showTab(index);
    void this.user.checkLoginPipeline({
      loginCallBack: () => {
        this.showTab(favouritesTab);
        if (!this.favourites.data) void this.favourites.reload();
      },
    });
  }

  @action private showTab(index: number) {
    this.currentTab = index;
  }

  @action private showSearch(isShown: boolean) {
    this.searchModalVisible = isShown;
  }

  render() {
    const { currentTab, choice } = this;
    const texts = this.texts('index');
    return (
      <LoginWrapper>
        <TabHeader
          current={currentTab}
          tabList={[{ title: texts.store_tab_choose }, { title: texts.store_tab_collect }]}
          selectedColor={colors.gold}
          onClick={(_, index) => this.openTab(index)}
        />
        <TabPaneGroup>
          <AnimatedTabPane index={0} current={currentTab}>
            <TabSelectShop
              list={this.area}
              choice={choice}
              onOpenSearchModal={() => this.showSearch(true)}
            />
          </AnimatedTabPane>
          <AnimatedTabPane index={favouritesTab} current={currentTab}>
            <TabStarShop favourites={this.favourites} choice={choice} />
          </AnimatedTabPane>
        </TabPaneGroup>
        <SearchShopModal
          visible={this.searchModalVisible}
          onCancelClick={() => this.showSearch(false)}
        />
      </LoginWrapper>
    );
  }
}
