import { action, observable, observableRef, runInAction } from 'mobx';
import { findPositionSoon, type LocationFix } from '#/adapter/location';
import type { ShopRecord } from '#/api/records/shop';
import { getStoresList } from '#/api/shopDirectory';
import { type AreaSelection, areaName } from '#/components/shop/areaSelection';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { Answer } from '#/kit/Answer';
import { locationOf, measuredAnew } from '#/rules/shop/position';
import { getShopState, ShopState } from '#/rules/shop/shopState';
import { lastShop } from '#/store/lastShop';
import type { Stores } from '#/store/registry';

interface AreaCodes {
  countryCode?: string;
  cityCode?: string;
  districtCode?: string;
}

interface Wanted extends AreaCodes {
  /** Shop to show first. */
  shopId?: number;
  /** Area that the customer has chosen. Without it, the area of the first shop is shown. */
  area?: AreaName;
}

interface AreaName {
  city: string;
  /** Undefined for the whole city. */
  district?: string;
}

const defaultCity = { countryCode: '156', cityCode: '156440100' };

/** Area to show when the customer's position is unknown: that of their last shop. */
async function usualCity() {
  const { country_code: countryCode, city_code: cityCode } = (await lastShop()) ?? {};
  return cityCode ? { countryCode, cityCode } : defaultCity;
}

/** The chain's test shops have this in their name. */
const testShop = '测试';
export const isForCustomers = ({ name }: ShopRecord) => !name.includes(testShop);

/** Shops that can serve now come before busy, closed and future ones. */
const ranks: Partial<Record<ShopState, number>> = {
  [ShopState.Busy]: 2,
  [ShopState.SupportAppointment]: 3,
  [ShopState.OutOfService]: 3,
  [ShopState.ComingSoon]: 4,
};

/** Frequently used shops come first, whatever their state. Then state and distance count. */
function inOrder(shops: ShopRecord[], isTakeaway: 0 | 1) {
  const rank = (shop: ShopRecord) =>
    shop.frequently_used ? 0 : (ranks[getShopState(shop, isTakeaway)] ?? 1);
  return [...shops].sort((a, b) => rank(a) - rank(b) || (a.distance ?? 0) - (b.distance ?? 0));
}

/** Shops of an area, or near the customer. */
export class AreaShops {
  /** Undefined while they load. */
  @observableRef accessor shops: ShopRecord[] | undefined;
  @observable accessor selected = 0;
  @observableRef accessor area: AreaName | undefined;
  /** The first shop, or the last one that was tapped in the list. */
  @observableRef accessor focused: ShopRecord | undefined;
  /** Country of the last request, which decides the kind of map. */
  @observable accessor country: string | undefined;
  /** Shop in the centre of the map: the focused one, or one whose marker was tapped since. */
  @observableRef accessor centre: ShopRecord | undefined;
  /** Shop whose marker was tapped, to be shown in the list. Each tap makes a new record. */
  @observableRef accessor sought: { id: number } | undefined;
  /** Changes when the list is sorted anew. */
  @observable accessor order = 0;
  readonly found = new Answer((codes: AreaCodes) => this.ask(codes));
  private districtCode?: string;
  /** Last request, to be repeated by a retry. */
  private wanted: Wanted = {};
  /** The customer has scrolled or tapped, so the shops stay in their places. */
  private isInUse = false;

  constructor(private readonly stores: Stores) {}

  /** Shows the area of the customer's current shop. */
  open() {
    const { id, country_code, city_code } = this.stores.shoppingBagStore.shop;
    return this.load(id ? { countryCode: country_code, cityCode: city_code, shopId: id } : {});
  }

  showArea = ({ country, city, district, shop }: AreaSelection) => {
    const { lang } = this.stores.user;
    this.districtCode = district?.code;
    return this.load({
      countryCode: country.code,
      cityCode: city.city_code,
      districtCode: district?.code,
      shopId: shop?.id,
      area: shop
        ? undefined
        : { city: areaName(city, lang), district: district && areaName(district, lang) },
    });
  };

  use() {
    this.isInUse = true;
  }

  @action focus(shop: ShopRecord, index: number) {
    this.focused = shop;
    this.centre = shop;
    this.selected = index;
  }

  /** Moves the map and the list to a shop whose marker was tapped. */
  @action lookAt(id: number) {
    this.use();
    this.sought = { id };
    const shop = this.shops?.find((one) => one.id === id);
    if (shop?.latitude && shop.longitude) this.centre = shop;
  }

  /** Address of the page to choose another area. */
  get areaPage() {
    const { districtCode, focused } = this;
    return url(routes.chooseArea, focused && { cityCode: focused.city_code, districtCode });
  }

  retry = () => this.load({ ...this.wanted });

  @action private async load(wanted: Wanted) {
    const { shopId, area, ...codes } = wanted;
    this.wanted = wanted;
    this.shops = undefined;
    this.isInUse = false;
    const answered = await this.found.load(codes);
    if (answered) runInAction(() => this.show(answered, wanted));
  }

  /** Called when the page is shown again: shops have opened or closed since yesterday. */
  refreshOld() {
    if (this.found.isOld) void this.renew();
  }

  /** Loads the shops again for a position that was found late. */
  private readonly measure = (fix: LocationFix) => {
    this.keepPosition(fix);
    return this.renew();
  };

  /** Loads the shops again. Those that the customer has begun to use stay in their places. */
  async renew() {
    const answered = await this.found.renew();
    if (!answered) return;
    runInAction(() => {
      const { shops = [], focused, wanted } = this;
      const now = answered.find(({ id }) => id === focused?.id);
      // Where the customer is, there are other shops.
      if (!this.isInUse || !now) return this.show(answered, wanted);
      this.shops = measuredAnew(shops, answered);
      this.selected = this.shops.indexOf(now);
      this.focused = now;
    });
  }

  private show(answered: ShopRecord[], { shopId, area, countryCode, districtCode }: Wanted) {
    const { takeoutAddress } = this.stores.shoppingBagStore;
    const sorted = inOrder(answered, takeoutAddress ? 1 : 0);
    const sought = sorted.find(({ id }) => id === shopId);
    this.shops = sought ? [sought, ...sorted.filter((shop) => shop !== sought)] : sorted;
    this.order += 1;
    this.sought = undefined;
    const [first] = this.shops;
    if (first) {
      this.focus(first, 0);
      this.country = countryCode;
    }
    const district = districtCode ? first?.district : undefined;
    this.area = area ?? (first ? { city: first.city, district } : this.area);
  }

  private async ask(codes: AreaCodes) {
    const userLocation = await this.locate();
    const isSomewhere = userLocation || codes.cityCode;
    const area = { ...codes, ...(!isSomewhere && (await usualCity())) };
    const { data, ...answer } = await getStoresList({ ...area, userLocation });
    return { ...answer, data: data?.filter(isForCustomers) };
  }

  private async locate() {
    const { user } = this.stores;
    const { longitude, latitude } = user.userLocation;
    if (longitude || latitude) return locationOf(user.userLocation);
    const fix = await findPositionSoon(this.measure);
    if (!fix) return undefined;
    this.keepPosition(fix);
    return locationOf(fix);
  }

  private keepPosition({ longitude, latitude }: LocationFix) {
    this.stores.user.setUserLocation({ longitude, latitude });
  }
}
