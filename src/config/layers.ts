/**
 * What lies over what, from the page up to the toast. Of two on the same layer, the later one in its page is on top.
 * It is the `zIndex` alone: beside an `elevation`, Android would no longer heed it.
 */
export const layers = {
  /** Headers and tips that lie on the page's content. */
  tip: 1,
  /** What the shop has to tell. */
  notice: 2,
  /** Hides or dims the page, but not its bag. */
  cover: 3,
  /** What the bag unfolds above its bar. */
  bag: 4,
  bagBar: 5,
  /** Hides the page and its bag: the search, and over it a product that is being put together. */
  sheet: 6,
  /** Stands in place of the page: no shop here, a busy server. */
  obstacle: 7,
  /** A box that the customer answers or closes. */
  dialog: 8,
  loading: 9,
  /** Comes before all else: the login, an agreement, a group order. */
  gate: 10,
  /** Every sheet and box, in a browser. */
  modal: 9999,
  toast: 10_000,
};
