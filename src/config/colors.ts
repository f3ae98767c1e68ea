/**
 * Colours by purpose; a page may define others of its own. Text colours reach a contrast of 4.5 to
 * 1 on white and on `ground`.
 */
export const colors = {
  /** Brand colour. Text on it is `ink`, because white is hard to read there. */
  gold: '#DBA871',
  /** Headings and values; also the background of main buttons and marks. */
  ink: '#343434',
  text: '#55504A',
  quiet: '#706B65',
  link: '#94622B',
  /** Errors and reduced prices. */
  red: '#C8403E',
  /** Options that can't be chosen now. */
  off: '#B9B4AE',
  disabled: '#F0EEEB',
  line: '#ECEAE7',
  ground: '#F6F6F6',
  /** Placeholder of a picture that is still loading. */
  awaited: '#ECE8E3',
  /** Background of hints. `link` is readable on it. */
  hint: '#FBF3EA',
} as const;
