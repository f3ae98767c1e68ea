import { type ReactNode, useState } from 'react';
import { type ImageStyle, type StyleProp, Text, type TextStyle, View } from 'react-native';
import { AppConfig } from '#/config/appConfig';
import { createStyles } from '#/framework/units';
import { PlainImage } from '#/platform/PlainImage';
import { type } from './type';

interface BottomLineProps {
  /** Height in points. By default the element fills the remaining space. */
  height?: number;
  marginTop?: number;
  src?: string;
  content?: string;
  loading?: boolean;
  imageStyle?: StyleProp<ImageStyle>;
  textStyle?: StyleProp<TextStyle>;
  children?: ReactNode;
}

/** Shown in place of a list that is empty or loading. */
export function BottomLine(props: BottomLineProps) {
  const { height, marginTop, src, content, loading, imageStyle, textStyle, children } = props;
  // A new address restarts the animation from its beginning.
  const [animation] = useState(() => AppConfig.menuPageLoadingURL + Date.now());
  return (
    <View style={[styles.box, height ? { height } : styles.filling, { marginTop }]}>
      {loading ? (
        <PlainImage style={styles.loading} uri={animation} />
      ) : (
        <>
          {src ? (
            <PlainImage style={[styles.picture, imageStyle]} uri={src} resizeMode="contain" />
          ) : null}
          {content ? <Text style={[styles.text, textStyle]}>{content}</Text> : null}
          {children}
        </>
      )}
    </View>
  );
}

const styles = createStyles({
  box: { alignItems: 'center', justifyContent: 'center', gap: 12 },
  filling: { flex: 1 },
  loading: { width: 120, height: 120 },
  picture: { width: 200, height: 140 },
  text: { ...type.text, textAlign: 'center' },
});
