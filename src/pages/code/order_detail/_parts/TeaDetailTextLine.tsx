import { Text, type TextStyle, View } from 'react-native';
import { rpx2px } from '#/adapter/systemUtil';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { LangStore, type RichTextSegment } from '#/lang/langStore';

/**
 * `fc` is the colour, `fs` the size in design units (750 a screen), `fm` the font.
 * Gold text would be too pale here.
 */
function styleOf({ fc, fs, fm }: RichTextSegment): TextStyle {
  return {
    ...(fs ? { fontSize: rpx2px(Number(fs)) } : undefined),
    ...(fm ? { fontFamily: String(fm) } : undefined),
    ...(!!fc && { color: fc === colors.gold ? colors.link : String(fc), fontWeight: '600' }),
  };
}

/** Centred line of text whose segments have styles of their own. */
export function TeaDetailTextLine({ text }: { text?: string }) {
  const segments = (LangStore.getTextInfo(text) || []).filter(({ value }) => value);
  return (
    <View style={styles.line}>
      {segments.map((segment, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: words may come twice, each in its place
        <Text key={index} style={[styles.text, styleOf(segment)]}>
          {segment.value}
        </Text>
      ))}
    </View>
  );
}

const styles = createStyles({
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    justifyContent: 'center',
    columnGap: 4,
  },
  text: { ...type.text, textAlign: 'center' },
});
