import type { TokenRecord } from '#/adapter/session';
import { DefaultClubInfo, dfUser } from '#/api/defaults';
import type { MemberClubInfo, UserInfo } from '#/api/records/member';
import type { Subjects } from './world';

/** A member, or somebody who came by the messenger and has given no phone number yet. */
export interface Customer {
  record: UserInfo;
  club: MemberClubInfo;
  /** Calling code of their phone number; without one, that of the country whose language they chose. */
  zone: string;
  /** Codes of the features that are turned on for them. */
  features: string[];
  /** Their account with the messenger. */
  weChat?: string;
  /** When they became a member, or came by the messenger. */
  joinedAt: number;
}

/** A phone number is one only with its calling code; without one it is a number of the mainland. */
export type Contact =
  | { phone: string; zone?: string; email?: undefined }
  | { email: string; phone?: undefined; zone?: undefined };

const mainland = '86';

/** Where messages for them go: "+86 13800000001". */
export const addressOf = ({ phone, zone, email }: Contact) =>
  phone ? `+${zone || mainland} ${phone}` : String(email);

export const isFromMainland = ({ zone }: Customer) => zone === mainland;

const week = 7 * 86_400_000;

/** What is left of the delivery fee for each star of the member. */
const starShares = [1, 1, 0.9, 0.7, 0.5, 0.3, 0];
export const deliveryShare = (stars = 0) => starShares[stars] ?? 1;

class Customers {
  private all: Customer[] = [];
  private lastId = 100_000;
  private tokens = new Map<string, Customer>();

  constructor(private now: () => number) {}

  byToken = (token: string) => this.tokens.get(token);
  byWeChat = (account: string) => this.all.find(({ weChat }) => weChat === account);
  byContact = ({ phone, zone, email }: Contact) =>
    this.all.find((customer) =>
      phone
        ? customer.record.phone === phone && customer.zone === (zone || mainland)
        : customer.record.email === email,
    );

  /** Of whom a switch speaks. */
  named(contact: Contact): Customer {
    const customer = this.byContact(contact);
    if (!customer) throw new Error(`Nobody has the phone number ${contact.phone}`);
    return customer;
  }

  add({ zone, ...known }: Partial<UserInfo> & { zone?: string }, weChat?: string): Customer {
    this.lastId += 1;
    const record: UserInfo = {
      ...dfUser,
      sex: 'unknow',
      level: 'Lv1',
      is_guest: !known.phone && !known.email,
      bindPhone: !!known.phone,
      bindEmail: !!known.email,
      ...known,
      id: this.lastId,
    };
    const customer: Customer = {
      record,
      zone: zone || mainland,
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
      weChat,
      joinedAt: this.now(),
    };
    this.all.push(customer);
    return customer;
  }

  /** Whoever has a phone number or an e-mail address is a member. */
  change(customer: Customer, { zone, ...contact }: Contact) {
    const { record } = customer;
    if (record.is_guest) customer.joinedAt = this.now();
    Object.assign(record, contact);
    if (contact.phone) customer.zone = zone || mainland;
    record.bindPhone = !!record.phone;
    record.bindEmail = !!record.email;
    record.is_guest = !record.bindPhone && !record.bindEmail;
  }

  /** Somebody who came by the messenger turns out to be a member: they are one from now on. */
  join(guest: Customer, member: Customer) {
    member.weChat = guest.weChat;
    member.record.uid = 1;
    this.all = this.all.filter((customer) => customer !== guest);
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

declare module './world' {
  interface World {
    customers: Customers;
  }
}

export default { customers: (world) => new Customers(() => world.clock.now()) } satisfies Subjects;
