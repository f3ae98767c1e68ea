import type { CupSticker } from './CupSticker';
import type { Checkout } from './context';
import type { MallShare } from './MallShare';
import type { PayMeans } from './PayMeans';
import type { TeaShare } from './TeaShare';

/** The parts of the checkout that an order and its payment are made from. */
export interface CheckoutParts {
  readonly checkout: Checkout;
  readonly tea: TeaShare;
  readonly mall: MallShare;
  readonly means: PayMeans;
  readonly sticker: CupSticker;
}
