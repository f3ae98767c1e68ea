import { action, observable, observableRef } from 'mobx';
import { FlatList, Text, View } from 'react-native';
import { findPositionSoon, type LocationFix } from '#/adapter/location';
import { Navigator } from '#/adapter/navigate';
import type { ProductShops, ShopRecord } from '#/api/records/shop';
import { getProductStoresList } from '#/api/shopDirectory';
import { Answered } from '#/components/Answered';
import { checkDistance } from '#/components/shop/distanceCheck';
import { ItemShop } from '#/components/shop/ItemShop';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';
import { locationOf, measuredAnew } from '#/rules/shop/position';

/** Number at the start of a parameter; 0 if it has none. */
const numberOf = (text?: string) => (text ? Number.parseInt(text, 10) || 0 : undefined);

/** Shops that sell a product advertised in a banner. */
export default class ShopListPage extends Page<
  RouteParams['/pages/index/store/shop_list/shop_list']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private position: LocationFix | null = null;
  private readonly offer = this.answerTo(async () => {
    const { productId, bannerId } = this.params;
    this.position ??= await findPositionSoon(this.measure);
    return getProductStoresList({
      user_location: this.position?.longitude ? locationOf(this.position) : undefined,
      product_id: numberOf(productId),
      banner_id: numberOf(bannerId),
    });
  });
  private readonly measure = (fix: LocationFix): void => {
    this.position = fix;
    void this.offer.renew();
  };
  /** Id of the highlighted shop. */
  @observable accessor selected: number | undefined;
  /** The shops when the customer began to scroll or tap. They stay in their places. */
  @observableRef private accessor inUse: readonly ShopRecord[] | undefined;

  override componentDidMount() {
    this.setTitle(() => this.texts('index').store_page_title);
    void this.offer.load();
  }

  @action private use() {
    this.inUse ??= this.offer.data?.shop_list;
  }

  private readonly choose = action((shop: ShopRecord) => {
    this.use();
    this.selected = shop.id;
    checkDistance(shop, () => this.enter(shop));
  });

  /** The product is picked up there, so the delivery address is dropped. */
  private enter(shop: ShopRecord) {
    this.shoppingBagStore.choosePlace(shop, null);
    Navigator.tab(routes.index);
  }

  private renderNothing() {
    const texts = this.texts('index');
    return (
      <View style={styles.nothing}>
        <Icon src="/img/mall_fusion/product_default_n.png" style={styles.picture} />
        <Text style={textStyles.heading}>{texts.store_sorry}</Text>
        <Text style={styles.reason}>{texts.store_no_product}</Text>
        <Button
          text={texts.store_buy_other}
          style={styles.other}
          onPress={() => Navigator.tab(routes.index)}
        />
      </View>
    );
  }

  private renderOffer = ({ banner_url, shop_list }: ProductShops) =>
    this.renderShops(banner_url, this.inUse ? measuredAnew(this.inUse, shop_list) : shop_list);

  private renderShops = (banner_url: string | undefined, shops: readonly ShopRecord[]) => (
    <FlatList
      renderScrollComponent={(scroll) => <PageScroll {...scroll} />}
      contentContainerStyle={styles.content}
      data={shops}
      extraData={this.selected}
      keyExtractor={({ id }) => String(id)}
      onScroll={({ nativeEvent }) => nativeEvent.contentOffset.y > 0 && this.use()}
      ListHeaderComponent={
        <>
          {!!banner_url && <PlainImage uri={banner_url} style={styles.banner} />}
          {shops.length > 0 && (
            <Text role="heading" style={styles.title}>
              {this.texts('index').store_list_title}
            </Text>
          )}
        </>
      }
      ListEmptyComponent={this.renderNothing()}
      renderItem={({ item, index }) => (
        <ItemShop
          shop={item}
          index={index}
          selectIndex={item.id === this.selected ? index : -1}
          onItemClick={this.choose}
        />
      )}
    />
  );

  render() {
    return <Answered answer={this.offer}>{this.renderOffer}</Answered>;
  }
}

const styles = createStyles({
  content: { paddingBottom: 100 },
  banner: { width: 375, height: 210 },
  title: { ...type.heading, marginHorizontal: 16, marginTop: 20, marginBottom: 12 },
  nothing: { paddingTop: 36, paddingHorizontal: 32, alignItems: 'center', gap: 8 },
  picture: { width: 210, height: 118, marginBottom: 10, resizeMode: 'contain' },
  reason: { ...type.text, textAlign: 'center' },
  other: { marginTop: 18 },
});
