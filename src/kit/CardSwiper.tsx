import { Children, type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { SystemInfo } from '#/adapter/systemInfo';
import { Carousel, type CarouselHandle } from '#/framework/Carousel';
import { createStyles } from '#/framework/units';

interface CardSwiperEvent {
  detail: { current: number };
}

export interface CardSwiperHandle {
  scrollTo: (index: number) => void;
}

/** Props for other hosts of the shared pages. The app ignores them. */
interface OtherHosts {
  height?: number | string;
  itemWidth?: number;
  indicatorDots?: boolean;
  indicatorColor?: string;
  indicatorActiveColor?: string;
  style?: StyleProp<ViewStyle>;
}

export interface CardSwiperProps extends OtherHosts {
  ref?: Ref<CardSwiperHandle>;
  children?: ReactNode;
  autoplay?: boolean;
  /** Milliseconds per slide. */
  interval?: number;
  /** Continues with the first slide after the last. */
  circular?: boolean;
  vertical?: boolean;
  /** The slide shown first. Changes scroll to the new slide. */
  current?: number;
  /** Scale of the slides beside the current one. */
  itemScale?: number;
  /** Size of the carousel and its slides, in points. Default: the window's width. */
  itemHeight?: number;
  width?: number;
  /** Space before the first and after the last slide. "20px" means 20 points. */
  previousMargin?: string;
  nextMargin?: string;
  /** Shows a dot for each slide. */
  dot?: boolean;
  /** `onChange` and `onAnimationFinish` run when the carousel has settled on another slide. */
  onChange?: (event: CardSwiperEvent) => void;
  onAnimationFinish?: (event: CardSwiperEvent) => void;
}

const points = (margin: string) => Number.parseInt(margin, 10) || 0;

/** A carousel of cards. */
export function CardSwiper({
  ref,
  children,
  autoplay = false,
  interval = 5000,
  circular = false,
  vertical = false,
  current = 0,
  itemScale = 0.9,
  itemHeight = 200,
  width = SystemInfo.getSysInfo().windowWidth,
  previousMargin = '',
  nextMargin = '',
  dot = false,
  onChange,
  onAnimationFinish,
}: CardSwiperProps) {
  const carousel = useRef<CarouselHandle>(null);
  useImperativeHandle(ref, () => ({ scrollTo: (index) => carousel.current?.snapToItem(index) }));

  const [settled, setSettled] = useState(0);
  const settle = (index: number) => {
    setSettled(index);
    const event = { detail: { current: index } };
    onChange?.(event);
    onAnimationFinish?.(event);
  };

  return (
    <View style={{ width }}>
      <Carousel
        ref={carousel}
        style={{ width, height: itemHeight }}
        itemSize={vertical ? itemHeight : width}
        startMargin={vertical ? 0 : points(previousMargin)}
        endMargin={vertical ? 0 : points(nextMargin)}
        vertical={vertical}
        loop={circular}
        autoplay={autoplay}
        interval={interval}
        firstItem={current}
        inactiveScale={itemScale}
        onSettle={settle}
      >
        {children}
      </Carousel>
      {dot && (
        <View style={styles.dots} aria-hidden>
          {Children.toArray(children).map((_, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a dot is its place.
            <View key={index} style={[styles.dot, index === settled && styles.settled]} />
          ))}
        </View>
      )}
    </View>
  );
}

const styles = createStyles({
  dots: {
    position: 'absolute',
    bottom: 5,
    left: 0,
    right: 0,
    flexDirection: 'row',
    justifyContent: 'center',
    gap: 8,
    pointerEvents: 'none',
  },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: 'rgba(52, 52, 52, 0.3)' },
  settled: { backgroundColor: 'rgb(52, 52, 52)' },
});
