import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { Animated, Image, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Tappable } from '#/platform/Tappable';
import { windowWidth } from '#/platform/windowWidth';
import { EventEmitter } from './events';
import type { TabItemTap } from './page';
import { app } from './setup';
import { tabBarHeight, tabBarState } from './tabBarState';

const taps = new EventEmitter<Record<string, [item: TabItemTap]>>();

/** Listens for taps on the tab bar item of a page. Returns a function that stops listening. */
export const onTabTap = (pagePath: string, listener: (item: TabItemTap) => void) => {
  const subscription = taps.on(pagePath, listener);
  return () => subscription.remove();
};

export const TabBar = observer(({ state, navigation }: BottomTabBarProps) => {
  const { bottom } = useSafeAreaInsets();
  const { color, selectedColor, backgroundColor, list } = app().tabBar;
  const frame = tabBarState.frames[state.routeNames[state.index] ?? ''];
  const isHidden = !!frame?.isTabBarHidden;
  const offset = useRef(new Animated.Value(isHidden ? 1 : 0)).current;

  // The bar slides only when the current tab hides or shows it, not when the tab changes.
  const lastFrame = useRef(frame);
  useEffect(() => {
    const slides = frame === lastFrame.current && frame?.isTabBarAnimated;
    lastFrame.current = frame;
    const duration = slides ? 200 : 0;
    Animated.timing(offset, {
      toValue: isHidden ? 1 : 0,
      duration,
      useNativeDriver: false,
    }).start();
  }, [offset, frame, isHidden]);

  const tap = (index: number) => {
    const item = list[index];
    if (!item) return;
    if (state.index !== index) navigation.navigate(item.pagePath, { query: '' });
    const { pagePath } = item;
    taps.trigger(pagePath, { index, pagePath, text: tabBarState.texts[index] ?? '' });
  };

  const full = tabBarHeight + bottom;
  return (
    <Animated.View
      role="tablist"
      aria-hidden={isHidden}
      style={{
        height: offset.interpolate({ inputRange: [0, 1], outputRange: [full, bottom] }),
        overflow: 'hidden',
        backgroundColor,
      }}
    >
      {/* Hidden, it lies below the space for the phone's own bar. */}
      <Animated.View
        style={[
          styles.bar,
          { height: full, paddingBottom: bottom, marginTop: Animated.multiply(offset, bottom) },
        ]}
      >
        {list.map((item, index) => {
          const selected = state.index === index;
          const text = tabBarState.texts[index];
          return (
            <Tappable
              key={item.pagePath}
              role="tab"
              aria-label={text}
              aria-selected={selected}
              style={styles.item}
              onPress={() => tap(index)}
            >
              <View>
                <Image
                  style={styles.icon}
                  // Stays until the other one has been downloaded.
                  defaultSource={item.iconPath}
                  source={selected ? item.selectedIconPath : item.iconPath}
                />
                {tabBarState.redDots[index] && <View testID="red-dot" style={styles.dot} />}
              </View>
              <Text
                numberOfLines={1}
                // Larger text would be cut off by the bar, and "マイページ" by the sides of its tab.
                maxFontSizeMultiplier={Math.min(1.4, windowWidth() / 256)}
                style={[styles.text, { color: selected ? selectedColor : color }]}
              >
                {text}
              </Text>
            </Tappable>
          );
        })}
      </Animated.View>
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: 'rgba(0, 0, 0, 0.12)',
  },
  item: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 2 },
  icon: { width: 26, height: 26 },
  dot: {
    position: 'absolute',
    top: 0,
    right: -3,
    width: 8,
    height: 8,
    borderRadius: 4,
    backgroundColor: '#E5634D',
  },
  text: { fontSize: 10, lineHeight: 14 },
});
