import { addNetworkStateListener, getNetworkStateAsync, NetworkStateType } from 'expo-network';

type NetworkType = 'wifi' | 'cellular' | 'none';
export interface NetworkState {
  type: NetworkType;
  isConnected: boolean;
}

const read = (state: { type?: NetworkStateType; isConnected?: boolean }): NetworkState => {
  const isConnected = state.isConnected ?? false;
  if (!isConnected) return { type: 'none', isConnected };
  return { type: state.type === NetworkStateType.WIFI ? 'wifi' : 'cellular', isConnected };
};

export const networkState = async () => read(await getNetworkStateAsync());

export const onNetworkChange = (listener: (state: NetworkState) => void) =>
  addNetworkStateListener((state) => listener(read(state)));
