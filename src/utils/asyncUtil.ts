// biome-ignore lint/suspicious/noExplicitAny: the wrappers take functions of every kind
type AnyFunction = (...args: any[]) => unknown;

/** Calls made while another one is pending share its result. */
export function oneceRunFunction<A extends unknown[], R>(run: (...args: A) => Promise<R>) {
  let pending: Promise<R> | undefined;
  return (...args: A): Promise<R> => {
    if (!pending) {
      const call = run(...args).finally(() => {
        pending = undefined;
      });
      pending = call;
    }
    return pending;
  };
}

/** Runs a call only if none was made in the last `quiet` milliseconds. */
export function debounce<F extends AnyFunction>(run: F, quiet: number) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return (...args: Parameters<F>): void => {
    const free = timer === undefined;
    clearTimeout(timer);
    timer = setTimeout(() => {
      timer = undefined;
    }, quiet);
    if (free) run(...args);
  };
}

/** Runs only the last call, `delay` milliseconds after it. */
export function debounceAfter<F extends AnyFunction>(run: F, delay: number) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return (...args: Parameters<F>): void => {
    clearTimeout(timer);
    timer = setTimeout(() => run(...args), delay);
  };
}

export const debounceAfterPromise = async <F extends AnyFunction>(run: F, delay: number) =>
  debounceAfter(run, delay);

/** Runs each call after the previous one has ended, even if that one failed. */
export function oneByOne() {
  let last: Promise<unknown> = Promise.resolve();
  return <T>(run: () => Promise<T>): Promise<T> => {
    const call = last.then(run);
    last = call.catch(() => undefined);
    return call;
  };
}

/** Moves the decimal point in the number's text, because multiplying would add rounding errors. */
const shift = (value: number, places: number) => {
  const [digits, exponent = 0] = String(value).split('e');
  return Number(`${digits}e${Number(exponent) + places}`);
};

export function floor(value: number, precision = 0): number {
  const places = Math.max(-292, Math.min(292, precision));
  return places ? shift(Math.floor(shift(value, places)), -places) : Math.floor(value);
}

/** Milliseconds an upload may take; pictures are slow on a weak connection. */
export const uploadPatience = 300_000;

/** Rejects a call that takes longer than `limit` milliseconds. A call that fails is aborted. */
export function within<T>(limit: number, run: (signal: AbortSignal) => Promise<T>): Promise<T> {
  const abort = new AbortController();
  return new Promise((resolve, reject) => {
    const fail = (error: unknown) => {
      reject(error);
      abort.abort();
    };
    const timer = setTimeout(fail, limit, new Error('No answer in time'));
    run(abort.signal)
      .then(resolve, fail)
      .finally(() => clearTimeout(timer));
  });
}

export const rest = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

/**
 * Returns the value if it arrives within `patience` milliseconds, otherwise the fallback. By default, that
 * is as long as people wait for what they can do without.
 */
export function soon<T>(value: Promise<T>, otherwise: T, patience = 3000): Promise<T> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const late = new Promise<T>((resolve) => {
    timer = setTimeout(resolve, patience, otherwise);
  });
  return Promise.race([value, late]).finally(() => clearTimeout(timer));
}
