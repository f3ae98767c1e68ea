import { action, observable, observableRef, runInAction } from 'mobx';
import { View } from 'react-native';
import { type AppEventPayloads, AppEvents } from '#/adapter/appEvents';
import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { handed, RoutePassParams } from '#/adapter/routePassParams';
import { UiFeedback } from '#/adapter/uiFeedback';
import { createAddress, redoGetAddressList, updateAddress } from '#/api/address';
import { track } from '#/api/analytics';
import { type ApiResponse, asksForLogin, isLost } from '#/api/client';
import { type AddressForm, addressIn, type DeliveryAddress } from '#/api/records/address';
import { createSeckillAddress, getSeckillAddressList, updateSeckillAddress } from '#/api/seckill';
import { askLogin } from '#/components/login/askLogin';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { reasonOf } from '#/kit/reason';
import { Page } from '#/pages/Page';
import { calledNumber, isPhoneNumber } from '#/rules/shop/phoneNumbers';
import { isInMainland } from '#/utils/mapPosition';
import { textWidth } from '#/utils/textWidth';
import { askToComplete, incomplete, newAddress } from '../_address/editor';
import { historyPhones, rememberPhones } from '../_address/historyPhones';
import { AddressInputItem } from './_index/AddressInputItem';
import { HistoryPhoneList } from './_index/HistoryPhoneList';
import { PlaceRow } from './_index/PlaceRow';
import { SexRow, Tick } from './_index/SexRow';

type Params = RouteParams['/pages/index/settlement/insert_address/index'];
type Place = AppEventPayloads['rnSelectAddress'][0];

const noPlace: Place = { name: '', address: '', latitude: 0, longitude: 0 };
/** Response code: the house number doesn't fit the place. */
const otherDoor = 510999;
/** Latin letters, or half as many Chinese characters. */
const longestDoor = 30;

/** Edits the address that the previous page has passed, or creates a new one. */
export default class InsertAddressPage extends Page<Params> {
  static override settings = { backgroundColor: colors.ground, disableScroll: true };

  @observable accessor linkman = '';
  @observable accessor sex: AddressForm['sex'] = 'male';
  /** The phone number as typed, with any spaces and dashes. */
  @observable accessor phone = '';
  @observable accessor isDfAddress: 0 | 1 = 0;
  @observableRef accessor address = noPlace;
  @observable accessor description = '';
  @observable accessor showHistoryPhoneList = false;
  @observableRef accessor phoneList: readonly string[] = [];
  /** 2 if the position doesn't fit the address. `maintained` means that this has been corrected. */
  @observable accessor deviateStatus = 1;
  @observable accessor maintained = true;
  @observable accessor shippingTip = '';

  private addressId = newAddress;
  private addrNo = '';
  private channelFrom = Number(this.params.channelFrom) || 1;
  private saveLock = false;

  constructor(...args: ConstructorParameters<typeof Page<Params>>) {
    super(...args);
    const passed = handed('insertAddress', addressIn);
    if (passed) this.edit(passed);
  }

  @action private edit(address: DeliveryAddress) {
    this.addressId = address.id;
    this.addrNo = address.addr_no ?? '';
    this.channelFrom = address.address_channel || 1;
    this.linkman = address.name;
    this.sex = address.sex;
    this.phone = address.phone;
    this.isDfAddress = address.is_default;
    this.description = address.description;
    this.address = {
      name: address.address,
      address: address.complete_address,
      latitude: Number(address.latitude),
      longitude: Number(address.longitude),
      citycode: address.citycode,
      country: address.country,
      province: address.province ?? '',
      city: address.city ?? '',
      adcode: address.ad_code ?? '',
    };
    this.deviateStatus = address.deviate_status ?? 1;
    this.maintained = address.maintained === true;
  }

  override componentDidMount() {
    this.setTitle(() => this.texts('address').shopping_address_insert);
    const { events } = AppEvents.getInstance();
    this.listen(events.on(eventNames.mapSelectAddress, this.showPlace));
    // Another customer must not see or change this address.
    this.closeForNextCustomer();
    void this.loadPhones();
  }

  override componentWillUnmount() {
    RoutePassParams.getInstance().insertAddress = null;
  }

  private async loadPhones() {
    const phones = await historyPhones();
    runInAction(() => {
      this.phoneList = phones;
    });
  }

  // The form

  @action private showPlace = (place: Place) => {
    this.address = place;
    this.deviateStatus = 1;
    this.shippingTip = '';
  };

  private goMapSearch = () => {
    track(IEventName.CHANGE_ADDRESS_BUTTON, '选择地图地址');
    Navigator.to(url(routes.selectAddress, { isSeckill: this.params.isSeckill }));
  };

  /** Waits a moment before closing the list, so that the row can show the tap. */
  private selectHistoryPhone = (phone: string) => {
    this.after(100, () =>
      runInAction(() => {
        this.phone = phone;
        this.showHistoryPhoneList = false;
      }),
    );
  };

  @action private clearPhoneInput = () => {
    this.phone = '';
  };

  /**
   * The place of the address decides, because the current shop may be in another country. Until there is a
   * place, the address may be abroad.
   */
  private get isAbroad() {
    return !isInMainland(this.address);
  }

  private get number() {
    return calledNumber(this.phone, this.isAbroad);
  }

  private get offeredPhones() {
    if (!this.showHistoryPhoneList) return [];
    // Numbers of mainland China are saved with or without their calling code, so it isn't compared.
    const typed = calledNumber(this.phone, false);
    return this.phoneList.filter((phone) => phone.includes(typed));
  }

  private get hasDeviation() {
    return this.deviateStatus === 2 && !this.maintained;
  }

  // Saving

  /** The toast for the first field that is missing or wrong. */
  private get problem() {
    const texts = this.texts('address');
    if (this.hasDeviation) return { title: texts.address_exp_tip2 };
    if (!this.linkman.trim()) return { title: texts.insert_address_fill_name_warning };
    if (!isPhoneNumber(this.number, this.isAbroad)) {
      return { title: texts.insert_address_fill_phone_warning };
    }
    if (!this.address.name) {
      return { title: texts.insert_address_fill_address_warning, icon: 'error' as const };
    }
    if (!this.description.trim()) return { title: texts.insert_address_fill_door_no };
    return undefined;
  }

  private get form(): AddressForm {
    const { address: place } = this;
    return {
      addressChannel: this.channelFrom,
      name: this.linkman,
      phone: this.number,
      sex: this.sex,
      is_default: this.isDfAddress,
      address: place.name,
      complete_address: place.address,
      description: this.description,
      latitude: String(place.latitude),
      longitude: String(place.longitude),
      citycode: place.citycode ?? '',
      country: place.country ?? '',
      province: place.province ?? '',
      city: place.city ?? '',
      ad_code: place.adcode ?? '',
    };
  }

  private get isSeckill() {
    return this.params.isSeckill === 'true';
  }

  saveAction = async () => {
    if (this.saveLock) return;
    const { problem } = this;
    if (problem) return void UiFeedback.showToast({ ...problem, title: problem.title ?? '' });
    this.saveLock = true;
    void rememberPhones([this.number]);
    const isNew = this.addressId === newAddress;
    const answer = await waiting(
      this.texts('address').common_saving,
      isNew ? this.createUserAddress(this.form) : this.updateUserAddress(this.form),
    );
    this.saveLock = false;
    if (this.isInView) this.showResult(answer);
  };

  /** Looks for the address in the address book if the response is lost, to avoid duplicates. */
  private async createUserAddress(form: AddressForm) {
    const answer = await (this.isSeckill ? createSeckillAddress(form) : createAddress(form));
    if (!isLost(answer.code)) return answer;
    const { data } = await (this.isSeckill ? getSeckillAddressList() : redoGetAddressList({}));
    const parts = ['name', 'phone', 'address', 'description'] as const;
    const isSaved = data?.some((saved) => parts.every((part) => saved[part] === form[part]));
    return isSaved ? { ...answer, code: 0 } : answer;
  }

  private updateUserAddress(form: AddressForm) {
    const update = { ...form, id: this.addressId, addr_no: this.addrNo };
    return this.isSeckill ? updateSeckillAddress(update) : updateAddress(update);
  }

  private showResult(answer: ApiResponse) {
    const { code } = answer;
    const texts = this.texts('address');
    if (asksForLogin(code)) return askLogin(this.user, code);
    if (code === incomplete) return askToComplete({ onCancelPress: this.goBack });
    if (code === otherDoor) return this.tellOtherDoor();
    const isSaved = code === 0;
    tell(isSaved ? texts.common_save_succeed : (reasonOf(answer) ?? texts.common_save_failed));
    if (!isSaved) return;
    track(IEventName.SAVE_ADDRESS_SUCCESS, '保存收货地址成功');
    if (this.params.isParty === '1')
      Navigator.redirect(url(routes.shoppingAddress, { isParty: 1 }));
    else Navigator.back();
  }

  private tellOtherDoor() {
    const texts = this.texts('address');
    const data = { address: this.address.address };
    track(IEventName.VIEW_DOOR_NO_WARN_ALERT, '门牌号变更弹窗', data);
    void UiFeedback.showModal({
      title: texts.address_exp_title,
      content: texts.address_exp_content2,
      showCancel: false,
      confirmText: texts.common_know,
      onConfirmPress: action(() => {
        this.shippingTip = texts.address_exp_tip3 ?? '';
      }),
    });
  }

  private write = (change: Partial<Pick<this, 'linkman' | 'sex' | 'phone' | 'description'>>) =>
    runInAction(() => void Object.assign(this, change));

  render() {
    const texts = this.texts('address');
    const { offeredPhones, hasDeviation, shippingTip } = this;
    const deviation = (hasDeviation && texts.address_exp_tip1) || '';
    const warnings = [deviation, shippingTip].filter(Boolean);
    return (
      <LoginWrapper>
        <PageScroll keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
          <View style={styles.form}>
            <AddressInputItem
              title={texts.insert_address_linkman}
              inputPlaceholder={texts.insert_address_fill_address_name}
              defaultValue={this.linkman}
              onInput={(linkman) => this.write({ linkman })}
            />
            <SexRow value={this.sex} onChange={(sex) => this.write({ sex })} />
            <AddressInputItem
              title={texts.insert_address_phone}
              inputPlaceholder={texts.insert_address_fill_address_phone}
              inputType="phone"
              defaultValue={this.phone}
              showClearBtn={!!this.phone}
              onClearContent={this.clearPhoneInput}
              onInput={(phone) => this.write({ phone })}
              onFocus={action(() => {
                this.showHistoryPhoneList = true;
              })}
            />
            <PlaceRow name={this.address.name} warnings={warnings} onPress={this.goMapSearch} />
            <AddressInputItem
              title={texts.insert_address_door_no}
              inputPlaceholder={texts.insert_address_door_no_example}
              defaultValue={this.description}
              maxLength={longestDoor}
              measure={textWidth}
              showBottomBorder={false}
              onInput={(description) => this.write({ description })}
            />
            {offeredPhones.length ? (
              <HistoryPhoneList phoneList={offeredPhones} onSelectItem={this.selectHistoryPhone} />
            ) : null}
          </View>
          <View style={styles.default}>
            <Tick
              role="checkbox"
              text={texts.insert_address_tag_default}
              isTicked={this.isDfAddress === 1}
              onPress={action(() => {
                this.isDfAddress = this.isDfAddress ? 0 : 1;
              })}
            />
          </View>
          <Button text={texts.common_save} onPress={() => void this.saveAction()} />
        </PageScroll>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  content: { padding: 12, gap: 12 },
  form: { zIndex: 1, borderRadius: 12, backgroundColor: '#fff' },
  default: { paddingVertical: 2, paddingHorizontal: 16, borderRadius: 12, backgroundColor: '#fff' },
});
