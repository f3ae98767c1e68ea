import { oneceRunFunction } from '#/utils/asyncUtil';
import { acting, apiPath, atTill, httpGet, httpPost, readAs } from './client';
import { type HomeQuery, homeIn } from './records/home';
import {
  abSwitchesIn,
  clubIn,
  identityIn,
  memberCodeIn,
  memberIn,
  type ProfileForm,
  someFieldsIn,
} from './records/member';
import { popupsIn } from './records/popup';
import { hotSearchesIn, searchProductsIn } from './records/search';
import { subscribeTemplatesIn } from './records/subscribeTemplate';
import { accountsIn } from './records/wallet';

const withNulls = { keepsNulls: true };

// The member

/** Simultaneous calls share one request. */
export const getUserInfoJava = oneceRunFunction(() =>
  httpGet('/memberApi/service-member/vip/user/wx/info', {}, false, withNulls).then(
    readAs(memberIn),
  ),
);

export const fetchUserInfo = () =>
  httpGet('/api/service-member/vip/user/wx/info', {}, false, withNulls).then(readAs(memberIn));

/** Succeeds only if the token belongs to a member. */
export async function judgeGuest() {
  const answer = await httpGet('/api/service-member/vip/user/type/check');
  const read = readAs(identityIn)(answer);
  // The server may say why somebody is no member, although the call has worked.
  const isExplained = answer.msg && answer.msg !== 'success';
  return isExplained ? { ...read, msg: answer.msg } : read;
}

export const decryptUserInfoJava = (profile: object) =>
  httpPost('/memberApi/service-member/vip/user/wx/decrypt/info', profile).then(
    readAs(someFieldsIn),
  );

export const modifyUserInfoJava = (profile: Partial<ProfileForm>) =>
  httpPost('/memberApi/service-member/vip/user/update', profile).then(readAs(someFieldsIn));

export const getMemeberClubInfo = () =>
  httpGet('/memberApi/service-member/vip/member/club').then(readAs(clubIn));

export const getABTestCode = () =>
  httpGet('/api/base-gateway-vip/vip/ab-test').then(readAs(abSwitchesIn));

/** The response has a `birthday` if the member has set one. */
export const judgeSetBirthdayJava = () =>
  httpGet('/memberApi/service-member/vip/user/check/birthday').then(readAs(someFieldsIn));

export const setBirthdayJava = (birthday: string) =>
  httpPost('/memberApi/service-member/vip/user/update/birthday', { birthday });

// Their phone number

export const getSmsCodeJava = (query: { phone: string; zone: string; phoneHasError: true }) =>
  httpGet('/memberApi/service-member/vip/user/sms', query, false, acting);

export const bindPoneJava = (body: { phone: string; smsCode: string; phoneHasError: false }) =>
  httpPost('/memberApi/service-member/vip/user/phone/bind/sms', body);

export const judgeBindPhone = () => httpGet('/memberApi/service-member/vip/user/phone/check');

// Paying

export const getMemeberQrcode = (query: { type: 'json'; is_pay: 0 | 1 }) =>
  httpGet('/memberApi/service-member/vip/user/card/code', query, false, atTill).then(
    readAs(memberCodeIn),
  );

export const getUserGiftCardAndWalletInfo = (options?: typeof atTill) =>
  httpGet('/memberApi/service-member/vip/prepaid-card/account', {}, false, options).then(
    readAs(accountsIn),
  );

/** The customer's id in the wallet service. */
export const getOrderUserInfo = () =>
  httpGet('/api/service-portal/vip/user/info').then(readAs(identityIn));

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
  httpGet('/api/service-portal/vip/openapi/wxTemplate').then(readAs(subscribeTemplatesIn));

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
