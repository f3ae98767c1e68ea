import { type ReactNode, useMemo, useRef, useState } from 'react';
import {
  Animated,
  type GestureResponderEvent,
  Image,
  PanResponder,
  StyleSheet,
  Text,
  View,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Layer } from '#/platform/Layer';
import { openOverlay } from '#/platform/overlay';
import { getSystemInfoSync } from '#/platform/systemInfo';
import { Tappable } from '#/platform/Tappable';
import { Carousel } from './Carousel';
import { app } from './setup';

/**
 * Shows pictures over the whole window, starting with `current`. A tap or a swipe down closes them.
 */
export const showPictures = (urls: string[], current: string, onHold?: (url: string) => void) =>
  openOverlay<void>(
    (close) => (
      <PictureViewer
        urls={urls}
        first={Math.max(0, urls.indexOf(current))}
        onHold={onHold}
        onClose={() => close()}
      />
    ),
    { cancelled: undefined },
  );

interface ViewerProps {
  urls: string[];
  first: number;
  /** Called after a long press on a picture. */
  onHold?: (url: string) => void;
  onClose: () => void;
}

function PictureViewer({ urls, first, onHold, onClose }: ViewerProps) {
  const { windowWidth, windowHeight } = getSystemInfoSync();
  const [index, setIndex] = useState(first);
  const bottom = useSafeAreaInsets().bottom + 24;
  const size = { width: windowWidth, height: windowHeight };
  return (
    <Layer name={`${index + 1} / ${urls.length}`} onClose={onClose}>
      <View style={styles.backdrop}>
        <Carousel itemSize={windowWidth} firstItem={first} onSettle={setIndex} style={size}>
          {urls.map((uri) => (
            <Zoomable key={uri} onSwipeDown={onClose}>
              <Tappable
                aria-label={app().labels().close}
                onPress={onClose}
                onLongPress={onHold && (() => onHold(uri))}
              >
                <Image source={{ uri }} resizeMode="contain" style={size} />
              </Tappable>
            </Zoomable>
          ))}
        </Carousel>
        {urls.length > 1 && (
          <Text style={[styles.count, { bottom }]}>
            {index + 1} / {urls.length}
          </Text>
        )}
      </View>
    </Layer>
  );
}

const largest = 4;
const closingSwipe = 80;

function fingers({ nativeEvent: { touches } }: GestureResponderEvent) {
  const [a, b] = touches;
  return a && b ? Math.hypot(a.pageX - b.pageX, a.pageY - b.pageY) : 0;
}

/**
 * Two fingers zoom the content. One finger moves it while it is enlarged, and swipes it away
 * otherwise.
 */
function Zoomable({ children, onSwipeDown }: { children: ReactNode; onSwipeDown: () => void }) {
  const [scale] = useState(() => new Animated.Value(1));
  const [shift] = useState(() => new Animated.ValueXY());
  const close = useRef(onSwipeDown);
  close.current = onSwipeDown;

  const { panHandlers } = useMemo(() => {
    const now = { scale: 1, x: 0, y: 0 };
    let apart = 0;
    const place = (x: number, y: number) => shift.setValue({ x, y });
    return PanResponder.create({
      onMoveShouldSetPanResponder: (_, { numberActiveTouches, dx, dy }) =>
        numberActiveTouches === 2 || now.scale > 1 || (dy > 12 && dy > 2 * Math.abs(dx)),
      onPanResponderGrant: () => {
        apart = 0;
      },
      onPanResponderMove: (event, { dx, dy }) => {
        const distance = fingers(event);
        if (!distance) return place(now.x + dx, now.scale > 1 ? now.y + dy : Math.max(0, dy));
        if (apart) {
          now.scale = Math.min(largest, Math.max(1, (now.scale * distance) / apart));
          scale.setValue(now.scale);
        }
        apart = distance;
      },
      onPanResponderTerminationRequest: () => false,
      onPanResponderRelease: (_, { dx, dy }) => {
        if (now.scale > 1) {
          now.x += dx;
          now.y += dy;
          return;
        }
        if (dy > closingSwipe) close.current();
        Object.assign(now, { x: 0, y: 0 });
        place(0, 0);
      },
    });
  }, [scale, shift]);

  return (
    <Animated.View
      {...panHandlers}
      style={{ transform: [{ translateX: shift.x }, { translateY: shift.y }, { scale }] }}
    >
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, backgroundColor: '#000' },
  count: { position: 'absolute', alignSelf: 'center', color: '#fff', fontSize: 14 },
});
