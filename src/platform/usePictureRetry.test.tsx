import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import { PlainImage } from './PlainImage';
import { loaded } from './pictureTurns';
import { usePictureRetry } from './usePictureRetry';

test('a failed picture is loaded again after growing waits, which don’t delay another picture', () => {
  const { rerender } = render(<PlainImage uri="a.png" />);
  const picture = () => screen.root;
  /** Seconds until the picture is loaded again. */
  const fail = () => {
    const [failed, began] = [picture(), Date.now()];
    fireEvent(failed, 'error');
    while (picture() === failed) act(() => jest.advanceTimersByTime(100));
    return (Date.now() - began) / 1000;
  };
  const waits = Array.from({ length: 40 }, fail);
  expect(waits[0]).toBe(2);
  expect(waits).toEqual(waits.toSorted((one, other) => one - other));
  expect(waits.at(-1)).toBe(30);

  fireEvent(picture(), 'error');
  rerender(<PlainImage uri="b.png" />);
  const next = picture();
  act(() => jest.advanceTimersByTime(60_000));
  expect(picture()).toBe(next);
});

/** Shows pictures on a line that answers at once. `arrives` tells whether a request succeeds. */
function showPictures(names: string[], arrives: (name: string, tries: number) => boolean) {
  const pictures = names.map((name) => ({
    name,
    tries: 0,
    isHere: false,
    hook: renderHook(() => usePictureRetry(name)).result,
  }));
  const request = (picture: (typeof pictures)[number]) => {
    picture.tries += 1;
    picture.isHere = arrives(picture.name, picture.tries);
    if (picture.isHere) loaded.add(picture.name);
    else picture.hook.current.onError();
  };
  const isComing = ({ isHere, hook }: (typeof pictures)[number]) =>
    !isHere && !hook.current.isMissing;
  const pass = (seconds: number) => {
    for (let time = 0; time < seconds; time += 0.3) {
      act(() => pictures.filter(isComing).forEach(request));
      act(() => jest.advanceTimersByTime(300));
    }
  };
  return { pictures, pass };
}

const many = (kind: string, count: number) =>
  Array.from({ length: count }, (_, index) => `${kind}-${index}.png`);

test.each([1, 4, 80])(
  'after half a minute without a signal, %i picture(s) come within five seconds',
  (count) => {
    let hasSignal = false;
    const { pictures, pass } = showPictures(many(`lift-${count}`, count), () => hasSignal);
    pass(31);
    hasSignal = true;
    pass(5);
    expect(pictures.filter(({ isHere }) => !isHere)).toEqual([]);
  },
);

test('a server that is down is asked for 80 pictures less than 500 times in ten minutes', () => {
  const { pictures, pass } = showPictures(many('down', 80), () => false);
  pass(600);
  expect(pictures.reduce((sum, { tries }) => sum + tries, 0)).toBeLessThan(500);
});

test.each([
  [1, 20, 3],
  [2, 10, 10],
])(
  'a picture that failed %i time(s) comes in spite of %i broken ones within %i seconds',
  (failures, count, seconds) => {
    const names = [...many(`broken-${count}`, count), `good-${count}.png`];
    const { pictures, pass } = showPictures(
      names,
      (name, tries) => name.startsWith('good') && tries > failures,
    );
    pass(seconds);
    expect(pictures.at(-1)).toMatchObject({ isHere: true, tries: failures + 1 });
  },
);
