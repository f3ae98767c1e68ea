import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import type { PageScrollProps } from './PageScroll';
import { ScrollEnd } from './ScrollEnd';

/** Distance in points by which the page must be pulled; it follows the finger at half its speed. */
const enough = 56;

/** Browsers offer pull-to-refresh only for whole documents, so it is implemented here. */
export function PageScroll({ onRefresh, onScroll, children, ...props }: PageScrollProps) {
  const room = useRef<View>(null);
  const top = useRef(0);
  const [gap, setGap] = useState(0);
  const [refreshing, setRefreshing] = useState(false);
  const latest = useRef(onRefresh);
  latest.current = onRefresh;
  const canRefresh = !!onRefresh;

  useEffect(() => {
    if (!canRefresh) return;
    const element = room.current as unknown as HTMLElement;
    let start: number | undefined;
    let pulled = 0;
    const heightOf = (event: MouseEvent | TouchEvent) =>
      'touches' in event ? (event.touches[0]?.clientY ?? 0) : event.clientY;

    const begin = (event: MouseEvent | TouchEvent) => {
      start = top.current <= 0 ? heightOf(event) : undefined;
    };
    const move = (event: MouseEvent | TouchEvent) => {
      if (start === undefined) return;
      pulled = Math.max(0, (heightOf(event) - start) / 2);
      if (pulled > 0 && event.cancelable) event.preventDefault();
      setGap(pulled);
    };
    const end = async () => {
      const refreshes = start !== undefined && pulled >= enough;
      start = undefined;
      pulled = 0;
      setGap(0);
      if (!refreshes) return;
      setRefreshing(true);
      await latest.current?.().catch(() => {});
      setRefreshing(false);
    };

    const listeners = {
      touchstart: begin,
      touchmove: move,
      touchend: end,
      touchcancel: end,
      mousedown: begin,
      mousemove: move,
      mouseup: end,
      mouseleave: end,
    };
    const entries = Object.entries(listeners) as [string, (event: Event) => void][];
    for (const [name, listener] of entries) {
      element.addEventListener(name, listener, { passive: false });
    }
    return () => {
      for (const [name, listener] of entries) element.removeEventListener(name, listener);
    };
  }, [canRefresh]);

  const down = refreshing ? enough : gap;
  return (
    <View ref={room} style={styles.room}>
      {down > 0 && <ActivityIndicator style={[styles.wait, { height: down }]} color="#DBA871" />}
      <View style={[styles.room, down > 0 && { transform: [{ translateY: down }] }]}>
        <ScrollView
          {...props}
          onScroll={(event) => {
            top.current = event.nativeEvent.contentOffset.y;
            onScroll?.(event);
          }}
        >
          {children}
          <ScrollEnd />
        </ScrollView>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  room: { flex: 1, overflow: 'hidden' },
  wait: { position: 'absolute', top: 0, left: 0, right: 0 },
});
