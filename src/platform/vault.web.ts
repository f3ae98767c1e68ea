import AsyncStorage from '@react-native-async-storage/async-storage';

/** A browser has no safer place. */
export const vault = AsyncStorage;
