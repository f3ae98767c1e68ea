import { oneceRunFunction } from '../utils/asyncUtil';
import { httpGet, httpPost } from './client';
import type { AbSwitch, MemberClubInfo, UserInfo } from './records';

/** Screens that ask at the same moment share one request. */
export const getUserInfoJava = oneceRunFunction(() =>
  httpGet<UserInfo>('/memberApi/service-member/vip/user/wx/info'),
);

export const fetchUserInfo = () => httpGet<UserInfo>('/api/service-member/vip/user/wx/info');

/** Whether the token's user is a member: then the answer has their id. */
export const judgeGuest = () => httpGet<{ id?: number }>('/api/service-member/vip/user/type/check');

export const decryptUserInfoJava = (profile: object) =>
  httpPost<Partial<UserInfo>>('/memberApi/service-member/vip/user/wx/decrypt/info', profile);

export const getMemeberClubInfo = () =>
  httpGet<MemberClubInfo>('/memberApi/service-member/vip/member/club');

export const getABTestCode = () => httpGet<AbSwitch[]>('/api/base-gateway-vip/vip/ab-test');
