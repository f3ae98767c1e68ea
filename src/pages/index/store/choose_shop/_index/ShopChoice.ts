import { AppEvents } from '#/adapter/appEvents';
import { waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { creatPartyOrderNo, updatePartyOrder } from '#/api/party';
import type { ShopRecord } from '#/api/records/shop';
import { asMember } from '#/components/login/asMember';
import { checkDistance } from '#/components/shop/distanceCheck';
import { checkPartyShop } from '#/components/shop/partyChecks';
import { tellPartyShop } from '#/components/shop/tellPartyShop';
import { eventNames } from '#/config/names';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { LangStore } from '#/lang/langStore';
import { getShopState, ShopState } from '#/rules/shop/shopState';
import type { Stores } from '#/store/registry';

/** What the shop is chosen for; without parameters, the customer's own order. */
export type Purpose = RouteParams['/pages/index/store/choose_shop/index'];

/** Carries out the customer's choice of a shop. */
export class ShopChoice {
  private isBusy = false;

  constructor(
    private readonly stores: Stores,
    private readonly purpose: Purpose,
    private readonly isInView: () => boolean,
  ) {}

  /** `isKnown` skips the warning about distant shops. */
  choose(shop: ShopRecord, { isKnown = false } = {}) {
    const isForParty = this.purpose.creatParty === '1' || !!this.purpose.partyId;
    if (isForParty && getShopState(shop, 0) === ShopState.ComingSoon) return;
    const goOn = () => {
      if (isForParty) {
        const choose = () => this.chooseForParty(shop);
        return checkPartyShop(shop, () => void asMember(this.stores.user, choose));
      }
      // Nobody has checked whether the new shop delivers to the last address.
      this.stores.shoppingBagStore.choosePlace(shop, null);
      Navigator.tab(routes.index);
    };
    if (isKnown) goOn();
    else checkDistance(shop, goOn);
  }

  /** Ignores further taps until the request is done. */
  private async chooseForParty(shop: ShopRecord) {
    if (this.isBusy) return;
    this.isBusy = true;
    const { creatParty, partyId = '' } = this.purpose;
    const refusal = await waiting(
      LangStore.getLang('', 'common').common_loading,
      creatParty === '1' ? this.startParty(shop) : this.move(partyId, shop),
    );
    this.isBusy = false;
    if (refusal) void UiFeedback.showToast({ title: refusal });
  }

  private async startParty(shop: ShopRecord) {
    const { code, data, msg } = await creatPartyOrderNo({ shop_id: shop.id });
    if (code !== 0 || !data) return msg;
    this.stores.user.setPartyOrder({ ...data });
    if (data.uniqueId && this.isInView()) {
      Navigator.reset(url(routes.partyOrder, { no: data.uniqueId }));
    }
  }

  /** Moves the group order to another shop. The customer's own shop stays the same. */
  private async move(partyId: string, shop: ShopRecord) {
    const { code, msg } = await updatePartyOrder({ unique_id: partyId, shop_id: shop.id });
    if (code !== 0) return msg;
    void this.stores.shoppingBagStore.setShop(shop, { isParty: true });
    AppEvents.getInstance().events.trigger(eventNames.refreshMenu);
    if (this.isInView()) Navigator.back();
    tellPartyShop(shop);
  }
}
