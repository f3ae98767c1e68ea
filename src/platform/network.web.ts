import type { NetworkState } from './network';
import { phone } from './phone';

const state = (): NetworkState => {
  const type = globalThis.navigator?.onLine === false ? 'none' : phone.state.network;
  return { type, isConnected: type !== 'none' };
};

export const networkState = async () => state();

export function onNetworkChange(listener: (state: NetworkState) => void) {
  const tell = () => listener(state());
  const simulated = phone.on('network', tell);
  for (const name of ['online', 'offline']) globalThis.addEventListener?.(name, tell);
  return {
    remove: () => {
      simulated.remove();
      for (const name of ['online', 'offline']) globalThis.removeEventListener?.(name, tell);
    },
  };
}
