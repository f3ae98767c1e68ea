/**
 * `zIndex` of everything that overlaps, from the page up to the toast. On the same layer, the later
 * element of a page is on top. Don't add an `elevation`: Android would then ignore the `zIndex`.
 */
export const layers = {
  /** Headers and tips above the page's content. */
  tip: 1,
  notice: 2,
  bagBar: 3,
  /** Covers the page, for instance where there is no shop or the server is busy. */
  obstacle: 4,
  loading: 5,
  /** Short animations above everything else on the page. */
  effect: 6,
  /** Sheets and dialogs in a browser, where they lie above all pages. */
  modal: 9999,
  toast: 10_000,
};
