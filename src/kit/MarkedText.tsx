import type { StyleProp, TextStyle } from 'react-native';
import { Text } from 'react-native';
import { LangStore } from '#/lang/langStore';

interface Mark {
  style?: StyleProp<TextStyle>;
  /** Turns the words into a link. */
  onPress?: () => void;
}

interface Props {
  text?: string;
  marks: Record<string, Mark>;
}

/**
 * A sentence inside a `Text`. The words after `<#>{"mark":"name"}=>` get the style and link of that
 * mark.
 */
export const MarkedText = ({ text = '', marks }: Props) => {
  // A sentence that begins with a mark has an empty piece before it.
  const pieces = (LangStore.getTextInfo(text) || []).filter(({ value }) => value);
  return pieces.map(({ value, mark }) => {
    const { style, onPress } = marks[String(mark)] ?? {};
    return (
      <Text key={`${mark}${value}`} role={onPress && 'link'} style={style} onPress={onPress}>
        {value}
      </Text>
    );
  });
};
