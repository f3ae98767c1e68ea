import { randomInt } from 'node:crypto';
import type { Subjects } from './world';

interface Contact {
  code: string;
  sentAt: number;
  /** Codes sent and wrong codes entered since `since`. Using a code resets both. */
  unused: number;
  wrong: number;
  since: number;
}

const newContact: Contact = {
  code: '',
  sentAt: 0,
  unused: 0,
  wrong: 0,
  since: Number.NEGATIVE_INFINITY,
};

const validFor = 5 * 60_000;
const countingPeriod = 10 * 60_000;
/** Limits for each counting period, after which the phone number or address is blocked. */
const mostCodes = 5;
const mostTries = 5;

/** Verification codes, one for each phone number (with its calling code) or e-mail address. */
class Codes {
  private contacts = new Map<string, Contact>();

  constructor(private now: () => number) {}

  private of(address: string): Contact {
    const contact = this.contacts.get(address) ?? newContact;
    const isRecent = this.now() - contact.since < countingPeriod;
    return isRecent ? contact : { ...contact, unused: 0, wrong: 0, since: this.now() };
  }

  /** Whether too many codes were requested or guessed lately. */
  isBlocked(address: string, wants: 'code' | 'login'): boolean {
    const { unused, wrong } = this.of(address);
    return wrong >= mostTries || (wants === 'code' && unused >= mostCodes);
  }

  /** Replaces any earlier code for the same address. */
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

  /** Returns whether the code is right. Each code works only once. */
  take(address: string, code: string): boolean {
    const contact = this.of(address);
    const isValid = !!contact.code && this.now() - contact.sentAt <= validFor;
    if (isValid && contact.code === code) return this.contacts.delete(address);
    this.contacts.set(address, { ...contact, wrong: contact.wrong + 1 });
    return false;
  }

  /** Calling code to which the phone number's last verification code was sent. */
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
