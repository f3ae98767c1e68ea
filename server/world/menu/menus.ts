import type { Shops } from '../shops';

/** What each shop sells. */
export class Menus {
  constructor(private shops: Shops) {}
}
