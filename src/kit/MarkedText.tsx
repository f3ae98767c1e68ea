import type { StyleProp, TextStyle } from 'react-native';
import { Text } from 'react-native';
import { LangStore } from '#/lang/langStore';

interface Mark {
  style?: StyleProp<TextStyle>;
  /** Makes a link of the words. */
  onPress?: () => void;
}

interface Props {
  text?: string;
  marks: Record<string, Mark>;
}

/** A sentence inside a `Text`. The words after `<#>{"mark":"name"}=>` look and react as `marks` says. */
export const MarkedText = ({ text = '', marks }: Props) => {
  // Nothing stands before a mark with which a sentence begins.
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
