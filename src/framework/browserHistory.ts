import type { NavigationState, PartialState } from '@react-navigation/native';

/**
 * Phones have no address bar: the app starts on its first tab, and the page stack is its only
 * history.
 */
export const initialStack = (): PartialState<NavigationState> | undefined => undefined;
export const followStack = () => {};
