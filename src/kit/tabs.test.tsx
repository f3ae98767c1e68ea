import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Animated, Text } from 'react-native';
import { AnimatedTabPane } from './AnimatedTabPane';
import { CardSwiper, type CardSwiperHandle } from './CardSwiper';
import { TabHeader } from './TabHeader';
import { TabPaneGroup } from './TabPaneGroup';

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

test('a tab header accepts one tap in half a second, and ignored taps don’t prolong the pause', () => {
  const tapped: string[] = [];
  const tabs = ['A', 'B', 'C'].map((title) => ({ title }));
  render(<TabHeader tabList={tabs} onClick={(tab, index) => tapped.push(tab.title + index)} />);
  const tap = (name: string) => fireEvent.press(screen.getByRole('tab', { name }));

  tap('B');
  pass(300);
  tap('C');
  expect(tapped).toEqual(['B1']);
  pass(200);
  tap('A');
  expect(tapped).toEqual(['B1', 'A0']);
});

test('the panes slide together, and follow a change of tab during the slide', () => {
  const draw = (current: number) => (
    <TabPaneGroup>
      {[0, 1, 2].map((index) => (
        <AnimatedTabPane key={index} index={index} current={current}>
          <Text>{index}</Text>
        </AnimatedTabPane>
      ))}
    </TabPaneGroup>
  );
  const slide = jest.spyOn(Animated, 'timing');
  /** Returns the positions that the panes were sent to since the last call, in panes. */
  const slides = () => {
    const sent = slide.mock.calls.map(([, { toValue }]) => Number(toValue));
    slide.mockClear();
    return sent;
  };

  const { rerender } = render(draw(0));
  expect(slides()).toEqual([]);
  rerender(draw(2));
  pass(400);
  expect(slides()).toEqual([2, 2, 2]);
  expect(screen.getByText('2')).toBeOnTheScreen();
  expect(screen.queryByText('0')).toBeNull();

  rerender(draw(0));
  rerender(draw(1));
  expect(slides()).toEqual([0, 0, 0]);
  pass(400);
  expect(slides()).toEqual([1, 1, 1]);
});

test('a carousel and a swiper report the page on which they settle', () => {
  const told: unknown[] = [];
  const ref = createRef<CardSwiperHandle>();
  render(
    <CardSwiper
      ref={ref}
      onChange={(event) => told.push('change', event)}
      onAnimationFinish={(event) => told.push('finish', event)}
    >
      {[0, 1, 2].map((index) => (
        <Text key={index}>{`slide ${index}`}</Text>
      ))}
    </CardSwiper>,
  );
  act(() => ref.current?.scrollTo(2));
  expect(told).toEqual([]);
  pass(1000);
  const event = { detail: { current: 2 } };
  expect(told).toEqual(['change', event, 'finish', event]);
  expect(screen.getByText('slide 2')).toBeOnTheScreen();
  expect(screen.queryByText('slide 0')).toBeNull();
});
