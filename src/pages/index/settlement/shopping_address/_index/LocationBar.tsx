import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { addressTexts } from '#/texts/address';

interface Props {
  /** The customer's position is known. */
  hasPowered: boolean;
  place: string;
  onPress: () => void;
}

export const LocationBar = observer(({ hasPowered, place, onPress }: Props) => {
  const texts = useLang('address');
  const icon = hasPowered
    ? '/img/order/order_location_icon.png'
    : '/img/code/detail/ic_invoice_about.png';
  const found = place || addressTexts.locating;
  return (
    <View style={styles.bar}>
      <Icon src={icon} style={styles.icon} />
      <Text numberOfLines={2} style={styles.text}>
        {hasPowered ? found : texts.shopping_address_no_power}
      </Text>
      <Tappable hitSlop={12} onPress={onPress}>
        <Text style={styles.link}>
          {hasPowered ? texts.shopping_address_relocation : texts.shopping_address_to_power}
        </Text>
      </Tappable>
    </View>
  );
});

const styles = createStyles({
  bar: {
    minHeight: 46,
    paddingHorizontal: 16,
    paddingVertical: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    backgroundColor: '#fff',
  },
  icon: { width: 16, height: 16 },
  text: { ...type.text, flex: 1 },
  link: { ...type.label, color: colors.link },
});
