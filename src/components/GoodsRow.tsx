import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { goodsTexts } from '#/texts/goods';

interface Props {
  image?: string;
  showBottomLine?: boolean;
  children: ReactNode;
}

/** The frame of an order item in a list: picture, content and bottom line. */
export const GoodsRow = ({ image, showBottomLine, children }: Props) => (
  <View style={styles.row}>
    {!!image && <PlainImage style={goodsStyles.picture} uri={image} />}
    {children}
    {showBottomLine && <View style={styles.line} />}
  </View>
);

type GoodsMark = 'markOffer' | 'markAddOn' | 'markSale' | 'markSet';

/** The reason for a lower price: one character in Chinese, a short word in other languages. */
export const GoodsTag = observer(({ mark, size }: { mark: GoodsMark; size: number }) => (
  <View style={[styles.tag, { minWidth: size, minHeight: size }]}>
    <Text style={styles.tagWord}>{goodsTexts[mark]}</Text>
  </View>
));

export const goodsStyles = createStyles({
  picture: {
    width: 56,
    height: 56,
    marginRight: 15,
    borderRadius: 4,
    backgroundColor: '#F2F2F2',
  },
  /** Prices that don't fit beside the name go below it. */
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    justifyContent: 'flex-end',
    columnGap: 10,
  },
  title: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 5 },
  name: { ...type.label, flexShrink: 1 },
  price: type.label,
  quiet: type.note,
});

const styles = createStyles({
  row: { flexDirection: 'row', paddingVertical: 12 },
  line: {
    position: 'absolute',
    left: 71,
    right: 0,
    bottom: 0,
    height: StyleSheet.hairlineWidth,
    backgroundColor: '#E2DFDB',
  },
  tag: {
    paddingHorizontal: 2,
    borderRadius: 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.red,
  },
  tagWord: { ...type.mark, color: '#fff' },
});
