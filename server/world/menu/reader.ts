import { type Call, cdnOf } from '../../routes';
import type { Reader } from './menus';

export type Asking = Pick<Call, 'world' | 'say' | 'language' | 'origin' | 'customer'>;

/** Reads a shop for the caller. Its distance is measured from `location`, if there is one. */
export function readerAt(
  { world, say, language, origin, customer }: Asking,
  shopId: unknown,
  location?: string,
): Reader | undefined {
  const shop = world.shops.find(Number(shopId), { say, customer, location });
  return shop && { shop, say, language, customer, cdn: cdnOf({ origin }) };
}
