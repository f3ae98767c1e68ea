import { action, observable, observableRef, runInAction } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { UiFeedback } from '#/adapter/uiFeedback';
import { updateUseAdress } from '#/api/address';
import { track } from '#/api/analytics';
import { creatPartyOrderNo, updatePartyOrder } from '#/api/party';
import type { DeliveryAddress } from '#/api/records/address';
import type { ShopRecord } from '#/api/records/shop';
import { asMember } from '#/components/login/asMember';
import { askDeliveryShops } from '#/components/shop/delivery';
import { checkPartyShopLimitCup } from '#/components/shop/partyChecks';
import { tellPartyShop } from '#/components/shop/tellPartyShop';
import { IEventName } from '#/config/analyticsEvents';
import { eventNames } from '#/config/names';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { emit } from '#/framework/pageResults';
import { LangStore } from '#/lang/langStore';
import { askToComplete, incomplete, openEditor } from '#/pages/index/settlement/_address/editor';
import { deliveryShopOf, isFar } from '#/rules/shop/delivery';
import type { Stores } from '#/store/registry';

/** What the address book was opened for. */
export interface Purpose extends Pick<Stores, 'user' | 'shoppingBagStore'> {
  readonly params: RouteParams['/pages/index/settlement/shopping_address/index'];
  /** The address is only returned to the previous page. Otherwise it decides which shop delivers. */
  readonly isShowUselessAddress: boolean;
  readonly isSeckill: boolean;
  readonly isMall: boolean;
}

const outcomes = { found: 'a', incomplete: 'b', nowhere: 'c' };

const tellOutcome = (outcome: keyof typeof outcomes) =>
  track(IEventName.GO_CHOOSE_ADDRESS, '选择收货地址', { choose_status_var: outcomes[outcome] });

/** The position on the map doesn't fit the address, and hasn't been corrected. */
const mustBeFixed = ({ deviate_status, maintained }: DeliveryAddress) =>
  deviate_status === 2 && maintained !== true;

const loading = <T>(answer: Promise<T>) =>
  waiting(LangStore.getLang('', 'address').common_loading, answer);

export class AddressPick {
  @observableRef accessor currentAddress: DeliveryAddress | undefined;
  /** Whether the customer is being told that no shop delivers to the address. */
  @observable accessor isShowModal = false;
  /** Whether the customer is being asked to confirm an address that is far away. */
  @observable accessor isShowAddresConfrim = false;
  private popConfirmCallBack = () => {};
  private isBusy = false;

  constructor(
    private readonly purpose: Purpose,
    private readonly isInView: () => boolean,
  ) {}

  itemSelectAction = (address: DeliveryAddress) => this.alone(() => this.pick(address));

  /** Ignores taps while one is handled. A second one could start another group order. */
  private async alone(run: () => unknown) {
    if (this.isBusy) return;
    this.isBusy = true;
    await run();
    this.isBusy = false;
  }

  private async pick(address: DeliveryAddress) {
    const { isShowUselessAddress, isMall, user } = this.purpose;
    const isFarAway = isFar(user.userLocation, address);
    runInAction(() => {
      this.currentAddress = address;
    });
    if (mustBeFixed(address)) return this.askToFix(address);
    if (isShowUselessAddress) return this.selectDepartmentAdress(address);

    const texts = LangStore.getLang('', 'address');
    const title = this.partyId ? texts.shopping_address_search_shop : texts.common_loading;
    const { code, data, msg } = await waiting(title, askDeliveryShops(address));
    if (!this.isInView()) return;
    if (isMall) return this.selectDepartmentAdress(address);
    if (code === incomplete) return this.tellIncomplete(address);
    if (code !== 0) return this.tell(msg);

    const shop = deliveryShopOf(data);
    if (shop || data?.length) tellOutcome('found');
    if (!shop) return this.tellNowhere();
    if (isFarAway) return this.askIfFar(shop, address);
    await this.apply(shop, address);
  }

  private tell(msg = '') {
    tell(msg || LangStore.getLang('', 'common').common_reload_failed);
  }

  private askToFix(address: DeliveryAddress) {
    const texts = LangStore.getLang('', 'address');
    const tellClick = (clickType: string) =>
      track(IEventName.ADDRESS_WARN_ALERT_CLICK, '地址偏差弹窗点击', { clickType });
    track(IEventName.VIEW_ADDRESS_WARN_ALERT, '地址偏差弹窗');
    void UiFeedback.showModal({
      title: texts.address_exp_title,
      content: texts.address_exp_content,
      cancelText: texts.address_exp_change,
      confirmText: texts.address_exp_modify,
      onCancelPress: () => tellClick('CHANGE_ADDRESS'),
      onConfirmPress: () => {
        tellClick('MODIFY_IMMEDIATELY');
        openEditor(address, this.purpose.isSeckill);
      },
    });
  }

  private tellIncomplete(address: DeliveryAddress) {
    tellOutcome('incomplete');
    askToComplete({ onConfirmPress: () => openEditor(address, this.purpose.isSeckill) });
  }

  /** Returns the address to the previous page. */
  private selectDepartmentAdress(address: DeliveryAddress) {
    const { isSeckill, isMall, shoppingBagStore, params } = this.purpose;
    // Goods of the department store keep an address of their own, apart from that of the drinks.
    if (!isSeckill && (isMall || params.mallShowAddress)) {
      shoppingBagStore.setDepartmentAddress(address);
      void updateUseAdress({ addressId: address.id });
    }
    emit(eventNames.takeawayAddress, { ...address, malladdress: params.mallShowAddress || false });
    Navigator.back();
  }

  @action private tellNowhere() {
    this.isShowModal = true;
    tellOutcome('nowhere');
  }

  closeModal = action(() => {
    this.isShowModal = false;
  });

  @action private askIfFar(shop: ShopRecord, address: DeliveryAddress) {
    track(IEventName.SHOW_ADDRESS_MODAL, '距离提醒弹窗');
    this.popConfirmCallBack = () => void this.alone(() => this.apply(shop, address));
    this.isShowAddresConfrim = true;
  }

  changeAddress = () => this.closeConfirm('a');

  confirmAddress = () => {
    this.closeConfirm('b');
    this.popConfirmCallBack();
  };

  @action private closeConfirm(buttonType: 'a' | 'b') {
    track(IEventName.CLICK_ADDRESS_MODAL, '距离提醒弹窗点击', { buttonType });
    this.isShowAddresConfrim = false;
    track(IEventName.CONFIRM_ADDRESS_BUTTON, '确认收货地址', { buttonType });
  }

  /** Id of the group order whose address changes. Empty for a new group order, or for none. */
  private get partyId() {
    const { isParty, partyId } = this.purpose.params;
    return (isParty && partyId) || '';
  }

  private async apply(shop: ShopRecord, address: DeliveryAddress) {
    const { user } = this.purpose;
    if (this.partyId) return asMember(user, () => this.updatePartyAdderss(shop, address));
    if (this.purpose.params.isParty) {
      const start = () => this.creataPartOrder(shop.id, address.id);
      return checkPartyShopLimitCup(shop, () => void asMember(user, start));
    }
    this.deliver(shop, address);
    Navigator.tab(routes.menu);
  }

  private deliver(shop: ShopRecord, address: DeliveryAddress) {
    const isParty = !!this.partyId;
    this.purpose.shoppingBagStore.choosePlace(shop, address, { isParty, isFound: true });
    GetRoutePassParamSingleton().setIndexTakeawayStatus(1);
  }

  private async creataPartOrder(shopId: number, addressId: number) {
    const { code, data, msg } = await loading(
      creatPartyOrderNo({ shop_id: shopId, address_id: addressId }),
    );
    if (code !== 0 || !data) return this.tell(msg);
    this.purpose.user.setPartyOrder({ ...data });
    const { uniqueId } = data;
    if (uniqueId && this.isInView()) Navigator.reset(url(routes.partyOrder, { no: uniqueId }));
  }

  /** Changes the shop and the address of the group order, not those of the customer. */
  private async updatePartyAdderss(shop: ShopRecord, address: DeliveryAddress) {
    const place = { unique_id: this.partyId, shop_id: shop.id, address_id: address.id };
    const { code, msg } = await loading(updatePartyOrder(place));
    if (code !== 0) return this.tell(msg);
    this.deliver(shop, address);
    const change = { type: 'addressId', value: address.id } as const;
    AppEvents.getInstance().events.trigger(eventNames.partyDataChange, change);
    tellPartyShop(shop);
    if (this.isInView()) Navigator.back();
  }
}
