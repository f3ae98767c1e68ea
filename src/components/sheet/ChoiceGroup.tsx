import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Choice, Choices } from '#/kit/Choices';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { together } from '#/lang/phrases';
import type { AccessoryGroup, AccessoryValue } from '#/rules/menu/productDetail';
import { useStores } from '#/store/context';

interface Props {
  group: AccessoryGroup;
  /** Shows prices without tax. */
  isUntaxed: boolean;
  onPress: (group: AccessoryGroup, value: AccessoryValue) => void;
}

/** A group of options, such as size, sweetness or toppings. */
export const ChoiceGroup = observer(({ group, isUntaxed, onPress }: Props) => {
  const { shoppingBagStore: bags } = useStores();
  const { title, value: values, isMultiSelect, is_environment } = group;
  return (
    <Choices
      title={title}
      isMultiple={isMultiSelect}
      icon={is_environment && <Icon src="/img/index/env_protection_icon.png" style={styles.leaf} />}
      style={styles.group}
    >
      {values.map((value) => {
        const { id, name, selected, isRecommend } = value;
        const isOff = value.invalid || value.incompatible;
        const isOn = selected && !isOff;
        const price = Number(isUntaxed ? value.un_include_tax_price : value.price);
        const star = isOn ? 'n_shadow_yellow_star' : 'n_yellow_star';
        return (
          <Choice
            key={id}
            role={isMultiSelect ? 'checkbox' : 'radio'}
            aria-disabled={isOff}
            name={name}
            isOn={isOn}
            isOff={isOff}
            icon={isRecommend && <Icon src={`/img/index/${star}.png`} style={styles.star} />}
            onPress={() => onPress(group, value)}
          >
            {price > 0 && (
              <Text style={[styles.price, isOn && styles.onPrice, isOff && styles.offPrice]}>
                {isUntaxed
                  ? together(bags.money(price), bags.taxNote(value.price ?? price))
                  : bags.money(price)}
              </Text>
            )}
          </Choice>
        );
      })}
    </Choices>
  );
});

const styles = createStyles({
  group: { marginTop: 18 },
  leaf: { width: 14, height: 14 },
  star: { width: 12, height: 12 },
  price: type.note,
  onPrice: { color: colors.link, fontWeight: '600' },
  offPrice: { color: colors.off },
});
