import { type ReactNode, useEffect, useRef, useState } from 'react';
import {
  Animated,
  Platform,
  RefreshControl,
  ScrollView,
  StyleSheet,
  Text,
  View,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getSrc } from '#/adapter/imageUtil';
import { colors } from '#/config/colors';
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
  /** Where the phone itself draws the pull, its indicator stays until the promise settles. */
  onRefreshing?: () => unknown;
  children?: ReactNode;
}

const isWeb = Platform.OS === 'web';
const useNativeDriver = !isWeb;

/** The further the finger moves, the less the content follows. */
const damped = (distance: number) => 0.5 * distance * (1 - Math.min(distance, 1000) / 2000);

/**
 * Content that refreshes when pulled down, and scrolls if it is longer than its place. Horizontal
 * swipes reach its children.
 */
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

  const [place, setPlace] = useState(0);
  const [length, setLength] = useState(0);
  const scrolls = place > 0 && length > place + 1;
  const scrolled = useRef(0);
  const veil = useRef(new Animated.Value(0)).current;
  const { top } = useSafeAreaInsets();
  /** Phones don't pass on the drags of a list that scrolls, but it can refresh by itself. */
  const isPulledByPhone = scrolls && !isWeb;
  const [isAwaited, setIsAwaited] = useState(false);
  const refreshByPhone = async () => {
    setIsAwaited(true);
    await onRefreshing?.();
    setIsAwaited(false);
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
      return distance > 0 && scrolled.current <= 0 && !isPulledByPhone;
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
        <ScrollView
          scrollEnabled={scrolls}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={styles.content}
          refreshControl={
            isWeb ? undefined : (
              <RefreshControl enabled={scrolls} refreshing={isAwaited} onRefresh={refreshByPhone} />
            )
          }
          scrollEventThrottle={16}
          onScroll={({ nativeEvent }) => {
            scrolled.current = nativeEvent.contentOffset.y;
            veil.setValue(Math.max(0, Math.min(1, scrolled.current / 120)));
          }}
          onLayout={({ nativeEvent }) => setPlace(nativeEvent.layout.height)}
          onContentSizeChange={(_, height) => setLength(height)}
        >
          {children}
        </ScrollView>
        {/* Keeps the phone's status bar readable above the texts that scroll below it. */}
        <Animated.View style={[styles.veil, { height: top, opacity: veil }]} />
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  view: { flex: 1 },
  content: { flexGrow: 1 },
  veil: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    backgroundColor: colors.ground,
    pointerEvents: 'none',
  },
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
