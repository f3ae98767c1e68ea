export { setStringAsync as writeClipboard } from 'expo-clipboard';
