import { action, computed, observable, observableRef, reaction, runInAction } from 'mobx';
import { PushService } from '#/adapter/pushService';
import { storedToken, type TokenRecord } from '#/adapter/session';
import { UiFeedback } from '#/adapter/uiFeedback';
import { asksForLogin } from '#/api/client';
import { DefaultClubInfo, dfUser } from '#/api/defaults';
import type { Agreement } from '#/api/records/agreement';
import type { LoginResult } from '#/api/records/login';
import type { AbSwitch, UserInfo } from '#/api/records/member';
import type { PartyOrder } from '#/api/records/party';
import {
  decryptUserInfoJava,
  fetchUserInfo,
  getABTestCode,
  getMemeberClubInfo,
  judgeGuest,
} from '#/api/user';
import { AppConfig } from '#/config/appConfig';
import { pathInView } from '#/framework/frame';
import { onStoredElsewhere } from '#/platform/otherWindows';
import { phone } from '#/platform/phone';
import { getStorage, removeStorage, setStorage } from '#/platform/storageUtil';
import { tabMemory } from '#/platform/tabMemory';
import { like } from '#/utils/shape';

const keys = AppConfig.localStorageKeys;

const storedUser = like<UserInfo>({ id: 0 });

/** A reload asks nobody anew where they are. */
const positionMemory = 'position';
const nowhere = { longitude: 0, latitude: 0 };
const soundPosition = like<typeof nowhere>(nowhere);

const abCodes = { search: '1001', invoice: '1002', giftCard: '1003' };
const has = (list: AbSwitch[] | undefined, code: string) =>
  !!list?.some((item) => item.code === code);

const nothing = () => {};

/** Until somebody has logged in, or was found in the storage. */
const nobody: UserInfo = { ...dfUser };

export interface LoginRequest {
  /** Route path of the page that shows the login gate; the page in view where none is named. */
  triggerPath?: string;
  /** Runs at once for a member, else after the login. */
  loginCallBack?: () => void;
  /** The gate can't be closed. */
  isForce?: boolean;
  isCheckApi?: boolean;
}

/** Who the customer is, and the login that a page waits for. */
export class User {
  readonly dfUser = dfUser;

  @observableRef accessor userInfo = nobody;
  @observableRef accessor tokenObj: TokenRecord = { token: '', expired_at: '' };
  /** Whose phone this is, also while their session is over. 0: nobody's yet. */
  @observable accessor customerId = 0;
  @observable accessor isGuest: boolean | undefined = true;
  @observable accessor lang = '';
  @observableRef accessor memberClub = DefaultClubInfo;
  @observableRef accessor userLocation = tabMemory.read(positionMemory, soundPosition) ?? nowhere;
  @observable accessor isBindPhone = true;
  @observable accessor isShowSearch = false;
  @observable accessor isShowOpenInvoice = false;
  /** Null until the server was asked. */
  @observable accessor isShowGiftCardPurchase: boolean | null = null;
  /** To be signed with the next login. */
  @observableRef accessor agreements: Agreement[] = [];
  @observableRef accessor partyOrder: Partial<PartyOrder> | null = null;
  /** How often the tip of a group order in another city was shown. */
  @observableRef accessor partyShopCityTips: Record<string, number> = {};
  @observable accessor autoPartyOrder = false;
  @observable accessor referrer = '';
  @observableRef accessor selectArea: unknown;

  @observable accessor _showLogin = false;
  @observable accessor _currentIdentityPath = '';
  @observableRef accessor _loginCallBack: () => void = nothing;
  @observable accessor _isForceLogin = false;

  userIsShowSearch = false;
  /** -1 until the list of switches was fetched once. */
  getUserPermission = -1;
  getUserInvoiceP = false;
  private loginRequests = 0;

  constructor() {
    void this.restore();
    const follow = () => void this.followOtherWindow();
    onStoredElsewhere(keys.token, storedToken, follow);
    // A login stores its token first, and who it belongs to when the server has said so.
    onStoredElsewhere(keys.user, storedUser, follow);
    this.onCustomerChange(() => {
      this.memberClub = DefaultClubInfo;
      this.partyOrder = null;
      this.isShowGiftCardPurchase = null;
      this.getUserPermission = -1;
      void removeStorage(keys.userInputPhone);
      void removeStorage(keys.settPhone);
      void removeStorage(keys.cupSticker);
      void removeStorage(keys.themeConfig);
      void removeStorage(keys.exchangeResult);
    });
  }

  /**
   * Somebody has logged in or out in another window of the app. After a login nobody is asked for one here any more,
   * and the page in view looks again.
   */
  async followOtherWindow() {
    const token = await getStorage(keys.token, storedToken);
    if (!token) return;
    const stored = await getStorage(keys.user, storedUser);
    const wasMember = this.isMember;
    runInAction(() => {
      this.setToken(token, false);
      this.setUser(stored ?? { is_guest: true }, false);
      this.customerId = this.userInfo.id;
    });
    if (wasMember || !this.isMember) return;
    this.loginCloseAction();
    phone.emit('return', undefined);
  }

  /** Runs when a customer leaves, or another one takes their place: what was kept of them goes. Answers how to end it. */
  onCustomerChange(forget: () => void): () => void {
    return reaction(
      () => this.customerId,
      (_, previous) => {
        if (previous) forget();
      },
    );
  }

  /** Whoever was logged in last time still is, unless somebody has logged in or out while that was read. */
  private async restore() {
    const { userInfo, tokenObj } = this;
    const [user, token] = await Promise.all([
      getStorage(keys.user, storedUser),
      getStorage(keys.token, storedToken),
    ]);
    runInAction(() => {
      if (token && this.tokenObj === tokenObj) this.setToken(token, false);
      if (user && this.userInfo === userInfo) this.setUser(user);
    });
  }

  /** Address of the customer's picture; empty when they have none. */
  @computed get avatar() {
    const { avatar_url, QINIU_URL } = this.userInfo;
    return !avatar_url || avatar_url.startsWith('http') ? avatar_url : `${QINIU_URL}/${avatar_url}`;
  }

  @computed get hasBoundPhone() {
    return typeof this.userInfo.phone === 'string' && this.userInfo.phone !== '';
  }

  get showLogin() {
    return this._showLogin;
  }

  get currentIdentityPath() {
    return this._currentIdentityPath;
  }

  get isForceLogin() {
    return this._isForceLogin;
  }

  get loginStatus() {
    return !!this.tokenObj.token;
  }

  /** Without a token a member's session is over. */
  @computed get isMember() {
    return !this.isGuest && this.loginStatus;
  }

  /** A record without `is_guest` counts as a member's. */
  @action setUser({ is_guest = false, ...record }: Partial<UserInfo>, persist = true) {
    this.userInfo = { ...dfUser, ...record, is_guest };
    this.customerId = this.userInfo.id || this.customerId;
    this.setJpushAlias(this.userInfo.id);
    if (persist) void setStorage(keys.user, this.userInfo);
    void this.updateGuest(is_guest);
  }

  /** What nothing is said of stays as it was. */
  @action updateUser(change: Partial<UserInfo> = {}) {
    const known = this.userInfo === nobody ? {} : this.userInfo;
    this.setUser({ ...known, ...change });
  }

  setJpushAlias(id: number) {
    PushService.setAlias({ alias: String(id), sequence: id });
  }

  @action async updateGuest(isGuest: boolean | undefined) {
    this.isGuest = isGuest;
    await setStorage(keys.guestState, isGuest);
  }

  @action updateBirthday(birthday: string) {
    this.updateUser({ birthday });
  }

  async updatePhone(phone: string, isBind = false) {
    const stored = await getStorage(keys.user, storedUser);
    runInAction(() => {
      this.isBindPhone = isBind;
      if (stored) this.userInfo = { ...stored, phone };
    });
    if (stored) await setStorage(keys.user, this.userInfo);
  }

  @action setToken(record: TokenRecord, persist = true) {
    this.tokenObj = record;
    if (persist) void setStorage(keys.token, record);
  }

  getToken() {
    return this.tokenObj;
  }

  /** The customer has logged in; `known` is what the login page knows of them besides. */
  @action logIn(result: LoginResult, known: Partial<UserInfo> = {}) {
    const { token, expired_at, guest, nickName, avatarUrl, bindEmail, bindPhone } = result;
    this.setToken({ token, expired_at });
    // Nothing of whoever was logged in before.
    this.setUser({
      is_guest: guest,
      name: nickName,
      avatar_url: avatarUrl,
      bindEmail,
      bindPhone,
      ...known,
    });
  }

  /** Asks the server who the customer is. */
  async refreshUser() {
    const answer = await fetchUserInfo();
    if (answer.code === 0) this.updateUser(answer.data);
    return answer;
  }

  /** Nothing of the customer stays on the phone. */
  @action logOut() {
    this.loginCloseAction();
    void removeStorage(keys.guest);
    void removeStorage(keys.makeOrderInfo);
    this.setUser({ is_guest: true });
    this.customerId = 0;
    this.setToken({ token: '', expired_at: '' });
  }

  @action setLang(lang: string) {
    this.lang = lang || 'zh-CN';
  }

  @action setIsShowGiftCardPurchase(value: boolean | null) {
    this.isShowGiftCardPurchase = value;
  }

  @action setPartyOrder(record: Partial<PartyOrder> | null) {
    this.partyOrder = record;
  }

  @action setPartyShopCityTips(key: string) {
    const count = this.partyShopCityTips[key] ?? 0;
    this.partyShopCityTips = { ...this.partyShopCityTips, [key]: count + 1 };
  }

  @action clearPartyShopCityTips() {
    this.partyShopCityTips = {};
  }

  @action setAutoPartyOrder(value: boolean) {
    this.autoPartyOrder = value;
  }

  @action setUserLocation(location: { longitude: number; latitude: number }) {
    this.userLocation = location;
    tabMemory.write(positionMemory, location);
  }

  @action setAgreements(agreements: Agreement[]) {
    this.agreements = agreements;
  }

  @action setSelectArea(area: unknown) {
    this.selectArea = area;
  }

  @action serReferrer(referrer: string) {
    this.referrer = referrer;
  }

  /** A guest sees the login gate; for a member what waited for the login goes on. */
  @action upLogin(isGuest: boolean) {
    if (!isGuest) this.goOn();
    this._showLogin = isGuest;
  }

  /** The customer closed the gate: nothing waits any more. */
  @action loginCloseAction() {
    this.loginCloseModal();
    this._loginCallBack = nothing;
  }

  /** The customer logged in. */
  @action loginHandleCallBack() {
    this.loginCloseModal();
    this.goOn();
  }

  /** Once: a later login has nothing bought again. */
  private goOn() {
    const goOn = this._loginCallBack;
    this._loginCallBack = nothing;
    goOn();
  }

  @action loginCloseModal() {
    this._showLogin = false;
    this._currentIdentityPath = '';
  }

  /** The one way for a page to ask for a member before it does something. */
  @action async checkLoginPipeline({
    triggerPath = pathInView(),
    loginCallBack = nothing,
    isForce = false,
    isCheckApi = true,
  }: LoginRequest = {}) {
    this._isForceLogin = isForce;
    this._showLogin = false;
    this._currentIdentityPath = triggerPath;
    this._loginCallBack = loginCallBack;
    this.loginRequests += 1;
    const request = this.loginRequests;
    // Of anybody else the server says whether they must log in, or again.
    if (this.isMember) return this.goOn();
    if (!isCheckApi) return this.upLogin(true);

    const { code, data, msg } = await judgeGuest();
    // Another page asked in the meantime: the gate and what waits for it are theirs now.
    if (this.loginRequests !== request) return;
    if (code === 0 && data?.id) return this.upLogin(false);
    if (asksForLogin(code)) return this.upLogin(true);
    if (msg) void UiFeedback.showToast({ title: msg });
    runInAction(() => {
      this._isForceLogin = false;
      this.loginCloseAction();
    });
  }

  /** Asks the server for the member's levels. */
  async refreshMemberClub() {
    const answer = await getMemeberClubInfo();
    const { code, status, data } = answer;
    if (code === 0 && status === 200 && data) {
      runInAction(() => {
        this.memberClub = data;
      });
    }
    return answer;
  }

  /** Where the server refuses, the latest ones. */
  async getMemberClubInfo() {
    await this.refreshMemberClub();
    return this.memberClub;
  }

  /** The menu's search shows when the page wishes it and the server allows it. */
  async setIsShowSearch(wish = false): Promise<void> {
    if (this.getUserPermission === -1) return this.getUserPermissionFun(wish);
    runInAction(() => {
      this.isShowSearch = wish && this.userIsShowSearch;
    });
  }

  async getUserPermissionFun(wish = false): Promise<void> {
    const { code, data } = await getABTestCode();
    if (code !== 0) return;
    this.getUserPermission = 0;
    this.getUserInvoiceP = true;
    this.userIsShowSearch = has(data, abCodes.search);
    this.showInvoiceWhen(has(data, abCodes.invoice));
    return this.setIsShowSearch(wish);
  }

  async getUserPermissionInvoice() {
    const { code, data } = await getABTestCode();
    if (code !== 0) return;
    this.getUserInvoiceP = true;
    this.showInvoiceWhen(has(data, abCodes.invoice));
  }

  async checkInvoiceAB() {
    if (!this.getUserInvoiceP) await this.getUserPermissionInvoice();
  }

  /** Once seen, the switch stays on for the run. */
  @action private showInvoiceWhen(seen: boolean) {
    this.isShowOpenInvoice ||= seen;
  }

  /** Has the server say whether the customer can buy gift cards, unless it has said so before. */
  async checkGiftCardAB() {
    if (this.isShowGiftCardPurchase === null) await this.getGiftCardABTest();
  }

  async getGiftCardABTest() {
    const { code, data } = await getABTestCode();
    if (code === 0) this.setIsShowGiftCardPurchase(has(data, abCodes.giftCard));
  }

  /** Adds what the messenger knows of the customer; what is already held wins. */
  async decryptUserInfo(profile: object) {
    void UiFeedback.showLoading({ title: '更新中……', mask: true });
    const { code, data } = await decryptUserInfoJava(profile);
    UiFeedback.hideLoading();
    if (code !== 0) return;
    runInAction(() => {
      this.userInfo = { ...data, ...this.userInfo };
    });
    await setStorage(keys.user, this.userInfo);
    void UiFeedback.showToast({ title: '更新成功', icon: 'success' });
  }
}
