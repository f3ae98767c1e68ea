import { observable, runInAction } from 'mobx';
import { Text, View } from 'react-native';
import { waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { updatePartyOrder } from '#/api/party';
import type { ShopRecord } from '#/api/records/shop';
import { Answered } from '#/components/Answered';
import { asMember } from '#/components/login/asMember';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { askDeliveryShops } from '#/components/shop/delivery';
import { ItemShop } from '#/components/shop/ItemShop';
import { ShopListSkeleton } from '#/components/shop/ShopListSkeleton';
import { tellPartyShop } from '#/components/shop/tellPartyShop';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import { AskAgain } from '#/kit/AskAgain';
import { textStyles, type } from '#/kit/type';
import { contactText } from '#/lang/receiver';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { checkoutTexts } from '#/texts/checkout';

type Params = RouteParams['/pages/index/store/choose_takeaway_shop/index'];

/** Shops that deliver to the customer's address. */
export default class ChooseTakeawayShopPage extends Page<Params> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly shops = this.answerTo(askDeliveryShops);
  @observable accessor selected = -1;
  private isBusy = false;

  override componentDidMount() {
    this.setTitle(() => this.texts('index').store_takeaway_shop);
    const { takeoutAddress } = this.shoppingBagStore;
    if (takeoutAddress) void this.shops.load(takeoutAddress);
  }

  private choose = (shop: ShopRecord, index: number) =>
    void asMember(this.user, () => this.take(shop, index));

  /** Ignores further taps until the request is done. */
  private async take(shop: ShopRecord, index: number) {
    if (this.isBusy) return;
    this.isBusy = true;
    const { partyId } = this.params;
    const refusal = partyId ? await this.moveParty(partyId, shop) : undefined;
    this.isBusy = false;
    if (refusal !== undefined) return void UiFeedback.showToast({ title: refusal });
    runInAction(() => {
      this.selected = index;
    });
    const { takeoutAddress } = this.shoppingBagStore;
    this.shoppingBagStore.choosePlace(shop, takeoutAddress, { isParty: !!partyId });
    this.goBack();
  }

  /** Returns the reason if the group order can't move to the shop. */
  private async moveParty(partyId: string, shop: ShopRecord): Promise<string | undefined> {
    const { code, msg } = await waiting(
      this.texts('common').common_loading,
      updatePartyOrder({ unique_id: partyId, shop_id: shop.id }),
    );
    if (code !== 0) return msg || this.texts('common').common_reload_failed || '';
    tellPartyShop(shop);
    return undefined;
  }

  /** A group order has an address of its own. */
  private get addressBook() {
    const { partyId } = this.params;
    return partyId ? url(routes.shoppingAddress, { isParty: 1, partyId }) : routes.shoppingAddress;
  }

  private renderShops = (shops: readonly ShopRecord[]) =>
    shops.map((shop, index) => (
      <ItemShop
        key={shop.id}
        shop={shop}
        index={index}
        selectIndex={this.selected}
        starName={index === 0 ? this.texts('index').area_takeaway_rec : undefined}
        pageType={2}
        onItemClick={this.choose}
      />
    ));

  private renderNone = () => (
    <View style={styles.none}>
      <AskAgain hasFailed reason={checkoutTexts.addressUnserved} retry={this.shops.reload} />
    </View>
  );

  render() {
    const texts = this.texts('index');
    const { takeoutAddress: address } = this.shoppingBagStore;
    const skeleton = <ShopListSkeleton count={4} />;
    return (
      <LoginWrapper>
        <View style={styles.header}>
          <Text style={textStyles.note}>{texts.area_receive_address}</Text>
          {address ? (
            <>
              <Text style={textStyles.item}>{address.address}</Text>
              <Text style={textStyles.note}>{contactText(address.name, address.phone)}</Text>
            </>
          ) : (
            <Tappable onPress={() => Navigator.redirect(this.addressBook)}>
              <Text style={styles.choose}>{texts.index_shop_only_takeaway_tip}</Text>
            </Tappable>
          )}
        </View>
        <PageScroll style={styles.list}>
          <Text style={styles.listTip}>{texts.area_takeaway_shop_list_tip}</Text>
          {address ? (
            <Answered isPart answer={this.shops} skeleton={skeleton}>
              {(shops) => (shops.length ? this.renderShops(shops) : this.renderNone())}
            </Answered>
          ) : (
            skeleton
          )}
        </PageScroll>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  header: {
    minHeight: 100,
    padding: 16,
    gap: 5,
    justifyContent: 'center',
    backgroundColor: '#fff',
  },
  choose: { ...type.item, color: colors.link },
  none: { padding: 24, alignItems: 'center', gap: 12 },
  list: { flex: 1, backgroundColor: colors.ground },
  listTip: { ...type.note, paddingVertical: 11, paddingHorizontal: 20 },
});
