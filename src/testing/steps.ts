import { act, fireEvent, screen } from '@testing-library/react-native';
import { settled, standIn } from './setup';

type Role = 'button' | 'checkbox' | 'link' | 'radio' | 'switch' | 'tab';

/** Presses what has this name, and lets everything that follows come to its end. */
export async function press(name: string | RegExp, role: Role = 'button') {
  fireEvent.press(screen.getByRole(role, { name }));
  await act(settled);
}

/** Lets time go by on the fake clock, and what comes of it. */
export const pass = (milliseconds: number) =>
  act(async () => {
    jest.advanceTimersByTime(milliseconds);
    await settled();
  });

/** What the server was asked at this path. */
export const callsTo = (path: string) =>
  standIn().switches.calls.filter((call) => call.path === path);
