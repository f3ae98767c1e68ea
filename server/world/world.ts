import type { AppVersionInfo } from '../../src/api/records';
import { Clock } from './clock';
import { Customers } from './customers';

export interface TextMessage {
  id: number;
  to: string;
  text: string;
  at: number;
}

/** Everything that the chain's servers know. It lives in memory and starts afresh with the server. */
export class World {
  clock = new Clock();
  customers = new Customers(() => this.clock.now());
  /** What was sent to customers' phones. */
  messages: TextMessage[] = [];
  /** The newest build and script package of the app. */
  appVersion: AppVersionInfo = {};
  /** Lines that the app sent to the log service. */
  logs: string[] = [];
  /** Where the app's customers went, as its records tell. */
  trajectories: unknown[] = [];

  sendText(to: string, text: string) {
    this.messages.push({ id: this.messages.length + 1, to, text, at: this.clock.now() });
  }
}
