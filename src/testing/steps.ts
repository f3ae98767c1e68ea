import { act, fireEvent, screen } from '@testing-library/react-native';
import { settled, standIn } from './setup';

type Role = 'button' | 'checkbox' | 'link' | 'radio' | 'switch' | 'tab';

/** Presses what lies on top of the others with this name, and waits until everything that follows is done. */
export async function press(name: string | RegExp, role: Role = 'button') {
  fireEvent.press(screen.getAllByRole(role, { name }).at(-1) ?? {});
  await act(settled);
}

/** Finishes what has begun, advances the clock, and waits until everything that follows is done. */
export const pass = (milliseconds: number) =>
  act(async () => {
    await settled();
    jest.advanceTimersByTime(milliseconds);
    await settled();
  });

/** The requests that the stand-in server received at `path`. */
export const callsTo = (path: string) =>
  standIn().switches.calls.filter((call) => call.path === path);
