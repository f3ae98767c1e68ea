import type { TokenRecord } from '#/adapter/session';
import { DefaultClubInfo, dfUser, type UserInfo } from '#/api/records/member';
import { type Contact, type Customer, mainland } from './customers';
import type { Subjects } from './world';

const week = 7 * 86_400_000;

/** The chain's customers, with the tokens of those who are logged in. */
class Customers {
  private all: Customer[] = [];
  private lastId = 100_000;
  private tokens = new Map<string, Customer>();

  constructor(private now: () => number) {}

  /** During development, members stay logged in when the server restarts, but have lost everything else. */
  remembersSessions = false;

  byToken = (token: string) =>
    this.tokens.get(token) ?? (this.remembersSessions ? this.comeBack(token) : undefined);
  byWeChat = (account: string) => this.all.find(({ weChat }) => weChat === account);
  byContact = ({ phone, zone, email }: Contact) =>
    this.all.find((customer) =>
      phone
        ? customer.record.phone === phone && customer.zone === (zone || mainland)
        : customer.record.email === email,
    );

  /** Finds a customer for a control route, which fails if there is none. */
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

  /** Customers with a phone number or an e-mail address are members, all others guests. */
  change(customer: Customer, { zone, ...contact }: Contact) {
    const { record } = customer;
    if (record.is_guest) customer.joinedAt = this.now();
    Object.assign(record, contact);
    if (contact.phone) customer.zone = zone || mainland;
    record.bindPhone = !!record.phone;
    record.bindEmail = !!record.email;
    record.is_guest = !record.bindPhone && !record.bindEmail;
  }

  /** Links a guest's messenger account to an existing member, and removes the guest. */
  join(guest: Customer, member: Customer) {
    member.weChat = guest.weChat;
    member.record.uid = 1;
    this.all = this.all.filter((customer) => customer !== guest);
  }

  /** The member who has got this token from the server before its restart. */
  private comeBack(token: string) {
    const { id, name, zone, phone, email = '' } = Object.fromEntries(new URLSearchParams(token));
    if (!phone && !email) return undefined;
    const contact = phone ? { phone, zone } : { email };
    const customer = this.byContact(contact) ?? this.add({ name, email, ...contact });
    customer.record.id = Number(id);
    this.lastId = Math.max(this.lastId, Number(id));
    this.tokens.set(token, customer);
    return customer;
  }

  logIn(customer: Customer): TokenRecord {
    const { id, name, phone = '', email = '' } = customer.record;
    const owner = { id: String(id), name, zone: customer.zone, phone, email };
    const token = `${new URLSearchParams(owner)}&${crypto.randomUUID()}`;
    this.tokens.set(token, customer);
    return { token, expired_at: new Date(this.now() + week).toISOString() };
  }

  /** Requests with this token are refused from now on. */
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
