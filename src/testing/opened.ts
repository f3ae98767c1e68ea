import { Navigator } from '#/adapter/navigate';

const ways = ['to', 'tab', 'reset'] as const;

/** Notes which pages would open, as "tab /pages/my/index", and opens none. `jest.restoreAllMocks` ends it. */
export function noteOpened(): string[] {
  const opened: string[] = [];
  for (const way of ways) {
    const note = (...[address]: Parameters<typeof Navigator.to>) => {
      opened.push(`${way} ${address}`);
    };
    jest.spyOn(Navigator, way).mockImplementation(note);
  }
  return opened;
}
