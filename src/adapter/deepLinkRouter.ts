import { AppConfig } from '#/config/appConfig';
import { innerPages, routes } from '#/config/routes';
import {
  decode,
  isWebAddress,
  parseQuery,
  type Query,
  splitAddress,
  unwrap,
} from '#/framework/address';
import { redirectTo, switchTab } from '#/framework/stack';
import { cutText } from '#/utils/cutText';
import { AppEvents } from './appEvents';
import { UiFeedback } from './uiFeedback';

const { routerBar } = AppConfig;

export interface OutsideLink {
  /** The whole link, decoded, as the orders tab expects it. */
  text: string;
  /** Route path, or a path from one of the chain's older QR codes. */
  path: string;
  /** Still encoded, because the page's address decodes it. */
  query: string;
}

/** Splits a scanned text or an opened link; undefined if nothing follows the host. */
export function readLink(received: string): OutsideLink | undefined {
  const text = unwrap(received.trim());
  const rest = text.replace(/^https?:\/\/[^/?]*/i, '');
  if (!rest) return undefined;
  const [path = '', query = ''] = rest.split('?');
  return { text: decode(text), path: decode(path).replace(/\/$/, ''), query };
}

/** Encodes a text written in older escapes: "%u" and four hex digits for each half of an emoji. */
const modernEscapes = (text: string) =>
  encodeURIComponent(
    text
      .replace(/%u(.{4})/gi, (_, code) => String.fromCharCode(Number.parseInt(code, 16)))
      // Half an emoji can't be encoded.
      .replace(/[\uD800-\uDFFF]/gu, ''),
  );

/** Decodes the parameters, including the older escapes. */
export const linkQuery = (query: string): Query =>
  parseQuery(query.replace(/(%u[0-9a-f]{4})+/gi, modernEscapes));

/** Other apps return to this one with numbers of orders, too, but not by a web address. */
const isReceipt = ({ text, path }: OutsideLink) =>
  path === '/fpt-wechat/wxscan/wxkp.do' ||
  path.includes('orderid') ||
  (isWebAddress(text) && text.includes('orderid='));

function target(link: OutsideLink): string {
  const { path } = link;
  if (isReceipt(link)) return routes.code;
  // Split as the page stack does it, because the path may contain an encoded "?".
  return innerPages.includes(splitAddress(path).path) ? routes.menu : path || routes.menu;
}

/** Rejects when the app has no page for the link's path. */
export async function openLink(link: OutsideLink): Promise<void> {
  const { text, path, query } = link;
  if (path === '/alipayPage') return;
  const page = target(link);
  if (!routerBar.includes(page)) return redirectTo(query ? `${page}?${query}` : page, true);
  const events = AppEvents.getInstance();
  if (page === routes.menu) events.setInspirationParam(linkQuery(query));
  // A plain link to the orders tab names no receipt.
  if (page === routes.code && (path !== page || query)) events.setInspirationParam(text);
  await switchTab(page);
}

/** Follows a scanned text or a link that opened the app. */
export function parseZvQrUrl(text: string): void {
  const link = readLink(text);
  if (link) openLink(link).catch(() => {});
  else if (text) void UiFeedback.showToast({ title: cutText(text, 150), duration: 3000 });
}
