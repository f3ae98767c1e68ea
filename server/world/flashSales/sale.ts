import type { DeliveryAddress } from '#/api/records/address';
import type { Language } from '../../cdn/texts';
import type { Customer } from '../customers';
import { sumOf } from '../sums';
import type { Article, SaleKind } from './articles';

/** A buyer's place in the queue, and the order that it may become. */
export interface Place {
  /** The app asks for the place by this id and the token. */
  traceId: string;
  token: string;
  /** Undefined for a simulated buyer. */
  customer?: Customer;
  language?: Language;
  article: Article;
  quantity: number;
  address?: DeliveryAddress;
  /** In fen. */
  shipping: number;
  joinedAt: number;
  /** The place is closed if it hasn't won by then. */
  waitsUntil: number;
  /** Number of the order, once the place has won. */
  no?: string;
  wonAt?: number;
  payUntil?: number;
  paidAt?: number;
  closedAt?: number;
  /** Whether the customer left the queue or cancelled the order. */
  isGivenUp?: boolean;
}

export type PlaceState = 'waiting' | 'won' | 'paid' | 'over';

export interface Plan {
  no: string;
  kind: SaleKind;
  startsAt: number;
  endsAt: number;
  articles: Article[];
  /** Number of simulated buyers, who all want the first article and join within seconds. */
  rivals: number;
  /** Milliseconds that a winner has to pay; ten minutes by default. */
  paysWithin?: number;
}

const second = 1000;
/** The app is told to wait two seconds longer, so that its last request gets the final result. */
const waitsFor = 30 * second;
export const grace = 2 * second;
const usualPaysWithin = 600 * second;
/** Time after which a simulated buyer drops out without paying. */
const hesitatesFor = 6 * second;
/** Time within which all simulated buyers join. The last of them is served soon after. */
const rush = 6 * second;

export const stateOf = ({ closedAt, paidAt, wonAt }: Place): PlaceState => {
  if (closedAt) return 'over';
  if (paidAt) return 'paid';
  return wonAt ? 'won' : 'waiting';
};

interface Step {
  at: number;
  take: () => void;
}

/** One flash sale: its articles and their queue. The result depends on the clock alone. */
export class Sale {
  readonly places: Place[] = [];
  private servedAt: number;
  /** Milliseconds between one buyer who wins and the next. */
  private readonly pace: number;

  constructor(
    readonly plan: Plan,
    private readonly nextNo: () => string,
    private readonly onClosed: (place: Place) => void,
  ) {
    const { startsAt, rivals, articles } = plan;
    this.servedAt = startsAt;
    this.pace = Math.min(second / 2, (1.2 * rush) / (rivals + 1));
    const [article] = articles;
    for (let index = 0; article && index < rivals; index += 1) {
      this.join(
        { traceId: `rival-${index}`, token: '', article, quantity: 1, shipping: 0 },
        startsAt + (rush * index) / rivals,
      );
    }
  }

  join(wish: Omit<Place, 'joinedAt' | 'waitsUntil'>, now: number): Place {
    const place = { ...wish, joinedAt: now, waitsUntil: now + waitsFor };
    this.places.push(place);
    return place;
  }

  /** Pieces that are neither sold nor reserved for a winner. */
  leftOf = (article: Article) =>
    article.pieces -
    sumOf(
      this.places.filter((place) => place.article === article && place.wonAt && !place.closedAt),
      ({ quantity }) => quantity,
    );

  /** Whether a winner still has to pay, so that pieces may become available again. */
  private isHeld = (article: Article) =>
    this.places.some((place) => place.article === article && stateOf(place) === 'won');

  isSoldOut = (article: Article) => this.leftOf(article) <= 0 && !this.isHeld(article);

  close(place: Place, at: number) {
    place.closedAt = at;
    // The next buyer can't win these pieces before they were returned.
    if (place.wonAt) this.servedAt = Math.max(this.servedAt, at);
    this.onClosed(place);
  }

  private win(place: Place, at: number) {
    this.servedAt = at;
    const { paysWithin = usualPaysWithin } = this.plan;
    Object.assign(place, { wonAt: at, no: this.nextNo(), payUntil: at + paysWithin });
    if (place.customer) return;
    // One in five simulated buyers doesn't pay.
    if (this.places.indexOf(place) % 5 === 4) place.payUntil = at + hesitatesFor;
    else place.paidAt = at;
  }

  /** Finds the next thing to happen: somebody wins, or a place runs out of time. */
  private next(): Step | undefined {
    const steps: Step[] = [];
    const waiting = this.places
      .filter((place) => stateOf(place) === 'waiting')
      .sort((one, other) => one.joinedAt - other.joinedAt);
    const left = new Map(this.plan.articles.map((article) => [article, this.leftOf(article)]));
    const first = waiting.find(({ article, quantity }) => Number(left.get(article)) >= quantity);
    if (first) {
      const at = Math.max(this.servedAt, first.joinedAt) + this.pace;
      steps.push({ at, take: () => this.win(first, at) });
    }
    for (const place of waiting) {
      steps.push({ at: place.waitsUntil, take: () => this.close(place, place.waitsUntil) });
    }
    for (const place of this.places) {
      const { payUntil = 0 } = place;
      if (stateOf(place) === 'won') {
        steps.push({ at: payUntil, take: () => this.close(place, payUntil) });
      }
    }
    return steps.sort((one, other) => one.at - other.at)[0];
  }

  catchUp(now: number) {
    for (let step = this.next(); step && step.at <= now; step = this.next()) step.take();
  }
}
