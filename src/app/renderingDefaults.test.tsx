import { render, screen } from '@testing-library/react-native';
import { StyleSheet, Text } from 'react-native';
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
