import type { Agreement } from '../../src/api/records/agreement';
import type { AppVersionInfo } from '../../src/api/records/app';
import { Addresses } from './addresses';
import { Clock } from './clock';
import { Codes } from './codes';
import { type Customer, Customers } from './customers';
import { Comments } from './menu/comments';
import { Menus } from './menu/menus';
import { Messages } from './messages';
import { Parties } from './parties';
import { Points } from './points';
import { Shops } from './shops/shops';
import { Uploads } from './uploads';

export interface TextMessage {
  id: number;
  to: string;
  text: string;
  at: number;
}

const plenty = 200;

/** Everything that the chain's servers know. It lives in memory and starts afresh with the server. */
export class World {
  clock = new Clock();
  customers = new Customers(() => this.clock.now());
  codes = new Codes(() => this.clock.now());
  messages = new Messages(() => this.clock.now());
  points = new Points();
  uploads = new Uploads();
  shops = new Shops();
  menus = new Menus(() => this.clock.now());
  comments = new Comments();
  parties = new Parties();
  addresses = new Addresses();
  /** Of which goods of the department store, by barcode, there are few. */
  scarce = new Map<string, number>();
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

  /** Whoever signed the last agreement must sign the new one, too. */
  askForSignatures(isWanted: boolean) {
    this.asksForSignatures = isWanted;
    if (isWanted) this.signatures = new WeakMap();
  }

  stockOf = (barcode: string) => this.scarce.get(barcode) ?? plenty;

  sendText(to: string, text: string) {
    this.textMessages.push({ id: this.textMessages.length + 1, to, text, at: this.clock.now() });
  }
}
