import { observer } from 'mobx-react-lite';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useStores } from '#/store/context';
import { menuTexts } from '#/texts/menu';

interface Props {
  /** Stands alone on a page, and is hidden while the bag is empty. */
  isSingleShow?: boolean;
  isParty?: boolean;
  /** The bag holds more cups than the shop makes for one order. */
  isOverLimit?: boolean;
  style?: StyleProp<ViewStyle>;
  onClick?: () => void;
}

/** The bag icon with the number of selected items. */
export const ShoppingBagBadge = observer((props: Props) => {
  const { isSingleShow = false, isParty = false, isOverLimit = false, style, onClick } = props;
  const { shoppingBagStore: bags } = useStores();
  const selected = isParty ? bags.selectedPartyBagListCount : bags.selectedBagListCount;
  const isEmpty = bags.mallBagTotalCount + bags.bagOf(isParty).totalCount === 0;
  return (
    <Tappable
      aria-label={menuTexts.shoppingBag}
      aria-disabled={isEmpty}
      aria-hidden={isSingleShow && isEmpty}
      // The bar beside it does the same and stays while the bag is open, so keyboards skip the
      // badge.
      tabIndex={isSingleShow && !isEmpty ? 0 : -1}
      style={[
        styles.badge,
        isSingleShow && styles.alone,
        isSingleShow && isEmpty && styles.hidden,
        style,
      ]}
      onPress={() => !isEmpty && onClick?.()}
    >
      <Icon src="/img/index/icon_shopping_bag2.png" style={styles.bag} />
      {selected > 0 ? (
        <View style={[styles.bubble, isOverLimit && styles.warning]}>
          <Text style={[styles.count, isOverLimit && styles.warningCount]}>{selected}</Text>
        </View>
      ) : null}
    </Tappable>
  );
});

const styles = createStyles({
  badge: { width: 68, height: 68 },
  alone: { position: 'absolute', left: 8, bottom: -2 },
  hidden: { opacity: 0, pointerEvents: 'none' },
  bag: { width: 68, height: 68 },
  bubble: {
    position: 'absolute',
    top: 5,
    right: 5,
    minWidth: 18,
    minHeight: 18,
    paddingHorizontal: 5,
    borderRadius: 9,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.gold,
  },
  warning: { backgroundColor: '#dd4b39' },
  count: { ...type.note, color: colors.ink },
  warningCount: { color: '#fff' },
});
