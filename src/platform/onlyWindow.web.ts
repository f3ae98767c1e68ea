const openWindow = 'openWindow';

/** Whether no other window of the app is open. On insecure addresses, browsers don't tell. */
export async function isOnlyWindow() {
  const { locks } = globalThis.navigator ?? {};
  if (!locks) return true;
  const { held = [] } = await locks.query();
  // Held until the window closes.
  void locks.request(openWindow, { mode: 'shared' }, () => new Promise(() => {}));
  return !held.some(({ name }) => name === openWindow);
}
