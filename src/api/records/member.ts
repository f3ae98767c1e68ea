import { flag, listFrom, number, recordOf, type Shape, text } from '#/utils/shape';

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
  memberCardActivityPop: boolean;
}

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

const userFields = { ...dfUser, is_guest: flag, welfareUpgradePop: flag };
const anyUserIn = recordOf<UserInfo>(userFields);
const namedUserIn = recordOf<UserInfo>(userFields, 'id');

/**
 * Reads only the fields that the record has, so that all others keep their value. Nulls are read
 * too and reset a field to its default.
 */
const userIn: Shape<Partial<UserInfo>> = (sent) => {
  const isSaid = ([field, value]: [string, unknown]) =>
    value !== undefined && field in (sent as object);
  const user = anyUserIn(sent);
  return user && Object.fromEntries(Object.entries(user).filter(isSaid));
};

/** Reads a complete record. Fields that it lacks get the values of `nothingGranted`. */
export const memberIn: Shape<Partial<UserInfo> & Pick<UserInfo, 'id'>> = (sent) => {
  const { id, ...user } = userIn(sent) ?? {};
  return id ? { ...nothingGranted, ...user, id } : undefined;
};

/** Some fields of a member's record, or none. */
export const someFieldsIn: Shape<Partial<UserInfo> | null> = (sent) => (sent ? userIn(sent) : null);

/** A record that the app has stored, with the id 0 until the server has named the customer. */
export const storedUser: Shape<UserInfo> = (stored) => {
  const user = namedUserIn(stored);
  return user && user.id >= 0 && Number.isInteger(user.id) ? user : undefined;
};

/** By which a service knows the customer. Guests have none, or 0. */
export const identityIn = recordOf<{ id: number }>(
  { id: (sent) => number(sent) || undefined },
  'id',
);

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

export const clubIn = recordOf<MemberClubInfo>(DefaultClubInfo);

/** A feature that the server has enabled for this customer. */
export interface AbSwitch {
  /** "1001" menu search, "1002" invoices, "1003" buying gift cards. */
  code: string;
}

export const abSwitchesIn = listFrom(recordOf<AbSwitch>({ code: '' }));

/** The code that a shop scans, as text and as a picture. */
export interface MemberCode {
  code: string;
  img: string;
}

export const memberCodeIn = recordOf<MemberCode>({ code: '', img: '' }, 'code');

export interface PhoneBinding {
  /** 2: no phone number is linked. */
  status: number;
  phone?: string;
}

export const phoneBindingIn = recordOf<PhoneBinding>({ status: 0, phone: text });
