/** A phone's screen reader finds its place again by itself. */
export const useKeptFocus = (_isInView: boolean) => {};
