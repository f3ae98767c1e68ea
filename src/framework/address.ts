import type { PathOf, Route, RouteParams } from '#/config/routes';

export type Query = Record<string, string>;
type QueryValue = string | number | boolean | null | undefined;

/**
 * Parameters that an address may get: a known route's own ones, any for an address made at run
 * time.
 */
type Values<Address extends string> = Address extends Route
  ? PathOf<Address> extends keyof RouteParams
    ? { [Name in keyof RouteParams[PathOf<Address>]]: QueryValue }
    : Record<string, never>
  : Record<string, QueryValue>;

/**
 * Builds the address of a page. Each value is encoded here once, and decoded once when the page
 * opens; absent values are left out.
 */
export function url<Address extends string>(path: Address, values?: Values<Address>): string {
  const query = Object.entries<QueryValue>(values ?? {})
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
    .join('&');
  if (!query) return path;
  return `${path}${path.includes('?') ? '&' : '?'}${query}`;
}

/** Decodes percent escapes; a text with a broken escape is returned unchanged. */
export function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/** Some QR codes, notifications and ads contain a web address that was encoded as a whole. */
export const unwrap = (text: string) => (/^\s*https?%3a/i.test(text) ? decode(text) : text);

export function parseQuery(query: string): Query {
  const pieces = query.replace(/^\?/, '').split('&').filter(Boolean);
  return Object.fromEntries(
    pieces.map((piece) => {
      const equals = piece.indexOf('=');
      if (equals < 0) return [decode(piece), ''];
      return [decode(piece.slice(0, equals)), decode(piece.slice(equals + 1))];
    }),
  );
}

/**
 * Splits an address at its first "?" into the path, without its leading slash, and the raw query.
 */
export function splitAddress(address: string): { path: string; query: string } {
  const mark = address.indexOf('?');
  const path = mark < 0 ? address : address.slice(0, mark);
  return { path: path.replace(/^\//, ''), query: mark < 0 ? '' : address.slice(mark + 1) };
}

/**
 * Whether the app may load an address. Links can contain any other scheme, such as `javascript:`.
 */
export const isWebAddress = (address: string) => /^https?:\/\/[^/?#]/i.test(address);
