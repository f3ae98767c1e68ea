import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { WebView as NativeWebView } from 'react-native-webview';

export interface WebViewProps {
  /** An http or https address, or … */
  uri?: string;
  /** … an HTML document of the app's own. */
  html?: string;
  /** Runs in the page after it has loaded; it may call `window.ReactNativeWebView.postMessage(text)`. */
  script?: string;
  onMessage?: (text: string) => void;
  onLoadEnd?: () => void;
  onNavigate?: (state: { url: string; loading: boolean }) => void;
  style?: StyleProp<ViewStyle>;
}

export function WebView({
  uri,
  html,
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
        (({ nativeEvent }) => nativeEvent.url === 'about:blank' && onMessage(nativeEvent.data))
      }
      onLoadEnd={onLoadEnd}
      onNavigationStateChange={onNavigate}
    />
  );
}
