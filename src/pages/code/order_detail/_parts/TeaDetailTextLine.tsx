import { Fragment } from 'react';
import { Text, type TextStyle } from 'react-native';
import { rpx2px } from '#/adapter/systemUtil';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { LangStore, type RichTextSegment } from '#/lang/langStore';
import { gapBetween } from '#/lang/phrases';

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

/** Centred sentence whose segments have styles of their own. */
export function TeaDetailTextLine({ text }: { text?: string }) {
  const segments = (LangStore.getTextInfo(text) || []).filter(({ value }) => value);
  // Phones cut off letters that are larger than their line.
  const heights = segments.map(({ fs }) => rpx2px(Number(fs || 0) * 1.3));
  return (
    <Text style={[styles.text, { lineHeight: Math.max(styles.text.lineHeight, ...heights) }]}>
      {segments.map((segment, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: words may come twice, each in its place
        <Fragment key={index}>
          {gapBetween(segments[index - 1]?.value ?? '', segment.value)}
          <Text style={styleOf(segment)}>{segment.value}</Text>
        </Fragment>
      ))}
    </Text>
  );
}

const styles = createStyles({
  text: { ...type.text, textAlign: 'center' },
});
