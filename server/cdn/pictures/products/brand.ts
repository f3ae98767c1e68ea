import { line, path } from './canvas';

/** The chain's logo: two leaves and a bud, about 64 wide, centred on 0, 0. */
export const emblem = (color: string, more = '') =>
  path(
    'M0 -32 C20 -16 21 12 0 30 C-21 12 -20 -16 0 -32Z M-33 -10 C-17 -9 -7 8 -5 31 C-25 27 -35 12 -33 -10Z M33 -10 C17 -9 7 8 5 31 C25 27 35 12 33 -10Z',
    color,
    more,
  );

/** The chain's name in capitals, 130 wide and 18 high, centred on 0, 0. */
export const wordmark = (color: string) =>
  line(
    'M-65 -9 H-51 L-65 9 H-51 M-39 -9 A9 9 0 1 1 -39 9 A9 9 0 1 1 -39 -9Z M-18 -9 V9 H-7 M1 -9 L9 9 L17 -9 M36 -9 H25 V9 H36 M25 0 H34 M45 9 L54 -9 L63 9 M48.5 3 H59.5',
    color,
    2.8,
  );
