import { render, screen } from '@testing-library/react-native';
import { Platform, StyleSheet, Text } from 'react-native';
import { setRenderingDefaults } from './renderingDefaults';

// The preset's text doesn't tell the texts within it where they are.
jest.unmock('react-native/Libraries/Text/Text');

const weightOf = (text: string) =>
  StyleSheet.flatten(screen.getByText(text).props.style).fontWeight;

test('on Android a text has a weight of its own, unless it lies within another one', () => {
  setRenderingDefaults();
  render(
    <>
      <Text>￥128</Text>
      <Text style={{ fontWeight: '600' }}>
        Total <Text style={{ color: 'red' }}>￥256</Text>
      </Text>
    </>,
  );
  expect(weightOf('￥128')).toBe('400');
  expect(weightOf('Total ￥256')).toBe('600');
  expect(weightOf('￥256')).toBeUndefined();
});

test('iPhones get lines that are a hair lower than designed, so that all fit into their text', () => {
  const system = jest.replaceProperty(Platform, 'OS', 'ios');
  setRenderingDefaults();
  system.restore();
  const known = jest.requireActual(
    'react-native/Libraries/Components/View/ReactNativeStyleAttributes',
  );
  const { diff } = jest.requireActual(
    'react-native/Libraries/ReactNative/ReactFabricPublicInstance/ReactNativeAttributePayload',
  );
  const sent = (lineHeight?: number) => diff({ lineHeight: 20 }, { lineHeight }, known.default);
  expect(sent(21)).toEqual({ lineHeight: 20.99 });
  // Without a height of its own, a line is as high as its letters.
  expect(sent()).toEqual({ lineHeight: null });
});
