import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Animated, Platform, StyleSheet, Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { useDrag } from '#/platform/drag';
import { PlainImage } from '#/platform/PlainImage';
import { type } from './type';

type Phase = 'pull' | 'ready' | 'refreshing' | 'finish';

interface Props {
  /** Pictures and texts shown above the content in each phase. */
  pullImg?: string;
  readyImg?: string;
  refreshImg?: string;
  finishImg?: string;
  pullText?: string;
  readyText?: string;
  refreshText?: string;
  finishText?: string;
  /** Height of the area above the content, in points. Pulling 90% of it down triggers a refresh. */
  maxPullHeight?: number;
  /** Milliseconds until the content moves back. */
  defaultRefreshingTime?: number;
  onRefreshing?: () => void;
  children?: ReactNode;
}

const useNativeDriver = Platform.OS !== 'web';

/** The further the finger moves, the less the content follows. */
const damped = (distance: number) => 0.5 * distance * (1 - Math.min(distance, 1000) / 2000);

/** Content that refreshes when pulled down. Horizontal swipes reach its children. */
export function PullRefreshView({
  pullImg = getSrc('/img/common/refresh_ready.gif', -1),
  readyImg = getSrc('/img/common/refresh_finish.png', -1),
  refreshImg = getSrc('/img/common/refresh_loading.gif', -1),
  finishImg = getSrc('/img/common/refresh_ok.gif', -1),
  pullText,
  readyText,
  refreshText,
  finishText,
  maxPullHeight,
  defaultRefreshingTime = 3000,
  onRefreshing,
  children,
}: Props) {
  const height = maxPullHeight || 350;
  const [phase, setPhase] = useState<Phase>('pull');
  const offset = useRef(new Animated.Value(0)).current;
  /** Distance of the finger when the pull was recognised, and now. */
  const way = useRef({ before: 0, now: 0 }).current;

  const follow = (distance: number) => {
    way.now = distance;
    if (distance > 0) offset.setValue(damped(distance));
    setPhase(distance > height * 0.9 ? 'ready' : 'pull');
  };

  const goBack = () => {
    setPhase('finish');
    Animated.timing(offset, { toValue: 0, duration: 200, useNativeDriver }).start();
  };

  const latest = useRef(goBack);
  latest.current = goBack;
  useEffect(() => {
    if (phase !== 'refreshing') return;
    const timer = setTimeout(() => latest.current(), defaultRefreshingTime);
    return () => clearTimeout(timer);
  }, [phase, defaultRefreshingTime]);

  const { ref, handlers } = useDrag({
    vertical: true,
    wants: (distance) => {
      way.before = distance;
      return distance > 0;
    },
    onStart: () => follow(way.before),
    onMove: (distance) => follow(way.before + distance),
    onEnd: () => {
      if (way.now <= height * 0.9) return goBack();
      onRefreshing?.();
      setPhase('refreshing');
    },
  });

  const heads = {
    pull: { image: pullImg, text: pullText },
    ready: { image: readyImg, text: readyText },
    refreshing: { image: refreshImg, text: refreshText },
    finish: { image: finishImg, text: finishText },
  };
  const { image, text } = heads[phase];
  const headHeight = height * 0.3;
  return (
    <Animated.View style={[styles.view, { transform: [{ translateY: offset }] }]}>
      <View style={[styles.head, { height: headHeight, top: -headHeight }]} aria-hidden>
        <PlainImage style={styles.image} uri={image} />
        {text && <Text style={styles.text}>{text}</Text>}
      </View>
      <View
        ref={ref}
        style={styles.view}
        {...handlers}
        onResponderTerminate={(event) => {
          // The phone interrupted the gesture, so it triggers no refresh.
          way.now = 0;
          handlers.onResponderTerminate?.(event);
        }}
      >
        {children}
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  view: { flex: 1 },
  head: {
    position: 'absolute',
    left: 0,
    right: 0,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
  },
  image: { width: 50, height: 50 },
  text: type.note,
});
