import { act, fireEvent, screen } from '@testing-library/react-native';
import { observable, runInAction } from 'mobx';
import { Observer } from 'mobx-react-lite';
import { Image } from 'react-native';
import { clearStorage } from '#/platform/storageUtil';
import { show } from '#/testing/render';
import { settled } from '#/testing/setup';
import { FallingEffectOverlay } from './FallingEffectOverlay';

const images = () => screen.UNSAFE_queryAllByType(Image);
const pictures = () => images().map(({ props }) => props.source.uri as string);

test('pictures fall once a day, for six seconds or until a tap', async () => {
  clearStorage();
  jest.setSystemTime(new Date(2026, 4, 5, 12));
  const update = observable.box(1);
  const ask = () =>
    act(async () => {
      runInAction(() => update.set(update.get() + 1));
      await settled();
    });
  const data = [{ image_url: '' }, { image_url: 'http://cdn/b.png' }];
  await show(
    <Observer>{() => <FallingEffectOverlay data={data} update={update.get()} />}</Observer>,
  );
  expect(pictures()).toEqual(Array(10).fill('http://cdn/b.png'));
  act(() => jest.advanceTimersByTime(5999));
  expect(pictures()).toHaveLength(10);
  act(() => jest.advanceTimersByTime(1));
  expect(pictures()).toEqual([]);

  await ask();
  expect(pictures()).toEqual([]);
  jest.setSystemTime(new Date(2026, 4, 6, 9));
  await ask();
  expect(pictures()).toHaveLength(10);
  for (const image of images().slice(0, 1)) fireEvent.press(image);
  expect(pictures()).toEqual([]);
});
