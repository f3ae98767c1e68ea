import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { WebView as NativeWebView } from 'react-native-webview';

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
  style?: StyleProp<ViewStyle>;
}

/**
 * Whether an event comes from the app's own document, which has no web address. The address that it
 * has instead differs between iOS and Android.
 */
const isDocument = ({ url }: { url: string }) => !/^https?:/i.test(url);

/**
 * Blocks all navigation. The whitelist allows every address, because the web view would hand others
 * to the phone, which opens another app for them.
 */
const closed = {
  originWhitelist: ['*'],
  onShouldStartLoadWithRequest: ({ url }: { url: string }) => url === 'about:blank',
  setSupportMultipleWindows: false,
  thirdPartyCookiesEnabled: false,
  domStorageEnabled: false,
};

export function WebView({
  uri,
  html,
  isClosed = false,
  script,
  onMessage,
  onLoadEnd,
  onNavigate,
  style,
}: WebViewProps) {
  return (
    <NativeWebView
      style={[StyleSheet.absoluteFill, style]}
      source={html === undefined ? { uri: uri ?? '' } : { html }}
      originWhitelist={['http://*', 'https://*', 'about:blank']}
      injectedJavaScript={script && `${script};true`}
      onMessage={
        onMessage &&
        // A link may have led to a page that isn't the app's own.
        (({ nativeEvent }) => isDocument(nativeEvent) && onMessage(nativeEvent.data))
      }
      onLoadEnd={onLoadEnd}
      onNavigationStateChange={onNavigate}
      {...(isClosed && closed)}
    />
  );
}
