import { observable, observableRef, runInAction } from 'mobx';
import { ScrollView, Text, View } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { updatePartyOrder } from '#/api/party';
import type { ShopRecord } from '#/api/records/shop';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { askDeliveryShops } from '#/components/shop/delivery';
import { ItemShop } from '#/components/shop/ItemShop';
import { ShopListSkeleton } from '#/components/shop/ShopListSkeleton';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import { type RouteParams, routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { AskAgain } from '#/kit/AskAgain';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { soundShop } from '#/rules/shop/soundShop';
import { listIn } from '#/utils/shape';

type Params = RouteParams['/pages/index/store/choose_takeaway_shop/index'];

/** The shops that deliver where the customer wants their drinks: one of them makes the order. */
export default class ChooseTakeawayShopPage extends Page<Params> {
  static override settings = { disableScroll: true };

  @observableRef accessor shops: readonly ShopRecord[] = [];
  @observable accessor selected = -1;
  /** There was an answer, and no shop in it. */
  @observable accessor hasFailed = false;
  private isBusy = false;

  override componentDidMount() {
    this.setTitle(() => this.texts('index').store_takeaway_shop);
    void this.load();
  }

  private load = async () => {
    const { takeoutAddress } = this.shoppingBagStore;
    if (!takeoutAddress) return;
    const isAwaited = this.awaits('shops');
    runInAction(() => {
      this.hasFailed = false;
    });
    const { code, data } = await askDeliveryShops(takeoutAddress);
    if (!isAwaited()) return;
    const answered = code === 0 ? listIn(data, soundShop) : undefined;
    runInAction(() => {
      if (answered) this.shops = answered;
      this.hasFailed = !this.shops.length;
    });
  };

  /** Two quick taps choose one shop. */
  private choose = async (shop: ShopRecord, index: number) => {
    if (this.isBusy) return;
    this.isBusy = true;
    const { partyId } = this.params;
    const refusal = partyId ? await this.moveParty(partyId, shop) : undefined;
    this.isBusy = false;
    if (refusal !== undefined) return void UiFeedback.showToast({ title: refusal });
    runInAction(() => {
      this.selected = index;
    });
    void this.shoppingBagStore.setShop(shop);
    AppEvents.getInstance().events.trigger(eventNames.refreshMenu);
    this.goBack();
  };

  /** Answers why the group order stays where it is. */
  private async moveParty(partyId: string, shop: ShopRecord): Promise<string | undefined> {
    const { code, msg } = await updatePartyOrder({ unique_id: partyId, shop_id: shop.id });
    if (code !== 0) return msg || this.texts('common').common_reload_failed || '';
    const { id, name: shopName = '', distance: shopDistance = 0, limit_cup: limitCup } = shop;
    const moved = { id, shopName, shopDistance, limitCup };
    AppEvents.getInstance().events.trigger(eventNames.updatePartyShop, moved);
    return undefined;
  }

  render() {
    const texts = this.texts('index');
    const { shops, selected, hasFailed } = this;
    const { takeoutAddress: address } = this.shoppingBagStore;
    return (
      <LoginWrapper>
        <View style={styles.header}>
          <Text style={styles.tip}>{texts.area_receive_address}</Text>
          {address ? (
            <>
              <Text style={styles.place}>{address.address}</Text>
              <Text style={styles.receiver}>{`${address.name} ${address.phone}`}</Text>
            </>
          ) : (
            <Tappable onPress={() => Navigator.redirect(routes.shoppingAddress)}>
              <Text style={styles.place}>{texts.index_shop_only_takeaway_tip}</Text>
            </Tappable>
          )}
        </View>
        <ScrollView style={styles.list}>
          <Text style={styles.listTip}>{texts.area_takeaway_shop_list_tip}</Text>
          {shops.map((shop, index) => (
            <ItemShop
              key={shop.id}
              shop={shop}
              index={index}
              selectIndex={selected}
              starName={index === 0 ? texts.area_takeaway_rec : undefined}
              pageType={2}
              onItemClick={this.choose}
            />
          ))}
          {shops.length ? null : <ShopListSkeleton count={4} />}
          {address && !shops.length ? (
            <View style={styles.again}>
              <AskAgain hasFailed={hasFailed} retry={() => void this.load()} />
            </View>
          ) : null}
        </ScrollView>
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
  tip: { fontSize: 12, lineHeight: 17, color: colors.quiet },
  place: { fontSize: 17, lineHeight: 23, fontWeight: '500', color: colors.ink },
  receiver: { fontSize: 12, lineHeight: 17, color: colors.text },
  list: { flex: 1, backgroundColor: '#F6F6F6' },
  listTip: { height: 40, marginLeft: 20, fontSize: 12, lineHeight: 40, color: colors.quiet },
  again: { paddingBottom: 32, alignItems: 'center', gap: 12 },
});
