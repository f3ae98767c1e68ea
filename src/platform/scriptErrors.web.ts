/** Hears of errors that no code caught. */
export function onScriptError(report: (error: unknown) => void) {
  globalThis.addEventListener?.('error', ({ error }) => report(error));
  globalThis.addEventListener?.('unhandledrejection', ({ reason }) => report(reason));
}
