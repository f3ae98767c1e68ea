import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';

interface Props {
  leftText?: string;
  rightText?: string;
  rightColor?: string;
  /** Shown after `rightText`, or in its place. */
  renderRight?: ReactNode;
  /** The row leads to a page. */
  isLink?: boolean;
}

export const LabelValueRow = (props: Props) => {
  const { leftText, rightText, rightColor, renderRight, isLink } = props;
  return (
    <View style={styles.row}>
      <Text style={[styles.left, isLink && styles.link]}>{leftText}</Text>
      {isLink && <Icon src="/img/common/jump-r-arrow.png" style={styles.arrow} />}
      <View style={styles.end}>
        {!!rightText && (
          <Text selectable style={[styles.right, !!rightColor && { color: rightColor }]}>
            {rightText}
          </Text>
        )}
        {renderRight}
      </View>
    </View>
  );
};

const styles = createStyles({
  row: {
    minHeight: 30,
    paddingVertical: 4,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 10,
  },
  left: { ...type.text, flexGrow: 1, flexShrink: 1 },
  link: { flexGrow: 0 },
  arrow: { width: 12, height: 12, marginLeft: -6 },
  end: {
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: 10,
  },
  right: { ...type.text, flexShrink: 1, textAlign: 'right', fontVariant: ['tabular-nums'] },
});
