import { useRef } from 'react';
import { Platform, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { WebView as NativeWebView } from 'react-native-webview';
import { openOutside } from './links';

export interface WebViewProps {
  /** An http or https address; not needed with `html`. */
  uri?: string;
  /** An HTML document of the app's own. */
  html?: string;
  /** Blocks links and scripts that would open another page in place of the document. */
  isClosed?: boolean;
  /**
   * Script that runs once the page has loaded. It may call
   * `window.ReactNativeWebView.postMessage(text)`.
   */
  script?: string;
  onMessage?: (text: string) => void;
  onLoadEnd?: () => void;
  onNavigate?: (state: { url: string; loading: boolean }) => void;
  /** The page, or one to which it has led, couldn't be loaded. Browsers don't report it. */
  onError?: (url: string) => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * Whether an event comes from the app's own document, which has no web address. The address that it
 * has instead differs between iOS and Android.
 */
const isDocument = ({ url }: { url: string }) => !/^https?:/i.test(url);

/** Addresses within a page or the phone, which no other app may get. */
const isInner = (url: string) => /^(about|blob|content|data|file|javascript):/i.test(url);

/** Android's browsers also know other apps by "intent" addresses, which contain the usual one. */
const plain = (url: string) =>
  url.replace(/^intent:(.*)#Intent;(?:.*;)?scheme=([^;]+);.*$/i, '$2:$1');

/** Opens other apps for what isn't a web page, such as a phone number or the customer's bank. */
function follow(url: string) {
  if (/^(https?|about):/i.test(url)) return true;
  const address = plain(url);
  // Nothing happens without such an app. Phones don't tell beforehand which ones they have.
  if (!isInner(address)) openOutside(address).catch(() => {});
  return false;
}

export function WebView({
  uri,
  html,
  isClosed = false,
  script,
  onMessage,
  onLoadEnd,
  onNavigate,
  onError,
  style,
}: WebViewProps) {
  const wanted = useRef('');
  const mayLoad = ({ url, isTopFrame }: { url: string; isTopFrame: boolean }) => {
    if (isTopFrame) wanted.current = url;
    return isClosed ? url === 'about:blank' : follow(url);
  };
  return (
    <NativeWebView
      style={[StyleSheet.absoluteFill, style]}
      source={html === undefined ? { uri: uri ?? '' } : { html }}
      // The web view would ask the phone about all others, and phones deny most apps that they have.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={mayLoad}
      // Android would open a second window that is shown nowhere.
      setSupportMultipleWindows={false}
      injectedJavaScript={script && `${script};true`}
      onMessage={
        onMessage &&
        // A link may have led to a page that isn't the app's own.
        (({ nativeEvent }) => isDocument(nativeEvent) && onMessage(nativeEvent.data))
      }
      onLoadEnd={onLoadEnd}
      onNavigationStateChange={onNavigate}
      // iPhones name the page that is still there.
      onError={
        onError &&
        (({ nativeEvent }) => onError(Platform.OS === 'ios' ? wanted.current : nativeEvent.url))
      }
      thirdPartyCookiesEnabled={!isClosed}
      domStorageEnabled={!isClosed}
    />
  );
}
