import type { ReactNode } from 'react';
import { Text, TextInput, type TextInputProps, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { SquareTag } from '#/kit/SquareTag';
import { textStyles, type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';

interface Props {
  title?: string;
  titleColor?: string;
  blod?: boolean;
  tagText?: string;
  tagBgc?: string;
  /** Shown if there is no `tagText`. */
  renderTag?: ReactNode;
  desc?: ReactNode;
  value?: string;
  valueColor?: string;
  placeholder?: string;
  /** Shown if there is neither a value nor a placeholder. */
  renderValue?: ReactNode;
  /** Makes the row a checkbox. */
  isTicked?: boolean;
  /** By default, the title and the value. */
  'aria-label'?: string;
  onClick?: () => void;
  /** Called when the customer taps on the title for an explanation. */
  onExplain?: () => void;
}

/** A row of the checkout with a title and a value, which can be a button. */
export function ModeItem(props: Props) {
  const { title, titleColor, blod, tagText, tagBgc = colors.gold, renderTag, desc } = props;
  const { value, valueColor, placeholder, renderValue, isTicked, onClick, onExplain } = props;
  const shown = value || placeholder;
  const isChoice = isTicked !== undefined;
  const about = (
    <>
      <View style={styles.head}>
        <Text style={[styles.title, blod && styles.bold, titleColor && { color: titleColor }]}>
          {title}
        </Text>
        {tagText ? <SquareTag word={tagText} bgColor={tagBgc} /> : renderTag}
        {onExplain && <Icon src="/img/common/about-icon.png" style={styles.info} />}
      </View>
      {!!desc && <Text style={textStyles.note}>{desc}</Text>}
    </>
  );
  const content = (
    <>
      {shown ? (
        <Text
          // Large letters need two lines for the time of the order.
          numberOfLines={blod ? 2 : 1}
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
      {isChoice && (
        <Icon
          src={`/img/common/${isTicked ? 'round_black_ok' : 'gouxuankuang'}.png`}
          style={styles.tick}
        />
      )}
      {onClick && !isChoice && <Icon src="/img/common/more-arrow-right.png" style={styles.arrow} />}
    </>
  );
  return (
    <View style={styles.row}>
      {onExplain ? (
        <Tappable style={styles.about} onPress={onExplain}>
          {about}
        </Tappable>
      ) : (
        <View style={styles.about}>{about}</View>
      )}
      {onClick ? (
        <Tappable
          role={isChoice ? 'checkbox' : 'button'}
          aria-checked={isTicked}
          aria-label={props['aria-label'] ?? [title, shown].filter(Boolean).join(' ')}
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

export const ModeField = (props: TextInputProps) => (
  <View style={styles.write}>
    {/* The icon lies below the field, so that taps on it reach the field. */}
    <Icon src="/img/common/menu_icon_edit.png" style={styles.pen} />
    <TextInput {...props} placeholderTextColor={colors.quiet} style={styles.field} />
  </View>
);

const styles = createStyles({
  row: { minHeight: 44, flexDirection: 'row', gap: 12 },
  about: { flexShrink: 1, paddingVertical: 10, justifyContent: 'center', gap: 2 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 3 },
  title: { ...type.label, flexShrink: 1 },
  bold: { fontWeight: '600' },
  info: { width: 14, height: 14, marginLeft: 4 },
  side: {
    flex: 1,
    minWidth: '30%',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
  },
  value: {
    ...type.text,
    flexShrink: 1,
    fontVariant: ['tabular-nums'],
    color: colors.ink,
    textAlign: 'right',
  },
  placeholder: { color: colors.quiet },
  tick: { width: 20, height: 20, marginLeft: 8 },
  arrow: { width: 14, height: 14, marginLeft: 4, marginRight: -3 },
  write: { flex: 1, minWidth: 0, justifyContent: 'center' },
  pen: { position: 'absolute', right: 0, width: 14, height: 14 },
  field: {
    height: 44,
    padding: 0,
    paddingRight: 18,
    fontSize: 14,
    fontVariant: ['tabular-nums'],
    textAlign: 'right',
    color: colors.ink,
  },
});
