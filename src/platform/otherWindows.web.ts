/** Tells what another window of the app has stored. */
export const onStoredElsewhere = (key: string, listen: (value: unknown) => void) =>
  globalThis.addEventListener?.('storage', (event) => {
    if (event.key !== key || event.newValue === null) return;
    listen(JSON.parse(event.newValue));
  });
