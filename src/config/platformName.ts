import { Platform } from 'react-native';

export type PlatformName = 'ios' | 'android';

/** The phone's system. Much of the app's behaviour is chosen by it at run time. */
export const platformName = (): PlatformName => (Platform.OS === 'ios' ? 'ios' : 'android');
