import { act, fireEvent, screen } from '@testing-library/react-native';
import { settled, standIn } from './setup';

type Role = 'button' | 'checkbox' | 'link' | 'radio' | 'switch' | 'tab';

type Drawn = ReturnType<typeof screen.getByRole>;

/** The question or sheet above the page that contains an element. Fragments have no properties. */
const layerOf = (element: Drawn | null): Drawn | null =>
  !element || element.props?.['aria-modal'] ? element : layerOf(element.parent);

/**
 * Presses the only button with this name, and waits until everything that follows is done. If a sheet or
 * question above the page has a button with this name, too, that one is pressed.
 */
export async function press(name: string | RegExp, role: Role = 'button') {
  const found = screen.getAllByRole(role, { name });
  const layer = layerOf(found.at(-1) ?? null);
  const [button, other] = found.filter((one) => layerOf(one) === layer);
  if (!button || other) throw new Error(`More than one ${role} has the name ${name}`);
  fireEvent.press(button);
  await act(settled);
}

/** Finishes what has begun, advances the clock, and waits until everything that follows is done. */
export const pass = (milliseconds: number) =>
  act(async () => {
    await settled();
    await jest.advanceTimersByTimeAsync(milliseconds);
    await settled();
  });

/** The requests that the stand-in server received at `path`. */
export const callsTo = (path: string) =>
  standIn().switches.calls.filter((call) => call.path === path);
