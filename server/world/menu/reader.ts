import { type Call, cdnOf } from '../../routes';
import type { Reader } from './menus';

/** Who asks, and how the answer is to be told. */
export type Asking = Pick<Call, 'world' | 'say' | 'language' | 'origin' | 'customer'>;

/** A shop as the caller reads it. With a location its distance is measured from there. */
export function readerAt(
  { world, say, language, origin, customer }: Asking,
  shopId: unknown,
  location?: string,
): Reader | undefined {
  const shop = world.shops.find(Number(shopId), { say, customer, location });
  return shop && { shop, say, language, customer, cdn: cdnOf({ origin }) };
}
