import { action, computed, observable, observableRef } from 'mobx';
import { getLastAdress } from '#/api/mall';
import type { DeliveryAddress } from '#/api/records/address';
import type { BoxFee, ShopRecord } from '#/api/records/shop';
import { AppConfig } from '#/config/appConfig';
import type { BuyWay } from '#/rules/bag/reports';
import type { TaxIn } from '#/rules/bag/unitPrice';
import { getShopState, ShopState } from '#/rules/shop/shopState';
import { type AmountForm, money } from '#/utils/money';

const { isHKshop, isJapan, isAomen, isChina } = AppConfig;

/** Without an `id` there is no shop yet. */
export type CurrentShop = Partial<ShopRecord>;

/** A shop, and how its drinks come to the customer. */
export interface Place {
  shop: CurrentShop;
  takeoutAddress: DeliveryAddress | null;
  isSelectPackingFee: boolean;
}

const airportShops = [93, 113];
const airportPayShops = [231, 113];
const highTrainShop = 191;

/** Whether packing is chosen beforehand, for delivery and for pickup. */
const packsDelivery = (fee: BoxFee | undefined) => !!fee && (fee.goShowFlag ?? true);
const packsPickup = (fee: BoxFee | undefined) => !!fee && (fee.selfShowFlag ?? false);

/** Where the customer orders, and how the drinks come to them. */
export class CurrentShopStore {
  @observableRef accessor shop: CurrentShop = {};
  /** Where the drinks are delivered; null: the customer picks them up. */
  @observableRef accessor takeoutAddress: DeliveryAddress | null = null;
  /** Of the department store's goods. Undefined: never chosen; null: there is none any more. */
  @observableRef accessor departmentAddress: DeliveryAddress | null | undefined = undefined;
  /** The customer pays for packing. */
  @observable accessor isSelectPackingFee = false;
  /** The customer's own, while a group order has its shop and its address in their place. */
  @observableRef accessor ownPlace: Place | null = null;
  /** The shop takes orders for later only. */
  @observable accessor isAppointmentStatus = false;
  @observable accessor isShowShopDetailInfo = false;
  /** From a shared link, to be opened on the menu. */
  @observable accessor shareProductId: number | null = null;

  @computed private get state() {
    return getShopState(this.shop, this.takeoutAddress ? 1 : 0);
  }

  /** False while there is no shop, as every test below. */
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

  /** At once, or as far as it needs no making. */
  @computed get shopIsServing() {
    return this.shopIsInService || this.shopIsBusyButForPreMade;
  }

  /** At once, or for later. */
  @computed get takesOrders() {
    return this.shopIsServing || this.isAppointmentStatus;
  }

  /** The shop's record comes anew with each visit; its currency seldom is another one. */
  @computed get currency() {
    return this.shop.currency;
  }

  /** An amount in the currency of this shop. */
  money(amount: unknown, form?: AmountForm) {
    return money(amount, this.currency, form);
  }

  @computed get isOverseasShop() {
    const { id, country_code, city_code } = this.shop;
    return !!id && (!isChina(country_code) || isHKshop(city_code) || isAomen(city_code));
  }

  /** Japanese shops show and sum prices without tax. */
  @computed get isShowUnIncludeTaxPrice() {
    return !!this.shop.id && isJapan(this.shop.country_code);
  }

  /** The tax in the prices that this shop shows. */
  @computed get shownTax(): TaxIn {
    return this.isShowUnIncludeTaxPrice ? 'none' : 'inShop';
  }

  get isAirportShop() {
    return airportShops.includes(Number(this.shop.id));
  }

  get isAirportPay() {
    return airportPayShops.includes(Number(this.shop.id));
  }

  /** Goods of the department store can be bought with this shop: not abroad, nor at some airports. */
  get sellsMallGoods() {
    return !this.isOverseasShop && !this.isAirportPay;
  }

  get isHighTrainShop() {
    return Number(this.shop.id) === highTrainShop;
  }

  /** As the reports name it. */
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

  @action setTakeoutAddress(address: DeliveryAddress | null) {
    this.takeoutAddress = address;
    const fee = this.shop.box_fee_vo;
    if (fee) this.isSelectPackingFee = address ? packsDelivery(fee) : packsPickup(fee);
  }

  /** A group order's place is nobody's choice: what the customer has chosen waits until they are back. */
  @action enterParty() {
    const { shop, takeoutAddress, isSelectPackingFee } = this;
    this.ownPlace ??= { shop, takeoutAddress, isSelectPackingFee };
  }

  /** The customer has corrected an address: what was chosen has its new phone number, too. */
  @action followAddresses(book: readonly DeliveryAddress[]) {
    const latest = ({ id }: DeliveryAddress) => book.find((address) => address.id === id);
    const { takeoutAddress: delivery, departmentAddress: parcel } = this;
    const own = this.ownPlace?.takeoutAddress;
    if (delivery) this.takeoutAddress = latest(delivery) ?? delivery;
    if (parcel) this.departmentAddress = latest(parcel) ?? parcel;
    if (own) this.changeOwnPlace({ takeoutAddress: latest(own) ?? own });
  }

  @action protected changeOwnPlace(change: Partial<Place>) {
    if (this.ownPlace) this.ownPlace = { ...this.ownPlace, ...change };
  }

  /** It was deleted: nothing goes there any more. */
  @action forgetAddress(id: number) {
    if (this.ownPlace?.takeoutAddress?.id === id) this.changeOwnPlace({ takeoutAddress: null });
    if (this.takeoutAddress?.id === id) this.setTakeoutAddress(null);
    if (this.departmentAddress?.id === id) this.setDepartmentAddress(null);
  }

  /** Where the last parcel went, until the customer has chosen. */
  async findDepartmentAddress() {
    if (this.departmentAddress !== undefined) return;
    const { code, data } = await getLastAdress();
    if (this.departmentAddress !== undefined) return;
    this.setDepartmentAddress(code === 0 && data?.id ? data : null);
  }

  /** They were another customer's. */
  @action forgetAddresses() {
    this.changeOwnPlace({ takeoutAddress: null });
    this.setTakeoutAddress(null);
    this.departmentAddress = undefined;
  }

  /** The choice stays as long as the new shop proposes the same as the old one. */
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

  @action setShareProductId(id: number | null) {
    this.shareProductId = id;
  }
}
