import type { TextStyle } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';

const { ink, text, quiet } = colors;

/**
 * The sizes of the app's texts, each with its colour on a light ground; `createStyles` takes them:
 * `name: { ...type.item, marginTop: 4 }`.
 */
export const type = {
  /** In a tag, on a picture. */
  mark: { fontSize: 11, lineHeight: 15, color: quiet },
  /** Beside something else: a date, a hint. */
  note: { fontSize: 12, lineHeight: 17, color: quiet },
  /** What is read. */
  text: { fontSize: 14, lineHeight: 21, color: text },
  /** What names a value, or can be chosen. */
  label: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: ink },
  /** The name of one thing of several, and what stands on a button. */
  item: { fontSize: 16, lineHeight: 22, fontWeight: '500', color: ink },
  /** Over a part of a page, and over a sheet. */
  heading: { fontSize: 18, lineHeight: 25, fontWeight: '600', color: ink },
  /** What a page says first. */
  title: { fontSize: 22, lineHeight: 30, fontWeight: '600', color: ink },
  /** An amount or a number that the page is about. */
  figure: {
    fontSize: 34,
    lineHeight: 42,
    fontWeight: '700',
    color: ink,
    fontVariant: ['tabular-nums'],
  },
} as const satisfies Record<string, TextStyle>;

/** The same for a text that needs no more: `style={textStyles.note}`. */
export const textStyles = createStyles(type);
