import { useEffect, useRef, useState } from 'react';
import {
  Animated,
  Image,
  Platform,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';

interface Props {
  uri: string;
  resizeMode?: 'cover' | 'contain';
  style?: StyleProp<ViewStyle>;
  /** It is there, or couldn't be had at first. */
  onAnswer?: () => void;
}

const retryAfter = (failures: number) => Math.min(1000 * 2 ** failures, 30_000);

function FadingPicture({ uri, resizeMode = 'cover', style, onAnswer }: Props) {
  const opacity = useRef(new Animated.Value(0)).current;
  const [failures, setFailures] = useState(0);
  const [attempt, setAttempt] = useState(0);
  useEffect(() => {
    if (!failures) return;
    const timer = setTimeout(() => setAttempt(failures), retryAfter(failures));
    return () => clearTimeout(timer);
  }, [failures]);

  const show = () => {
    const useNativeDriver = Platform.OS !== 'web';
    Animated.timing(opacity, { toValue: 1, duration: 200, useNativeDriver }).start();
    onAnswer?.();
  };
  const fail = () => {
    setFailures(attempt + 1);
    onAnswer?.();
  };
  return (
    <Animated.View style={[style, { opacity }]}>
      <Image
        key={attempt}
        style={StyleSheet.absoluteFill}
        source={{ uri }}
        resizeMode={resizeMode}
        onLoad={show}
        onError={fail}
        alt=""
      />
    </Animated.View>
  );
}

/** Appears softly once it is whole, and leaves its room empty until then; one that fails is asked for again. */
export const Picture = (props: Props) => <FadingPicture key={props.uri} {...props} />;
