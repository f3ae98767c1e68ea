import { useState } from 'react';
import { Image, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import type { RichText } from '#/api/records/document';
import { createStyles } from '#/framework/units';
import { WebView } from '#/platform/WebView';
import { richHtml } from './richText';

/**
 * Makes the document as wide as the phone, and tells how high it has become with all its pictures: once it is
 * laid out, which a browser may do long after it has loaded it, and again in another width.
 */
const fitAndMeasure = `(function fit() {
  if (document.readyState !== 'complete') return setTimeout(fit, 20);
  var meta = document.createElement('meta');
  meta.name = 'viewport';
  meta.content = 'width=device-width, initial-scale=1, maximum-scale=1, user-scalable=0';
  document.head.appendChild(meta);
  [document.documentElement, document.body].forEach(function (element) {
    element.style.padding = 0;
    element.style.margin = 0;
  });
  // The margins of the first and the last paragraph belong to the height.
  document.body.style.display = 'flow-root';
  document.body.style.height = 'auto';
  document.body.style.width = '100vw';
  document.body.style.overflow = 'hidden';
  var measured;
  new ResizeObserver(function () {
    if (document.body.clientWidth === measured) return;
    measured = document.body.clientWidth;
    window.ReactNativeWebView.postMessage(String(document.body.scrollHeight));
  }).observe(document.body);
})()`;

/** A rich text as high as its content, for a page that scrolls. */
export function RichTextWebView({ nodes = '' }: { nodes?: RichText }) {
  const [height, setHeight] = useState(600);
  const [showSkeleton, setShowSkeleton] = useState(true);
  return (
    <View style={{ width: '100%', minHeight: height }}>
      <WebView
        // In a document without a type a short text counts as high as the window.
        html={`<!DOCTYPE html>${richHtml(nodes)}`}
        script={fitAndMeasure}
        style={{ opacity: showSkeleton ? 0 : 1, backgroundColor: 'transparent' }}
        onLoadEnd={() => setShowSkeleton(false)}
        onMessage={(message) => setHeight(Number(message) || 100)}
      />
      {showSkeleton && (
        <View aria-hidden style={styles.skeleton}>
          {[0, 1, 2].map((area) => (
            <View key={area} style={styles.area}>
              <Image style={styles.logo} source={{ uri: getSrc('/img/common/bg_logo.png', 100) }} />
            </View>
          ))}
        </View>
      )}
    </View>
  );
}

const styles = createStyles({
  skeleton: { position: 'absolute', top: 0, left: 0, right: 0, backgroundColor: '#F0F0F0' },
  area: { height: 200, alignItems: 'center', justifyContent: 'center' },
  logo: { width: 100, height: 100 },
});
