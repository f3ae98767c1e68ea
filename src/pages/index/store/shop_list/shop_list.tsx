import { action, observable, observableRef, runInAction } from 'mobx';
import { ScrollView, Text, View } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { LocationAdapter } from '#/adapter/location';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import type { ShopRecord } from '#/api/records/shop';
import { getProductStoresList } from '#/api/shop';
import { ItemShop } from '#/components/shop/ItemShop';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import { type RouteParams, routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { FailedPage } from '#/kit/FailedPage';
import { Icon } from '#/kit/Icon';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { locationOf } from '#/rules/shop/position';
import { soundShop } from '#/rules/shop/soundShop';
import { listIn } from '#/utils/shape';

/** Metres beyond which a customer may have mistaken one shop for another. */
const far = 1000;

/** The number at the beginning of a parameter; 0 where there is none. */
const numberOf = (text?: string) => (text ? Number.parseInt(text, 10) || 0 : undefined);

/** The shops that sell a product which a banner advertises. */
export default class ShopListPage extends Page<
  RouteParams['/pages/index/store/shop_list/shop_list']
> {
  static override settings = { disableScroll: true };

  @observableRef accessor shops: ShopRecord[] = [];
  @observable accessor banner = '';
  /** Until then there is nothing to see. */
  @observable accessor isLoaded = false;
  @observable accessor hasFailed = false;
  @observable accessor selected: number | undefined;

  override componentDidMount() {
    this.setTitle(() => this.texts('index').store_page_title);
    void this.load();
  }

  private load = async () => {
    const { productId, bannerId } = this.params;
    this.setFailed(false);
    const fix = await LocationAdapter.getLocation();
    const { code, data } = await getProductStoresList({
      user_location: fix?.longitude ? locationOf(fix) : undefined,
      product_id: numberOf(productId),
      banner_id: numberOf(bannerId),
    });
    if (code !== 0 || !data) return this.setFailed(true);
    runInAction(() => {
      this.isLoaded = true;
      this.banner = data.banner_url ?? '';
      this.shops = listIn(data.shop_list, soundShop) ?? [];
    });
  };

  @action private setFailed(hasFailed: boolean) {
    this.hasFailed = hasFailed;
  }

  @action private choose(shop: ShopRecord, index: number) {
    this.selected = index;
    if ((shop.distance ?? 0) <= far) return this.enter(shop);
    const texts = this.texts('index');
    void UiFeedback.showModal({
      content: texts.store_far_tip,
      cancelText: texts.common_cancel,
      confirmText: texts.common_ensure,
      confirmColor: colors.gold,
      onConfirmPress: () => this.enter(shop),
    });
  }

  /** The customer fetches the product there. */
  private enter(shop: ShopRecord) {
    void this.shoppingBagStore.setShop(shop);
    this.shoppingBagStore.setTakeoutAddress(null);
    AppEvents.getInstance().events.trigger(eventNames.refreshMenu);
    Navigator.tab(routes.index);
  }

  private renderNothing() {
    const texts = this.texts('index');
    return (
      <View style={styles.nothing}>
        <Icon src="/img/mall_fusion/product_default_n.png" style={styles.picture} />
        <Text style={styles.sorry}>{texts.store_sorry}</Text>
        <Text style={styles.reason}>{texts.store_no_product}</Text>
        <Tappable style={styles.other} onPress={() => Navigator.tab(routes.index)}>
          <Text style={styles.otherText}>{texts.store_buy_other}</Text>
        </Tappable>
      </View>
    );
  }

  render() {
    if (this.hasFailed) return <FailedPage retry={this.load} />;
    if (!this.isLoaded) return null;
    const { banner, shops, selected } = this;
    return (
      <ScrollView style={styles.page} contentContainerStyle={styles.content}>
        {!!banner && <PlainImage uri={banner} style={styles.banner} />}
        {shops.length === 0 ? (
          this.renderNothing()
        ) : (
          <Text role="heading" style={styles.title}>
            {this.texts('index').store_list_title}
          </Text>
        )}
        {shops.map((shop, index) => (
          <ItemShop
            key={shop.id}
            shop={shop}
            index={index}
            selectIndex={selected}
            onItemClick={() => this.choose(shop, index)}
          />
        ))}
      </ScrollView>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: '#F6F6F6' },
  content: { paddingBottom: 100 },
  banner: { width: 375, height: 210 },
  title: {
    marginHorizontal: 16,
    marginTop: 20,
    marginBottom: 12,
    fontSize: 17,
    fontWeight: '600',
    color: colors.ink,
  },
  nothing: { paddingTop: 36, paddingHorizontal: 32, alignItems: 'center' },
  picture: { width: 210, height: 118, resizeMode: 'contain' },
  sorry: { marginTop: 18, fontSize: 17, fontWeight: '600', color: colors.ink },
  reason: {
    marginTop: 8,
    fontSize: 14,
    lineHeight: 20,
    color: colors.text,
    textAlign: 'center',
  },
  other: {
    minWidth: 180,
    height: 44,
    marginTop: 26,
    paddingHorizontal: 24,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.gold,
  },
  otherText: { fontSize: 15, fontWeight: '600', color: '#fff' },
});
