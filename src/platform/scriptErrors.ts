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

/**
 * Android's web view for maps and documents is sent its properties before it is there. Its page asks for them again, so
 * that nothing is missing.
 */
const isTooEarly = (error: unknown) => String(error).includes('DomWebView');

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
    onUnhandled: (_, error) => {
      if (!isTooEarly(error)) report(error);
    },
  });
}
