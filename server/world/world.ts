import type { Agreement } from '#/api/records/agreement';
import type { AppVersionInfo } from '#/api/records/app';
import { defaultsIn } from '../folder';
import { Clock } from './clock';
import type { Customer } from './customers';
import { scarceGoods } from './mall/goods';

export interface TextMessage {
  id: number;
  to: string;
  text: string;
  at: number;
  /** What came with a mail, by its path on this server. */
  files?: { name: string; path: string }[];
}

/**
 * What a file of this folder exports by default: how its subjects are made. The same file declares them:
 *
 *   declare module './world' {
 *     interface World {
 *       coupons: Coupons;
 *     }
 *   }
 *   export default { coupons: (world) => new Coupons(world) } satisfies Subjects;
 */
export type Subjects = { [Name in keyof World]?: (world: World) => World[Name] };

const subjects: Subjects = Object.assign({}, ...defaultsIn<Subjects>('world'));

const plenty = 200;

/** Everything that the chain's servers know. It lives in memory and starts afresh with the server. */
export class World {
  clock = new Clock();
  /** Of which goods of the department store, by barcode, there are few. */
  scarce = new Map<string, number>(scarceGoods());
  /** What each customer agreed to with their latest login. */
  signatures = new WeakMap<Customer, Agreement[]>();
  /** Whoever hasn't signed must do so before they order. */
  asksForSignatures = false;
  /** What was sent to customers' phones and mail boxes. */
  textMessages: TextMessage[] = [];
  /** The newest build and script package of the app. */
  appVersion: AppVersionInfo = {};
  /** Lines that the app sent to the log service. */
  logs: string[] = [];
  /** Where the app's customers went, as its records tell. */
  trajectories: unknown[] = [];

  /** `tell` hears what whoever works on the app should know. */
  constructor(readonly tell: (line: string) => void = () => {}) {
    for (const [name, make] of Object.entries(subjects)) {
      let subject: unknown;
      // Made when it is first needed: so a subject may need any other.
      const get = () => (subject ??= make(this));
      Object.defineProperty(this, name, { get, enumerable: true });
    }
  }

  /** Whoever signed the last agreement must sign the new one, too. */
  askForSignatures(isWanted: boolean) {
    this.asksForSignatures = isWanted;
    if (isWanted) this.signatures = new WeakMap();
  }

  stockOf = (barcode: string) => this.scarce.get(barcode) ?? plenty;

  /** A negative number brings them back. */
  takeStock(barcode: string, pieces: number) {
    this.scarce.set(barcode, Math.max(0, this.stockOf(barcode) - pieces));
  }

  sendText(to: string, text: string, files?: TextMessage['files']) {
    const id = this.textMessages.length + 1;
    this.textMessages.push({ id, to, text, at: this.clock.now(), files });
  }

  /** What time alone has brought about since the last call. */
  catchUp() {
    this.orders.catchUp();
    this.refunds.catchUp();
    this.partyDraws.catchUp();
    this.memberships.catchUp();
    this.giftCardSales.catchUp();
    this.flashSales.catchUp();
    this.invoices.catchUp();
  }

  /** Ends what was switched, for every subject that has a `reset`. What customers did stays. */
  reset() {
    const all: { reset?: () => void }[] = Object.values(this);
    for (const subject of all) subject.reset?.();
  }
}
