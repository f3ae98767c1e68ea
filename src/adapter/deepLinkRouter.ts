import { AppConfig } from '#/config/appConfig';
import { resultPages } from '#/config/routes';
import { decode, parseQuery, type Query, splitAddress } from '#/framework/address';
import { redirectTo, switchTab } from '#/framework/stack';
import { AppEvents } from './appEvents';
import { UiFeedback } from './uiFeedback';

const { routes, routerBar } = AppConfig;

export interface OutsideLink {
  /** The text with its escapes undone, as the orders tab wants it. */
  text: string;
  /** Route path, or the path of one of the chain's older codes. */
  path: string;
  /** As it was written, so that a page's address decodes it once. */
  query: string;
}

/** Some codes carry a whole link encoded once more. */
const unwrap = (text: string) => (/^https?%3a/i.test(text) ? decode(text) : text);

/** What follows the host of a scanned or opened text; nothing when only a host is there. */
export function readLink(received: string): OutsideLink | undefined {
  const text = unwrap(received.trim());
  const rest = text.replace(/^https?:\/\/[^/?]*/i, '');
  if (!rest) return undefined;
  const [path = '', query = ''] = rest.split('?');
  return { text: decode(text), path: decode(path).replace(/\/$/, ''), query };
}

/** The link's parameters, read also in the older form of escapes, "%u" and four digits. */
export const linkQuery = (query: string): Query =>
  parseQuery(
    query.replace(/%u([0-9a-f]{4})/gi, (_, code) =>
      encodeURIComponent(String.fromCharCode(Number.parseInt(code, 16))),
    ),
  );

function target(path: string): string {
  const isOrder = path === '/fpt-wechat/wxscan/wxkp.do' || path.includes('orderid');
  if (isOrder) return routes.code;
  // Read as the page stack reads it: an escape may have hidden a "?" within the path.
  return resultPages.includes(splitAddress(path).path) ? routes.menu : path || routes.menu;
}

/** Opens what a link leads to; rejects when no page of the app has its path. */
export async function openLink({ text, path, query }: OutsideLink): Promise<void> {
  if (path === '/alipayPage') return;
  const page = target(path);
  if (!routerBar.includes(page)) return redirectTo(query ? `${page}?${query}` : page, true);
  const events = AppEvents.getInstance();
  if (page === routes.menu) events.setInspirationParam(linkQuery(query));
  // The tab's own address names no receipt.
  if (page === routes.code && (path !== page || query)) events.setInspirationParam(text);
  await switchTab(page);
}

/** Follows a scanned text or a link that opened the app. */
export function parseZvQrUrl(text: string): void {
  const link = readLink(text);
  if (link) openLink(link).catch(() => {});
  else if (text) void UiFeedback.showToast({ title: text.slice(0, 150), duration: 3000 });
}
