import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Animated, Easing, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scalePx2dp } from '#/adapter/systemUtil';
import type { ApiResponse } from '#/api/client';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { AskAgain } from '#/kit/AskAgain';
import { Icon } from '#/kit/Icon';
import { reasonOf } from '#/kit/reason';
import { Tappable } from '#/platform/Tappable';
import { commonTexts } from '#/texts/common';
import { cardWidth, galleryHeight } from './ProductGallery';
import { placementOf, type SheetRoom } from './placement';

interface Props extends SheetRoom {
  /** The failed response, if the product couldn't be loaded. */
  failure?: ApiResponse;
  retry?: () => void;
  onClose: () => void;
  children: ReactNode;
}

/** The frame of the product sheet. Shows grey placeholders until its content has loaded. */
export const SheetCard = observer(({ failure, retry, onClose, children, ...room }: Props) => {
  const { top, bottom } = placementOf(room, useSafeAreaInsets(), useWindowDimensions().height);
  const zoom = useRef(new Animated.Value(0)).current;
  const veil = useRef(new Animated.Value(1)).current;
  const inset = useRef(new Animated.ValueXY({ x: top, y: bottom })).current;
  const { isLoading } = room;
  const [isVeiled, setIsVeiled] = useState(isLoading);

  useEffect(() => {
    const end = { toValue: 1, duration: 200, useNativeDriver: false };
    Animated.timing(zoom, end).start();
  }, [zoom]);
  useEffect(() => {
    const easing = Easing.inOut(Easing.ease);
    const move = { toValue: { x: top, y: bottom }, duration: 300, easing, useNativeDriver: false };
    Animated.timing(inset, move).start();
  }, [inset, top, bottom]);
  useEffect(() => {
    if (isLoading) return;
    const away = { toValue: 0, duration: 200, useNativeDriver: false };
    Animated.timing(veil, away).start(() => setIsVeiled(false));
  }, [veil, isLoading]);

  const points = { inputRange: [0, 750], outputRange: [0, scalePx2dp(750)] };
  return (
    <Animated.View
      style={[
        styles.card,
        {
          top: inset.x.interpolate(points),
          bottom: inset.y.interpolate(points),
          transform: [{ scale: zoom.interpolate({ inputRange: [0, 1], outputRange: [0.9, 1] }) }],
          // Visible from the first frame, so that the tap is answered at once.
          opacity: zoom.interpolate({ inputRange: [0, 1], outputRange: [0.6, 1] }),
        },
      ]}
    >
      {children}
      {isVeiled ? (
        <Animated.View
          aria-busy
          style={[styles.veil, { opacity: veil }, !isLoading && styles.letsThrough]}
        >
          <View style={styles.greyPicture} />
          <View style={styles.greyLine} />
          <View style={[styles.greyLine, styles.shortLine]} />
          {isLoading && retry ? (
            <View style={styles.waiting}>
              <AskAgain hasFailed={!!failure} reason={reasonOf(failure)} retry={retry} />
            </View>
          ) : null}
        </Animated.View>
      ) : null}
      <Tappable aria-label={commonTexts.close} hitSlop={8} style={styles.close} onPress={onClose}>
        <Icon src="/img/index/round_close_btn.png" style={styles.closeIcon} />
      </Tappable>
    </Animated.View>
  );
});

const styles = createStyles({
  card: {
    position: 'absolute',
    left: 20,
    width: cardWidth,
    borderRadius: 16,
    overflow: 'hidden',
    backgroundColor: '#fff',
  },
  close: { position: 'absolute', top: 12, right: 12 },
  closeIcon: { width: 28, height: 28 },
  veil: { ...StyleSheet.absoluteFill, backgroundColor: '#fff', gap: 14 },
  letsThrough: { pointerEvents: 'none' },
  greyPicture: { height: galleryHeight, backgroundColor: colors.disabled },
  greyLine: { height: 18, marginHorizontal: 16, borderRadius: 4, backgroundColor: colors.disabled },
  shortLine: { width: 160 },
  // Leaves room for the toast with the error.
  waiting: { alignItems: 'center', gap: 14, paddingTop: 56, paddingHorizontal: 16 },
});
