/** Tells what another window of the app has stored. A phone has one window. */
export const onStoredElsewhere = (_key: string, _listen: (value: unknown) => void) => {};
