import { action, computed, observable, observableRef, reaction, runInAction } from 'mobx';
import { PushService } from '#/adapter/pushService';
import { storedToken, type TokenRecord } from '#/adapter/session';
import { UiFeedback } from '#/adapter/uiFeedback';
import { asksForLogin } from '#/api/client';
import type { Agreement } from '#/api/records/agreement';
import type { LoginResult } from '#/api/records/login';
import {
  type AbSwitch,
  DefaultClubInfo,
  dfUser,
  storedUser,
  type UserInfo,
} from '#/api/records/member';
import type { PartyOrder } from '#/api/records/party';
import { shortPatience } from '#/api/transport';
import {
  decryptUserInfoJava,
  fetchUserInfo,
  getABTestCode,
  getMemeberClubInfo,
  judgeGuest,
} from '#/api/user';
import { localStorageKeys as keys } from '#/config/names';
import { pathInView } from '#/framework/frame';
import { onStoredElsewhere } from '#/platform/otherWindows';
import { phone } from '#/platform/phone';
import { getStorage, removeStorage, setStorage } from '#/platform/storageUtil';
import { tabMemory } from '#/platform/tabMemory';
import { soon } from '#/utils/asyncUtil';
import { like } from '#/utils/shape';

/** Keeps the position over a reload, so that the customer isn't asked for permission again. */
const positionMemory = 'position';
const nowhere = { longitude: 0, latitude: 0 };
const soundPosition = like<typeof nowhere>(nowhere);

const abCodes = { search: '1001', invoice: '1002', giftCard: '1003' };
const has = (list: AbSwitch[] | undefined, code: string) =>
  !!list?.some((item) => item.code === code);

const nothing = () => {};

/** Placeholder until somebody logs in or is found in the storage. */
const nobody: UserInfo = { ...dfUser };

export interface LoginRequest {
  /** Path of the page that shows the login gate; by default the page in view. */
  triggerPath?: string;
  /** Runs immediately for a member, otherwise after the login. */
  loginCallBack?: () => void;
  /** Whether the login gate can't be closed. */
  isForce?: boolean;
  isCheckApi?: boolean;
}

/** The customer, their session, and the login gate with the action that waits for it. */
export class User {
  readonly dfUser = dfUser;

  @observableRef accessor userInfo = nobody;
  @observableRef accessor tokenObj: TokenRecord = { token: '', expired_at: '' };
  /** Id of the last known customer or guest, kept after their session has expired; 0 if unknown. */
  @observable private accessor knownId = 0;
  private isSamePerson = false;
  @observable accessor isGuest: boolean | undefined = true;
  @observable accessor lang = '';
  @observableRef accessor memberClub = DefaultClubInfo;
  @observableRef accessor userLocation = tabMemory.read(positionMemory, soundPosition) ?? nowhere;
  @observable accessor isBindPhone = true;
  @observable accessor isShowSearch = false;
  @observable accessor isShowOpenInvoice = false;
  /** Null until the server has been asked. */
  @observable accessor isShowGiftCardPurchase: boolean | null = null;
  /** Agreements to be signed with the next login. */
  @observableRef accessor agreements: Agreement[] = [];
  @observableRef accessor partyOrder: Partial<PartyOrder> | null = null;
  /** How often the hint about a group order in another city was shown, by its key. */
  @observableRef accessor partyShopCityTips: Record<string, number> = {};
  @observable accessor autoPartyOrder = false;
  @observable accessor referrer = '';
  @observableRef accessor selectArea: unknown;

  @observable accessor _showLogin = false;
  @observable accessor _currentIdentityPath = '';
  @observableRef accessor _loginCallBack: () => void = nothing;
  @observable accessor _isForceLogin = false;

  userIsShowSearch = false;
  /** -1 until the feature switches have been loaded. */
  getUserPermission = -1;
  getUserInvoiceP = false;
  private loginRequests = 0;

  /** Resolves once the last session is known. */
  readonly restored: Promise<void>;

  constructor() {
    this.restored = this.restore();
    const follow = () => void this.followOtherWindow();
    onStoredElsewhere(keys.token, storedToken, follow);
    // A login stores the token first, and the user record once the server has sent it.
    onStoredElsewhere(keys.user, storedUser, follow);
    this.onCustomerChange(() => {
      this.memberClub = DefaultClubInfo;
      this.partyOrder = null;
      this.isShowGiftCardPurchase = null;
      this.getUserPermission = -1;
      void removeStorage(keys.userInputPhone);
      void removeStorage(keys.settPhone);
      void removeStorage(keys.cupSticker);
      void removeStorage(keys.returnShipments);
      void removeStorage(keys.giftLetters);
      void removeStorage(keys.themeConfig);
      void removeStorage(keys.exchangeResult);
      void removeStorage(keys.points);
    });
  }

  /** Adopts a login or logout in another window. After a login, the page in view is refreshed. */
  async followOtherWindow() {
    const token = await getStorage(keys.token, storedToken);
    if (!token) return;
    const stored = await getStorage(keys.user, storedUser);
    const wasMember = this.isMember;
    runInAction(() => {
      this.setToken(token, false);
      this.knownId = 0;
      this.setUser(stored ?? { is_guest: true }, false);
    });
    if (wasMember || !this.isMember) return;
    this.loginCloseAction();
    phone.emit('return', undefined);
  }

  /** Calls `forget` when the customer logs out or changes. Returns a function that ends this. */
  onCustomerChange(forget: () => void): () => void {
    return reaction(
      // True stands for a customer whose id the server hasn't told yet.
      () => this.knownId || this.loginStatus,
      (current, previous) => {
        const isOnlyIdentified = previous === true && current;
        if (previous && !isOnlyIdentified && !this.isSamePerson) forget();
      },
    );
  }

  /** A guest has given a phone number. Their id may now change, but this is no other customer. */
  private becomeMember() {
    this.isSamePerson = this.userInfo.id === this.knownId;
    runInAction(() => {
      this.knownId = 0;
    });
    this.isSamePerson = false;
  }

  /** Restores the last session, unless the customer logs in or out while it is being read. */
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
    // The stored record can't be used.
    if (user === undefined && this.loginStatus) await this.refreshUser();
  }

  /** Whether somebody has logged in by the messenger and hasn't given a phone number yet. */
  private get isHalfway() {
    return this.loginStatus && this.userInfo.is_guest;
  }

  /**
   * Id of the last known customer, kept after their session has expired; 0 if there is none. Guests
   * have none yet: with their phone number, the server may know them by another id.
   */
  @computed get customerId() {
    return this.isHalfway ? 0 : this.knownId;
  }

  /** URL of the customer's picture; empty if they have none. */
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

  /** Without a token, a member's session has expired. */
  @computed get isMember() {
    return !this.isGuest && this.loginStatus;
  }

  /** A record without `is_guest` counts as a member's. */
  @action setUser({ is_guest = false, ...record }: Partial<UserInfo>, persist = true) {
    this.userInfo = { ...dfUser, ...record, is_guest };
    this.knownId = this.userInfo.id || this.knownId;
    this.setJpushAlias(this.userInfo.id);
    if (persist) void setStorage(keys.user, this.userInfo);
    void this.updateGuest(is_guest);
  }

  /** Changes only the given fields. */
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

  /**
   * Completes the login of a guest with the contact that they have given. Everything of theirs stays,
   * also if it is the contact of a member.
   */
  completeLogin(result: LoginResult, contact: { phone: string } | { email: string }) {
    if (this.isHalfway) this.becomeMember();
    this.logIn(result, contact);
  }

  /**
   * `contact` is the one that the customer has logged in with, if any. The rest of their record
   * follows in the background; whatever needs their id waits for `identify`.
   */
  @action logIn(result: LoginResult, contact?: { phone: string } | { email: string }) {
    const { token, expired_at, guest, nickName, avatarUrl, bindEmail, bindPhone } = result;
    // The previous customer's data must be gone before anything continues.
    if (this.isOfAnother(result, contact)) this.knownId = 0;
    this.setToken({ token, expired_at });
    // Doesn't keep any fields of the previous customer.
    this.setUser({
      is_guest: guest,
      name: nickName,
      avatar_url: avatarUrl,
      bindEmail,
      bindPhone,
      ...contact,
    });
    void this.refreshUser();
  }

  /** Whether the login is by somebody else than the last customer, whose session may have expired. */
  private isOfAnother(
    { guest, nickName }: LoginResult,
    contact?: { phone?: string; email?: string },
  ) {
    const { name, phone, email } = this.userInfo;
    if (guest !== this.isHalfway && (guest || contact)) return true;
    // A login by the messenger tells no contact.
    if (!contact) return !!nickName && nickName !== name;
    return !!(phone || email) && phone !== contact.phone && email !== contact.email;
  }

  /** Whether somebody has logged in since the session had this token, here or in another window. */
  hasLoggedInSince(token: string) {
    return this.isMember && this.tokenObj.token !== token;
  }

  async refreshUser() {
    const answer = await fetchUserInfo();
    if (answer.code !== 0) return answer;
    // The response to a guest's phone number may have been lost.
    if (this.isHalfway && answer.data?.is_guest === false) this.becomeMember();
    this.updateUser(answer.data);
    return answer;
  }

  /** Returns the customer's record, with their id unless the server doesn't answer. */
  async identify() {
    if (!this.userInfo.id) await soon<unknown>(this.refreshUser(), undefined, shortPatience);
    return this.userInfo;
  }

  /** Also removes the customer's data from the phone. */
  @action logOut() {
    this.loginCloseAction();
    void removeStorage(keys.guest);
    void removeStorage(keys.makeOrderInfo);
    this.setUser({ is_guest: true });
    this.knownId = 0;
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

  /** Shows the login gate to a guest; for a member, the waiting action runs. */
  @action upLogin(isGuest: boolean) {
    if (!isGuest) this.runLoginCallBack();
    this._showLogin = isGuest;
  }

  /** Closes the login gate, and drops the action that waits for it. */
  @action loginCloseAction() {
    this.loginCloseModal();
    this._loginCallBack = nothing;
  }

  /** Closes the login gate after a login, and runs the action that waits for it. */
  @action loginHandleCallBack() {
    this.loginCloseModal();
    this.runLoginCallBack();
  }

  /** Runs the waiting action only once, so that a later login doesn't repeat a purchase. */
  private runLoginCallBack() {
    const callBack = this._loginCallBack;
    this._loginCallBack = nothing;
    callBack();
  }

  @action loginCloseModal() {
    this._showLogin = false;
    this._currentIdentityPath = '';
  }

  /** Runs an action that needs a member, after a login if necessary. */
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
    // For anybody else, the server decides whether they must log in.
    if (this.isMember) return this.runLoginCallBack();
    if (!isCheckApi) return this.upLogin(true);

    const { code, msg } = await judgeGuest();
    // Another page has asked in the meantime, and the gate now belongs to it.
    if (this.loginRequests !== request) return;
    if (code === 0) return this.upLogin(false);
    if (asksForLogin(code)) return this.upLogin(true);
    if (msg) void UiFeedback.showToast({ title: msg });
    runInAction(() => {
      this._isForceLogin = false;
      this.loginCloseAction();
    });
  }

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

  /** Returns the last known levels if the request fails. */
  async getMemberClubInfo() {
    await this.refreshMemberClub();
    return this.memberClub;
  }

  /** The menu's search is only shown if both the page and the server allow it. */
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

  /** Once on, the switch stays on until the app restarts. */
  @action private showInvoiceWhen(seen: boolean) {
    this.isShowOpenInvoice ||= seen;
  }

  /** Asks the server whether the customer can buy gift cards, unless that is known. */
  async checkGiftCardAB() {
    if (this.isShowGiftCardPurchase === null) await this.getGiftCardABTest();
  }

  async getGiftCardABTest() {
    const { code, data } = await getABTestCode();
    if (code === 0) this.setIsShowGiftCardPurchase(has(data, abCodes.giftCard));
  }

  /** Adds the customer's messenger profile; fields that are already known stay. */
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
