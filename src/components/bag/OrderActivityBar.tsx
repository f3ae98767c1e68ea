import { computed } from 'mobx';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { currencyCode } from '#/adapter/money';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { MarkedText } from '#/kit/MarkedText';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { amountSentence, clausesText, inYuan, marked, together } from '#/lang/phrases';
import { Tappable } from '#/platform/Tappable';
import { freeCupDeal } from '#/rules/bag/freeCups';
import { isProduct, isRedeemed } from '#/rules/bag/records';
import { offeredRows } from '#/rules/bag/redemptions';
import { isDiscountable, isEarned } from '#/rules/bag/shares';
import type { MenuSection } from '#/rules/menu/menuData';
import { useLang, useStores } from '#/store/context';
import { menuTexts } from '#/texts/menu';
import { offerOnTerms } from '../memberOffer';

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

/** What the customer should know of this bag: the offer that applies, and what a busy shop can't make. */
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
  const hasOffers = answerOf(
    () => offeredRows(bag.offers.list, products, bags.shop).length > 0 && isFree(),
  );

  const isFilled = answerOf(() => bag.totalCount > 0);
  const isServing = bags.shopIsServing && isFilled;
  const hasGoods = !isParty && bags.mallBagTotalCount > 0;
  const { memberActivity, isMemberActivityAvailable } = bag.activities;

  const { currency } = bags.shop;
  const saving = () => {
    const { discountTotalPrice } = bag.redemptionPreferential;
    return currencyCode(currency) > 1
      ? bags.money(discountTotalPrice)
      : inYuan(discountTotalPrice, 'short');
  };

  /** How many more cups earn a free one, or that one is free. Empty if no deal applies. */
  const freeCups = answerOf(() => {
    const deal = freeCupDeal(bag.freeCupActivity, bag.selected);
    if (!deal?.counted) return '';
    const { cup, free, counted } = deal;
    const offer = { cup: cup - free, free };
    if (counted < cup) {
      return LangStore.template(texts.index_mai_zeng_tip1, { ...offer, rest: cup - counted });
    }
    // The checkout has further conditions, such as the way of delivery.
    return bag.freeCupSaving > 0 ? LangStore.template(texts.index_mai_zeng_tip2, offer) : '';
  });
  /** The total above the checkout button still includes the free cups. */
  const freeCupSaving = answerOf(() => {
    // A group order counts the cups of all its members.
    if (isParty || !bag.isTotalKnown || bag.freeCupSaving <= 0) return '';
    const amount = bags.money(bag.freeCupSaving);
    return clausesText(
      LangStore.template(menuTexts.offAtCheckout, { amount }),
      bags.isShowUnIncludeTaxPrice && menuTexts.includeTaxPrice,
    );
  });
  const freeCupLine = freeCups && (
    <>
      <Text style={styles.accent}>{freeCups}</Text>
      {freeCupSaving ? <Text style={[styles.accent, styles.saving]}>{freeCupSaving}</Text> : null}
    </>
  );

  /** What the member discount still needs. Empty if nothing selected has a member price. */
  const discountTerms = answerOf(() => {
    const isMeant = bag.selected.some(isDiscountable);
    if (!memberActivity || !isMeant || isEarned(memberActivity, bag.selected)) return '';
    const { lower_count = 0, lower_pay = 0, activity_name } = memberActivity;
    if (lower_count > 1) return offerOnTerms(memberActivity, activity_name, currency);
    const { index_activity_discount: text } = texts;
    return amountSentence(text, { lower_pay }, currency, { activity_name });
  });

  const message = (): ReactNode => {
    if (isInBag && freeCupLine) return freeCupLine;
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
    if (isServing && isMemberActivityAvailable && discountTerms) {
      return <Text style={styles.accent}>{discountTerms}</Text>;
    }
    return freeCupLine;
  };

  const shown = message();
  const isAboutFreeCups = !!shown && shown === freeCupLine;
  const isBusy = bags.shopIsBusyButForPreMade && (isFilled || hasGoods) && !isAboutFreeCups;
  if (!shown && !isBusy) return null;
  return (
    <View style={styles.bar}>
      {isBusy ? (
        <Text style={styles.text}>
          {clausesText(texts.index_busy_for_tea, texts.index_busy_but_for_fresh)}
        </Text>
      ) : null}
      {shown ? <View style={styles.line}>{shown}</View> : null}
    </View>
  );
});

const styles = createStyles({
  bar: {
    minHeight: 34,
    paddingHorizontal: 16,
    paddingVertical: 6,
    justifyContent: 'center',
    gap: 2,
    backgroundColor: colors.hint,
  },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    flexWrap: 'wrap',
    columnGap: 8,
  },
  text: { ...type.note, flexShrink: 1, color: colors.text },
  accent: { ...type.note, flexShrink: 1, color: colors.link },
  saving: { fontWeight: '600' },
  link: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  arrow: { width: 10, height: 10 },
});
