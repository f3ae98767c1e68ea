import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Image } from 'react-native';
import { Analytics } from '#/api/analytics';
import type { BannerVo } from '#/api/records/home';
import { drag } from '#/testing/drag';
import { HomeBannerSwiper } from './HomeBannerSwiper';

afterEach(() => {
  jest.restoreAllMocks();
});

test('a banner is reported the first time it is seen, and each time it is tapped', () => {
  const events: unknown[] = [];
  jest.spyOn(Analytics, 'postUserBase').mockImplementation(({ type, data }) => {
    events.push([type, data.idx, data.bannerId]);
  });
  const banners = [11, 12, 13].map((id): BannerVo => ({ id, imageUrl: 'a.png', linkType: 2 }));
  const settled = jest.fn();
  const tap = jest.fn();
  render(<HomeBannerSwiper bannerVos={banners} onChange={settled} onItemClick={tap} />);
  const inView = () => screen.getByRole('button');

  for (let turn = 0; turn < 4; turn += 1) {
    drag(inView(), -300);
    act(() => jest.advanceTimersByTime(1000));
  }
  expect(settled.mock.calls).toEqual([[1], [2], [0], [1]]);
  expect(events.splice(0)).toEqual([
    ['show', 1, 12],
    ['show', 2, 13],
    ['show', 0, 11],
  ]);

  fireEvent.press(inView());
  fireEvent.press(inView());
  expect(tap.mock.calls).toEqual([[banners[1]], [banners[1]]]);
  expect(events).toEqual([
    ['click', 1, 12],
    ['click', 1, 12],
  ]);
});

test('all other pictures load after the first one, each from the address that was sent', () => {
  const imageUrl = 'https://cdn.example/a.png?v=2';
  const banners = [1, 2, 3, 4].map((id): BannerVo => ({ id, imageUrl, linkType: 2 }));
  render(<HomeBannerSwiper bannerVos={banners} onChange={() => {}} onItemClick={() => {}} />);
  const pictures = () => screen.UNSAFE_queryAllByType(Image);
  expect(pictures().map(({ props }) => props.source.uri)).toEqual([imageUrl]);
  const source = { width: 750, height: 900 };
  act(() => pictures()[0]?.props.onLoad({ nativeEvent: { source } }));
  expect(pictures()).toHaveLength(4);
});
