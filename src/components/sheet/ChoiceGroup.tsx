import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import type { AccessoryGroup, AccessoryValue } from '#/rules/menu/productDetail';
import { useStores } from '#/store/context';

interface Props {
  group: AccessoryGroup;
  /** Prices are shown without tax. */
  isUntaxed: boolean;
  onPress: (group: AccessoryGroup, value: AccessoryValue) => void;
}

/** A group of choices: size, sweetness, toppings. */
export const ChoiceGroup = observer(({ group, isUntaxed, onPress }: Props) => {
  const { shoppingBagStore: bags } = useStores();
  return (
    <View
      style={styles.group}
      role={group.isMultiSelect ? 'group' : 'radiogroup'}
      aria-label={group.title}
    >
      <View style={styles.titleLine}>
        {group.is_environment ? (
          <Icon src="/img/index/env_protection_icon.png" style={styles.leaf} />
        ) : null}
        <Text style={styles.title}>{group.title}</Text>
      </View>
      <View style={styles.values}>
        {group.value.map((value) => {
          const { id, name, selected, isRecommend } = value;
          const isOff = value.invalid || value.incompatible;
          const isOn = selected && !isOff;
          const price = Number(isUntaxed ? value.un_include_tax_price : value.price);
          return (
            <Tappable
              key={id}
              role={group.isMultiSelect ? 'checkbox' : 'radio'}
              aria-checked={isOn}
              aria-disabled={isOff}
              aria-label={name}
              style={[styles.value, isOn && styles.on, isOff && styles.off]}
              onPress={() => onPress(group, value)}
            >
              {isRecommend ? (
                <Icon
                  src={
                    isOn ? '/img/index/n_shadow_yellow_star.png' : '/img/index/n_yellow_star.png'
                  }
                  style={styles.star}
                />
              ) : null}
              <Text style={[styles.name, isOn && styles.onText, isOff && styles.offText]}>
                {name}
              </Text>
              {price > 0 ? (
                <Text style={[styles.price, isOn && styles.onText, isOff && styles.offText]}>
                  {bags.money(price)}
                </Text>
              ) : null}
            </Tappable>
          );
        })}
      </View>
    </View>
  );
});

const styles = createStyles({
  group: { marginTop: 18 },
  titleLine: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  leaf: { width: 14, height: 14 },
  title: { ...type.text, color: colors.quiet },
  values: { marginTop: 8, flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  value: {
    minHeight: 32,
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: colors.ground,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    backgroundColor: colors.ground,
  },
  on: { borderColor: colors.gold, backgroundColor: '#FBF4EB' },
  off: { backgroundColor: '#FAFAFA', borderStyle: 'dashed', borderColor: colors.line },
  star: { width: 12, height: 12 },
  name: type.label,
  price: type.note,
  onText: { color: colors.link, fontWeight: '600' },
  offText: { color: colors.off },
});
