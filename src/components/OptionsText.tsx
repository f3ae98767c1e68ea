import { Platform, type StyleProp, Text, type TextStyle } from 'react-native';

interface Props {
  text: string;
  lines?: number;
  style?: StyleProp<TextStyle>;
}

/** Joins the letters of each word by an invisible character. Servers may send a number as text. */
const unbroken = (text: string) =>
  String(text).replace(/[\p{Lo}\p{Lm}](?=[\p{Lo}\p{Lm}\d])/gu, '$&\u2060');

/** The chosen options of a product. Lines end between them, not within "纸吸管" or "甘さふつう". */
export const OptionsText = ({ text, lines, style }: Props) =>
  Platform.OS === 'web' ? (
    <Text numberOfLines={lines} style={[style, keepsWords]}>
      {text}
    </Text>
  ) : (
    // Screen readers would stumble over the invisible characters.
    <Text numberOfLines={lines} aria-label={text} style={style}>
      {unbroken(text)}
    </Text>
  );

const keepsWords = { wordBreak: 'keep-all' } as TextStyle;
