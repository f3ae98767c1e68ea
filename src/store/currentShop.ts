import { action, computed, observable, observableRef, runInAction } from 'mobx';
import { LocationAdapter } from '#/adapter/location';
import { type AmountForm, money } from '#/adapter/money';
import { getLastAdress } from '#/api/address';
import type { DeliveryAddress } from '#/api/records/address';
import type { BoxFee, ShopRecord } from '#/api/records/shop';
import { AppConfig } from '#/config/appConfig';
import type { BuyWay } from '#/rules/bag/reports';
import { taxNote } from '#/rules/bag/taxNote';
import type { TaxIn } from '#/rules/bag/unitPrice';
import { isSamePlace } from '#/rules/shop/position';
import { getShopState, ShopState } from '#/rules/shop/shopState';
import type { Operand } from '#/utils/decimalMath';
import { MenuProductCache } from './menu/menuProductCache';

const { isHKshop, isJapan, isAomen, isChina } = AppConfig;

/** Has no `id` until a shop is chosen. */
export type CurrentShop = Partial<ShopRecord>;

export interface OwnPlace {
  shop: CurrentShop;
  takeoutAddress: DeliveryAddress | null;
  isSelectPackingFee: boolean;
}

const airportShops = [93, 113];
export const isAtAirport = (shopId: unknown) => airportShops.includes(Number(shopId));
const airportPayShops = [231, 113];
const highTrainShop = 191;

/** Whether the shop preselects packing, for delivery and for pickup. */
const packsDelivery = (fee: BoxFee | undefined) => !!fee && (fee.goShowFlag ?? true);
const packsPickup = (fee: BoxFee | undefined) => !!fee && (fee.selfShowFlag ?? false);
export const packs = ({ box_fee_vo: fee }: CurrentShop, address: DeliveryAddress | null) =>
  address ? packsDelivery(fee) : packsPickup(fee);

export class CurrentShopStore {
  @observableRef accessor shop: CurrentShop = {};
  /** Delivery address of the drinks; null for pickup. */
  @observableRef accessor takeoutAddress: DeliveryAddress | null = null;
  /** Delivery address of department-store goods; undefined until chosen, null if there is none. */
  @observableRef accessor departmentAddress: DeliveryAddress | null | undefined = undefined;
  @observable accessor isSelectPackingFee = false;
  /** The customer's own shop and address, while those of a group order replace them. */
  @observableRef accessor ownPlace: OwnPlace | null = null;
  /** Shop that the customer hasn't chosen, but their delivery address. */
  foundShopId?: number;
  /** Whether the shop only takes orders for a later time. */
  @observable accessor isAppointmentStatus = false;
  @observable accessor isShowShopDetailInfo = false;
  @observable private accessor isPhoneAbroad = false;

  @computed private get state() {
    return getShopState(this.shop, this.takeoutAddress ? 1 : 0);
  }

  /** Always false until a shop is chosen. */
  private isInState(...states: ShopState[]) {
    return !!this.shop.id && states.includes(this.state);
  }

  @computed get shopIsInService() {
    const { TakeawayBusy, InService, SupportTakeaway, OnlyTakeaway } = ShopState;
    return (
      this.isInState(TakeawayBusy, InService, SupportTakeaway, OnlyTakeaway) &&
      !this.shopIsTakeawayBusy
    );
  }

  @computed get shopIsBusyButForPreMade() {
    return this.isInState(ShopState.BusySupportPreMade);
  }

  @computed get shopIsTakeawayBusy() {
    return this.isInState(ShopState.TakeawayBusy) && !!this.takeoutAddress;
  }

  @computed get shopIsOnlyTakeaway() {
    return this.isInState(ShopState.OnlyTakeaway) && !this.takeoutAddress;
  }

  @computed get shopIsComingSoon() {
    return this.isInState(ShopState.ComingSoon);
  }

  @computed get shopIsBusy() {
    return this.isInState(ShopState.Busy);
  }

  @computed get shopIsClosingForNight() {
    return this.isInState(ShopState.OutOfService);
  }

  @computed get shopClosedAndSupportAppoint() {
    return this.isInState(ShopState.SupportAppointment);
  }

  /** Whether the shop serves now, even if only pre-made products. */
  @computed get shopIsServing() {
    return this.shopIsInService || this.shopIsBusyButForPreMade;
  }

  /** Whether the shop takes orders, for now or for later. */
  @computed get takesOrders() {
    return this.shopIsServing || this.isAppointmentStatus;
  }

  /** Computed, so that observers don't rerun whenever the shop's record is reloaded. */
  @computed get currency() {
    return this.shop.currency;
  }

  money(amount: Operand, form?: AmountForm) {
    return money(amount, this.currency, form);
  }

  @computed get isOverseasShop() {
    const { id, country_code, city_code } = this.shop;
    return !!id && (!isChina(country_code) || isHKshop(city_code) || isAomen(city_code));
  }

  /** Japanese shops display and add up prices without tax. */
  @computed get isShowUnIncludeTaxPrice() {
    return !!this.shop.id && isJapan(this.shop.country_code);
  }

  /** Tax included in the prices that this shop displays. */
  @computed get shownTax(): TaxIn {
    return this.isShowUnIncludeTaxPrice ? 'none' : 'inShop';
  }

  /** Follows a price as this shop displays it, and tells what the customer pays with tax. */
  taxNote(full: Operand) {
    return taxNote(full, this.shownTax, this.currency);
  }

  get isAirportShop() {
    return isAtAirport(this.shop.id);
  }

  get isAirportPay() {
    return airportPayShops.includes(Number(this.shop.id));
  }

  /**
   * Department-store goods can't be bought abroad or at some airports. Until a shop is chosen, the
   * phone's country and time zone count, once `locatePhone` has asked for them.
   */
  get sellsMallGoods() {
    return this.shop.id ? !this.isOverseasShop && !this.isAirportPay : !this.isPhoneAbroad;
  }

  async locatePhone() {
    if (this.shop.id) return;
    const region = await LocationAdapter.getRegion();
    // Without a SIM, the region is only a setting, which many foreigners in China keep.
    const isInChina = /Shanghai|Urumqi/.test(LocationAdapter.getTimeZone());
    runInAction(() => {
      this.isPhoneAbroad = region !== 'CN' && !isInChina;
    });
  }

  get isHighTrainShop() {
    return Number(this.shop.id) === highTrainShop;
  }

  /** Way of ordering, as analytics reports name it. */
  get buyWay(): BuyWay {
    return this.takeoutAddress ? '外卖' : '自取';
  }

  @action setAppointmentStatus({ id, is_enable, is_actived, is_busy, appointable }: CurrentShop) {
    if (id) this.isAppointmentStatus = !!is_enable && !is_actived && !is_busy && !!appointable;
  }

  get packingFeeTakeawayDefaultSelect() {
    return packsDelivery(this.shop.box_fee_vo);
  }

  get packingFeeSelfPickDefaultSelect() {
    return packsPickup(this.shop.box_fee_vo);
  }

  /** Called when the customer has chosen an address, or pickup. This ends an earlier wish for a delivery. */
  @action setTakeoutAddress(address: DeliveryAddress | null) {
    this.deliverTo(address);
    const cache = MenuProductCache.getInstance();
    const { place, drinks } = cache.wish;
    const isOther = !!place && !!(address ?? place.address);
    // Group orders have a place of their own.
    if (isOther && !this.ownPlace) cache.want({ drinks });
  }

  private deliverTo(address: DeliveryAddress | null) {
    this.takeoutAddress = address;
    if (this.shop.box_fee_vo) this.isSelectPackingFee = packs(this.shop, address);
  }

  /** Saves the customer's own shop and address until they leave the group order. */
  @action enterParty() {
    if (this.ownPlace) return;
    const { shop, takeoutAddress, isSelectPackingFee } = this;
    this.ownPlace = { shop, takeoutAddress, isSelectPackingFee };
    // The customer's own choice says nothing about the group's.
    this.isSelectPackingFee = packs(shop, takeoutAddress);
  }

  /** Updates the chosen addresses after changes in the address book. */
  @action followAddresses(book: readonly DeliveryAddress[]) {
    const latest = (old: DeliveryAddress) => book.find(({ id }) => id === old.id) ?? old;
    const { takeoutAddress: delivery, departmentAddress: parcel, ownPlace } = this;
    const own = ownPlace ? ownPlace.takeoutAddress : delivery;
    if (delivery) this.takeoutAddress = latest(delivery);
    if (parcel) this.departmentAddress = latest(parcel);
    if (own && ownPlace) this.changeOwnPlace({ takeoutAddress: latest(own) });

    const cache = MenuProductCache.getInstance();
    const { place, drinks } = cache.wish;
    const wished = place ? place.address : own;
    if (!wished) return;
    const address = latest(wished);
    // Elsewhere, another shop may deliver. The menu finds it.
    if (!isSamePlace(wished, address)) cache.want({ place: { address }, drinks });
    else if (place) place.address = address;
  }

  @action protected changeOwnPlace(change: Partial<OwnPlace>) {
    if (this.ownPlace) this.ownPlace = { ...this.ownPlace, ...change };
  }

  @action forgetAddress(id: number) {
    const cache = MenuProductCache.getInstance();
    if (cache.wish.place?.address?.id === id) cache.want({ drinks: cache.wish.drinks });
    if (this.ownPlace?.takeoutAddress?.id === id) this.changeOwnPlace({ takeoutAddress: null });
    if (this.takeoutAddress?.id === id) this.deliverTo(null);
    if (this.departmentAddress?.id === id) this.setDepartmentAddress(null);
  }

  /** Preselects the address of the last parcel, unless the customer has already chosen one. */
  async findDepartmentAddress() {
    if (this.departmentAddress !== undefined) return;
    const { code, data } = await getLastAdress();
    if (this.departmentAddress !== undefined) return;
    this.setDepartmentAddress(code === 0 && data?.id ? data : null);
  }

  /** Clears all addresses, because they belong to the previous customer. */
  @action forgetAddresses() {
    MenuProductCache.getInstance().want();
    this.changeOwnPlace({ takeoutAddress: null });
    this.setTakeoutAddress(null);
    this.foundShopId = undefined;
    this.departmentAddress = undefined;
  }

  /** Keeps the customer's packing choice, unless the new shop has different defaults. */
  protected checkPackingFeeChanging({ box_fee_vo: fee }: CurrentShop) {
    if (!fee) return;
    const delivery = packsDelivery(fee);
    const pickup = packsPickup(fee);
    const isAlike =
      delivery === this.packingFeeTakeawayDefaultSelect &&
      pickup === this.packingFeeSelfPickDefaultSelect;
    if (!isAlike) this.isSelectPackingFee = this.takeoutAddress ? delivery : pickup;
  }

  @action setIsSelectPackingFee(flag = !this.isSelectPackingFee) {
    this.isSelectPackingFee = flag;
  }

  @action setDepartmentAddress(address: DeliveryAddress | null) {
    this.departmentAddress = address?.id ? address : null;
  }

  @action setIsShowShopDetailInfo() {
    this.isShowShopDetailInfo = !this.isShowShopDetailInfo;
  }
}
