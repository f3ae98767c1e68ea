import { useRef } from 'react';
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
}

function FadingPicture({ uri, resizeMode = 'cover', style }: Props) {
  const opacity = useRef(new Animated.Value(0)).current;
  const show = () => {
    const useNativeDriver = Platform.OS !== 'web';
    Animated.timing(opacity, { toValue: 1, duration: 200, useNativeDriver }).start();
  };
  return (
    <Animated.View style={[style, { opacity }]}>
      <Image
        style={StyleSheet.absoluteFill}
        source={{ uri }}
        resizeMode={resizeMode}
        onLoad={show}
        alt=""
      />
    </Animated.View>
  );
}

/** Appears softly once it is whole, and leaves its room empty until then. */
export const Picture = (props: Props) => <FadingPicture key={props.uri} {...props} />;
