import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Image } from 'react-native';
import { serverRoot } from '#/config/settings';
import { Shown } from '#/framework/shown';
import { PlainImage } from './PlainImage';
import { PageInView } from './pageInView';
import { holdPictures } from './pictureTurns';
import { isInSight } from './sight';

const pass = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));

const call = (time: number) => holdPictures(new Promise((answer) => setTimeout(answer, time)));

async function setLine(time: number) {
  for (let turn = 0; turn < 3; turn += 1) call(time);
  await pass(time + 100);
}

const images = () => screen.UNSAFE_getAllByType(Image);

/** The pictures that may load. */
const loading = () => images().flatMap(({ props }) => props.source.uri ?? []);

function comes(uri: string) {
  const image = images().find(({ props }) => props.source.uri === uri);
  const source = { width: 2, height: 1 };
  fireEvent(image as NonNullable<typeof image>, 'load', { nativeEvent: { source } });
  return pass(0);
}

function inView() {
  const shown = new Shown();
  shown.set(true);
  return shown;
}

const page = (shown: Shown, ...pictures: string[]) => (
  <PageInView value={shown}>
    {pictures.map((uri) => (
      <PlainImage key={uri} uri={uri} />
    ))}
  </PageInView>
);

test('on a slow line, pictures of the page in view follow the data, two at a time', async () => {
  await setLine(600);
  const [home, menu] = [inView(), new Shown()];
  call(2000);
  render(
    <>
      {page(home, 'a', 'b', 'c', 'd')}
      {page(menu, 'e', 'f')}
    </>,
  );
  await pass(1900);
  expect(loading()).toEqual([]);
  await pass(200);
  expect(loading()).toEqual(['a', 'b']);
  await comes('a');
  expect(loading()).toEqual(['a', 'b', 'c']);

  // What has come stays; the rest begins anew when the page returns.
  act(() => {
    home.set(false);
    menu.set(true);
  });
  expect(loading()).toEqual(['a', 'e', 'f']);
});

test('a picture keeps its turn, whatever phones report of it while it waits', async () => {
  await setLine(600);
  call(1000);
  render(page(inView(), 'o', 'p'));
  // Android loads a transparent pixel in its place, and an iPhone fails to load anything.
  const [first, second] = images();
  act(() => {
    first?.props.onLoad?.({ nativeEvent: { source: { width: 1, height: 1 } } });
    second?.props.onError?.();
  });
  await pass(1200);
  expect(loading()).toEqual(['o', 'p']);
});

test('what the customer sees comes first, and a sheet before the page below it', async () => {
  await setLine(600);
  call(1000);
  const isFar = (picture: Image | null) => picture?.props.accessibilityLabel === 'far below';
  jest.mocked(isInSight).mockImplementation((picture) => !isFar(picture));
  render(
    <>
      <PageInView value={inView()}>
        <PlainImage uri="q" label="far below" />
        <PlainImage uri="r" />
        <PlainImage uri="s" />
      </PageInView>
      <PlainImage uri="t" />
    </>,
  );
  await pass(1200);
  expect(loading()).toEqual(['r', 't']);
  await comes('t');
  expect(loading()).toEqual(['r', 's', 't']);
  await comes('r');
  expect(loading()).toEqual(['q', 'r', 's', 't']);
  jest.mocked(isInSight).mockReturnValue(true);
});

test('a call or a picture that never comes doesn’t keep the others waiting for ever', async () => {
  await setLine(600);
  call(60_000);
  render(page(inView(), 'g', 'h', 'i'));
  expect(loading()).toEqual([]);
  await pass(16_000);
  expect(loading()).toEqual(['g', 'h']);
  await pass(15_000);
  expect(loading()).toEqual(['g', 'h', 'i']);
});

test('a code and a picture that came with an answer never wait', async () => {
  await setLine(600);
  call(5000);
  render(
    <PageInView value={inView()}>
      <PlainImage uri="data:image/png;base64,AA" />
      <PlainImage uri="code" isUrgent />
      <PlainImage uri="other" />
    </PageInView>,
  );
  expect(loading()).toEqual(['data:image/png;base64,AA', 'code']);
});

test('no picture waits on a fast line, or if it has been shown before', async () => {
  await setLine(600);
  call(5000);
  const { rerender } = render(page(inView(), 'a', 'k', 'l', 'm'));
  expect(loading()).toEqual(['a']);
  call(100);
  await pass(100);
  expect(loading()).toEqual(['a', 'k', 'l', 'm']);
  rerender(page(inView(), 'n'));
  expect(loading()).toEqual(['n']);
});

test('phones load a picture with encryption, however its address was typed', () => {
  render(page(inView(), 'http://a.test/b.png', '//a.test/c.png ', `${serverRoot}/d.png`));
  expect(loading()).toEqual([
    'https://a.test/b.png',
    'https://a.test/c.png',
    `${serverRoot}/d.png`,
  ]);
});
