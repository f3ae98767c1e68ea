/** Member data, as sent by the server and stored on the phone. */
export interface UserInfo {
  /** 0 if nobody is logged in. */
  id: number;
  name: string;
  email: string;
  phone: string;
  /** "YYYY-MM-DD", or empty. */
  birthday: string;
  sex: 'male' | 'female' | 'unknow' | '';
  district: string;
  /** Name of the member level. */
  level: string;
  /** Level of the paid membership, 0 to 6. */
  star_level: number;
  star_exp_need: number;
  is_pwd: number;
  is_vip: number;
  /** 1: a WeChat account is linked. */
  uid: number;
  has_comment: boolean;
  score_lock: number;
  /** Base address for a relative `avatar_url`. */
  QINIU_URL: string;
  avatar_url: string;
  is_renew: boolean;
  expire_time: string;
  message_tab: number;
  is_guest: boolean;
  bindPhone: boolean;
  bindEmail: boolean;
  upgrade: boolean;
  welfareUpgradePop?: boolean;
  memberCardActivityPop?: boolean;
}

export interface ProfileForm {
  nickname: string;
  imgUrl: string;
  gender: UserInfo['sex'];
  /** "YYYY-MM-DD" */
  birthday: string;
}

export interface MemberClubInfo {
  qiniuUrl: string;
  avatarUrl: string;
  isRenew: boolean;
  isStar: boolean;
  levenName: string;
  levelExp: number;
  redDot: string;
  levelExpMax: number;
  nextLevelName: string;
  levelNextNeed: number;
  userName: string;
  expireTime: string;
  starLevel: number;
  starLevelExp: number;
  starLevelExpMax: number;
  starLevelName: string;
  starLevelNext: string;
  starLevelNextNeed: number;
  starTime: string;
  upgrade: boolean;
}

/** A feature that the server has enabled for this customer. */
export interface AbSwitch {
  /** "1001" menu search, "1002" invoices, "1003" buying gift cards. */
  code: string;
}
