import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import type { ShopStateTag } from '#/rules/shop/shopStateTags';

type Props = Partial<Omit<ShopStateTag, 'showProgress'>>;

export function StatusTag(props: Props) {
  const { text, color = colors.link, backgroundColor = '#fff' } = props;
  if (!text) return null;
  return (
    <View style={[styles.tag, { backgroundColor }]}>
      <Text numberOfLines={1} style={[styles.text, { color }]}>
        {text}
      </Text>
    </View>
  );
}

const styles = createStyles({
  tag: {
    maxWidth: 120,
    paddingHorizontal: 5,
    borderRadius: 2.5,
  },
  text: { ...type.mark, lineHeight: 17 },
});
