import { Platform } from 'react-native';

export type PlatformName = 'ios' | 'android';

export const platformName = (): PlatformName => (Platform.OS === 'ios' ? 'ios' : 'android');
