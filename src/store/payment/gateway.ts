import { isStill, session } from '#/adapter/session';
import type { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { navigateTo } from '#/framework/stack';
import { tabMemory } from '#/platform/tabMemory';
import { like } from '#/utils/shape';
import { uuid } from '#/utils/uuid';

export interface Gateway {
  /** Stands for the parameters in the page's address, so that no link can change them. */
  ticket: string;
  customerId: number;
  /** URL signed by the server. Pages without one post `form` to the gateway. */
  payUrl?: string;
  form?: Record<string, unknown>;
}

const key = 'gateway';
const none: Gateway = { ticket: '', customerId: 0 };
let opened = none;

type Opening = Pick<Gateway, 'payUrl' | 'form'>;

/** Stores the parameters of a page, and returns the ticket that opens it. */
export function ticketFor(gateway: Opening): string {
  opened = { ...gateway, ticket: uuid(), customerId: session().customerId };
  // The page needs the parameters again after a reload.
  tabMemory.write(key, opened);
  return opened.ticket;
}

export const openGateway = (
  page: typeof routes.allH5Pay | typeof routes.firstDataPay,
  gateway: Opening,
) => navigateTo(url(page, { ticket: ticketFor(gateway) }));

/** Returns undefined unless this app opened the page for the current customer. */
export function gatewayOf(ticket: string | undefined): Gateway | undefined {
  if (!opened.ticket) opened = tabMemory.read(key, like(none)) ?? none;
  const isOurs = !!ticket && ticket === opened.ticket;
  return isOurs && isStill(opened.customerId) ? opened : undefined;
}

/** Drops the parameters when the customer has left the page. */
export function closeGateway(ticket: string | undefined) {
  if (ticket !== opened.ticket) return;
  opened = none;
  tabMemory.write(key, none);
}
