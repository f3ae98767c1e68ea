import { Dimensions } from 'react-native';
import { windowWidth } from './windowWidth';

test.each([
  ['phone', 390, 844, 390],
  ['unfolded phone', 673, 841, 473],
  ['tablet', 820, 1180, 540],
  ['phone held sideways', 844, 390, 440],
  ['split screen', 390, 420, 390],
])('pages are as wide as there is room for them: %s', (_, width, height, wanted) => {
  const size = { width, height, scale: 2, fontScale: 1 };
  Dimensions.set({ window: size, screen: size });
  expect(Math.round(windowWidth())).toBe(wanted);
});
