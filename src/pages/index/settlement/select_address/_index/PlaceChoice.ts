import { action, computed, observable, observableRef, runInAction } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import { tell } from '#/adapter/feedback';
import { findPositionSoon, type LocationFix } from '#/adapter/location';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import type { ApiResponse } from '#/api/client';
import { MapPlaceApi } from '#/api/mapPlace';
import { eventNames } from '#/config/names';
import { reasonOf } from '#/kit/reason';
import { LangStore } from '#/lang/langStore';
import type { Position } from '#/platform/mapProps';
import { cityLabel } from '#/rules/shop/delivery';
import { locationOf } from '#/rules/shop/position';
import { lastShop } from '#/store/lastShop';
import {
  currentId,
  defaultPoint,
  entriesOf,
  joinAddress,
  type PlaceEntry,
  positionOf,
  regionOf,
  resultOf,
} from './places';

const defaultCity = '深圳';

/** Milliseconds that `recentre` sends the map elsewhere. */
const away = 100;

/** The places around the customer, or around a search result, and the chosen one. */
export class PlaceChoice {
  @observableRef accessor addresses: PlaceEntry[] = [];
  @observable accessor curSelectedAddressID = '';
  @observable accessor isShowKeywordSearch = false;
  /** Centre of the map, if it isn't the selected place. */
  @observableRef private accessor manualPosition: Position | undefined;
  @observableRef accessor failure: ApiResponse | undefined;
  /** Name of the city in which the search begins. */
  @observable accessor curCity = '';
  /** The customer has chosen a place, so the map stays there. */
  private isInUse = false;
  /** The latest point whose surroundings were asked for. */
  private point = '';
  /** Where to begin until the phone tells its position. */
  @observableRef private accessor known = defaultPoint;

  constructor(
    private readonly isInView: () => boolean,
    private readonly after: (ms: number, run: () => void) => void,
    /** The customer's last position; 0 if it is unknown. */
    private readonly lastPosition?: Position,
  ) {}

  @computed get selected() {
    return this.addresses.find(({ id }) => id === this.curSelectedAddressID);
  }

  @computed get position(): Position {
    return this.selected?.location ? positionOf(this.selected) : this.known;
  }

  get centre(): Position {
    return this.manualPosition ?? this.position;
  }

  start = async () => {
    const search = this.whileLoading(() => findPositionSoon(this.follow));
    const [fix] = await Promise.all([search, this.recall()]);
    if (!this.isInView()) return;
    await this.whileLoading(() => this.getSDKRegeo(locationOf(fix ?? this.known)));
  };

  /** Begins at the customer's last position, or at their last shop. */
  private async recall() {
    const known = this.lastPosition?.latitude ? this.lastPosition : await lastShop();
    const place = { latitude: Number(known?.latitude), longitude: Number(known?.longitude) };
    if (!place.latitude || !place.longitude) return;
    runInAction(() => {
      this.known = place;
    });
  }

  /** Moves to a position that was found late, without covering what the customer has begun. */
  private readonly follow = (fix: LocationFix) => {
    if (this.isInView()) void this.getSDKRegeo(locationOf(fix));
  };

  @action select(id: string) {
    this.isInUse = true;
    this.curSelectedAddressID = id;
  }

  @action showKeywordSearch(isShown: boolean) {
    this.isShowKeywordSearch = isShown;
  }

  /** Sends the map elsewhere first, because it ignores a position that hasn't changed. */
  @action recentre() {
    if (!this.selected) return;
    this.manualPosition = defaultPoint;
    this.after(
      away,
      action(() => {
        this.manualPosition = undefined;
      }),
    );
  }

  /** Lists the search result first, followed by the places around it. */
  async selectAddressAction(suggestion: PlaceEntry) {
    this.isInUse = true;
    this.showKeywordSearch(false);
    const answer = await this.whileLoading(() =>
      MapPlaceApi.getGeoCode(suggestion.location, 'all'),
    );
    if (answer.code !== 0 || !answer.data) {
      return tell(reasonOf(answer) ?? LangStore.getLang('', 'selectAddress').common_reload_failed);
    }
    const { addressComponent, pois } = answer.data;
    const picked = { ...suggestion, ...regionOf(addressComponent), id: `sel-${suggestion.id}` };
    const others = entriesOf(pois, addressComponent);
    this.show([picked, ...others.filter(({ name }) => name !== picked.name)]);
  }

  confirmAction() {
    if (!this.selected || !this.isInView()) return;
    AppEvents.getInstance().events.trigger(eventNames.mapSelectAddress, resultOf(this.selected));
    Navigator.back();
  }

  private async getSDKRegeo(point: string) {
    this.point = point;
    const answer = await MapPlaceApi.getGeoCode(point, 'all');
    if (point !== this.point) return;
    const found = answer.code === 0 ? answer.data : undefined;
    runInAction(() => {
      this.failure = found ? undefined : answer;
    });
    if (!found) return;
    const { addressComponent, formatted_address, pois } = found;
    const { province, city, district, streetNumber } = addressComponent;
    const current = {
      ...regionOf(addressComponent),
      id: currentId,
      name: joinAddress(city, district, streetNumber.street, streetNumber.number),
      address: formatted_address,
      // Away from streets the service returns no house number and no position of one.
      location: streetNumber.location || point,
    };
    runInAction(() => {
      // To the map service, Shanghai is only a province, and Xiantao only a district.
      this.curCity = city || cityLabel(formatted_address) || province || defaultCity;
    });
    if (!this.isInUse || !this.selected) this.show([current, ...entriesOf(pois, addressComponent)]);
  }

  private show(addresses: PlaceEntry[]) {
    runInAction(() => {
      this.addresses = addresses;
      this.curSelectedAddressID = addresses[0]?.id ?? '';
    });
  }

  private async whileLoading<T>(ask: () => Promise<T>): Promise<T> {
    void UiFeedback.showLoading({ title: LangStore.getLang('', 'selectAddress').common_loading });
    const answer = await ask();
    if (this.isInView()) UiFeedback.hideLoading();
    return answer;
  }
}
