import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { WebView as NativeWebView } from 'react-native-webview';

export interface WebViewProps {
  /** An http or https address, or … */
  uri?: string;
  /** … an HTML document of the app's own. */
  html?: string;
  /** Only the document is shown: whatever would open another page in its place is refused. */
  isClosed?: boolean;
  /** Runs in the page after it has loaded; it may call `window.ReactNativeWebView.postMessage(text)`. */
  script?: string;
  onMessage?: (text: string) => void;
  onLoadEnd?: () => void;
  onNavigate?: (state: { url: string; loading: boolean }) => void;
  style?: StyleProp<ViewStyle>;
}

/** It has no web address, and each kind of phone has its own word for that. */
const isDocument = ({ url }: { url: string }) => !/^https?:/i.test(url);

/** No address is left to the phone, which would open another app for it. */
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
        // A link may have led on to a page that isn't ours.
        (({ nativeEvent }) => isDocument(nativeEvent) && onMessage(nativeEvent.data))
      }
      onLoadEnd={onLoadEnd}
      onNavigationStateChange={onNavigate}
      {...(isClosed && closed)}
    />
  );
}
