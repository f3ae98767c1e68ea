import { observer } from 'mobx-react-lite';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useStores } from '#/store/context';
import { menuTexts } from '#/texts/menu';

interface IconProps {
  isParty?: boolean;
  /** The bag holds more cups than the shop makes for one order. */
  isOverLimit?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The bag with the number of selected items. */
export const BagIcon = observer(({ isParty = false, isOverLimit = false, style }: IconProps) => {
  const { shoppingBagStore: bags } = useStores();
  const selected = isParty ? bags.selectedPartyBagListCount : bags.selectedBagListCount;
  return (
    <View style={[styles.icon, style]}>
      <Icon src="/img/index/icon_shopping_bag2.png" style={styles.bag} />
      {selected > 0 ? (
        <View style={[styles.bubble, isOverLimit && styles.warning]}>
          <Text style={styles.count}>{selected}</Text>
        </View>
      ) : null}
    </View>
  );
});

interface Props {
  style?: StyleProp<ViewStyle>;
  onClick: () => void;
}

/** The way into the bag on pages without a bag bar. Hidden while the bag is empty. */
export const ShoppingBagBadge = observer(({ style, onClick }: Props) => {
  const { shoppingBagStore: bags } = useStores();
  const isEmpty = bags.mallBagTotalCount + bags.bagOf().totalCount === 0;
  return (
    <Tappable
      aria-label={menuTexts.shoppingBag}
      aria-disabled={isEmpty}
      aria-hidden={isEmpty}
      tabIndex={isEmpty ? -1 : 0}
      style={[styles.badge, isEmpty && styles.hidden, style]}
      onPress={() => !isEmpty && onClick()}
    >
      <BagIcon />
    </Tappable>
  );
});

const styles = createStyles({
  badge: { position: 'absolute', left: 8, bottom: -2 },
  hidden: { opacity: 0, pointerEvents: 'none' },
  icon: { width: 68, height: 68 },
  bag: { width: '100%', height: '100%' },
  bubble: {
    position: 'absolute',
    top: 2,
    right: 0,
    minWidth: 20,
    minHeight: 20,
    paddingHorizontal: 5,
    borderRadius: 10,
    borderWidth: 1.5,
    borderColor: '#fff',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.ink,
  },
  warning: { backgroundColor: colors.red },
  count: { ...type.mark, fontWeight: '600', color: '#fff' },
});
