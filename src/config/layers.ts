/**
 * What lies over what, from the page up to the toast. Of two on the same layer, the later one in its page is on top.
 * It is the `zIndex` alone: beside an `elevation`, Android would no longer heed it.
 */
export const layers = {
  /** Headers and tips that lie on the page's content. */
  tip: 1,
  /** What the shop has to tell. */
  notice: 2,
  bagBar: 3,
  /** Stands in place of the page: no shop here, a busy server. */
  obstacle: 4,
  loading: 5,
  /** Plays over everything else of the page, and lasts a moment. */
  effect: 6,
  /** Every sheet and box, in a browser: they lie over all pages. */
  modal: 9999,
  toast: 10_000,
};
