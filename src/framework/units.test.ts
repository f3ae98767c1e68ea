import { Platform } from 'react-native';
import { createStyles, u } from './units';

test('lines are as high as designed, on iPhones a hair less', () => {
  const lineHeight = () => createStyles({ text: { lineHeight: 21 } }).text.lineHeight;
  expect(lineHeight()).toBe(u(21));
  jest.replaceProperty(Platform, 'OS', 'ios');
  expect(lineHeight()).toBe(u(21) - 0.001);
});
