import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Animated, Platform, Text, View } from 'react-native';
import { createStyles, textScale, u } from '#/framework/units';
import { Button } from '#/kit/Button';
import { type } from '#/kit/type';
import { clausesText, together } from '#/lang/phrases';
import { Tappable } from '#/platform/Tappable';
import { deliveryLabel } from '#/rules/bag/deliveryLabel';
import { isSentFree } from '#/rules/bag/mallPostage';
import { askForStrategies } from '#/store/bag/mallGoods';
import { useLang, useStores } from '#/store/context';
import { menuTexts } from '#/texts/menu';
import { textWidth } from '#/utils/textWidth';
import { asMember } from '../login/asMember';
import { CheckoutGate, type GateOptions } from './checkoutGate';
import { MaiZengTipModal } from './MaiZengTipModal';
import { BagIcon } from './ShoppingBagBadge';
import { unknownAmount } from './ShoppingBagTeaItem';

export interface BarProps extends GateOptions {
  /** Closes the open bag on the department store's pages. */
  onBagClickAction?: () => void;
}

const limitWithoutWord = 999;
const bounceAfter = 500;

/** The price of the selection, and the way to the checkout. */
export const ShoppingBagBar = observer((props: BarProps) => {
  const { isParty = false, onBagClickAction } = props;
  const texts = useLang('index');
  const { party_adding_completed } = useLang('party');
  const stores = useStores();
  const { shoppingBagStore: bags, user } = stores;
  const [gate] = useState(() => new CheckoutGate(stores));
  const bag = bags.bagOf(isParty);
  const { shop } = bags;
  const amount = isParty ? bag.totalPrice : bags.shoppingBagTotalPrice;
  const total = bag.isTotalKnown ? bags.money(amount) : unknownAmount;
  const taxNote = bag.isTotalKnown ? bags.taxNote(bags.totalWithTax(isParty)) : '';

  // The free-shipping rules of the goods aren't stored, so they are missing after a reload.
  const isPostageUnknown =
    !isParty &&
    bags.selectedMallFusionBagList.some(({ itemNo }) => !bags.departmentSaleStrategy[itemNo]);
  useEffect(() => {
    if (isPostageUnknown) void askForStrategies(bags, bags.selectedMallFusionBagList);
  }, [bags, isPostageUnknown]);

  const hasDeliveredTea = !!bags.takeoutAddress && bag.selectedCount > 0;
  const order = {
    shop,
    cost: bag.cost,
    hasDeliveredTea,
    hasPostage: !isSentFree(bags.selectedMallFusionBagList, bags.departmentSaleStrategy),
  };
  const isDisabled = !isParty && bag.cost.missing > 0;
  const label = clausesText(
    bags.isShowUnIncludeTaxPrice && together(texts.index_unInclude_tax_price, taxNote),
    isParty ? texts.index_subject_price : deliveryLabel(texts, order),
  );

  // With large letters, a long total would break beside the button.
  const roomForTotal = { minWidth: u(60) + u(11) * textScale() * textWidth(total) };

  const settle = () => void asMember(user, () => gate.goSettlement(props));
  const toggle = onBagClickAction ?? (() => bags.toggleDetail(isParty));

  return (
    <View style={styles.bar}>
      <Tappable
        aria-label={together(`${menuTexts.shoppingBag} ${total}`, taxNote)}
        aria-expanded={!!onBagClickAction || bag.isShowDetail}
        style={[styles.left, roomForTotal]}
        onPress={toggle}
      >
        <Bounce count={isParty ? bag.totalCount : bag.totalCount + bags.mallBagTotalCount}>
          <BagIcon
            isParty={isParty}
            isOverLimit={bag.noPreMadeTotalCount > (shop.limit_cup ?? limitWithoutWord)}
            style={styles.icon}
          />
        </Bounce>
        <View style={styles.words}>
          <Text style={styles.total}>{total}</Text>
          {label ? (
            <Text numberOfLines={2} style={styles.label}>
              {label}
            </Text>
          ) : null}
        </View>
      </Tappable>
      <Button
        aria-disabled={isDisabled}
        text={isParty ? party_adding_completed : texts.index_settle_accounts}
        style={styles.settle}
        onPress={settle}
      />
      {gate.freeCupTip ? (
        <MaiZengTipModal tip={gate.freeCupTip} onClose={() => gate.offer(null)} />
      ) : null}
    </View>
  );
});

/** Bounces its content when `count` changes. */
function Bounce({ count, children }: { count: number; children: ReactNode }) {
  const size = useRef(new Animated.Value(1)).current;
  const before = useRef(count);
  useEffect(() => {
    if (before.current === count) return;
    before.current = count;
    const step = (toValue: number) =>
      Animated.timing(size, { toValue, duration: 120, useNativeDriver: Platform.OS !== 'web' });
    const bounce = () => Animated.sequence([step(1.12), step(1)]).start();
    const timer = setTimeout(bounce, bounceAfter);
    return () => clearTimeout(timer);
  }, [size, count]);
  return <Animated.View style={{ transform: [{ scale: size }] }}>{children}</Animated.View>;
}

const styles = createStyles({
  bar: {
    minHeight: 62,
    // Phones round places to pixels, which can leave a gap below what is above.
    marginTop: -1,
    paddingLeft: 10,
    paddingRight: 12,
    paddingVertical: 6,
    flexDirection: 'row',
    alignItems: 'center',
    // With large letters, the button gets a line of its own.
    flexWrap: 'wrap',
    gap: 8,
    backgroundColor: '#fff',
  },
  left: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 180,
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
  },
  icon: { width: 54, height: 54 },
  words: { flex: 1 },
  total: { ...type.heading, fontVariant: ['tabular-nums'] },
  label: type.mark,
  settle: { alignSelf: 'center', minWidth: 100, marginLeft: 'auto' },
});
