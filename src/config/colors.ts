/**
 * Colours by their purpose; a page may have others of its own. Those of texts are read on white and on `ground`: they
 * reach a contrast of 4.5 to 1 there.
 */
export const colors = {
  /** The brand's: buttons, marks, frames and pictures. On it stands `ink`: white is hard to read there. */
  gold: '#DBA871',
  /** What is named: headings, values, and the ground of what is proposed. */
  ink: '#343434',
  text: '#55504A',
  quiet: '#706B65',
  /** Texts that lead somewhere. */
  link: '#94622B',
  /** What went wrong, and what is cheaper now. */
  red: '#C8403E',
  /** What can't be chosen now. */
  off: '#B9B4AE',
  disabled: '#F0EEEB',
  line: '#ECEAE7',
  ground: '#F7F5F2',
  /** The place of a picture that is still to come. */
  awaited: '#ECE8E3',
  /** Behind a hint; `link` is read on it. */
  hint: '#FBF3EA',
} as const;
