import { randomInt } from 'node:crypto';
import type { Subjects } from './world';

interface Code {
  code: string;
  sentAt: number;
  tries: number;
}

const validFor = 5 * 60_000;
const maxTries = 5;

/** Verification codes, each for one phone number or e-mail address. */
export class Codes {
  private sent = new Map<string, Code>();

  constructor(private now: () => number) {}

  /** The newest code replaces the ones before it. */
  make(contact: string): string {
    const code = String(randomInt(1_000_000)).padStart(6, '0');
    this.sent.set(contact, { code, sentAt: this.now(), tries: 0 });
    return code;
  }

  /** A code serves once. */
  take(contact: string, code: string): boolean {
    const sent = this.sent.get(contact);
    if (!sent || this.now() - sent.sentAt > validFor || sent.tries >= maxTries) return false;
    sent.tries += 1;
    if (sent.code !== code) return false;
    this.sent.delete(contact);
    return true;
  }
}

declare module './world' {
  interface World {
    codes: Codes;
  }
}

export default { codes: (world) => new Codes(() => world.clock.now()) } satisfies Subjects;
