import { oneceRunFunction } from '#/utils/asyncUtil';
import { httpPost, readAs } from './client';
import { loginIn } from './records/login';
import { shortPatience } from './transport';

const client = 'app';
const brand = '1000001';

export interface LoginFields {
  /** "E" for logins with a code sent by e-mail. */
  channel?: 'A' | 'E';
  loginType?: 'MINI' | 'AUTH_USER' | 'APP_CODE' | 'EMAIL_CODE' | 'AUTH_PHONE';
  authCode?: string;
  phone?: string | null;
  email?: string | null;
  smsCode?: string;
  zone?: string;
  iv?: string;
  encryptedData?: string;
}

const loginBody = (fields: LoginFields) => ({
  channel: 'A',
  client,
  loginType: 'MINI',
  brand,
  ...fields,
});

const logIn = (path: string, fields: LoginFields) =>
  httpPost(path, loginBody(fields)).then(readAs(loginIn));

export const getLogin_v1 = oneceRunFunction((fields: LoginFields) =>
  logIn('/api/service-login/openapi/vip/user/login_v1', fields),
);

/** Completes a guest login by the messenger and needs the guest's token. */
export const getLogin_v2 = (fields: LoginFields) =>
  logIn('/api/service-login/vip/user/login_v2', fields);

const sendCode = (
  channel: 'sms' | 'mail',
  contact: { mobile: string; zone: string } | { mail: string },
) =>
  httpPost(
    `/api/service-member/openapi/vip/user/${channel}/verifiyCode/send`,
    { client, brandId: brand, ...contact },
    false,
    // The code may arrive without a response, and the customer has to get on to typing it.
    { patience: shortPatience },
  );

export const sendPhoneSMS = (mobile: string, zone: string) => sendCode('sms', { mobile, zone });
export const sendEmailSMS = (mail: string) => sendCode('mail', { mail });

export const replacePhone = (phone: string, smsCode: string, zone: string) =>
  httpPost('/api/service-member/vip/user/phone/replace-bind', {
    smsCode,
    client,
    phone,
    zone,
  });

export const replaceEmail = (email: string, code: string) =>
  httpPost('/api/service-member/vip/user/email/replace-bind', { code, client, email });

export const bindEmailApi = ({ email, smsCode }: { email: string; smsCode: string }) =>
  httpPost('/api/service-member/vip/user/app/update/bind-email', {
    brand: Number(brand),
    email,
    smsCode,
    channel: 'W',
    client,
  });

export const bindWechat = (authCode: string) =>
  httpPost('/api/service-member/vip/user/app/update/bind-wechat', {
    authCode,
    channel: 'W',
    client,
    brand: Number(brand),
  });

export const unbindAccount = (optObject: 'wechat') =>
  httpPost('/api/service-member/vip/user/unbind', { optObject, client });
