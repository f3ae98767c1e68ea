import type { PathOf, Route, RouteParams } from '#/config/routes';

export type Query = Record<string, string>;
type QueryValue = string | number | boolean | null | undefined;

/** What may be added to an address: a route's own parameters, anything to an address made at run time. */
type Values<Address extends string> = Address extends Route
  ? PathOf<Address> extends keyof RouteParams
    ? { [Name in keyof RouteParams[PathOf<Address>]]: QueryValue }
    : Record<string, never>
  : Record<string, QueryValue>;

/**
 * The address of a page with its parameters. Each value is encoded here, once, and decoded once when
 * the page opens; a value that is absent is left out.
 */
export function url<Address extends string>(path: Address, values?: Values<Address>): string {
  const query = Object.entries<QueryValue>(values ?? {})
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
    .join('&');
  if (!query) return path;
  return `${path}${path.includes('?') ? '&' : '?'}${query}`;
}

/** Undoes percent escapes; a text with a broken escape stays as it is. */
export function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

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

/** Splits at the first "?" into the page path, without its leading slash, and the query as written. */
export function splitAddress(address: string): { path: string; query: string } {
  const mark = address.indexOf('?');
  const path = mark < 0 ? address : address.slice(0, mark);
  return { path: path.replace(/^\//, ''), query: mark < 0 ? '' : address.slice(mark + 1) };
}

/** The only web addresses that the app loads: a link may carry any other scheme, a script's among them. */
export const isWebAddress = (address: string) => /^https?:\/\/[^/?#]/i.test(address);
