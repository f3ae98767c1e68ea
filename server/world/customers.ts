import type { TokenRecord } from '../../src/adapter/session';
import type { MemberClubInfo, UserInfo } from '../../src/api/records';

/** A member, or somebody who came by the messenger and has given no phone number yet. */
export interface Customer {
  record: UserInfo;
  club: MemberClubInfo;
  /** Codes of the features that are turned on for them. */
  features: string[];
}

const week = 7 * 86_400_000;

export class Customers {
  private all: Customer[] = [];
  private tokens = new Map<string, Customer>();

  constructor(private now: () => number) {}

  byToken = (token: string) => this.tokens.get(token);
  byPhone = (phone: string) => this.all.find(({ record }) => record.phone === phone);

  add(known: Partial<UserInfo>): Customer {
    const id = 100_001 + this.all.length;
    const record: UserInfo = {
      name: `茶友${String(id).slice(-4)}`,
      email: '',
      phone: '',
      birthday: '',
      sex: 'unknow',
      district: '',
      level: '白银会员',
      star_level: 0,
      star_exp_need: 0,
      is_pwd: 0,
      is_vip: 0,
      uid: 0,
      has_comment: false,
      score_lock: 0,
      QINIU_URL: '',
      avatar_url: '',
      is_renew: false,
      expire_time: '',
      message_tab: 0,
      is_guest: !known.phone && !known.email,
      bindPhone: !!known.phone,
      bindEmail: !!known.email,
      upgrade: false,
      ...known,
      id,
    };
    const customer: Customer = {
      record,
      club: {
        qiniuUrl: record.QINIU_URL,
        avatarUrl: record.avatar_url,
        isRenew: record.is_renew,
        isStar: record.star_level > 0,
        levenName: '白银1',
        levelExp: 120,
        redDot: '',
        levelExpMax: 500,
        nextLevelName: '黄金',
        levelNextNeed: 380,
        userName: record.name,
        expireTime: record.expire_time,
        starLevel: record.star_level,
        starLevelExp: 0,
        starLevelExpMax: 0,
        starLevelName: '',
        starLevelNext: '',
        starLevelNextNeed: 0,
        starTime: '',
        upgrade: false,
      },
      features: ['1001', '1002', '1003'],
    };
    this.all.push(customer);
    return customer;
  }

  logIn(customer: Customer): TokenRecord {
    const token = crypto.randomUUID();
    this.tokens.set(token, customer);
    return { token, expired_at: new Date(this.now() + week).toISOString() };
  }

  /** The server's side of a session that is over: its next call is refused. */
  logOut(token: string) {
    this.tokens.delete(token);
  }
}
