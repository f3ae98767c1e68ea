import type { NetworkState } from './network';
import { phone } from './phone';

const state = (): NetworkState => {
  const type = globalThis.navigator?.onLine === false ? 'none' : phone.state.network;
  return { type, isConnected: type !== 'none' };
};

export const networkState = async () => state();

export const onNetworkChange = (listener: (state: NetworkState) => void) =>
  phone.on('network', () => listener(state()));
