import { render, screen } from '@testing-library/react-native';
import { StyleSheet, Text } from 'react-native';
import { AdderSubtracter } from '#/kit/AdderSubtracter';
import { Tappable } from './Tappable';

jest.mock('./hitRoom', () => jest.requireActual('./hitRoom.tsx'));

/** Android passes no tap to a button that says it is disabled, only to what lies in it. */
function isFilled(button: typeof screen.root) {
  const [, inner] = button.findAllByType('View' as never);
  const { collapsable, hitSlop, style } = inner?.props ?? {};
  const fills = StyleSheet.flatten(style) === StyleSheet.flatten(StyleSheet.absoluteFill);
  return collapsable === false && fills && hitSlop === button.props.hitSlop;
}

test('on Android all of a greyed button can be tapped, so that it can say what is missing', () => {
  render(
    <>
      <Tappable aria-disabled hitSlop={8}>
        <Text>Pay</Text>
      </Tappable>
      <AdderSubtracter invalid count={1} />
    </>,
  );
  const buttons = screen.getAllByRole('button');
  expect(buttons.map(isFilled)).toEqual([true, true, true]);
});
