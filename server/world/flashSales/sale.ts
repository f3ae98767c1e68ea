import type { DeliveryAddress } from '#/api/records/address';
import type { Language } from '../../cdn/texts';
import type { Customer } from '../customers';
import { sumOf } from '../sums';
import type { Article, SaleKind } from './articles';

/** Somebody's way from the queue to the payment. */
export interface Place {
  /** By which the app asks for it. */
  traceId: string;
  token: string;
  /** Nobody: a made-up buyer. */
  customer?: Customer;
  language?: Language;
  article: Article;
  quantity: number;
  address?: DeliveryAddress;
  /** In fen. */
  shipping: number;
  joinedAt: number;
  /** Nobody waits longer. */
  waitsUntil: number;
  /** The order that it became, to be paid until then. */
  no?: string;
  wonAt?: number;
  payUntil?: number;
  paidAt?: number;
  closedAt?: number;
  /** The customer doesn't want to see it any more. */
  isGivenUp?: boolean;
}

export type PlaceState = 'waiting' | 'won' | 'paid' | 'over';

export interface Plan {
  no: string;
  kind: SaleKind;
  startsAt: number;
  endsAt: number;
  articles: Article[];
  /** Made-up buyers, who all want the first article and come one after the other in the first seconds. */
  rivals: number;
  /** Milliseconds that a winner has; ten minutes, unless it is given. */
  paysWithin?: number;
}

const second = 1000;
/** The queue is told to wait for two seconds more, so that its last question gets the last answer. */
const waitsFor = 30 * second;
export const grace = 2 * second;
const usualPaysWithin = 600 * second;
/** A made-up buyer who thinks better of it. */
const hesitatesFor = 6 * second;
/** Until then all of them have come; somewhat later they have had their turn. */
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

/** One flash sale: its articles, and the queue for them. What happens follows from the clock alone. */
export class Sale {
  readonly places: Place[] = [];
  private servedAt: number;
  /** Between two who have their turn. */
  private readonly pace: number;

  constructor(
    readonly plan: Plan,
    /** Somebody has won: answers the number of their order. */
    private readonly nextNo: () => string,
    /** A place can't be paid any more. */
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

  /** Pieces that nobody has. */
  leftOf = (article: Article) =>
    article.pieces -
    sumOf(
      this.places.filter((place) => place.article === article && place.wonAt && !place.closedAt),
      ({ quantity }) => quantity,
    );

  /** Pieces that may come back. */
  private isHeld = (article: Article) =>
    this.places.some((place) => place.article === article && stateOf(place) === 'won');

  isSoldOut = (article: Article) => this.leftOf(article) <= 0 && !this.isHeld(article);

  close(place: Place, at: number) {
    place.closedAt = at;
    // Nobody has won its piece before it was there again.
    if (place.wonAt) this.servedAt = Math.max(this.servedAt, at);
    this.onClosed(place);
  }

  private win(place: Place, at: number) {
    this.servedAt = at;
    const { paysWithin = usualPaysWithin } = this.plan;
    Object.assign(place, { wonAt: at, no: this.nextNo(), payUntil: at + paysWithin });
    if (place.customer) return;
    // Of the made-up buyers one in five leaves the article to somebody else.
    if (this.places.indexOf(place) % 5 === 4) place.payUntil = at + hesitatesFor;
    else place.paidAt = at;
  }

  /** What happens next. */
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
