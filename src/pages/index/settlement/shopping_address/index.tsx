import { action, observable, observableRef, runInAction } from 'mobx';
import { ScrollView, Text, View } from 'react-native';
import { askModal, tell, waiting } from '#/adapter/feedback';
import { findPosition, findPositionSoon, LocationAdapter } from '#/adapter/location';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { deleteAddress, getAddressListNew } from '#/api/address';
import { track } from '#/api/analytics';
import { type ApiResponse, asksForLogin, isTurnedAway } from '#/api/client';
import type { AddressBook, DeliveryAddress, LocationInfo } from '#/api/records/address';
import { deleteSeckillAddress, getSeckillAddressList } from '#/api/seckill';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { NeedLoginBaffle } from '#/components/login/NeedLoginBaffle';
import { StatusBarHeader } from '#/components/StatusBarHeader';
import { AddressAlertModal } from '#/components/shop/AddressAlertModal';
import { ShoppingAddressModal } from '#/components/shop/ShoppingAddressModal';
import { IEventName } from '#/config/analyticsEvents';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { AdapterButton } from '#/kit/AdapterButton';
import { AskAgain } from '#/kit/AskAgain';
import { FailedPage } from '#/kit/FailedPage';
import { Icon } from '#/kit/Icon';
import { MaintainPage } from '#/kit/MaintainPage';
import { isDown, reasonOf } from '#/kit/reason';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { LocationAccessTip } from '#/pages/index/_menu/StateViews';
import { Page } from '#/pages/Page';
import { commonTexts } from '#/texts/common';
import { menuTexts } from '#/texts/menu';
import { openEditor } from '../_address/editor';
import { rememberPhones } from '../_address/historyPhones';
import { AddressListItem } from './_index/AddressListItem';
import { AddressPick, type Purpose } from './_index/AddressPick';
import { LocationBar } from './_index/LocationBar';

type Params = RouteParams['/pages/index/settlement/shopping_address/index'];

const nowhere = { latitude: 0, longitude: 0 };
const relocationPause = 3000;
const loadingPatience = 8000;
/** Milliseconds for which the search stays in view after its end. Phones often know the position at once. */
const signTime = 500;

const isAbroad = ({ city_code }: DeliveryAddress) =>
  AppConfig.HK_AM_citycode.includes(String(city_code));

const defaultFirst = (list: readonly DeliveryAddress[]) => [
  ...list.filter(({ is_default }) => is_default === 1),
  ...list.filter(({ is_default }) => is_default !== 1),
];

/** The customer's address book. `AddressPick` decides what a tap on an address does. */
export default class ShoppingAddressPage extends Page<Params> implements Purpose {
  static override settings = {
    navigationStyle: 'custom' as const,
    disableScroll: true,
    backgroundColor: colors.ground,
  };

  @observableRef accessor usefulAddresses: readonly DeliveryAddress[] = [];
  /** Addresses that are shown but can't be chosen. */
  @observableRef accessor uselessAddresses: readonly DeliveryAddress[] = [];
  @observable accessor isLoaded = false;
  @observableRef accessor failure: ApiResponse | undefined;
  @observable accessor isShowNeedLogin = false;
  /** The phone keeps its position from the app. */
  @observable accessor isRefused = false;
  @observableRef accessor locationInfo: LocationInfo = { city: '', markPosition: '', province: '' };

  readonly pick = new AddressPick(this, () => this.isInView);
  private nearestAddressId = 0;
  /** Position for which the list was loaded. */
  private listedFrom = nowhere;
  /** The app's last known position is used until the customer asks to be located again. */
  private isFirstGetLocation = true;
  private isRelocating = false;
  /** The customer has asked to be located again, and goes on choosing meanwhile. */
  @observable private accessor isLocating = false;
  private forgetLoading = () => {};
  /** The page works without the location permission, and asks for it only once. */
  @observable private accessor hasSeenAccessTip = false;

  get isShowUselessAddress() {
    return this.params.isShowUselessAddress === '1';
  }
  get isSeckill() {
    return this.params.isSeckill === 'true';
  }
  get isMall() {
    return this.params.mall === '1';
  }
  get isEmpty() {
    return this.isLoaded && !this.usefulAddresses.length && !this.uselessAddresses.length;
  }
  /** Shown only in place of the addresses, and not for parcels, which need no position. */
  private get isShowAccessTip() {
    const isForShop = !this.isShowUselessAddress && !this.isMall && !this.isSeckill;
    return this.isEmpty && isForShop && this.isRefused && !this.hasSeenAccessTip;
  }
  get hasPowered() {
    const { latitude, longitude } = this.user.userLocation;
    return latitude !== 0 || longitude !== 0;
  }

  override componentDidMount() {
    this.setTitle(() => this.texts('address').shopping_address);
    this.onCustomerChange(() => {
      this.usefulAddresses = [];
      this.uselessAddresses = [];
      this.isLoaded = false;
      void this.fetchData();
    });
  }

  override componentDidShow() {
    void this.fetchData();
    void this.fetchLocation();
  }

  // Where the customer is

  /** Returns false if the position can't be found. */
  async fetchLocation() {
    const { userLocation } = this.user;
    const isKnown = this.isFirstGetLocation && userLocation.latitude !== 0;
    const isAwaited = this.awaits('location');
    const fix = isKnown ? userLocation : await findPosition();
    const isRefused = !fix && !(await LocationAdapter.canLocate());
    if (!isAwaited()) return true;
    runInAction(() => {
      this.isRefused = isRefused;
    });
    if (!fix) return false;
    const { longitude, latitude } = fix;
    this.user.setUserLocation({ longitude, latitude });
    const { listedFrom } = this;
    const isListed = listedFrom.latitude === latitude && listedFrom.longitude === longitude;
    if (!isListed) await this.fetchData();
    return true;
  }

  private readonly closeAccessTip = action(() => {
    this.hasSeenAccessTip = true;
  });

  private readonly chooseShop = () => {
    this.closeAccessTip();
    Navigator.to(routes.chooseShop);
  };

  debounceLocation = () => {
    const texts = this.texts('address');
    if (this.isRelocating) {
      return tell(texts.shopping_address_click_loading);
    }
    this.isRelocating = true;
    this.after(relocationPause, () => {
      this.isRelocating = false;
    });
    void this.relocate();
  };

  private async relocate() {
    const clickType = this.hasPowered ? 'b' : 'a';
    track(IEventName.LOCATION_POWER_CLICK, '重新定位', { clickType });
    this.isFirstGetLocation = false;
    runInAction(() => {
      this.hasSeenAccessTip = false;
    });
    await LocationAdapter.forgetRefusal();
    this.setLocating(true);
    const isFound = await this.fetchLocation();
    this.after(signTime, () => this.setLocating(false));
    if (!this.isInView || this.isShowAccessTip) return;
    if (this.isRefused) return this.offerSettings();
    if (isFound && this.locationInfo.markPosition) return;
    tell(this.texts('address').shopping_address_fail_location);
  }

  @action private setLocating(isLocating: boolean) {
    this.isLocating = isLocating;
  }

  private async offerSettings() {
    const isAccepted = await askModal({
      title: menuTexts.locationAccessTitle,
      content: menuTexts.locationAccessText,
      confirmText: commonTexts.openSettings,
    });
    if (isAccepted) await LocationAdapter.openLocationSetting();
  }

  // The list

  fetchData = async () => {
    const isAwaited = this.awaits('addresses');
    const isFirst = !this.isLoaded;
    if (isFirst) this.showLoading();
    const { userLocation } = this.user;
    const position = userLocation.latitude ? userLocation : ((await findPositionSoon()) ?? nowhere);
    if (!isAwaited()) return;
    this.listedFrom = { latitude: position.latitude, longitude: position.longitude };
    const answer = await this.getUserAddressList();
    if (!isAwaited()) return;
    if (isFirst) this.hideLoading();
    this.showAnswer(answer);
  };

  private showLoading() {
    void UiFeedback.showLoading({ title: this.texts('address').common_loading });
    // The loading overlay blocks all taps, so it is hidden after a while.
    this.forgetLoading();
    this.forgetLoading = this.after(loadingPatience, UiFeedback.hideLoading);
  }

  private hideLoading() {
    this.forgetLoading();
    UiFeedback.hideLoading();
  }

  private async getUserAddressList(): Promise<ApiResponse<AddressBook>> {
    if (this.isSeckill) {
      const answer = await getSeckillAddressList();
      return { ...answer, data: answer.data && { addressList: answer.data } };
    }
    const { shop } = this.shoppingBagStore;
    const shop_id = this.isShowUselessAddress ? shop.id : undefined;
    return getAddressListNew({ ...this.listedFrom, shop_id });
  }

  @action private showAnswer(answer: ApiResponse<AddressBook>) {
    if (answer.code !== 0 || !answer.data) {
      this.isShowNeedLogin ||= asksForLogin(answer.code);
      this.failure = answer;
      return;
    }
    const { addressList: list, locationInfo } = answer.data;
    const [useful, useless] = this.split(list);
    this.usefulAddresses = defaultFirst(useful);
    this.uselessAddresses = useless;
    this.nearestAddressId = list[0]?.id ?? 0;
    this.locationInfo = locationInfo ?? { ...this.locationInfo, markPosition: '' };
    this.isLoaded = true;
    this.isShowNeedLogin = false;
    this.failure = undefined;
    if (!this.isSeckill) this.shoppingBagStore.followAddresses(list);
    void rememberPhones(list.map(({ phone }) => phone));
  }

  private split(list: DeliveryAddress[]): [DeliveryAddress[], DeliveryAddress[]] {
    if (!this.isShowUselessAddress) return [list, []];
    if (this.params.mallShowAddress) {
      return [list.filter((address) => !isAbroad(address)), list.filter(isAbroad)];
    }
    // Without a shop no delivery area is known.
    if (!this.shoppingBagStore.shop.id) return [list, []];
    return [
      list.filter(({ is_out_of_distance }) => is_out_of_distance === false),
      list.filter(({ is_out_of_distance }) => is_out_of_distance === true),
    ];
  }

  itemDeleteAction = (address: DeliveryAddress) => {
    const texts = this.texts('address');
    const { address: place, description, name, phone } = address;
    void UiFeedback.showModal({
      title: texts.shopping_address_delete,
      content: LangStore.template(texts.shopping_address_delete_reminder, {
        address: [place, description, name, phone].join(' '),
      }),
      cancelText: texts.common_cancel,
      confirmText: texts.common_confirm,
      onConfirmPress: () => void this.delete(address),
    });
  };

  private async delete(address: DeliveryAddress) {
    const { shopping_address_delete_succeed, common_fail, common_loading } = this.texts('address');
    const answer = await waiting(common_loading, this.deleteUesrAdedress(address));
    const isDeleted = answer.code === 0;
    tell(isDeleted ? shopping_address_delete_succeed : (reasonOf(answer) ?? common_fail));
    if (isDeleted && !this.isSeckill) this.shoppingBagStore.forgetAddress(address.id);
    if (!isTurnedAway(answer.code)) await this.fetchData();
  }

  private deleteUesrAdedress({ id, addr_no = '' }: DeliveryAddress) {
    return this.isSeckill ? deleteSeckillAddress(addr_no) : deleteAddress({ addressId: id });
  }

  // The page

  render() {
    const { pick, isEmpty, isShowNeedLogin, failure, isLoaded } = this;
    const texts = this.texts('address');
    const hasLocationBar =
      !this.isMall && (isEmpty || !!this.params.isParty || !this.isShowUselessAddress);
    const hasFailed = !isLoaded && !!failure && !isShowNeedLogin;
    return (
      <LoginWrapper>
        <StatusBarHeader title={texts.shopping_address} hasBack />
        <View style={styles.body}>
          {hasLocationBar ? (
            <LocationBar
              hasPowered={this.hasPowered || this.isLocating}
              place={this.isLocating ? '' : this.locationInfo.markPosition}
              onPress={this.debounceLocation}
            />
          ) : null}
          {this.isShowAccessTip ? (
            <View style={styles.list}>
              <LocationAccessTip
                handleCloseRnPremissToSetting={this.closeAccessTip}
                handleRedierctChooseStore={this.chooseShop}
              />
            </View>
          ) : isEmpty ? (
            this.renderEmpty()
          ) : (
            this.renderList()
          )}
          <AdapterButton
            title={`+ ${texts.shopping_address_insert ?? ''}`}
            onClick={() => openEditor(null, this.isSeckill)}
          />
          {hasFailed && !isDown(failure) ? (
            <View style={styles.failed}>
              <FailedPage reason={reasonOf(failure)} retry={() => this.fetchData()} />
            </View>
          ) : null}
          <MaintainPage
            result={hasFailed ? failure : undefined}
            reFetchData={() => this.fetchData()}
          />
          {isShowNeedLogin ? this.renderNeedLogin() : null}
        </View>
        <AddressAlertModal
          show={pick.isShowAddresConfrim}
          data={pick.currentAddress}
          changeAddr={pick.changeAddress}
          confirm={pick.confirmAddress}
        />
        {pick.isShowModal ? <ShoppingAddressModal closeModalStatus={pick.closeModal} /> : null}
      </LoginWrapper>
    );
  }

  private renderNeedLogin() {
    const texts = this.texts('userCenter');
    return (
      <NeedLoginBaffle
        nowPage={routes.shoppingAddress}
        onCallback={() => void this.fetchData()}
        explainText1={texts.center_login_need_text1}
        explainText2={texts.center_login_need_text2}
        buttonText={this.texts('common').login_to_see}
      />
    );
  }

  private renderEmpty() {
    const texts = this.texts('address');
    return (
      <View style={styles.empty}>
        <Icon src="/img/index/ic_defualt_shouhuo_dizhi_n.png" style={styles.picture} />
        <Text style={styles.emptyTitle}>{texts.shopping_address_no_address}</Text>
        <Text style={styles.emptyText}>{texts.shopping_address_insert_address_tip}</Text>
      </View>
    );
  }

  private renderList() {
    const { usefulAddresses: useful, uselessAddresses: useless } = this;
    const texts = this.texts('address');
    // The server doesn't sort the addresses of flash sales by city.
    const isDivided = this.hasPowered && !this.isMall && !this.isSeckill;
    return (
      <ScrollView style={styles.list} contentContainerStyle={styles.content}>
        {isDivided ? (
          <>
            {this.renderSection(
              useful.filter(({ same_city }) => same_city),
              { title: texts.shopping_address_this_city, isFirst: true },
            )}
            {this.renderSection(
              useful.filter(({ same_city }) => !same_city),
              { title: texts.shopping_address_other_cities },
            )}
          </>
        ) : (
          this.renderSection(useful)
        )}
        {this.renderSection(useless, { title: texts.shopping_address_useless, invalid: true })}
        {this.isLoaded ? null : (
          <View style={styles.waiting}>
            <AskAgain retry={() => this.fetchData()} />
          </View>
        )}
      </ScrollView>
    );
  }

  private renderSection(
    list: readonly DeliveryAddress[],
    { title = '', invalid = false, isFirst = false } = {},
  ) {
    if (!list.length) return null;
    const chosen = Number(this.params.addressId) || undefined;
    return (
      <View>
        {title ? (
          <Text role="heading" style={styles.label}>
            {title}
          </Text>
        ) : null}
        <View style={styles.section}>
          {list.map((address, index) => (
            <AddressListItem
              key={this.isSeckill ? address.addr_no : address.id}
              address={address}
              borderTop={index > 0}
              invalid={invalid}
              chooseNow={invalid ? undefined : chosen}
              isSeckill={this.isSeckill}
              isNearest={isFirst && address.id === this.nearestAddressId}
              onSelectAction={this.pick.itemSelectAction}
              onDeleteAction={this.itemDeleteAction}
            />
          ))}
        </View>
      </View>
    );
  }
}

const styles = createStyles({
  body: { flex: 1, backgroundColor: colors.ground },
  list: { flex: 1 },
  content: { padding: 12, gap: 12 },
  label: { ...type.note, marginLeft: 4, marginBottom: 8 },
  section: { borderRadius: 10, overflow: 'hidden', backgroundColor: '#fff' },
  waiting: { paddingTop: 120, alignItems: 'center', gap: 12 },
  failed: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    bottom: 0,
    backgroundColor: colors.ground,
  },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingBottom: 40 },
  picture: { width: 180, height: 150 },
  emptyTitle: { ...type.item, marginTop: 16 },
  emptyText: { ...type.text, marginTop: 6, paddingHorizontal: 32, textAlign: 'center' },
});
