import { useRef } from 'react';
import {
  Animated,
  Image,
  Platform,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';
import { useRetry } from '#/platform/useRetry';

interface Props {
  uri: string;
  resizeMode?: 'cover' | 'contain';
  style?: StyleProp<ViewStyle>;
  /** It is there, or couldn't be had at first. */
  onAnswer?: () => void;
}

function FadingPicture({ uri, resizeMode = 'cover', style, onAnswer }: Props) {
  const opacity = useRef(new Animated.Value(0)).current;
  const { attempt, onError } = useRetry(uri);
  const show = () => {
    const useNativeDriver = Platform.OS !== 'web';
    Animated.timing(opacity, { toValue: 1, duration: 200, useNativeDriver }).start();
    onAnswer?.();
  };
  const fail = () => {
    onError();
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

/** Appears softly once it is whole, and leaves its room empty until then. */
export const Picture = (props: Props) => <FadingPicture key={props.uri} {...props} />;
