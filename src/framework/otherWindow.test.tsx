import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { StyleSheet, TextInput } from 'react-native';
import { Sheet } from '#/kit/Sheet';
import { openOverlay } from '#/platform/overlay';
import { resizeWindow } from '#/testing/setup';
import { smallApp } from '#/testing/smallApp';
import { AppStack } from './AppStack';
import { Page } from './page';
import { setUpApp } from './setup';
import { createStyles } from './units';

let mounted = 0;

function Field({ name }: { name: string }) {
  const [text, setText] = useState('');
  return <TextInput aria-label={name} value={text} onChangeText={setText} style={styles.field} />;
}

class FormPage extends Page {
  override componentDidMount() {
    mounted += 1;
  }
  render = () => (
    <>
      <Field name="Name" />
      <Sheet title="Sheet" onClose={() => {}}>
        <Field name="Remark" />
      </Sheet>
    </>
  );
}

const styles = createStyles({ field: { height: 50 } });

setUpApp(smallApp({ form: async () => ({ default: FormPage }) }, ['form']));

const field = (name: string) => screen.getByLabelText(name, { includeHiddenElements: true });
const sizeOf = (name: string) => StyleSheet.flatten(field(name).props.style).height;

test('unfolding a phone enlarges everything, up to a limit, and keeps what was typed', async () => {
  resizeWindow(375);
  render(<AppStack />);
  await act(async () => {});
  let answer: unknown;
  await act(async () => {
    const draw = () => <Field name="Password" />;
    void openOverlay<unknown>(draw, { cancelled: 'cancelled' }).then((given) => {
      answer = given;
    });
  });
  const names = ['Name', 'Remark', 'Password'];
  for (const name of names) fireEvent.changeText(field(name), `My ${name}`);

  for (const [width, height] of [
    [450, 60],
    [800, 72],
    [375, 50],
  ] as const) {
    act(() => resizeWindow(width));
    expect(names.map(sizeOf)).toEqual([height, height, height]);
  }
  expect(names.map((name) => field(name).props.value)).toEqual(names.map((name) => `My ${name}`));
  expect({ mounted, answer }).toEqual({ mounted: 1, answer: undefined });
});
