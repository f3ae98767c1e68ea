import type { ReactNode } from 'react';
import { Text, type TextInputProps, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles, textScale, u } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { SquareTag } from '#/kit/SquareTag';
import { textStyles, type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { TextField } from '#/platform/TextField';

interface Props {
  title?: string;
  titleColor?: string;
  blod?: boolean;
  /** A detail of the row above. */
  isDetail?: boolean;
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

/** With large letters, values that don't fit beside their title go below it. */
const isLarge = () => textScale() > 1.3;

/** A row of the checkout with a title and a value, which can be a button. */
export function ModeItem(props: Props) {
  const { title, titleColor, blod, isDetail, desc } = props;
  const { tagText, tagBgc = colors.gold, renderTag } = props;
  const { value, valueColor, placeholder, renderValue, isTicked, onClick, onExplain } = props;
  const shown = value || placeholder;
  const isChoice = isTicked !== undefined;
  const side = [styles.side, isLarge() && styles.wrappedSide];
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
      {isChoice && (
        <Icon
          src={`/img/common/${isTicked ? 'round_black_ok' : 'gouxuankuang'}.png`}
          style={styles.tick}
        />
      )}
      {shown ? (
        <Text
          numberOfLines={blod || isLarge() ? 2 : 1}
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
      {onClick && !isChoice && <Icon src="/img/common/more-arrow-right.png" style={styles.arrow} />}
    </>
  );
  return (
    <View style={[styles.row, isDetail && styles.detail, isLarge() && styles.wrapped]}>
      {onExplain ? (
        <Tappable style={styles.about} onPress={onExplain}>
          {about}
        </Tappable>
      ) : (
        <View style={[styles.about, isDetail && styles.aboutDetail]}>{about}</View>
      )}
      {onClick ? (
        <Tappable
          role={isChoice ? 'checkbox' : 'button'}
          aria-checked={isTicked}
          aria-label={props['aria-label'] ?? [title, shown].filter(Boolean).join(' ')}
          style={side}
          onPress={onClick}
        >
          {content}
        </Tappable>
      ) : (
        <View style={side}>{content}</View>
      )}
    </View>
  );
}

/** Room for a phone number and the pen behind it. */
const leastField = 106;

export const ModeField = (props: TextInputProps) => (
  <View style={[styles.write, { minWidth: u(leastField) * textScale() }]}>
    {/* The icon lies below the field, so that taps on it reach the field. */}
    <Icon src="/img/common/menu_icon_edit.png" style={styles.pen} />
    <TextField {...props} placeholderTextColor={colors.quiet} style={styles.field} />
  </View>
);

const styles = createStyles({
  row: { minHeight: 44, flexDirection: 'row', columnGap: 12 },
  detail: { minHeight: 32 },
  // Phones round: without a hair more than it needs, the tag goes below the title.
  about: {
    flexGrow: 0.01,
    flexShrink: 1,
    paddingVertical: 10,
    justifyContent: 'center',
    gap: 2,
  },
  aboutDetail: { paddingVertical: 4 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 3 },
  title: { ...type.label, flexShrink: 1 },
  bold: { fontWeight: '600' },
  info: { width: 14, height: 14, marginLeft: 4 },
  side: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 0,
    minWidth: '30%',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
  },
  wrapped: { flexWrap: 'wrap' },
  wrappedSide: { flexBasis: 'auto' },
  value: {
    ...type.text,
    flexShrink: 1,
    fontVariant: ['tabular-nums'],
    color: colors.ink,
    textAlign: 'right',
  },
  placeholder: { color: colors.quiet },
  tick: { width: 20, height: 20, marginRight: 8 },
  arrow: { width: 14, height: 14, marginLeft: 4, marginRight: -3 },
  write: { flex: 1, justifyContent: 'center' },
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
