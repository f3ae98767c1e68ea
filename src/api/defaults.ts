import type { MemberClubInfo, UserInfo } from './records/member';

/** Membership fields that only the server can set, for records that lack them. */
export const nothingGranted = {
  level: '--',
  star_level: 0,
  star_exp_need: 0,
  is_pwd: 0,
  is_vip: 0,
  has_comment: false,
  score_lock: 0,
  is_renew: false,
  expire_time: '',
  message_tab: 0,
  upgrade: false,
  memberCardActivityPop: false,
} satisfies Partial<UserInfo>;

export const dfUser: UserInfo = {
  ...nothingGranted,
  name: '',
  email: '',
  phone: '',
  birthday: '',
  sex: '',
  district: '',
  id: 0,
  uid: 0,
  QINIU_URL: '',
  is_guest: true,
  bindPhone: false,
  bindEmail: false,
  avatar_url: '',
};

export const DefaultClubInfo: MemberClubInfo = {
  qiniuUrl: '',
  avatarUrl: '',
  isRenew: false,
  isStar: false,
  levenName: '',
  levelExp: 0,
  redDot: '',
  levelExpMax: 0,
  nextLevelName: '',
  levelNextNeed: 0,
  userName: '',
  expireTime: '',
  starLevel: 0,
  starLevelExp: 0,
  starLevelExpMax: 0,
  starLevelName: '',
  starLevelNext: '',
  starLevelNextNeed: 0,
  starTime: '',
  upgrade: false,
};
