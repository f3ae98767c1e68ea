/** Colours that recur; a page may have others of its own. */
export const colors = {
  gold: '#DBA871',
  /** Gold on white, for texts that lead somewhere. */
  link: '#C08A4E',
  ink: '#343434',
  text: '#666',
  quiet: '#999',
  /** For what isn't filled in yet, and what can't be used yet. */
  hint: '#C4C0BB',
  disabled: '#EDEBE8',
  line: '#ECEAE7',
  ground: '#F7F5F2',
  red: '#E25E5C',
} as const;
