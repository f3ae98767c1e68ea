import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Platform, Text } from 'react-native';
import { drag } from '#/testing/drag';
import { Carousel, type CarouselHandle, type CarouselProps } from './Carousel';
import { PageFrame } from './frame';
import { PlaceProvider, Shown } from './shown';

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

function show(count: number, props: Partial<CarouselProps> = {}) {
  const settled: number[] = [];
  const ref = createRef<CarouselHandle>();
  const page = new Shown();
  page.set(true);
  const place = { frame: new PageFrame(), shown: page };
  const draw = (slides: number, more: Partial<CarouselProps>) => (
    <PlaceProvider place={place}>
      <Carousel ref={ref} itemSize={300} onSettle={(index) => settled.push(index)} {...more}>
        {Array.from({ length: slides }, (_, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: they never change places.
          <Text key={index}>slide {index}</Text>
        ))}
      </Carousel>
    </PlaceProvider>
  );
  const { rerender } = render(draw(count, props));
  return {
    settled,
    showPage: (isShown: boolean) => act(() => page.set(isShown)),
    snapToItem: (index: number, animated?: boolean) =>
      act(() => ref.current?.snapToItem(index, animated)),
    change: (slides: number, more: Partial<CarouselProps> = {}) =>
      rerender(draw(slides, { ...props, ...more })),
    /** Numbers of the visible slides. */
    seen: () => screen.queryAllByText(/slide/).map(({ props: { children } }) => children[1]),
  };
}

const swipe = (dx: number, milliseconds?: number) => {
  const [slide] = screen.getAllByText(/slide/, { includeHiddenElements: true });
  if (slide) drag(slide, dx, 0, milliseconds);
  pass(1000);
};

test('a fast or long drag turns to another slide, but not past the ends', () => {
  const { settled, seen } = show(3);
  swipe(-60);
  expect([settled, seen()]).toEqual([[1], [1]]);
  swipe(-60, 2000);
  expect([settled, seen()]).toEqual([[1], [1]]);
  swipe(-200, 2000);
  swipe(-200);
  swipe(100);
  expect([settled, seen()]).toEqual([[1, 2, 1], [1]]);
});

test.each([2, 3, 6])('a loop of %i slides goes on over its seam, both ways', (count) => {
  const { settled, seen } = show(count, { loop: true });
  for (let turn = 0; turn < 4; turn += 1) swipe(-200);
  for (let turn = 0; turn < 5; turn += 1) swipe(200);
  const places = [1, 2, 3, 4, 3, 2, 1, 0, -1];
  expect(settled).toEqual(places.map((place) => (place + count) % count));
  expect(seen()).toEqual([count - 1]);
});

test('a single slide doesn’t move, and a swipe doesn’t tap it', () => {
  const { settled, change } = show(1, { loop: true, autoplay: true });
  const slide = screen.getByText(/slide/, { includeHiddenElements: true });
  expect(drag(slide, -200)).toBe(true);
  pass(20_000);
  expect(settled).toEqual([]);
  change(2);
  pass(5400);
  expect(settled).toEqual([1]);
});

test('small slides stop at their start, the last ones at the end of the strip', () => {
  const { settled, seen } = show(4, { itemSize: 220, visibleSize: 375, startMargin: 20 });
  expect(seen()).toEqual([0, 1]);
  for (let turn = 0; turn < 4; turn += 1) swipe(-100);
  expect([settled, seen()]).toEqual([
    [1, 2, 3],
    [2, 3],
  ]);
  swipe(-30, 2000);
  swipe(60);
  expect(settled).toEqual([1, 2, 3, 2]);
});

test('autoplay pauses under a finger and while the page is hidden', () => {
  const { settled, showPage } = show(2, { loop: true, autoplay: true, interval: 3000 });
  pass(2900);
  expect(settled).toEqual([]);
  pass(3500);
  expect(settled).toEqual([1, 0]);

  const [slide] = screen.getAllByText('slide 0');
  if (slide) fireEvent(slide, 'touchStart');
  pass(20_000);
  if (slide) fireEvent(slide, 'touchEnd');
  pass(2900);
  expect(settled).toEqual([1, 0]);
  pass(500);
  expect(settled).toEqual([1, 0, 1]);

  showPage(false);
  expect(jest.getTimerCount()).toBe(0);
  pass(20_000);
  showPage(true);
  pass(3500);
  expect(settled).toEqual([1, 0, 1, 0]);
});

test('the first slide can change, also together with the slides', () => {
  const { settled, seen, change, snapToItem } = show(0, { firstItem: 2 });
  change(4, { firstItem: 2 });
  expect([settled, seen()]).toEqual([[], [2]]);
  change(4, { firstItem: 1 });
  expect(settled).toEqual([]);
  pass(1000);
  expect([settled, seen()]).toEqual([[1], [1]]);
  snapToItem(3, false);
  expect([settled, seen()]).toEqual([[1, 3], [3]]);
  change(2, { firstItem: 1 });
  expect([settled, seen()]).toEqual([[1, 3, 1], [1]]);
});

test('a vertical drag is left to the page', () => {
  const { settled } = show(3);
  expect(drag(screen.getByText('slide 0'), 60, -100)).toBe(false);
  pass(1000);
  expect(settled).toEqual([]);
});

test('on Android, slides have no label, which would be read instead of their texts', () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  show(2);
  expect(screen.queryByLabelText(/./)).toBeNull();
});
