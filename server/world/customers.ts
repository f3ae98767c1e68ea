import type { TokenRecord } from '../../src/adapter/session';
import { DefaultClubInfo, dfUser } from '../../src/api/defaults';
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
      ...dfUser,
      name: `茶友${String(id).slice(-4)}`,
      sex: 'unknow',
      level: '白银会员',
      is_guest: !known.phone && !known.email,
      bindPhone: !!known.phone,
      bindEmail: !!known.email,
      ...known,
      id,
    };
    const customer: Customer = {
      record,
      club: {
        ...DefaultClubInfo,
        userName: record.name,
        avatarUrl: record.avatar_url,
        levenName: 'Lv1',
        levelExp: 120,
        levelExpMax: 500,
        nextLevelName: '黄金',
        levelNextNeed: 380,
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
