import { useEffect, useMemo, useRef, useState } from 'react';
import {
  Animated,
  Easing,
  type GestureResponderEvent,
  PanResponder,
  Platform,
  type View,
} from 'react-native';
import { slop } from './slop';

/** Distances are in points, speeds in points per millisecond. */
interface Drag {
  vertical?: boolean;
  /**
   * Whether to take a drag that starts with this distance. Otherwise surrounding views may take it.
   */
  wants: (distance: number) => boolean;
  onStart: () => void;
  onMove: (distance: number) => void;
  onEnd: (speed: number) => void;
  /** Called in addition to the `onPress` of what was tapped. */
  onTap?: () => void;
}

/**
 * Follows a finger or the mouse in one direction. Taps and the other direction are left to the
 * views inside and around. Put `ref` and `handlers` on the same view.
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
    /** 0 if the finger rested before it was lifted. */
    const speedAtEnd = () => {
      const [first] = way;
      const last = way.at(-1);
      if (!first || !last || first === last || !isRecent(last)) return 0;
      return (last.distance - first.distance) / Math.max(1, last.time - first.time);
    };

    const end = (speed: number) => {
      latest.current.onEnd(speed);
      // Browsers send a click right after the drag ends, before any timer.
      setTimeout(() => {
        dragged.current = false;
      });
    };
    let isGranted = false;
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
        isGranted = true;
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
    // Only moves are claimed: the touch itself belongs to the views inside.
    const { onStartShouldSetResponder, ...moves } = panHandlers;
    // React Native grants a drag before it asks the view that has the finger. Moves only follow if that gives it up.
    const onResponderMove = (event: GestureResponderEvent) => {
      if (isGranted) {
        isGranted = false;
        dragged.current = true;
        way = [];
        latest.current.onStart();
      }
      moves.onResponderMove?.(event);
    };
    return { ...moves, onResponderMove, onTouchEnd };
  }, [vertical]);

  useEffect(() => {
    if (Platform.OS !== 'web') return;
    const element = ref.current as unknown as HTMLElement;
    const tap = () => latest.current.onTap?.();
    const wants = (distance: number) => latest.current.wants(distance);
    return keepFromBrowser(element, vertical ? wants : undefined, dragged, tap);
  }, [vertical]);

  return { ref, handlers };
}

/**
 * Keeps a browser from scrolling during a drag, and from treating the end of a mouse drag as a
 * click. `wantsDown` is given for vertical drags: the browser scrolls with those that aren't wanted.
 */
function keepFromBrowser(
  element: HTMLElement,
  wantsDown: ((distance: number) => boolean) | undefined,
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
    const down = touch.clientY - start.y;
    const sideways = Math.abs(touch.clientX - start.x) > Math.abs(down);
    const isWanted = () => (wantsDown ? !sideways && wantsDown(down) : sideways);
    if (dragged.current || isWanted()) event.preventDefault();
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

/** Browsers have no native driver for animations. */
const useNativeDriver = Platform.OS !== 'web';

interface Glide {
  /** Speed of the finger when it was lifted, in units of the value per millisecond. */
  speed?: number;
  longest?: number;
  onRest?: () => void;
}

/** An animated value that follows a finger, and glides on when it is lifted. */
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
    // The easing starts at three times its average speed. This duration makes it start at the
    // finger's speed.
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

/**
 * Hides an element that is out of sight from screen readers, and from a browser's keyboard focus.
 */
export const outOfSight = (hidden: boolean) => ({
  'aria-hidden': hidden,
  ...(Platform.OS === 'web' && { inert: hidden }),
});
