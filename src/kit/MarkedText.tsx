import type { StyleProp, TextStyle } from 'react-native';
import { Text } from 'react-native';
import { LangStore, type RichTextSegment } from '#/lang/langStore';

interface Mark {
  style?: StyleProp<TextStyle>;
  /** Makes a link of the words. */
  onPress?: () => void;
  /** Name the link behind a text that doesn't mark it; without them, the whole text is the link. */
  words?: string;
}

type Marks = Record<string, Mark>;

interface Props {
  text?: string;
  marks: Marks;
}

/** Language packs may mark no links: they are there all the same. */
function withLinks(pieces: RichTextSegment[], marks: Marks): RichTextSegment[] {
  const links = Object.entries(marks).filter(([, { onPress }]) => onPress);
  if (!links.length || pieces.some(({ mark }) => marks[String(mark)]?.onPress)) return pieces;
  const named = links.flatMap(([mark, { words }]) => (words ? [{ mark, value: ` ${words}` }] : []));
  if (named.length) return [...pieces, ...named];
  return pieces.map((piece) => ({ ...piece, mark: links[0]?.[0] }));
}

/** A sentence inside a `Text`. The words after `<#>{"mark":"name"}=>` look and react as `marks` says. */
export const MarkedText = ({ text = '', marks }: Props) => {
  // Nothing stands before a mark with which a sentence begins.
  const pieces = (LangStore.getTextInfo(text) || []).filter(({ value }) => value);
  return withLinks(pieces, marks).map(({ value, mark }) => {
    const { style, onPress } = marks[String(mark)] ?? {};
    return (
      <Text key={`${mark}${value}`} role={onPress && 'link'} style={style} onPress={onPress}>
        {value}
      </Text>
    );
  });
};
