import { action, observable } from 'mobx';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import { on } from '#/framework/pageResults';
import { AnimatedTabPane } from '#/kit/AnimatedTabPane';
import { TabHeader } from '#/kit/TabHeader';
import { TabPaneGroup } from '#/kit/TabPaneGroup';
import { Page } from '#/pages/Page';
import { AreaShops } from './_index/AreaShops';
import { FavouriteShops } from './_index/FavouriteShops';
import { SearchShopModal } from './_index/SearchShopModal';
import { type Purpose, ShopChoice } from './_index/ShopChoice';
import { TabSelectShop } from './_index/TabSelectShop';
import { TabStarShop } from './_index/TabStarShop';

const favouritesTab = 1;

/** Where the customer picks the shop that makes their drinks, or those of their group. */
export default class ChooseShopPage extends Page<Purpose> {
  static override settings = { disableScroll: true };

  @observable accessor currentTab = 0;
  @observable accessor searchModalVisible = false;

  private readonly area = new AreaShops(this);
  private readonly favourites = new FavouriteShops();
  private readonly choice = new ShopChoice(this, this.params, () => this.isInView);

  override componentDidMount() {
    this.setTitle(() => this.texts('index').store_page_title);
    this.listen(on(eventNames.storeSelectArea, this.area.showArea));
    void this.area.open();
    void this.favourites.load();
  }

  private openTab(index: number) {
    if (index !== favouritesTab) return this.showTab(index);
    void this.user.checkLoginPipeline({
      loginCallBack: () => {
        this.showTab(favouritesTab);
        // A guest, who has just logged in, was told none.
        if (!this.favourites.shops) void this.favourites.load();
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
            <TabStarShop
              list={this.favourites}
              choice={choice}
              retry={() => this.openTab(favouritesTab)}
            />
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
