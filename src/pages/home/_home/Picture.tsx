import { useRef } from 'react';
import { Animated, Platform, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { PlainImage } from '#/platform/PlainImage';

interface Props {
  uri: string;
  resizeMode?: 'cover' | 'contain';
  style?: StyleProp<ViewStyle>;
  /** Called when the picture has loaded, or has failed for the first time. */
  onAnswer?: () => void;
}

function FadingPicture({ uri, resizeMode = 'cover', style, onAnswer }: Props) {
  const opacity = useRef(new Animated.Value(0)).current;
  const show = () => {
    const useNativeDriver = Platform.OS !== 'web';
    Animated.timing(opacity, { toValue: 1, duration: 200, useNativeDriver }).start();
    onAnswer?.();
  };
  return (
    <Animated.View style={[style, { opacity }]}>
      <PlainImage
        style={styles.whole}
        uri={uri}
        resizeMode={resizeMode}
        onLoad={show}
        onError={onAnswer}
      />
    </Animated.View>
  );
}

/** A picture that fades in once it has loaded. */
export const Picture = (props: Props) => <FadingPicture key={props.uri} {...props} />;

// A picture needs its size in browsers.
const styles = StyleSheet.create({ whole: { width: '100%', height: '100%' } });
