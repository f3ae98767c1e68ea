import {
  Children,
  type ReactNode,
  type Ref,
  useEffect,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
} from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { outOfSight, useDrag, useSlider } from '#/platform/drag';
import { groupNamed, useScreenReader } from '#/platform/screenReader';
import { useEvery } from './shown';

export interface CarouselHandle {
  snapToItem: (index: number, animated?: boolean) => void;
}

export interface CarouselProps {
  children: ReactNode;
  /** Length of a slide along the direction of movement, in points. */
  itemSize: number;
  /** Length of the visible part of the strip, in points; one slide by default. */
  visibleSize?: number;
  /** Space before the first slide and after the last one, in points. */
  startMargin?: number;
  endMargin?: number;
  vertical?: boolean;
  loop?: boolean;
  autoplay?: boolean;
  /** Milliseconds between two slides with `autoplay`. */
  interval?: number;
  /** Longest time that a slide takes to move, in milliseconds. */
  duration?: number;
  /** Slide shown at first; the carousel moves there when this changes. */
  firstItem?: number;
  /** Scale of the slides beside the current one. */
  inactiveScale?: number;
  /** Called when another slide has come to rest. */
  onSettle?: (index: number) => void;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<CarouselHandle>;
}

const modulo = (value: number, by: number) => ((value % by) + by) % by;

/**
 * A strip of slides that always stops at the start of a slide. Positions count slides from 0. In a
 * loop they go on counting past the last slide and below 0, so that the seam needs no special case.
 */
export function Carousel({
  children,
  itemSize,
  visibleSize = itemSize,
  startMargin = 0,
  endMargin = 0,
  vertical = false,
  loop: circular = false,
  autoplay = false,
  interval = 5000,
  duration = 350,
  firstItem = 0,
  inactiveScale = 1,
  onSettle,
  style,
  ref,
}: CarouselProps) {
  const slides = Children.toArray(children);
  const count = slides.length;
  /** Position at which the strip ends; with small slides, more than one is still visible there. */
  const end = Math.max(0, (startMargin + count * itemSize + endMargin - visibleSize) / itemSize);
  const last = Math.ceil(end);
  const loop = circular && count > 1;
  const canMove = loop || end > 0;

  const position = useSlider(firstItem);
  const place = useRef(firstItem);
  const settled = useRef(firstItem);
  const grabbed = useRef(0);
  const [front, setFront] = useState(firstItem);
  const [held, setHeld] = useState(false);

  const settle = () => {
    if (place.current === settled.current) return;
    settled.current = place.current;
    onSettle?.(modulo(place.current, count));
  };

  const moveTo = (wanted: number, { animated = true, speed = 0 } = {}) => {
    place.current = loop ? wanted : Math.max(0, Math.min(wanted, last));
    const rest = loop ? wanted : Math.min(place.current, end);
    setFront(rest);
    if (animated) {
      const onRest = () => latest.current();
      position.glide(rest, { speed: speed / itemSize, longest: duration, onRest });
      return;
    }
    position.set(rest);
    settle();
  };

  const snapToItem = (index: number, animated = true) => {
    if (count === 0) return;
    const ahead = modulo(index - place.current, count);
    const wanted = loop ? place.current + (ahead > count / 2 ? ahead - count : ahead) : index;
    if (wanted !== place.current) moveTo(wanted, { animated });
  };

  const playOn = () => {
    moveTo(loop || place.current < last ? place.current + 1 : 0);
  };

  const latest = useRef(settle);
  latest.current = settle;
  useImperativeHandle(ref, () => ({ snapToItem }));

  const before = useRef({ count: 0, firstItem });
  // biome-ignore lint/correctness/useExhaustiveDependencies: moves when the slides or the wish change, not at every drawing.
  useEffect(() => {
    const { current: old } = before;
    before.current = { count, firstItem };
    if (count === old.count) return snapToItem(firstItem);
    const stays = old.count > 0 && old.firstItem === firstItem;
    place.current = stays ? modulo(place.current, old.count) : firstItem;
    settled.current = place.current;
    if (count > 0) moveTo(place.current, { animated: false });
  }, [count, firstItem]);

  // A screen reader would lose its place.
  const isRead = useScreenReader();
  useEvery(interval, playOn, autoplay && canMove && !held && !isRead);

  const drag = useDrag({
    vertical,
    // Horizontal swipes are taken even if nothing can move, so that they don't count as taps.
    // Vertical ones scroll the page then.
    wants: () => canMove || !vertical,
    onStart: () => {
      position.stop();
      grabbed.current = position.at;
      setHeld(true);
    },
    onMove: (distance) => {
      if (!canMove) return;
      const to = grabbed.current - distance / itemSize;
      const inside = loop ? to : Math.max(0, Math.min(to, end));
      // Past its ends the strip follows the finger at a third of its speed.
      position.set(inside + (to - inside) / 3);
    },
    onEnd: (speed) => {
      setHeld(false);
      const { at } = position;
      const nearest = !loop && at > (Math.floor(end) + end) / 2 ? last : Math.round(at);
      const thrown = speed < 0 ? Math.ceil(at) : Math.floor(at);
      moveTo(Math.abs(speed) > throwSpeed ? thrown : nearest, { speed });
    },
  });

  /** Short loops repeat their slides, so that the visible part is always filled. */
  const rounds = loop ? Math.ceil((visibleSize / itemSize + 1) / count) : 1;
  const total = count * rounds;
  const passed = 1 + startMargin / itemSize;
  return (
    <View
      ref={drag.ref}
      {...drag.handlers}
      onTouchStart={() => setHeld(true)}
      onTouchEnd={() => setHeld(false)}
      onTouchCancel={() => setHeld(false)}
      style={[styles.window, vertical ? { height: visibleSize } : { width: visibleSize }, style]}
    >
      {Array.from({ length: total }, (_, index) => {
        const ahead = index - front;
        const offset = loop ? modulo(ahead + passed, total) - passed : ahead;
        const from = startMargin + offset * itemSize;
        return (
          <Slide
            // biome-ignore lint/suspicious/noArrayIndexKey: a slide is its place.
            key={index}
            index={index}
            name={`${(index % count) + 1} / ${count}`}
            position={position.value}
            round={loop ? total : undefined}
            passed={passed}
            size={itemSize}
            margin={startMargin}
            vertical={vertical}
            inactiveScale={inactiveScale}
            hidden={from + itemSize < 1 || from > visibleSize - 1}
          >
            {slides[index % count]}
          </Slide>
        );
      })}
    </View>
  );
}

/**
 * Speed in points per millisecond above which a drag turns to the next slide, however short it was.
 */
const throwSpeed = 0.3;

interface SlideProps {
  index: number;
  name: string;
  position: Animated.Value;
  /** Number of positions after which a slide of a loop appears again. */
  round?: number;
  /** Number of positions behind the current one at which a slide is out of sight. */
  passed: number;
  size: number;
  margin: number;
  vertical: boolean;
  inactiveScale: number;
  hidden: boolean;
  children: ReactNode;
}

function Slide({
  index,
  name,
  position,
  round,
  passed,
  size,
  margin,
  vertical,
  inactiveScale,
  hidden,
  children,
}: SlideProps) {
  const transform = useMemo(() => {
    const ahead = position.interpolate({
      inputRange: [0, 1],
      outputRange: [index + passed, index + passed - 1],
    });
    const turned = round ? Animated.modulo(ahead, round) : ahead;
    const shift = turned.interpolate({
      inputRange: [0, 1],
      outputRange: [-passed * size, (1 - passed) * size],
    });
    const scale = turned.interpolate({
      inputRange: [passed - 1, passed, passed + 1],
      outputRange: [inactiveScale, 1, inactiveScale],
      extrapolate: 'clamp',
    });
    return [vertical ? { translateY: shift } : { translateX: shift }, { scale }];
  }, [position, index, round, passed, size, vertical, inactiveScale]);

  return (
    <Animated.View
      {...groupNamed(name)}
      {...outOfSight(hidden)}
      style={[
        vertical ? styles.row : styles.column,
        vertical ? { top: margin, height: size } : { left: margin, width: size },
        { transform },
      ]}
    >
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  window: { overflow: 'hidden' },
  column: { position: 'absolute', top: 0, bottom: 0 },
  row: { position: 'absolute', left: 0, right: 0 },
});
