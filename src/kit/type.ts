import type { TextStyle } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';

const { ink, text, quiet } = colors;

/**
 * The app's text styles, with their colours on a light background. Use them in `createStyles`:
 * `name: { ...type.item, marginTop: 4 }`.
 */
export const type = {
  /** Tags and texts on pictures. */
  mark: { fontSize: 11, lineHeight: 15, color: quiet },
  /** Secondary text, such as dates and hints. */
  note: { fontSize: 12, lineHeight: 17, color: quiet },
  /** Body text. */
  text: { fontSize: 14, lineHeight: 21, color: text },
  /** Labels of values, and options. */
  label: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: ink },
  /** Names of list items, and large buttons. */
  item: { fontSize: 16, lineHeight: 22, fontWeight: '500', color: ink },
  /** Headings of sections and sheets. */
  heading: { fontSize: 18, lineHeight: 25, fontWeight: '600', color: ink },
  /** Page titles. */
  title: { fontSize: 22, lineHeight: 30, fontWeight: '600', color: ink },
  /** The main amount or number of a page. */
  figure: {
    fontSize: 34,
    lineHeight: 42,
    fontWeight: '700',
    color: ink,
    fontVariant: ['tabular-nums'],
  },
} as const satisfies Record<string, TextStyle>;

/** The text styles for direct use: `style={textStyles.note}`. */
export const textStyles = createStyles(type);
