import type { NavigationState, PartialState } from '@react-navigation/native';

/** A phone has no addresses: the app starts on its first tab, and its pages need no other history. */
export const initialStack = (): PartialState<NavigationState> | undefined => undefined;
export const followStack = () => {};
