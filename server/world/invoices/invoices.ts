import { InvoiceErrorType, InvoiceStatus, requestType } from '#/api/records/invoice';
import type { Language } from '../../cdn/texts';
import type { Customer } from '../customers';
import type { Order } from '../orders/order';
import { second } from '../orders/timeline';
import { sumOf } from '../sums';
import type { Subjects, World } from '../world';
import { isTooOld, type Kind, type Purchase, purchasesOf } from './purchases';
import type { Seller } from './sellers';
import { mail, refusals } from './wordings';

/** The buyer's details, and the address to which the invoice is sent. */
export interface Title {
  name: string;
  taxNumber: string;
  isCompany: boolean;
  email: string;
  phone: string;
  address: string;
  bank: string;
  account: string;
}

/** A single invoice, from one seller. */
export interface Paper {
  no: string;
  /** Secret part of the invoice's address, because the invoice loads without a login. */
  key: string;
  issuedAt: number;
  seller: Seller;
  purchases: Purchase[];
  amount: number;
}

export type InvoiceState =
  /** Waiting for the customer's permission in the messenger. */
  | 'unconfirmed'
  | 'asked'
  | 'issued'
  | 'failed'
  /** No longer valid, because the purchase was refunded. */
  | 'takenBack';

export type Trouble = 'email' | 'details' | 'service';

/** A customer's request for an invoice. It leads to one `Paper` for each seller. */
export interface Invoice {
  no: string;
  /** Id that the messenger's invoice service uses. */
  id: string;
  customer: Customer;
  /** Language in which the invoice was requested. */
  language: Language;
  kind: Kind;
  orderNos: string[];
  title: Title;
  askedAt: number;
  state: InvoiceState;
  /** When the state began. */
  since: number;
  trouble?: Trouble;
  papers: Paper[];
  isByMessenger: boolean;
}

interface Asker {
  customer: Customer;
  language: Language;
}

/** At least one purchase. */
type Purchases = readonly [Purchase, ...Purchase[]];

/** Time from the request to the invoice. */
const making = 10 * second;

/** Mistyped or invalid domains, to which no mail can be delivered. */
const isLost = (email: string) => /\.(con|cmo|invalid)$/i.test(email);
const isAddress = (email: string) => /^[^@\s]+@[^@\s]+\.[a-z]{2,}$/i.test(email);
const isTaxNumber = (number: string) => /^[0-9A-Z]{18}$/.test(number);

function checked(title: Title): Title {
  if (!isAddress(title.email)) throw refusals.wrongEmail();
  const isWhole = title.name.trim() && (!title.isCompany || isTaxNumber(title.taxNumber));
  if (!isWhole) throw refusals.wrongTitle();
  return title;
}

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

/** Groups purchases by seller, as each seller issues its own invoices. */
export const bySeller = (purchases: readonly Purchase[]) =>
  [...new Set(purchases.map(({ seller }) => seller))].map((seller) => {
    const own = purchases.filter((purchase) => purchase.seller === seller);
    return { seller, purchases: own, amount: sumOf(own, ({ amount }) => amount) };
  });

/** Whether the request has never been permitted in the messenger. It then counts as not made. */
export const isWish = ({ state, trouble }: Invoice) => state === 'unconfirmed' && !trouble;

const nosOn = (papers: readonly Paper[]) =>
  papers.flatMap(({ purchases }) => purchases.map(({ no }) => no));

class Invoices {
  private all: Invoice[] = [];
  private printed = 0;
  private numbers = 0;

  constructor(private world: World) {}

  private now = () => this.world.clock.now();

  /** Newest first. */
  of = (customer: Customer) =>
    this.all.filter((invoice) => invoice.customer === customer).toReversed();

  byNo = (no?: string) => this.all.find((invoice) => invoice.no === no);

  /** Finds an invoice by its number. */
  find = (customer: Customer, no?: string) => this.findBy(customer, (one) => one.no === no);

  /** Finds an invoice by its id, which differs from its number. */
  identified = (customer: Customer, id?: string) => this.findBy(customer, (one) => one.id === id);

  private findBy(customer: Customer, isMeant: (invoice: Invoice) => boolean): Invoice {
    const found = this.all.find(isMeant);
    if (found?.customer !== customer) throw refusals.unknown();
    return found;
  }

  /** Finds a single invoice and its request by key. */
  paper(key: string) {
    const invoice = this.all.find(({ papers }) => papers.some((paper) => paper.key === key));
    const paper = invoice?.papers.find((one) => one.key === key);
    return invoice && paper && { invoice, paper };
  }

  /** The valid invoice, or request for one, that includes a purchase. */
  holderOf = (customer: Customer, { kind, no }: Pick<Purchase, 'kind' | 'no'>) =>
    this.all.find(
      (invoice) =>
        invoice.customer === customer &&
        invoice.kind === kind &&
        invoice.state !== 'takenBack' &&
        !isWish(invoice) &&
        invoice.orderNos.includes(no),
    );

  /** A customer's purchases: `open` can be invoiced, `done` have been, `never` can't be. */
  listsOf(customer: Customer, kind: Kind) {
    const all = purchasesOf(this.world, customer, kind);
    const isInvoiced = (purchase: Purchase) => !!this.holderOf(customer, purchase);
    const done = all.filter(isInvoiced);
    const rest = all.filter((purchase) => !isInvoiced(purchase));
    const isOpen = (purchase: Purchase) => !this.refusalOf(customer, purchase);
    return {
      open: rest.filter(isOpen),
      done,
      never: rest.filter((purchase) => !isOpen(purchase)),
    };
  }

  /** Whether an invoice can be requested. Without `kind`, for the drinks of an order. */
  canBeHadFor = (
    { customer, no }: Pick<Order, 'customer' | 'no'>,
    kind: Kind = requestType.teaOrder,
  ) =>
    purchasesOf(this.world, customer, kind, [no]).some(
      (purchase) => !this.refusalOf(customer, purchase),
    );

  private refusalOf(customer: Customer, purchase: Purchase) {
    if (this.holderOf(customer, purchase)) return refusals.invoiced;
    if (!purchase.isSettled || purchase.amount <= 0) return refusals.impossible;
    return isTooOld(purchase, this.now()) ? refusals.late : undefined;
  }

  /** The invoice's purchases as they are now, after any refunds. */
  purchasesFor = ({ customer, kind, orderNos }: Invoice) =>
    purchasesOf(this.world, customer, kind, orderNos);

  /** Finds purchases by number, or throws. Kind -1 means that the caller doesn't know the kind. */
  purchases(customer: Customer, kind: number, nos: readonly string[]): Purchases {
    const kinds = kind === -1 ? [requestType.teaOrder, requestType.mart] : [kind as Kind];
    const all = kinds.flatMap((one) => purchasesOf(this.world, customer, one, nos));
    const [first, ...others] = [...new Set(nos)].map((no) => {
      const found = all.find((purchase) => purchase.no === no);
      if (!found) throw refusals.impossible();
      return found;
    });
    if (!first) throw refusals.impossible();
    return [first, ...others];
  }

  /** Requests an invoice. A repeated request returns the same one: a response may get lost. */
  apply(asker: Asker, kind: number, nos: readonly string[], title: Title): Invoice {
    const { customer } = asker;
    const purchases = this.purchases(customer, kind, nos);
    const earlier = this.holderOf(customer, purchases[0]);
    const isAgain =
      earlier &&
      isSame([...earlier.orderNos].sort(), purchases.map(({ no }) => no).sort()) &&
      isSame(earlier.title, title);
    if (isAgain) return earlier;
    return this.add(asker, purchases, checked(title));
  }

  /** Requests an invoice through the messenger, where the customer has to permit it. */
  prepare(asker: Asker, kind: number, nos: readonly string[]): Invoice {
    const { customer } = asker;
    const purchases = this.purchases(customer, kind, nos);
    // Removes earlier requests for the same purchases that were never permitted.
    this.all = this.all.filter(
      (invoice) =>
        invoice.customer !== customer ||
        !isWish(invoice) ||
        !invoice.orderNos.some((no) => nos.includes(no)),
    );
    return this.add(asker, purchases);
  }

  private add(
    { customer, language }: Asker,
    purchases: Purchases,
    /** Undefined if the details come from the messenger. */
    title?: Title,
  ): Invoice {
    for (const purchase of purchases) {
      const refusal = this.refusalOf(customer, purchase);
      if (refusal) throw refusal();
    }
    return this.begin({
      customer,
      language,
      kind: purchases[0].kind,
      orderNos: purchases.map(({ no }) => no),
      title: title ?? this.titleInMessenger(customer),
      state: title ? 'asked' : 'unconfirmed',
      isByMessenger: !title,
    });
  }

  private begin(wish: Omit<Invoice, 'no' | 'id' | 'askedAt' | 'since' | 'papers'>): Invoice {
    const now = this.now();
    const invoice: Invoice = {
      ...wish,
      ...this.nextName(),
      askedAt: now,
      since: now,
      papers: [],
    };
    this.all.push(invoice);
    return invoice;
  }

  /** Details that the customer has saved in the messenger. Assumed to be those used here last. */
  private titleInMessenger(customer: Customer): Title {
    const last = this.lastTitle(customer);
    const { name = 'Zolvea', phone = '' } = customer.record;
    const own = { name, taxNumber: '', isCompany: false, email: '', phone };
    return last ?? { ...own, address: '', bank: '', account: '' };
  }

  lastTitle = (customer: Customer) =>
    this.of(customer).find(({ isByMessenger }) => !isByMessenger)?.title;

  /** The customer permits or refuses the invoice in the messenger. */
  confirm(id: string, isAllowed: boolean) {
    const invoice = this.all.find((one) => one.id === id);
    if (invoice?.state !== 'unconfirmed') return;
    if (!isAllowed) return this.cancel(invoice);
    const isFree = this.purchasesFor(invoice).every(
      (purchase) => !this.refusalOf(invoice.customer, purchase),
    );
    if (isFree || !isWish(invoice)) this.bringTo(invoice, 'asked');
    else this.cancel(invoice);
  }

  /** Ends a request that wasn't permitted. If it had failed before, it counts as failed again. */
  cancel(invoice: Invoice) {
    if (isWish(invoice)) this.all = this.all.filter((one) => one !== invoice);
    else if (invoice.state === 'unconfirmed') this.bringTo(invoice, 'failed', invoice.trouble);
  }

  /** Asks for permission in the messenger again, after a failure. */
  askAgain(invoice: Invoice) {
    if (invoice.state === 'unconfirmed') return;
    if (invoice.state !== 'failed') throw refusals.underWay();
    this.bringTo(invoice, 'unconfirmed', invoice.trouble);
  }

  /** Repeats a failed request with changed details. */
  reapply(invoice: Invoice, change: Partial<Title>) {
    const title = checked({ ...invoice.title, ...change });
    if (invoice.state === 'asked' && isSame(title, invoice.title)) return;
    if (invoice.state !== 'failed') throw refusals.underWay();
    invoice.title = title;
    this.bringTo(invoice, 'asked');
  }

  resend(invoice: Invoice, email: string) {
    if (invoice.state !== 'issued') throw refusals.underWay();
    invoice.title = checked({ ...invoice.title, email });
    this.send(invoice, 'issued');
  }

  private send({ language, title, papers }: Invoice, what: keyof typeof mail) {
    if (!title.email) return;
    const files = papers.map(({ no, key }) => ({
      name: `${no}.pdf`,
      path: `/api/invoices/${key}.pdf`,
    }));
    this.world.sendText(title.email, mail[what][language], files);
  }

  /** Sets the outcome of a request, for control routes. */
  end(invoice: Invoice, state: InvoiceState, trouble: Trouble = 'service') {
    // Its orders may already be on another invoice.
    if (invoice.state === 'takenBack') return;
    if (state === 'issued' && invoice.state === state) return;
    if (state === 'issued') this.issue(invoice);
    else this.bringTo(invoice, state, state === 'failed' ? trouble : undefined);
  }

  private bringTo(invoice: Invoice, state: InvoiceState, trouble?: Trouble) {
    Object.assign(invoice, { state, trouble, since: this.now() });
  }

  catchUp() {
    for (const invoice of this.all) {
      if (invoice.state === 'asked' && this.now() >= invoice.since + making) this.issue(invoice);
      else if (invoice.state === 'issued') this.follow(invoice);
    }
  }

  private issue(invoice: Invoice) {
    if (isLost(invoice.title.email)) return this.bringTo(invoice, 'failed', 'email');
    const purchases = this.purchasesFor(invoice).filter(({ amount }) => amount > 0);
    if (!purchases.length) return this.bringTo(invoice, 'takenBack');
    invoice.orderNos = purchases.map(({ no }) => no);
    invoice.papers = bySeller(purchases).map((part) => this.print(part));
    this.bringTo(invoice, 'issued');
    this.send(invoice, 'issued');
  }

  private print(part: Pick<Paper, 'seller' | 'purchases' | 'amount'>): Paper {
    this.printed += 1;
    const no = `2644${String(this.printed).padStart(16, '0')}`;
    return { ...part, no, key: crypto.randomUUID(), issuedAt: this.now() };
  }

  /** Invalidates invoices whose purchases were refunded, and requests new ones for what is left. */
  private follow(invoice: Invoice) {
    const now = this.purchasesFor(invoice);
    const amounts = new Map(now.map(({ no, amount }) => [no, amount]));
    const isRight = ({ purchases, amount }: Paper) =>
      sumOf(purchases, ({ no }) => amounts.get(no) ?? 0) === amount;
    const right = invoice.papers.filter(isRight);
    const wrong = invoice.papers.filter((paper) => !isRight(paper));
    if (!wrong.length) return;
    const nos = nosOn(wrong);
    let former = invoice;
    if (right.length) {
      // Invoices from other sellers remain valid, so the invalid ones get a request of their own.
      former = { ...invoice, ...this.nextName(), papers: wrong, orderNos: nos };
      this.all.push(former);
      Object.assign(invoice, { papers: right, orderNos: nosOn(right) });
    }
    this.bringTo(former, 'takenBack');
    this.send(former, 'takenBack');
    const rest = nos.filter((no) => amounts.get(no));
    if (rest.length) this.begin({ ...former, orderNos: rest, state: 'asked' });
  }

  private nextName() {
    this.numbers += 1;
    return { no: `F${600_000 + this.numbers}`, id: crypto.randomUUID() };
  }
}

/** Status as the app numbers it; 0 means in progress. */
export const statusOf = ({ state }: Invoice) =>
  state === 'issued' || state === 'failed' || state === 'takenBack' ? InvoiceStatus[state] : 0;

export const errorOf = ({ state, trouble }: Invoice) => {
  // With this code, the app offers to send the invoice to another address.
  if (state === 'issued') return InvoiceErrorType.email;
  return state === 'failed' && trouble ? InvoiceErrorType[trouble] : undefined;
};

declare module '../world' {
  interface World {
    invoices: Invoices;
  }
}

export default { invoices: (world) => new Invoices(world) } satisfies Subjects;
