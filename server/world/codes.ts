import { randomInt } from 'node:crypto';
import type { Subjects } from './world';

interface Contact {
  code: string;
  sentAt: number;
  /** Of the while that began with `since`: codes that nobody used, and wrong ones that came back. */
  unused: number;
  wrong: number;
  since: number;
}

const nobody: Contact = {
  code: '',
  sentAt: 0,
  unused: 0,
  wrong: 0,
  since: Number.NEGATIVE_INFINITY,
};

const validFor = 5 * 60_000;
const aWhile = 10 * 60_000;
/** Within a while. More than these are no mistakes. */
const mostCodes = 5;
const mostTries = 5;

/** Verification codes, each for one phone number with its calling code, or one e-mail address. */
class Codes {
  private contacts = new Map<string, Contact>();

  constructor(private now: () => number) {}

  private of(address: string): Contact {
    const contact = this.contacts.get(address) ?? nobody;
    const isRecent = this.now() - contact.since < aWhile;
    return isRecent ? contact : { ...contact, unused: 0, wrong: 0, since: this.now() };
  }

  /** Whoever asks or guesses too often waits for a while. */
  isBlocked(address: string, wants: 'code' | 'login'): boolean {
    const { unused, wrong } = this.of(address);
    return wrong >= mostTries || (wants === 'code' && unused >= mostCodes);
  }

  /** The newest code replaces the ones before it. */
  make(address: string): string {
    const code = String(randomInt(1_000_000)).padStart(6, '0');
    const contact = this.of(address);
    this.contacts.delete(address);
    this.contacts.set(address, {
      ...contact,
      code,
      sentAt: this.now(),
      unused: contact.unused + 1,
    });
    return code;
  }

  /** A code serves once. */
  take(address: string, code: string): boolean {
    const contact = this.of(address);
    const isValid = !!contact.code && this.now() - contact.sentAt <= validFor;
    if (isValid && contact.code === code) return this.contacts.delete(address);
    this.contacts.set(address, { ...contact, wrong: contact.wrong + 1 });
    return false;
  }

  /** The calling code with which a phone number last got a code. */
  zoneOf(phone: string): string | undefined {
    const address = [...this.contacts.keys()].findLast((key) => key.endsWith(` ${phone}`));
    return address?.match(/\d+/)?.[0];
  }
}

declare module './world' {
  interface World {
    codes: Codes;
  }
}

export default { codes: (world) => new Codes(() => world.clock.now()) } satisfies Subjects;
