import { Text, View } from 'react-native';
import type { ShopLabel } from '#/api/records/shop';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { isResting } from '#/rules/shop/resting';
import type { ShopState } from '#/rules/shop/shopState';

interface Props {
  labels: ShopLabel[];
  shopState: ShopState;
}

/** The app's bit in `showChannel`. */
const thisApp = 2;

export const ShopLabels = ({ labels, shopState }: Props) => (
  <View style={[styles.labels, isResting(shopState) && styles.dim]}>
    {labels
      .filter(({ showChannel }) => showChannel & thisApp)
      .map(({ id, name, borderColor, copyWritingColor }) => (
        <Text
          key={id}
          numberOfLines={1}
          style={[styles.label, { borderColor, color: copyWritingColor }]}
        >
          {name}
        </Text>
      ))}
  </View>
);

const styles = createStyles({
  labels: { maxWidth: 235, flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
  dim: { opacity: 0.5 },
  label: {
    ...type.mark,
    maxWidth: 220,
    paddingHorizontal: 4,
    borderWidth: 0.5,
    borderRadius: 2.5,
  },
});
