import { commonTexts } from '#/texts/common';
import { oneceRunFunction } from '#/utils/asyncUtil';
import { recordOf } from '#/utils/shape';
import { type ApiResponse, httpPost } from './client';
import type { LoginResult } from './records/login';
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

const soundLogin = recordOf<LoginResult>(
  {
    token: '',
    expired_at: '',
    guest: false,
    nickName: '',
    avatarUrl: '',
    bindEmail: false,
    bindPhone: false,
  },
  'token',
);

/** A login without a token counts as failed, whatever its code. */
async function logIn(path: string, fields: LoginFields): Promise<ApiResponse<LoginResult>> {
  const answer = await httpPost(path, loginBody(fields));
  const data = soundLogin(answer.data);
  if (answer.code !== 0 || data) return { ...answer, data };
  return { ...answer, data, code: -1, msg: commonTexts.loginFailed };
}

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
