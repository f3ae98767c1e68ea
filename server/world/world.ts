import type { Agreement } from '#/api/records/agreement';
import type { AppVersionInfo } from '#/api/records/app';
import { defaultsIn } from '../folder';
import { Clock } from './clock';
import type { Customer } from './customers';

export interface TextMessage {
  id: number;
  to: string;
  text: string;
  at: number;
  /** Attachments of an e-mail, with their paths on this server. */
  files?: { name: string; path: string }[];
}

/**
 * The default export of files in this folder: functions that create parts of the world, called
 * subjects. The same file declares them:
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

/** State of the chain's servers. It is kept in memory and lost when the server stops. */
export class World {
  clock = new Clock();
  /** Agreements that each customer has signed. */
  signatures = new WeakMap<Customer, Agreement[]>();
  /** Whether customers must sign the agreements before they order. */
  asksForSignatures = false;
  /** Text messages and e-mails that were sent to customers. */
  textMessages: TextMessage[] = [];
  /** The newest build and script package of the app. */
  appVersion: AppVersionInfo = {};
  /** Lines that the app sent to the log service. */
  logs: string[] = [];
  /** Usage data that the app has reported. */
  trajectories: unknown[] = [];

  /** `tell` receives notes for the app's developers, such as why an order was refused. */
  constructor(readonly tell: (line: string) => void = () => {}) {
    for (const [name, make] of Object.entries(subjects)) {
      let subject: unknown;
      // Created on first use, so that subjects can use each other.
      const get = () => (subject ??= make(this));
      Object.defineProperty(this, name, { get, enumerable: true });
    }
  }

  /** Asks all customers to sign, including those who have signed before. */
  askForSignatures(isWanted: boolean) {
    this.asksForSignatures = isWanted;
    if (isWanted) this.signatures = new WeakMap();
  }

  stockOf = (barcode: string) => this.scarce.get(barcode) ?? plenty;

  /** A negative number puts pieces back. */
  takeStock(barcode: string, pieces: number) {
    this.scarce.set(barcode, Math.max(0, this.stockOf(barcode) - pieces));
  }

  sendText(to: string, text: string, files?: TextMessage['files']) {
    const id = this.textMessages.length + 1;
    this.textMessages.push({ id, to, text, at: this.clock.now(), files });
  }

  /** Applies what has happened since the last call merely because time has passed. */
  catchUp() {
    this.orders.catchUp();
    this.refunds.catchUp();
    this.partyDraws.catchUp();
    this.memberships.catchUp();
    this.giftCardSales.catchUp();
    this.flashSales.catchUp();
    this.invoices.catchUp();
  }

  /** Undoes what control routes have set, in subjects with a `reset`. Customers' data stays. */
  reset() {
    const all: { reset?: () => void }[] = Object.values(this);
    for (const subject of all) subject.reset?.();
  }
}
