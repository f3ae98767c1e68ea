import { useMemo, useState } from 'react';
import { View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { openWeb } from '#/adapter/openLink';
import type { RichText } from '#/api/records/document';
import { isWebAddress } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { PlainImage } from '#/platform/PlainImage';
import { WebView } from '#/platform/WebView';
import { richDocument } from './richDocument';

/**
 * Rich text that is as high as its content, for use in a scrolling page. Links open pages of their
 * own.
 */
export function RichTextWebView({ nodes = '' }: { nodes?: RichText }) {
  const html = useMemo(() => richDocument(nodes), [nodes]);
  const [height, setHeight] = useState(600);
  const [showSkeleton, setShowSkeleton] = useState(true);
  const hear = (message: string) => {
    if (isWebAddress(message)) return openWeb(message);
    setHeight(Number(message) || 100);
    setShowSkeleton(false);
  };
  return (
    <View style={{ width: '100%', minHeight: height }}>
      <WebView
        isClosed
        html={html}
        style={{ opacity: showSkeleton ? 0 : 1, backgroundColor: 'transparent' }}
        onMessage={hear}
      />
      {showSkeleton && (
        <View aria-hidden style={styles.skeleton}>
          {[0, 1, 2].map((area) => (
            <View key={area} style={styles.area}>
              <PlainImage style={styles.logo} uri={getSrc('/img/common/bg_logo.png', 100)} />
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
