import { Children, type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { Carousel, type CarouselHandle } from '#/framework/Carousel';
import { createStyles } from '#/framework/units';
import { getSystemInfoSync } from '#/platform/systemInfo';

export interface SwiperHandle {
  scrollTo: (index: number, animated?: boolean) => void;
}

interface SwiperEvent {
  detail: { current: number };
}

export interface SwiperProps {
  children: ReactNode;
  /** Size of a page in points. Vertical swipers need a height. */
  width?: number;
  height?: number;
  vertical?: boolean;
  circular?: boolean;
  autoplay?: boolean;
  /** Milliseconds per page. */
  interval?: number;
  current?: number;
  indicatorDots?: boolean;
  indicatorColor?: string;
  indicatorActiveColor?: string;
  onChange?: (event: SwiperEvent) => void;
  onAnimationFinish?: (event: SwiperEvent) => void;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<SwiperHandle>;
}

const keySteps: Record<string, number> = { ArrowRight: 1, ArrowLeft: -1 };

/** Browsers report keys to every element. The types of phones don't know it. */
const turnByKeys = (turn: (step: number) => void): object => ({
  onKeyDown: ({ nativeEvent }: { nativeEvent: { key: string } }) => {
    const step = keySteps[nativeEvent.key];
    if (step) turn(step);
  },
});

/**
 * Pages that the customer swipes through, or that turn by themselves. With dots, the pages can also
 * be turned by the keyboard and by screen readers, which reach only the page in view.
 */
export function SwiperAdapter({
  children,
  width = getSystemInfoSync().windowWidth,
  height = 0,
  vertical = false,
  circular = false,
  autoplay = false,
  interval = 5000,
  current = 0,
  indicatorDots = false,
  indicatorColor = 'rgba(0, 0, 0, 0.3)',
  indicatorActiveColor = '#000000',
  onChange,
  onAnimationFinish,
  style,
  ref,
}: SwiperProps) {
  const carousel = useRef<CarouselHandle>(null);
  const [shown, setShown] = useState(current);
  const [isFocused, setIsFocused] = useState(false);
  const count = Children.count(children);
  useImperativeHandle(ref, () => ({
    scrollTo: (index, animated = true) => carousel.current?.snapToItem(index, animated),
  }));

  const settle = (index: number) => {
    setShown(index);
    const event = { detail: { current: index } };
    onChange?.(event);
    onAnimationFinish?.(event);
  };

  const turn = (step: number) => carousel.current?.snapToItem((shown + step + count) % count);

  return (
    <View
      style={[{ width }, height > 0 && { height }, style]}
      onFocus={() => setIsFocused(true)}
      onBlur={() => setIsFocused(false)}
    >
      <Carousel
        ref={carousel}
        itemSize={vertical ? height : width}
        vertical={vertical}
        loop={circular}
        autoplay={autoplay && !isFocused}
        interval={interval}
        firstItem={current}
        onSettle={settle}
        style={styles.pages}
      >
        {children}
      </Carousel>
      {indicatorDots && count > 1 ? (
        <View style={styles.foot}>
          <View
            accessible
            role="slider"
            aria-label={`${shown + 1} / ${count}`}
            aria-valuemin={1}
            aria-valuemax={count}
            aria-valuenow={shown + 1}
            accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
            onAccessibilityAction={({ nativeEvent }) =>
              turn(nativeEvent.actionName === 'increment' ? 1 : -1)
            }
            tabIndex={0}
            {...turnByKeys(turn)}
            style={styles.dots}
          >
            {Array.from({ length: count }, (_, index) => (
              <View
                // biome-ignore lint/suspicious/noArrayIndexKey: a dot is its place.
                key={index}
                style={[
                  styles.dot,
                  { backgroundColor: index === shown ? indicatorActiveColor : indicatorColor },
                ]}
              />
            ))}
          </View>
        </View>
      ) : null}
    </View>
  );
}

const styles = createStyles({
  pages: { flex: 1 },
  foot: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 4,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  dots: { padding: 4, borderRadius: 7, flexDirection: 'row', gap: 6 },
  dot: { width: 6, height: 6, borderRadius: 3 },
});
