/** Reports uncaught errors. */
export function onScriptError(report: (error: unknown) => void) {
  globalThis.addEventListener?.('error', ({ error }) => report(error));
  globalThis.addEventListener?.('unhandledrejection', ({ reason }) => report(reason));
}
