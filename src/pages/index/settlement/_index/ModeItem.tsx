import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { SquareTag } from '#/kit/SquareTag';
import { Tappable } from '#/platform/Tappable';

interface Props {
  title?: string;
  titleColor?: string;
  blod?: boolean;
  tagText?: string;
  tagBgc?: string;
  /** Stands where there is no `tagText`. */
  renderTag?: ReactNode;
  /** A second line under the title. */
  desc?: string;
  /** An amount comes finished. */
  value?: string;
  valueColor?: string;
  placeholder?: string;
  /** Stands where there is neither a value nor a placeholder. */
  renderValue?: ReactNode;
  /** By default where the value can be tapped. */
  showArrow?: boolean;
  onClick?: () => void;
}

/** A row of the checkout: what it is about, and its value, which may lead to a choice. */
export function ModeItem(props: Props) {
  const { title, titleColor, blod, tagText, tagBgc = colors.gold, renderTag, desc } = props;
  const { value, valueColor, placeholder, renderValue, onClick, showArrow = !!onClick } = props;
  const shown = value || placeholder;
  const content = (
    <>
      {shown ? (
        <Text
          numberOfLines={1}
          style={[
            styles.value,
            blod && styles.bold,
            value ? valueColor && { color: valueColor } : styles.placeholder,
          ]}
        >
          {shown}
        </Text>
      ) : (
        renderValue
      )}
      {showArrow && <Icon src="/img/common/more-arrow-right.png" style={styles.arrow} />}
    </>
  );
  return (
    <View style={styles.row}>
      <View style={styles.about}>
        <View style={styles.head}>
          <Text style={[styles.title, blod && styles.bold, titleColor && { color: titleColor }]}>
            {title}
          </Text>
          {tagText ? <SquareTag word={tagText} bgColor={tagBgc} /> : renderTag}
        </View>
        {!!desc && <Text style={styles.desc}>{desc}</Text>}
      </View>
      {onClick ? (
        <Tappable
          aria-label={[title, shown].filter(Boolean).join(' ')}
          style={styles.side}
          onPress={onClick}
        >
          {content}
        </Tappable>
      ) : (
        <View style={styles.side}>{content}</View>
      )}
    </View>
  );
}

const styles = createStyles({
  row: { minHeight: 44, flexDirection: 'row', gap: 12 },
  about: { flexShrink: 1, paddingVertical: 10, justifyContent: 'center', gap: 2 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  title: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: colors.ink },
  bold: { fontWeight: '600' },
  desc: { fontSize: 12, lineHeight: 17, color: colors.quiet },
  side: {
    flex: 1,
    minWidth: '30%',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
  },
  value: {
    flexShrink: 1,
    fontSize: 14,
    lineHeight: 20,
    fontVariant: ['tabular-nums'],
    color: colors.ink,
    textAlign: 'right',
  },
  placeholder: { color: colors.quiet },
  arrow: { width: 14, height: 14, marginLeft: 4, marginRight: -3 },
});
