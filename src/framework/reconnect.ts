import { isAppInView } from '#/platform/appReturn';
import { type NetworkState, networkState, onNetworkChange } from '#/platform/network';

/** Phones that lost their connection together, as in a tunnel, come back this many ms apart. */
export const spread = { ms: 2000 };

/** `changedAt`: since when the phone has the new connection. Older requests are lost. */
type Listener = (changedAt: number) => void;

const listeners = new Set<Listener>();
let network: NetworkState['type'] | undefined;
let isWatching = false;
let timer: ReturnType<typeof setTimeout> | undefined;

/** Waits while the customer is in another app or browser tab, where nobody sees what has failed. */
function tell(changedAt: number) {
  if (isAppInView()) for (const listener of [...listeners]) listener(changedAt);
  else timer = setTimeout(tell, 1000, changedAt);
}

function watch() {
  isWatching = true;
  void networkState().then(({ type }) => {
    network ??= type;
  });
  onNetworkChange(({ type }) => {
    const before = network;
    network = type;
    if (!before || type === before) return;
    // Of several changes in a row, only the last one counts.
    clearTimeout(timer);
    if (type !== 'none') timer = setTimeout(tell, Math.random() * spread.ms, Date.now());
  });
}

/** Calls `listener` a moment after the phone has got a new connection. */
export function onReconnect(listener: Listener) {
  if (!isWatching) watch();
  listeners.add(listener);
  return { remove: () => void listeners.delete(listener) };
}

/** Waits, but not longer than until the phone is connected again. */
export const restOrReconnect = (ms: number) =>
  new Promise<void>((resolve) => {
    const end = () => {
      clearTimeout(pause);
      connection.remove();
      resolve();
    };
    const pause = setTimeout(end, ms);
    const connection = onReconnect(end);
  });
