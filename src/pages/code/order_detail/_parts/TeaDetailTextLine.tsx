import { Text, type TextStyle, View } from 'react-native';
import { rpx2px } from '#/adapter/systemUtil';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { LangStore, type RichTextSegment } from '#/lang/langStore';

const numbers = 'Neutra Text';

/**
 * `fc` is the colour, `fs` the size in design units (750 a screen), `fm` the font.
 * Gold text would be too pale here. Segments without a colour get a margin.
 */
function styleOf({ fc, fs, fm }: RichTextSegment): TextStyle {
  return {
    ...(fs ? { fontSize: rpx2px(Number(fs)) } : undefined),
    ...(fm ? { fontFamily: String(fm) } : undefined),
    ...(fm === numbers && { marginTop: rpx2px(8) }),
    ...(fc
      ? { color: fc === colors.gold ? colors.link : String(fc), fontWeight: '600' }
      : { marginHorizontal: rpx2px(6) }),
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
    marginBottom: 20,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
  },
  text: { ...type.text, textAlign: 'center' },
});
