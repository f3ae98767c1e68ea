import { InvoiceErrorType, InvoiceStatus, requestType } from '#/api/records/invoice';
import type { Language } from '../../cdn/texts';
import type { Customer } from '../customers';
import type { Order } from '../orders/orders';
import { second } from '../orders/timeline';
import { sumOf } from '../sums';
import type { Subjects, World } from '../world';
import { isTooOld, type Kind, type Purchase, purchasesOf } from './purchases';
import type { Seller } from './sellers';
import { mail, refusals } from './wordings';

/** To whom, and where to. */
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

/** One invoice, of one seller. */
export interface Paper {
  no: string;
  /** Whoever knows it can read the invoice. */
  key: string;
  issuedAt: number;
  seller: Seller;
  purchases: Purchase[];
  amount: number;
}

export type InvoiceState =
  /** It waits until the customer allows it in the messenger. */
  | 'unconfirmed'
  | 'asked'
  | 'issued'
  | 'failed'
  /** Its money went back. */
  | 'takenBack';

export type Trouble = 'email' | 'details' | 'service';

/** What a customer asked for: the invoices of some of their purchases. */
export interface Invoice {
  no: string;
  /** By which the messenger's service knows it. */
  id: string;
  customer: Customer;
  /** In which it was asked for. */
  language: Language;
  kind: Kind;
  orderNos: string[];
  title: Title;
  askedAt: number;
  state: InvoiceState;
  /** When that began. */
  since: number;
  trouble?: Trouble;
  papers: Paper[];
  isByMessenger: boolean;
}

interface Asker {
  customer: Customer;
  language: Language;
}

/** One at least. */
type Purchases = readonly [Purchase, ...Purchase[]];

/** Until an invoice is there. */
const making = 10 * second;

/** Nobody gets mail there. */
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

/** Each seller makes out its own. */
export const bySeller = (purchases: readonly Purchase[]) =>
  [...new Set(purchases.map(({ seller }) => seller))].map((seller) => {
    const own = purchases.filter((purchase) => purchase.seller === seller);
    return { seller, purchases: own, amount: sumOf(own, ({ amount }) => amount) };
  });

/** Not allowed yet, and never before: nothing comes of it. */
export const isWish = ({ state, trouble }: Invoice) => state === 'unconfirmed' && !trouble;

const nosOn = (papers: readonly Paper[]) =>
  papers.flatMap(({ purchases }) => purchases.map(({ no }) => no));

class Invoices {
  private all: Invoice[] = [];
  private printed = 0;
  private numbers = 0;

  constructor(private world: World) {}

  private now = () => this.world.clock.now();

  /** The latest first. */
  of = (customer: Customer) =>
    this.all.filter((invoice) => invoice.customer === customer).toReversed();

  byNo = (no?: string) => this.all.find((invoice) => invoice.no === no);

  /** By its number. */
  find = (customer: Customer, no?: string) => this.findBy(customer, (one) => one.no === no);

  /** By its id, which is another one than its number. */
  identified = (customer: Customer, id?: string) => this.findBy(customer, (one) => one.id === id);

  private findBy(customer: Customer, isMeant: (invoice: Invoice) => boolean): Invoice {
    const found = this.all.find(isMeant);
    if (found?.customer !== customer) throw refusals.unknown();
    return found;
  }

  /** An invoice, and what it was asked for. */
  paper(key: string) {
    const invoice = this.all.find(({ papers }) => papers.some((paper) => paper.key === key));
    const paper = invoice?.papers.find((one) => one.key === key);
    return invoice && paper && { invoice, paper };
  }

  /** Which invoice, asked for or there, has this purchase on it. */
  holderOf = (customer: Customer, { kind, no }: Pick<Purchase, 'kind' | 'no'>) =>
    this.all.find(
      (invoice) =>
        invoice.customer === customer &&
        invoice.kind === kind &&
        invoice.state !== 'takenBack' &&
        !isWish(invoice) &&
        invoice.orderNos.includes(no),
    );

  /** A customer's purchases, by what can become of them. */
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

  /** For the drinks of an order, or for what else has this number. */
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

  /** How what it is for stands now. */
  purchasesFor = ({ customer, kind, orderNos }: Invoice) =>
    purchasesOf(this.world, customer, kind, orderNos);

  /** Kind -1: the caller doesn't know of which kind the numbers are. */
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

  /** The same wish again is the same invoice: its answer may have been lost. */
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

  /** The messenger's service makes it out, once the customer has allowed it there. */
  prepare(asker: Asker, kind: number, nos: readonly string[]): Invoice {
    const { customer } = asker;
    const purchases = this.purchases(customer, kind, nos);
    // Whoever changed their mind in the messenger asks again.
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
    /** None: the messenger knows it. */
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

  /** People keep their company's title in the messenger, too. */
  private titleInMessenger(customer: Customer): Title {
    const last = this.lastTitle(customer);
    const { name = 'Zolvea', phone = '' } = customer.record;
    const own = { name, taxNumber: '', isCompany: false, email: '', phone };
    return last ?? { ...own, address: '', bank: '', account: '' };
  }

  lastTitle = (customer: Customer) =>
    this.of(customer).find(({ isByMessenger }) => !isByMessenger)?.title;

  /** What the customer says in the messenger. */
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

  /** One that had failed before has failed. */
  cancel(invoice: Invoice) {
    if (isWish(invoice)) this.all = this.all.filter((one) => one !== invoice);
    else if (invoice.state === 'unconfirmed') this.bringTo(invoice, 'failed', invoice.trouble);
  }

  /** What failed, or was never allowed, can be allowed in the messenger once more. */
  askAgain(invoice: Invoice) {
    if (invoice.state === 'unconfirmed') return;
    if (invoice.state !== 'failed') throw refusals.underWay();
    this.bringTo(invoice, 'unconfirmed', invoice.trouble);
  }

  /** After a failure: with another address, or with everything anew. */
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

  /** For whoever tries how it can end. */
  end(invoice: Invoice, state: InvoiceState, trouble: Trouble = 'service') {
    // The orders of one that was taken back may be on another.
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

  /** Money that goes back takes its invoice with it; what is left gets another. */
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
      // Nothing has happened to what other companies made out.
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

/** As the app numbers them; 0 is on its way. */
export const statusOf = ({ state }: Invoice) =>
  state === 'issued' || state === 'failed' || state === 'takenBack' ? InvoiceStatus[state] : 0;

export const errorOf = ({ state, trouble }: Invoice) => {
  // It can be sent to somebody else at any time.
  if (state === 'issued') return InvoiceErrorType.email;
  return state === 'failed' && trouble ? InvoiceErrorType[trouble] : undefined;
};

declare module '../world' {
  interface World {
    invoices: Invoices;
  }
}

export default { invoices: (world) => new Invoices(world) } satisfies Subjects;
