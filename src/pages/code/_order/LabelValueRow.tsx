import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { rpx2px } from '#/adapter/systemUtil';
import { createStyles } from '#/framework/units';

/** Sizes are those of a screen 750 wide. */
interface Props {
  leftText?: string;
  rightText?: string;
  fontSize?: number;
  color?: string;
  height?: number;
  rightColor?: string;
  /** In place of the texts. */
  renderLeft?: ReactNode;
  renderRight?: ReactNode;
}

/** What it is at the left, how much or which at the right. */
export function LabelValueRow(props: Props) {
  const { leftText, rightText, renderLeft, renderRight } = props;
  const { fontSize = 26, color = '#5D5D5D', height = 60, rightColor } = props;
  const size = { fontSize: rpx2px(fontSize) };
  return (
    <View style={[styles.row, { minHeight: rpx2px(height) }]}>
      {leftText ? <Text style={[styles.left, size, { color }]}>{leftText}</Text> : renderLeft}
      {rightText ? (
        <Text style={[styles.right, size, { color: rightColor || color }]}>{rightText}</Text>
      ) : (
        renderRight
      )}
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
  left: { maxWidth: 320, marginRight: 10, flexShrink: 1 },
  right: { flexShrink: 1, textAlign: 'right', fontVariant: ['tabular-nums'] },
});
