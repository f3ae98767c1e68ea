type Report = (error: unknown) => void;

interface Runtime {
  ErrorUtils?: {
    getGlobalHandler: () => (error: unknown, isFatal?: boolean) => void;
    setGlobalHandler: (handler: (error: unknown, isFatal?: boolean) => void) => void;
  };
  HermesInternal?: {
    enablePromiseRejectionTracker?: (options: {
      allRejections: boolean;
      onUnhandled: (id: number, error: unknown) => void;
    }) => void;
  };
}

/** Reports uncaught errors. In builds for customers, the app keeps running after them. */
export function onScriptError(report: Report) {
  const { ErrorUtils, HermesInternal } = globalThis as Runtime;
  const previous = ErrorUtils?.getGlobalHandler();
  ErrorUtils?.setGlobalHandler((error, isFatal) => {
    report(error);
    if (__DEV__) previous?.(error, isFatal);
  });
  if (__DEV__) return;
  HermesInternal?.enablePromiseRejectionTracker?.({
    allRejections: true,
    onUnhandled: (_, error) => report(error),
  });
}
