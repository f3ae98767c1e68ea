import AsyncStorage from '@react-native-async-storage/async-storage';

/** Browsers have no safer storage. */
export const vault = AsyncStorage;
