import { Navigator } from '#/adapter/navigate';

const ways = ['to', 'tab', 'reset'] as const;

/** Records navigation as texts like "tab /pages/my/index" instead of opening pages, until `jest.restoreAllMocks`. */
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
