import { session } from '#/adapter/session';
import type { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { navigateTo } from '#/framework/stack';
import { tabMemory } from '#/platform/tabMemory';
import { like } from '#/utils/shape';
import { uuid } from '#/utils/uuid';

/** What a card gateway's page is opened with. */
export interface Gateway {
  /** Names this opening in the page's address, which says nothing else: no link can name another one. */
  ticket: string;
  customerId: number;
  /** An address that the server has signed, … */
  payUrl?: string;
  /** … or a form for the gateway. */
  form?: Record<string, unknown>;
}

const key = 'gateway';
const none: Gateway = { ticket: '', customerId: 0 };
let opened = none;

type Opening = Pick<Gateway, 'payUrl' | 'form'>;

/** For what the customer has just begun here. */
export function ticketFor(gateway: Opening): string {
  opened = { ...gateway, ticket: uuid(), customerId: session().customerId };
  // A reload opens the page again.
  tabMemory.write(key, opened);
  return opened.ticket;
}

/** Leads the customer to a card gateway. */
export const openGateway = (
  page: typeof routes.allH5Pay | typeof routes.firstDataPay,
  gateway: Opening,
) => navigateTo(url(page, { ticket: ticketFor(gateway) }));

/** Undefined: it wasn't this app that opened it, or not for this customer. */
export function gatewayOf(ticket: string | undefined): Gateway | undefined {
  if (!opened.ticket) opened = tabMemory.read(key, like(none)) ?? none;
  const isOurs = !!ticket && ticket === opened.ticket;
  return isOurs && opened.customerId === session().customerId ? opened : undefined;
}

/** The customer has left it. */
export function closeGateway(ticket: string | undefined) {
  if (ticket !== opened.ticket) return;
  opened = none;
  tabMemory.write(key, none);
}
