import { useRef } from 'react';
import { Platform, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { WebView as NativeWebView } from 'react-native-webview';
import { openOutside } from './links';
import { useRenewal } from './useRenewal';

export interface WebViewProps {
  /** An http or https address; not needed with `html`. */
  uri?: string;
  /** An HTML document of the app's own. */
  html?: string;
  /** Blocks links and scripts that would open another page in place of the document. */
  isClosed?: boolean;
  /** Gets what the document sends with `window.ReactNativeWebView.postMessage(text)`. */
  onMessage?: (text: string) => void;
  onLoadEnd?: () => void;
  onNavigate?: (state: { url: string; loading: boolean }) => void;
  /**
   * The page, or one to which it has led, couldn't be loaded. `isFirst`: there has been no web page yet.
   * Browsers don't report it.
   */
  onError?: (url: string, isFirst: boolean) => void;
  /** The phone has ended the page to save memory. By default, it is loaded again. */
  onGone?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** The app's own document has none. What it has instead differs between iOS and Android. */
const isWebAddress = (url: string) => /^https?:/i.test(url);

/** Addresses within a page or the phone, which no other app may get. */
const isInner = (url: string) => /^(about|blob|content|data|file|javascript):/i.test(url);

/** Android's browsers also know other apps by "intent" addresses, which contain the usual one. */
const plain = (url: string) =>
  url.replace(/^intent:(.*)#Intent;(?:.*;)?scheme=([^;]+);.*$/i, '$2:$1');

/** Opens other apps for what isn't a web page, such as a phone number or the customer's bank. */
function follow(url: string) {
  if (isWebAddress(url) || /^about:/i.test(url)) return true;
  const address = plain(url);
  // The answer goes first: Android waits for it a quarter of a second, then loads the address itself.
  // Nothing happens without such an app. Phones don't tell beforehand which ones they have.
  if (!isInner(address)) queueMicrotask(() => openOutside(address).catch(() => {}));
  return false;
}

interface PageEvent {
  nativeEvent: { url: string };
}

export function WebView({
  uri,
  html,
  isClosed = false,
  onMessage,
  onLoadEnd,
  onNavigate,
  onError,
  onGone,
  style,
}: WebViewProps) {
  const [key, renew] = useRenewal(() => onError?.(uri ?? '', false));
  const lastRequested = useRef('');
  const hasBegun = useRef(false);
  const mayLoad = ({ url, isTopFrame }: { url: string; isTopFrame: boolean }) => {
    if (isTopFrame) lastRequested.current = url;
    return isClosed ? url === 'about:blank' : follow(url);
  };
  const noteStart = ({ nativeEvent }: PageEvent) => {
    hasBegun.current ||= isWebAddress(nativeEvent.url);
  };
  // Android reports the start of a page once it is there, iPhones when they request it. After a failure,
  // iPhones report the address of the page that is still there, if any.
  const fail = ({ nativeEvent: { url } }: PageEvent) =>
    Platform.OS === 'ios'
      ? onError?.(lastRequested.current, !isWebAddress(url))
      : onError?.(url, !hasBegun.current);
  return (
    <NativeWebView
      key={key}
      style={[StyleSheet.absoluteFill, style]}
      source={html === undefined ? { uri: uri ?? '' } : { html }}
      // The web view would ask the phone about other schemes, and phones deny most apps that they have.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={mayLoad}
      // Android would open a second window that is shown nowhere.
      setSupportMultipleWindows={false}
      onMessage={
        onMessage &&
        // A link may have led to a page that isn't the app's own.
        (({ nativeEvent }) => !isWebAddress(nativeEvent.url) && onMessage(nativeEvent.data))
      }
      onLoadEnd={onLoadEnd}
      onNavigationStateChange={onNavigate}
      onLoadStart={noteStart}
      onError={onError && fail}
      onContentProcessDidTerminate={onGone ?? renew}
      onRenderProcessGone={onGone ?? renew}
      // iPhones take a missing rate for 0: the page stops with the finger. Android can't read "normal".
      decelerationRate={0.998}
      thirdPartyCookiesEnabled={!isClosed}
      domStorageEnabled={!isClosed}
    />
  );
}
