import { Linking } from 'react-native';

/** The link that started the app, if any. */
export const initialLink = () => Linking.getInitialURL();

export const onLink = (listener: (link: string | undefined) => void) =>
  Linking.addEventListener('url', ({ url }) => listener(url));

export const openOutside = (link: string) => Linking.openURL(link.trim());
