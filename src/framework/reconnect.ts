import { type NetworkState, networkState, onNetworkChange } from '#/platform/network';

/** Phones that lost their connection together, as in a tunnel, come back this many ms apart. */
export const spread = { ms: 2000 };

/** `changedAt`: since when the phone has the new connection. Older requests are lost. */
type Listener = (changedAt: number) => void;

const listeners = new Set<Listener>();
let network: NetworkState['type'] | undefined;
let isWatching = false;

function watch() {
  isWatching = true;
  void networkState().then(({ type }) => {
    network ??= type;
  });
  onNetworkChange(({ type }) => {
    const before = network;
    network = type;
    if (!before || type === before || type === 'none') return;
    const changedAt = Date.now();
    const tell = () => {
      for (const listener of [...listeners]) listener(changedAt);
    };
    setTimeout(tell, Math.random() * spread.ms);
  });
}

/** Calls `listener` a moment after the phone has got a new connection. */
export function onReconnect(listener: Listener) {
  if (!isWatching) watch();
  listeners.add(listener);
  return { remove: () => void listeners.delete(listener) };
}
