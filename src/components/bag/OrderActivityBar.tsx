import { computed } from 'mobx';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import type { OrderActivityRecord } from '#/api/records/activity';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { MarkedText } from '#/kit/MarkedText';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { amountSentence, clausesText, inYuan, marked, together } from '#/lang/phrases';
import type { Texts } from '#/lang/texts';
import { Tappable } from '#/platform/Tappable';
import { freeCupDeal } from '#/rules/bag/freeCups';
import { isProduct, isRedeemed, type TeaBagItem } from '#/rules/bag/records';
import { offeredRows } from '#/rules/bag/redemptions';
import type { MenuSection } from '#/rules/menu/menuData';
import { useLang, useStores } from '#/store/context';
import { currencyCode } from '#/utils/money';

/** How many more cups earn a free one. Empty if no deal applies. */
export function freeCupTip(
  texts: Texts<'index'>,
  activity: OrderActivityRecord | undefined,
  selected: readonly TeaBagItem[],
) {
  const deal = freeCupDeal(activity, selected);
  if (!deal?.counted) return '';
  const { cup, free, counted } = deal;
  const offer = { cup: cup - free, free };
  return counted >= cup
    ? LangStore.template(texts.index_mai_zeng_tip2, offer)
    : LangStore.template(texts.index_mai_zeng_tip1, { ...offer, rest: cup - counted });
}

/** Rerenders the reading component only when the result changes, not at every change of the bag. */
const answerOf = <T,>(read: () => T) => computed(read).get();

interface Props {
  isParty?: boolean;
  /** The menu's products, which the bag's offers refer to. */
  products?: readonly MenuSection[];
  /** Shown in the open bag rather than above the bag bar. */
  isInBag?: boolean;
}

const noProducts: readonly MenuSection[] = [];

/** A line about the offer that applies to this bag. */
export const OrderActivityBar = observer((props: Props) => {
  const { isParty = false, isInBag = false, products = noProducts } = props;
  const texts = useLang('index');
  const { shoppingBagStore: bags } = useStores();
  const bag = bags.bagOf(isParty);

  /** Redemptions can't be combined with other discounts. */
  const isFree = () =>
    !bag.selected.some(
      (item) =>
        isProduct(item) &&
        (isRedeemed(item) || (item.activityId >= 0 && item.price.discountPrice >= 0)),
    );
  const hasOffers = answerOf(() => offeredRows(bag.offers.list, products).length > 0 && isFree());

  const isFilled = answerOf(() => bag.totalCount > 0);
  const isServing = bags.shopIsServing && isFilled;
  const { memberActivity, isMemberActivityAvailable } = bag.activities;

  const { currency } = bags.shop;
  const saving = () => {
    const { discountTotalPrice } = bag.redemptionPreferential;
    return currencyCode(currency) > 1 ? bags.money(discountTotalPrice) : inYuan(discountTotalPrice);
  };

  const message = (): ReactNode => {
    if (hasOffers && !isInBag && isServing) {
      return (
        <>
          <Text style={styles.text}>{texts.index_shop_redemption_tip1}</Text>
          <Tappable hitSlop={8} style={styles.link} onPress={() => bag.offers.setIsOpen(true)}>
            <Text style={styles.accent}>{texts.index_shop_go_redemption}</Text>
            <Icon src="/img/common/icon-right-arrow.png" style={styles.arrow} />
          </Tappable>
        </>
      );
    }
    if (answerOf(() => bag.redemptionPreferential.hasRedemptionProduct)) {
      return (
        <Text style={styles.text}>
          <MarkedText
            text={together(texts.index_shop_redemption_tip2, marked('price', saving()))}
            marks={{ price: { style: styles.accent } }}
          />
        </Text>
      );
    }
    const least = Number(memberActivity?.lower_pay ?? 0);
    const isBelow = () => bag.originTotalPrice < least;
    if (isServing && isMemberActivityAvailable && answerOf(isBelow)) {
      const { activity_name } = memberActivity ?? {};
      return (
        <Text style={styles.accent}>
          {amountSentence(texts.index_activity_discount, { lower_pay: least }, currency, {
            activity_name,
          })}
        </Text>
      );
    }
    const tip = answerOf(() =>
      freeCupTip(texts, bag.activities.activeCupFreeActivity, bag.selected),
    );
    if (tip) return <Text style={styles.accent}>{tip}</Text>;
    if (bags.shopIsBusyButForPreMade && isFilled) {
      return (
        <Text style={styles.text}>
          {clausesText(texts.index_busy_for_tea, texts.index_busy_but_for_fresh)}
        </Text>
      );
    }
    return null;
  };

  const shown = message();
  return shown && <View style={[styles.bar, !isInBag && styles.besideBadge]}>{shown}</View>;
});

const styles = createStyles({
  bar: {
    minHeight: 35,
    paddingHorizontal: 12,
    paddingVertical: 4,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    backgroundColor: '#FBF4EB',
  },
  besideBadge: { paddingLeft: 84 },
  text: { ...type.note, flexShrink: 1, color: colors.text },
  accent: { ...type.note, flexShrink: 1, color: colors.link },
  link: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  arrow: { width: 10, height: 10 },
});
