import { Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { PlainImage } from '#/platform/PlainImage';
import { type } from './type';

interface Props {
  word?: string;
  bgColor?: string;
}

/** Words too long for a tag. A picture replaces them. */
const discounts = ['OFF', 'Redeem', 'Discount'];

/** A short word on a small coloured background, shown behind a name. */
export function SquareTag({ word, bgColor = colors.red }: Props) {
  if (!word) return null;
  if (discounts.includes(word)) {
    const uri = getSrc('/img/index/menu_icon_discount_en.png', -1);
    return <PlainImage style={styles.icon} uri={uri} label={word} />;
  }
  return (
    <View style={[styles.box, { backgroundColor: bgColor }]}>
      <Text style={[styles.word, bgColor === colors.gold && styles.onGold]}>{word}</Text>
    </View>
  );
}

const styles = createStyles({
  icon: { width: 16, height: 16, marginLeft: 6 },
  box: { marginLeft: 3, paddingHorizontal: 3, paddingTop: 2, paddingBottom: 1, borderRadius: 2 },
  word: { ...type.mark, lineHeight: 12, color: '#fff' },
  onGold: { color: colors.ink },
});
