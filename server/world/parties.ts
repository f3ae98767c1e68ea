/*
 * Holds the group orders and guards what may happen to each. Members choose while it is open; the
 * master locks it, `agreesWith` compares the order with the choices, `ordered` notes its number,
 * and then `paid` finishes it or `letGo` takes the order back. No timer runs: a lock that has
 * lasted too long is undone when `all` is next read, so lookups go through `all` and not `known`.
 * Changes to status, members or choices raise the version through `change`, also when a member was
 * edited in place beforehand.
 */
import type { OrderedProduct, OrderedSet, TeaOrderForm } from '#/api/records/checkout';
import type {
  PartyDrinkChange,
  PartyMember,
  PartyOrder,
  PartyStatus,
  RunningParty,
} from '#/api/records/party';
import type { TeaBagItem } from '#/rules/bag/records';
import { Refusal } from '../routes';
import { words } from '../wording';
import type { Clock } from './clock';
import type { Customer } from './customers';
import { sumOf } from './sums';
import type { Subjects } from './world';

interface Member {
  customer: Customer;
  isChoosing: boolean;
  /** Bag contents as JSON, as sent by the member's phone. */
  products: string;
}

export interface Party {
  uniqueId: string;
  /** The master, who started the group order, comes first. */
  members: Member[];
  shopId: number;
  addressId?: number;
  status: PartyStatus;
  /** When the master went to the checkout. */
  lockedAt?: number;
  /** Number of the order that the master has placed. */
  orderNo: string;
  shareChannel?: string;
  /** Increases with every change. */
  version: number;
}

interface Place {
  shop_id: number;
  address_id?: number;
}

/**
 * These are functions so that each throw makes a new `Refusal`. `unknown` also answers customers
 * who aren't members, or aren't the master where only the master may act.
 */
export const refusals = {
  unknown: () =>
    new Refusal(
      4004,
      words(
        '这个拼单不存在',
        '此拼單不存在',
        'There is no such group order',
        'グループ注文が見つかりません',
      ),
    ),
  busy: () =>
    new Refusal(
      4005,
      words(
        '您已在另一个拼单中',
        '您已在另一個拼單中',
        "You're already in a group order",
        'すでに別のグループ注文に参加しています',
      ),
    ),
  closed: () =>
    new Refusal(
      4008,
      words(
        '拼单已关闭',
        '拼單已關閉',
        'This group order has been closed',
        'このグループ注文は締め切られました',
      ),
    ),
  locked: () =>
    new Refusal(
      4013,
      words(
        '拼单正在结算，暂时不能修改',
        '拼單正在結算，暫時不能修改',
        "This group order is being paid and can't be changed",
        'お会計中のため変更できません',
      ),
    ),
  over: () =>
    new Refusal(
      4014,
      words(
        '拼单已结束',
        '拼單已結束',
        'This group order is over',
        'このグループ注文は終了しました',
      ),
    ),
};

/** Identifies the person, who may have several accounts, and so differs from the account's id. */
const mainIdOf = ({ record }: Customer) => record.id + 9_000_000;

/**
 * The order of these numbers matters: below `paid` a group order is still running, from `paid` on
 * it is finished. They are also sent to the phones as they are.
 */
const open = 0;
const locked = 1;
const paid = 2;
const ended = 3;
const closed = 4;

/** The master has this long to place the order. After that, the others can change theirs again. */
const lockLasts = 10 * 60_000;

/** The usable part of what the member's phone has sent. */
function drinksOf({ products }: Pick<Member, 'products'>): TeaBagItem[] {
  // Empty text, broken JSON and anything that isn't a list end in the catch and count as no
  // drinks. A quantity of "2" becomes 2, while items with 0, -1 or 1.5, or without a bag id, are
  // left out.
  try {
    const drinks: TeaBagItem[] = JSON.parse(products);
    return drinks
      .map((item) => ({ ...item, quantity: Number(item?.quantity) }))
      .filter(({ uniqueId, quantity }) => uniqueId && quantity > 0 && Number.isInteger(quantity));
  } catch {
    return [];
  }
}

/**
 * An empty bag is stored as '' and not '[]', just like that of a member who has just joined.
 */
const setDrinks = (member: Member, drinks: TeaBagItem[]) => {
  member.products = drinks.length ? JSON.stringify(drinks) : '';
};

/**
 * 1 while choosing, even if there are drinks already; otherwise 2 with usable drinks and 0
 * without.
 */
const statusOf = (member: Member) => (member.isChoosing ? 1 : drinksOf(member).length ? 2 : 0);

/**
 * Sets go by their set number and other drinks by their SKU, matching `set_sku_no` and `sku_id` in
 * the order form.
 */
const articleOf = (item: TeaBagItem) =>
  item.type === 'IComboMealItem' ? item.comboMealNo : item.skuId;

/** Quantities by member and article, as a text that can be compared. */
function tally(units: { user: number; article: string | number; quantity: number }[]) {
  // Quantities of the same member and article are added up, so 1 and 2 of article 10411 for user 7
  // become "7 10411,3". Sorting makes the text independent of the order in which drinks were
  // chosen or sent.
  const sums = new Map<string, number>();
  for (const { user, article, quantity } of units) {
    const key = `${user} ${article}`;
    sums.set(key, (sums.get(key) ?? 0) + quantity);
  }
  return [...sums].sort().join();
}

const sharesOf = (article: string | number, { spell_users = [] }: OrderedProduct | OrderedSet) =>
  spell_users.map(({ spell_user_id, spell_quantity }) => ({
    user: spell_user_id,
    article,
    quantity: spell_quantity,
  }));

/** Group orders: several customers choose, and one of them pays. */
class Parties {
  /**
   * In the order they were started, which the `findLast` calls rely on. Finished ones stay, so
   * that their details and bills can still be found.
   */
  private known: Party[] = [];

  constructor(private readonly clock: Clock) {}

  /** All group orders, after unlocking those whose master has left the checkout. */
  private get all() {
    for (const party of this.known) {
      const { status, orderNo, lockedAt = 0 } = party;
      // A placed order keeps the lock for as long as it takes; only a lock without an order number
      // runs out. Locked at 12:00, the group order is open again for whoever reads it at 12:10.
      const isForgotten = status === locked && !orderNo && this.clock.now() - lockedAt >= lockLasts;
      if (isForgotten) this.change(party, { status: open });
    }
    return this.known;
  }

  /** Customers leave their current group order when they start another, unless it is being paid. */
  start(master: Customer, place: Place): PartyOrder {
    for (const party of this.all.filter((other) => this.isRunning(other, master))) {
      // A group order whose order is already placed goes on beside the new one. Otherwise the
      // master's own is ended, and a member leaves through `exit`, which throws if it is locked;
      // the new one is then not created.
      if (party.orderNo) continue;
      if (party.members[0]?.customer === master) this.change(party, { status: ended });
      else this.exit(master, party.uniqueId);
    }
    // A missing address would become NaN, so `|| undefined` turns it, and 0, into no address.
    const party: Party = {
      uniqueId: crypto.randomUUID(),
      members: [{ customer: master, isChoosing: false, products: '' }],
      shopId: Number(place.shop_id),
      addressId: Number(place.address_id) || undefined,
      status: open,
      orderNo: '',
      version: 1,
    };
    this.known.push(party);
    return this.tell(party, master);
  }

  /** Open group orders and the ids of their members, for a control route. */
  open = () =>
    this.all
      .filter(({ status }) => status === open)
      .map(({ uniqueId, members }) => ({
        no: uniqueId,
        customers: members.map(({ customer }) => String(customer.record.id)),
      }));

  byId = (id: string) => this.all.find(({ uniqueId }) => uniqueId === id);

  /**
   * Customers are compared by identity, so callers must pass the same object that joined.
   */
  memberOf = ({ members }: Party, asker: Customer) =>
    members.find(({ customer }) => customer === asker);

  private isRunning = (party: Party, customer: Customer) =>
    party.status < paid && !!this.memberOf(party, customer);

  /** Finds a group order of which the customer is a member. */
  of(customer: Customer, id: string): Party {
    const party = this.byId(id);
    if (!party || !this.memberOf(party, customer)) throw refusals.unknown();
    return party;
  }

  private ofMaster(customer: Customer, id: string) {
    const party = this.of(customer, id);
    if (party.members[0]?.customer !== customer) throw refusals.unknown();
    return party;
  }

  /**
   * After the first two checks, what is left besides open is paid or ended, and both count as
   * over.
   */
  private checkOpen({ status }: Party) {
    if (status === locked) throw refusals.locked();
    if (status === closed) throw refusals.closed();
    if (status !== open) throw refusals.over();
  }

  private change(party: Party, change: Partial<Party> = {}) {
    Object.assign(party, change);
    party.version += 1;
  }

  runningOf(customer: Customer): RunningParty | null {
    // A customer can be in an older group order that awaits payment and in a newer one; the newer
    // one wins.
    const party = this.all.findLast((other) => this.isRunning(other, customer));
    if (!party) return null;
    const { uniqueId, status, orderNo, members } = party;
    return { uniqueId, status, orderNo, userId: members[0]?.customer.record.id ?? 0 };
  }

  join(customer: Customer, id: string) {
    const party = this.byId(id);
    if (!party) throw refusals.unknown();
    // Joining twice does nothing and isn't refused, whatever the status. This must come before the
    // other checks, or a member who repeats the request would be told that they are busy.
    if (this.memberOf(party, customer)) return;
    this.checkOpen(party);
    if (this.runningOf(customer)) throw refusals.busy();
    party.members.push({ customer, isChoosing: false, products: '' });
    this.change(party);
  }

  private leave(party: Party, customer: Customer) {
    this.change(party, {
      members: party.members.filter((member) => member.customer !== customer),
    });
  }

  /** The master can't leave a group order, only call it off. */
  exit(customer: Customer, id: string) {
    const party = this.of(customer, id);
    this.checkOpen(party);
    if (party.members[0]?.customer === customer) throw refusals.locked();
    this.leave(party, customer);
  }

  callOff(customer: Customer, id: string) {
    const party = this.ofMaster(customer, id);
    // While an order number is set, the group order can't be called off; `letGo` clears the
    // number. One that has already ended or been closed is left as it is.
    if (party.orderNo) throw refusals.locked();
    if (party.status < paid) this.change(party, { status: closed });
  }

  move(customer: Customer, id: string, place: Place) {
    const party = this.ofMaster(customer, id);
    this.checkOpen(party);
    // Without a new address the old one is kept.
    this.change(party, {
      shopId: Number(place.shop_id),
      ...(place.address_id && { addressId: Number(place.address_id) }),
    });
  }

  share(customer: Customer, id: string, shareChannel: string) {
    this.of(customer, id).shareChannel = shareChannel;
  }

  /** Members can't change what they chose while the group order is locked. */
  lock(customer: Customer, id: string) {
    const party = this.ofMaster(customer, id);
    if (party.orderNo) throw refusals.locked();
    // Set before the early return, so that a master who comes back to the checkout gets the full
    // ten minutes again. The version doesn't rise in that case.
    party.lockedAt = this.clock.now();
    if (party.status === locked) return;
    this.checkOpen(party);
    this.change(party, { status: locked });
  }

  unlock(customer: Customer, id: string) {
    const party = this.ofMaster(customer, id);
    if (party.orderNo) throw refusals.locked();
    if (party.status === locked) this.change(party, { status: open });
  }

  choose(customer: Customer, id: string, change: Partial<Member>): PartyMember[] {
    const party = this.of(customer, id);
    this.checkOpen(party);
    // `of` has already refused customers who aren't members, so the cast holds.
    Object.assign(this.memberOf(party, customer) as Member, change);
    this.change(party);
    return this.membersOf(party, customer);
  }

  /** Ends the member's choosing and keeps the bag. Also works while the master is paying. */
  comeBack(customer: Customer, id: string): PartyMember[] {
    const party = this.of(customer, id);
    const member = this.memberOf(party, customer);
    // There is no `checkOpen` here: the products stay untouched, so an order being placed still
    // agrees with them. The version rises only if the member was in fact choosing.
    if (member?.isChoosing) {
      member.isChoosing = false;
      this.change(party);
    }
    return this.membersOf(party, customer);
  }

  /** Removes drinks that the shop no longer sells. */
  drop(customer: Customer, id: string, keys: string[]) {
    const party = this.ofMaster(customer, id);
    this.checkOpen(party);
    for (const member of party.members) {
      // Applies to every member's bag, not only the master's.
      const kept = drinksOf(member).filter(({ uniqueId }) => !keys.includes(uniqueId));
      setDrinks(member, kept);
    }
    this.change(party);
  }

  /** Replaces drinks that the shop now sells under other ids. */
  replace(customer: Customer, id: string, changes: PartyDrinkChange[]) {
    const party = this.of(customer, id);
    this.checkOpen(party);
    // The bags as text, compared again at the end to see whether any replacement took effect.
    const before = JSON.stringify(party.members.map(({ products }) => products));
    for (const { old_unique_id, new_product, user_main_id } of changes) {
      const member = party.members.find(({ customer }) => mainIdOf(customer) === user_main_id);
      // `new_product` is a single item as JSON. The brackets make it a list, so `drinksOf` can
      // check it like a bag; if it is unusable, `moved` is undefined and the change is skipped.
      const [moved] = drinksOf({ products: `[${new_product}]` });
      if (!member || !moved) continue;
      const drinks = drinksOf(member);
      // The new item takes the place of the old one entirely, including its quantity.
      setDrinks(
        member,
        drinks.map((item) => (item.uniqueId === old_unique_id ? moved : item)),
      );
    }
    // All members' phones send the same replacements, but only the first request has an effect.
    if (JSON.stringify(party.members.map(({ products }) => products)) !== before)
      this.change(party);
  }

  /** Whether the order contains exactly what the members chose. */
  agreesWith(
    customer: Customer,
    { spell_unique_id, shop_id, products, set_products }: TeaOrderForm,
  ) {
    const party = this.byId(spell_unique_id ?? '');
    // `shopId` is stored as a number, which this strict comparison with the form relies on.
    if (!party || party.members[0]?.customer !== customer || party.shopId !== shop_id) return false;
    // An order number means that an order is already placed, so a second one is turned down until
    // `letGo` clears it.
    if (party.status >= paid || party.orderNo) return false;
    const chosen = party.members.flatMap((member) =>
      drinksOf(member).map((item) => ({
        user: member.customer.record.id,
        article: articleOf(item),
        quantity: item.quantity,
      })),
    );
    const ordered = [
      ...products.flatMap((product) => sharesOf(product.sku_id, product)),
      ...set_products.flatMap((set) => sharesOf(set.set_sku_no, set)),
    ];
    // The shares of a line may not exceed its quantity. They may add up to less; the bill then
    // gives the rest to the master.
    const isShared = ({ quantity, spell_users = [] }: OrderedProduct | OrderedSet) =>
      sumOf(spell_users, ({ spell_quantity }) => spell_quantity) <= quantity;
    return [...products, ...set_products].every(isShared) && tally(chosen) === tally(ordered);
  }

  /** The master has placed the order. */
  ordered(id: string, orderNo: string) {
    const party = this.byId(id);
    // Locks the group order even if it was still open. The number keeps `all` from unlocking it.
    if (party) this.change(party, { status: locked, orderNo });
  }

  /** The order wasn't paid: reopens the group order unless its master has started another one. */
  letGo(id: string) {
    const party = this.byId(id);
    // One that is paid, ended or closed keeps its status.
    if (!party || party.status !== locked) return;
    const master = party.members[0]?.customer;
    // If the master has started another since, reopening this one would leave them with two to
    // run, so it is ended instead.
    const isLast = this.all.findLast(({ members }) => members[0]?.customer === master) === party;
    this.change(party, { status: isLast ? open : ended, orderNo: '' });
  }

  paid(id: string) {
    const party = this.byId(id);
    if (party) this.change(party, { status: paid });
  }

  /**
   * Only the fields picked here leave the server; members, version and the time of the lock stay
   * behind.
   */
  tell({ uniqueId, status, orderNo, ...party }: Party, customer: Customer): PartyOrder {
    const { shopId, addressId, shareChannel, members } = party;
    const isMaster = members[0]?.customer === customer;
    return { uniqueId, status, orderNo, shopId, addressId, shareChannel, isMaster };
  }

  detailOf(customer: Customer, id: string): PartyOrder {
    const party = this.of(customer, id);
    // A paid group order can still be looked at, unlike one that has ended or been closed.
    if (party.status === ended) throw refusals.over();
    if (party.status === closed) throw refusals.closed();
    return this.tell(party, customer);
  }

  membersOf = ({ members }: Party, asker: Customer): PartyMember[] =>
    members.map((member) => {
      // `userId` is the id that order forms use for shares, while `replace` finds members by
      // `userMainId`.
      const { id, name, avatar_url } = member.customer.record;
      return {
        status: statusOf(member),
        isMine: member.customer === asker,
        products: member.products,
        userId: id,
        userMainId: mainIdOf(member.customer),
        userName: name,
        userImage: avatar_url,
      };
    });

  choicesFor(customer: Customer, id: string) {
    const party = this.of(customer, id);
    const members = this.membersOf(party, customer);
    const count = (wanted: number) => sumOf(members, ({ status }) => Number(status === wanted));
    return {
      data: members,
      spellIngNum: count(1),
      successNum: count(2),
      isMaster: party.members[0]?.customer === customer,
    };
  }
}

/**
 * Gives `world.parties` its type; the class itself isn't exported.
 */
declare module './world' {
  interface World {
    parties: Parties;
  }
}

export default { parties: ({ clock }) => new Parties(clock) } satisfies Subjects;
