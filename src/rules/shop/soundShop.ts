import type { ShopRecord } from '#/api/records/shop';
import { like } from '#/utils/shape';

/** A shop of an answer, if it can be shown and chosen. */
export const soundShop = like<ShopRecord>({ id: 0, name: '' });
