import { useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { WebViewProps } from './WebView';

const bridge =
  'window.ReactNativeWebView={postMessage:function(text){parent.postMessage(String(text),"*")}};';

/** An iframe without the app's origin: its content can't read the app's storage or session. */
export function WebView({
  uri,
  html,
  isClosed = false,
  onMessage,
  onLoadEnd,
  onNavigate,
  style,
}: WebViewProps) {
  const frame = useRef<HTMLIFrameElement>(null);

  // A layout effect, so that no early message is missed.
  useLayoutEffect(() => {
    if (!onMessage && !onNavigate) return;
    const listen = ({ source, data }: MessageEvent) => {
      if (!frame.current || source !== frame.current.contentWindow) return;
      if (typeof data === 'string') onMessage?.(data);
      // Browsers don't reveal where a frame of another site has navigated, so its pages report it.
      else if (typeof data?.url === 'string') onNavigate?.({ url: data.url, loading: false });
    };
    window.addEventListener('message', listen);
    return () => window.removeEventListener('message', listen);
  }, [onMessage, onNavigate]);

  const source =
    html === undefined ? { src: uri } : { srcDoc: `<script>${bridge}</script>${html}` };
  return (
    <View style={[StyleSheet.absoluteFill, style]}>
      <iframe
        ref={frame}
        title={uri ?? 'document'}
        sandbox={isClosed ? 'allow-scripts' : 'allow-scripts allow-forms allow-popups'}
        style={{ border: 0, width: '100%', height: '100%' }}
        onLoad={() => {
          onLoadEnd?.();
          onNavigate?.({ url: uri ?? 'about:blank', loading: false });
        }}
        {...source}
      />
    </View>
  );
}
