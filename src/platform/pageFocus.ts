/** Does nothing on phones, whose screen readers find their place again by themselves. */
export const useKeptFocus = (_isInView: boolean) => {};
