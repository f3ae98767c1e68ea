import { oneceRunFunction } from '#/utils/asyncUtil';
import { flag, listFrom, recordOf, type Shape } from '#/utils/shape';
import { acting, apiPath, httpGet, httpPost, readAs } from './client';
import { DefaultClubInfo, dfUser, nothingGranted } from './defaults';
import { type HomeQuery, homeIn } from './records/home';
import type { AbSwitch, MemberClubInfo, ProfileForm, UserInfo } from './records/member';
import type { SubscribeTemplate } from './records/message';
import { popupsIn } from './records/popup';
import { hotSearchesIn, searchProductsIn } from './records/search';
import { accountsIn } from './records/wallet';

const userFields = recordOf<UserInfo>({ ...dfUser, is_guest: flag });

/**
 * Reads only the fields that the record has, so that all others keep their value. Nulls are read
 * too and reset a field to its default.
 */
const userIn: Shape<Partial<UserInfo>> = (sent) => {
  const isSaid = ([field, value]: [string, unknown]) =>
    value !== undefined && field in (sent as object);
  const user = userFields(sent);
  return user && Object.fromEntries(Object.entries(user).filter(isSaid));
};

/** Reads a complete record. Fields that it lacks get the values of `nothingGranted`. */
const memberIn: Shape<Partial<UserInfo> & Pick<UserInfo, 'id'>> = (sent) => {
  const { id, ...user } = userIn(sent) ?? {};
  return id ? { ...nothingGranted, ...user, id } : undefined;
};
const withNulls = { keepsNulls: true };

const namedUser = recordOf<UserInfo>({ ...dfUser, is_guest: flag }, 'id');
/** A record that the app has stored, with the id 0 until the server has named the customer. */
export const storedUser: Shape<UserInfo> = (stored) => {
  const user = namedUser(stored);
  return user && user.id >= 0 && Number.isInteger(user.id) ? user : undefined;
};

/** Response to a change of the profile; it may be empty. */
export const changesIn: Shape<Partial<UserInfo> | null> = (sent) => (sent ? userIn(sent) : null);

// The member

/** Simultaneous calls share one request. */
export const getUserInfoJava = oneceRunFunction(() =>
  httpGet('/memberApi/service-member/vip/user/wx/info', {}, false, withNulls).then(
    readAs(memberIn),
  ),
);

export const fetchUserInfo = () =>
  httpGet('/api/service-member/vip/user/wx/info', {}, false, withNulls).then(readAs(memberIn));

/** The response has an `id` if the token belongs to a member. */
export const judgeGuest = () => httpGet<{ id?: number }>('/api/service-member/vip/user/type/check');

export const decryptUserInfoJava = (profile: object) =>
  httpPost<Partial<UserInfo>>('/memberApi/service-member/vip/user/wx/decrypt/info', profile);

export const modifyUserInfoJava = (profile: Partial<ProfileForm>) =>
  httpPost('/memberApi/service-member/vip/user/update', profile).then(readAs(changesIn));

export const getMemeberClubInfo = () =>
  httpGet('/memberApi/service-member/vip/member/club').then(
    readAs(recordOf<MemberClubInfo>(DefaultClubInfo)),
  );

export const getABTestCode = () =>
  httpGet('/api/base-gateway-vip/vip/ab-test').then(
    readAs(listFrom(recordOf<AbSwitch>({ code: '' }))),
  );

export const judgeSetBirthdayJava = () =>
  httpGet<{ birthday?: string }>('/memberApi/service-member/vip/user/check/birthday');

export const setBirthdayJava = (birthday: string) =>
  httpPost('/memberApi/service-member/vip/user/update/birthday', { birthday });

// Their phone number

export const getSmsCodeJava = (query: { phone: string; zone: string; phoneHasError: true }) =>
  httpGet('/memberApi/service-member/vip/user/sms', query, false, acting);

export const bindPoneJava = (body: { phone: string; smsCode: string; phoneHasError: false }) =>
  httpPost('/memberApi/service-member/vip/user/phone/bind/sms', body);

export const judgeBindPhone = () => httpGet('/memberApi/service-member/vip/user/phone/check');

// Paying

/** The code that a shop scans, as text and as a picture. */
export const getMemeberQrcode = (query: { type: 'json'; is_pay: 0 | 1 }) =>
  httpGet<{ code: string; img: string }>('/memberApi/service-member/vip/user/card/code', query);

export const getUserGiftCardAndWalletInfo = () =>
  httpGet('/memberApi/service-member/vip/prepaid-card/account').then(readAs(accountsIn));

/** The customer's id in the wallet service. */
export const getOrderUserInfo = () => httpGet<{ id: number }>('/api/service-portal/vip/user/info');

// What the chain shows

export const getHomeConfig = (query: HomeQuery) =>
  httpGet('/api/service-portal/vip/openapi/v2/home', query).then(readAs(homeIn));

export const getMessageBoxInfo = () =>
  httpGet('/api/service-portal/vip/openapi/event/pop-up').then(readAs(popupsIn));

/** Leaves out the department store, which has its own search. */
export const getUserSearch = (query: { shopId: number; key: string }) =>
  httpGet('/api/service-portal/vip/grayapi/searchProduct', { ...query, notContainMall: 1 }).then(
    readAs(searchProductsIn),
  );

export const getHotSearch = (query: { shopId: number }) =>
  httpGet('/api/service-portal/vip/openapi/hotSearch', query).then(readAs(hotSearchesIn));

export const getSubscribeTemplate = () =>
  httpGet('/api/service-portal/vip/openapi/wxTemplate').then(
    readAs(listFrom(recordOf<SubscribeTemplate>({ type: 0, value: [''] }))),
  );

export const collectFormId = (body: { formId: string }) =>
  httpPost('/api/service-order/vip/alipay/formid/save', body);

// Earlier logins and feedback, which no page uses

export const login = (body: object) => httpPost('/memberApi/phone_login', body);

export const phoneLoginOrRegister = (phone: string) =>
  httpGet(
    apiPath('/memberApi/service-member/openapi/vip/user/app/phone/register/:phone', { phone }),
    {},
    false,
    acting,
  );

export const getPhoneVerCode = (query: object) =>
  httpGet('/memberApi/service-member/openapi/vip/user/app/sms', query, false, acting);

export const phoneRegister = (body: object) =>
  httpPost('/memberApi/service-member/openapi/vip/user/app/phone/register', body);

export const phoneLogin = (body: object) =>
  httpPost('/memberApi/service-member/openapi/vip/user/login', body);

export const weChatLogin = (body: object) => httpPost('/memberApi/app_login', body);

export const checkIfBindPhone = (body: { unionid: string }) =>
  httpPost('/memberApi/app_bind', body);

export const resetPwd = (body: object) =>
  httpPost('/memberApi/service-member/vip/user/app/password/reset', body);

export const getDecodePhone = () => httpGet('/memberApi/service-member/vip/user/channel/phone');

export const sendPhoneNumberJava = (body: object) =>
  httpPost('/memberApi/service-member/vip/user/phone/decrypt', body);

export const addFeedback = (body: object) => httpPost('/memberApi/comment', body);
export const getFeedback = () => httpGet('/memberApi/comment');

export const getPickupPage = () => httpGet('/api/pickup/page');
export const getServerTime = () => httpGet('/api/service-portal/vip/systemtime');

export function uploadImg(file: Blob) {
  const form = new FormData();
  form.append('file', file);
  const header = { 'content-type': false };
  return httpPost('/api/service-member/vip/file/images/upload', form, false, { header });
}
