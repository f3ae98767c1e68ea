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
  /** Called when the picture has loaded, or has failed for the first time. */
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

/** A picture that fades in once it has loaded. */
export const Picture = (props: Props) => <FadingPicture key={props.uri} {...props} />;
