import type { SavedCard } from '#/api/records/card';
import type { Customer } from './customers';
import type { Subjects } from './world';

/** Hong Kong's cards are charged by an acquirer, Singapore's by a gateway with its own page. */
export type CardService = 'acquirer' | 'gateway';

interface Wallet {
  service: CardService;
  /** "HKD" or "SGD". */
  currency: string;
  card: SavedCard;
}

class Cards {
  private held = new Map<Customer, Wallet[]>();
  private lastId = 700;

  private all = (customer: Customer) => this.held.get(customer) ?? [];

  of = (customer: Customer, service: CardService, currency: string): SavedCard[] =>
    this.all(customer)
      .filter((entry) => entry.service === service && entry.currency === currency)
      .map(({ card }) => card);

  /** Makes up a card number if the customer typed none. */
  add(customer: Customer, service: CardService, currency: string, typed = ''): SavedCard {
    this.lastId += 1;
    const digits = String((this.lastId * 7919) % 10_000).padStart(4, '0');
    const number = typed || `${this.lastId % 2 ? 4 : 5}${digits}`;
    const card: SavedCard = {
      cardId: String(this.lastId),
      cardType: number.startsWith('4') ? 'visa' : 'mastercard',
      maskedAccountNumber: `${number[0]}***********${number.slice(-4)}`,
      tokenId: crypto.randomUUID(),
    };
    this.held.set(customer, [...this.all(customer), { service, currency, card }]);
    return card;
  }

  isSaved = (token: string) =>
    [...this.held.values()].flat().some(({ card }) => card.tokenId === token);

  /** Returns whether the customer had such a card. */
  remove(customer: Customer, cardId: string | undefined): boolean {
    const others = this.all(customer).filter(({ card }) => card.cardId !== cardId);
    const isHeld = others.length < this.all(customer).length;
    this.held.set(customer, others);
    return isHeld;
  }
}

declare module './world' {
  interface World {
    cards: Cards;
  }
}

export default { cards: () => new Cards() } satisfies Subjects;
