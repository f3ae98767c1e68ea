import { Text, View } from 'react-native';
import { scalePx2dp } from '#/adapter/systemUtil';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import type { ShopStateTag } from '#/rules/shop/shopStateTags';

type Props = Partial<Omit<ShopStateTag, 'showProgress'>>;

/** A word about a shop's state. */
export function StatusTag(props: Props) {
  const { text, color = colors.gold, fontSize = 20, backgroundColor = '#fff' } = props;
  if (!text) return null;
  return (
    <View style={[styles.tag, { backgroundColor }]}>
      <Text numberOfLines={1} style={[styles.text, { color, fontSize: scalePx2dp(fontSize) }]}>
        {text}
      </Text>
    </View>
  );
}

const styles = createStyles({
  tag: {
    flexShrink: 1,
    maxWidth: 120,
    marginRight: 4,
    paddingHorizontal: 5,
    borderRadius: 2.5,
  },
  text: { lineHeight: 16 },
});
