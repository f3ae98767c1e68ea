import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Animated, Platform, StyleSheet } from 'react-native';
import { getSystemInfoSync } from '#/adapter/systemUtil';
import { outOfSight } from '#/platform/drag';

interface Props {
  index: number;
  /** Index of the visible pane. */
  current: number;
  children?: ReactNode;
}

/** A pane of a page's tabs. The panes of a group slide together. */
export function AnimatedTabPane({ index, current, children }: Props) {
  const { windowWidth } = getSystemInfoSync();
  /** Distance that the panes have moved, in widths of a pane. */
  const shift = useRef(new Animated.Value(0)).current;
  const sliding = useRef(false);
  const [at, setAt] = useState(0);

  useEffect(() => {
    if (sliding.current || at === current) return;
    sliding.current = true;
    Animated.timing(shift, {
      toValue: current,
      duration: 350,
      useNativeDriver: Platform.OS !== 'web',
    }).start(() => {
      sliding.current = false;
      setAt(current);
    });
  }, [at, current, shift]);

  const translateX = shift.interpolate({ inputRange: [0, 1], outputRange: [0, -windowWidth] });
  return (
    <Animated.View
      role="tabpanel"
      {...outOfSight(index !== current)}
      style={[
        styles.pane,
        { left: index * windowWidth, width: windowWidth, transform: [{ translateX }] },
      ]}
    >
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({ pane: { position: 'absolute', top: 0, height: '100%' } });
