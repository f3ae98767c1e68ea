import { useEffect, useMemo, useRef, useState } from 'react';
import { Animated, Easing, PanResponder, Platform, type View } from 'react-native';

/** In points; the speed in points a millisecond. */
interface Drag {
  vertical?: boolean;
  /** Whether a drag that begins this way is wanted; otherwise what lies around may take it. */
  wants: (distance: number) => boolean;
  onStart: () => void;
  onMove: (distance: number) => void;
  onEnd: (speed: number) => void;
  /** Comes besides what the tapped thing does itself. */
  onTap?: () => void;
}

/** A finger that moved less still taps. */
export const slop = 10;

/**
 * Follows a finger, or the mouse, along one direction, and leaves taps and the other direction to what
 * lies inside and around. The answer's `ref` and `handlers` belong on the same view.
 */
export function useDrag(drag: Drag) {
  const latest = useRef(drag);
  latest.current = drag;
  const ref = useRef<View>(null);
  const dragged = useRef(false);
  const { vertical = false } = drag;

  const handlers = useMemo(() => {
    const along = ({ dx, dy }: { dx: number; dy: number }) => (vertical ? dy : dx);
    const across = ({ dx, dy }: { dx: number; dy: number }) => (vertical ? dx : dy);
    let way: { time: number; distance: number }[] = [];
    const isRecent = ({ time }: { time: number }) => Date.now() - time < 100;
    /** A finger that rests before it leaves throws nothing. */
    const speedAtEnd = () => {
      const [first] = way;
      const last = way.at(-1);
      if (!first || !last || first === last || !isRecent(last)) return 0;
      return (last.distance - first.distance) / Math.max(1, last.time - first.time);
    };

    const end = (speed: number) => {
      latest.current.onEnd(speed);
      // A browser's click comes right after the end, before any timer.
      setTimeout(() => {
        dragged.current = false;
      });
    };
    const { panHandlers } = PanResponder.create({
      onMoveShouldSetPanResponder: (_, gesture) => {
        const distance = along(gesture);
        return (
          Math.abs(distance) >= slop &&
          Math.abs(distance) > Math.abs(across(gesture)) &&
          latest.current.wants(distance)
        );
      },
      onPanResponderGrant: () => {
        dragged.current = true;
        way = [];
        latest.current.onStart();
      },
      onPanResponderMove: (_, gesture) => {
        const distance = along(gesture);
        way = [...way.filter(isRecent), { time: Date.now(), distance }];
        latest.current.onMove(distance);
      },
      onPanResponderTerminationRequest: () => false,
      onPanResponderRelease: () => end(speedAtEnd()),
      onPanResponderTerminate: () => end(0),
    });
    const onTouchEnd = () => {
      if (Platform.OS !== 'web' && !dragged.current) latest.current.onTap?.();
    };
    // Only a move is ever asked for: the touch itself belongs to what lies inside.
    const { onStartShouldSetResponder, ...moves } = panHandlers;
    return { ...moves, onTouchEnd };
  }, [vertical]);

  useEffect(() => {
    if (Platform.OS !== 'web') return;
    const element = ref.current as unknown as HTMLElement;
    const tap = () => latest.current.onTap?.();
    return keepFromBrowser(element, vertical, dragged, tap);
  }, [vertical]);

  return { ref, handlers };
}

/** A browser would scroll with the same finger, and takes the end of a drag with the mouse for a click. */
function keepFromBrowser(
  element: HTMLElement,
  vertical: boolean,
  dragged: { current: boolean },
  onTap: () => void,
) {
  let start = { x: 0, y: 0 };
  const onTouchStart = ({ touches: [touch] }: TouchEvent) => {
    if (touch) start = { x: touch.clientX, y: touch.clientY };
  };
  const onTouchMove = (event: TouchEvent) => {
    const [touch] = event.touches;
    if (!touch || !event.cancelable) return;
    const sideways = Math.abs(touch.clientX - start.x) > Math.abs(touch.clientY - start.y);
    if (dragged.current || sideways !== vertical) event.preventDefault();
  };
  const onClick = (event: MouseEvent) => {
    if (dragged.current) event.stopPropagation();
    else onTap();
  };
  element.addEventListener('touchstart', onTouchStart, { passive: true });
  element.addEventListener('touchmove', onTouchMove, { passive: false });
  element.addEventListener('click', onClick, true);
  return () => {
    element.removeEventListener('touchstart', onTouchStart);
    element.removeEventListener('touchmove', onTouchMove);
    element.removeEventListener('click', onClick, true);
  };
}

/** Browsers have no animations of their own for these values. */
const useNativeDriver = Platform.OS !== 'web';

interface Glide {
  /** Of the finger that let go, in the value's unit a millisecond. */
  speed?: number;
  longest?: number;
  onRest?: () => void;
}

/** A value that a finger moves, and that glides on when it is let go. */
class Slider {
  readonly value: Animated.Value;

  constructor(public at: number) {
    this.value = new Animated.Value(at);
  }

  follow() {
    const listener = this.value.addListener(({ value }) => {
      this.at = value;
    });
    return () => {
      this.value.stopAnimation();
      this.value.removeListener(listener);
    };
  }

  stop() {
    this.value.stopAnimation();
  }

  set(to: number) {
    this.at = to;
    this.value.setValue(to);
  }

  glide(to: number, { speed = 0, longest = 350, onRest }: Glide = {}) {
    // The curve begins three times as fast as its average: the finger's speed goes on without a jerk.
    const matched = speed === 0 ? longest : Math.abs((3 * (to - this.at)) / speed);
    Animated.timing(this.value, {
      toValue: to,
      duration: Math.min(longest, Math.max(180, matched)),
      easing: Easing.out(Easing.cubic),
      useNativeDriver,
    }).start(({ finished }) => {
      if (!finished) return;
      this.at = to;
      onRest?.();
    });
  }
}

export function useSlider(first: number) {
  const [slider] = useState(() => new Slider(first));
  useEffect(() => slider.follow(), [slider]);
  return slider;
}

/** What is out of sight is so for a screen reader too, and for a browser's keyboard. */
export const outOfSight = (hidden: boolean) => ({
  'aria-hidden': hidden,
  ...(Platform.OS === 'web' && { inert: hidden }),
});
