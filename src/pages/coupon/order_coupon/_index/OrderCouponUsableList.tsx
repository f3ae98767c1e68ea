import { observer } from 'mobx-react-lite';
import { FlatList, Text, View } from 'react-native';
import { money } from '#/adapter/money';
import type { RoutePassParams } from '#/adapter/routePassParams';
import type { OrderCoupon } from '#/api/records/coupon';
import { CouponCard } from '#/components/coupon/CouponCard';
import { CouponRulesLink } from '#/components/coupon/CouponRulesLink';
import { CouponListFooter } from '#/components/coupon/listEnds';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { type } from '#/kit/type';
import { couponExtraText } from '#/lang/couponExtra';
import { LangStore } from '#/lang/langStore';
import { hasConflict, isSame } from '#/rules/checkout/couponConflict';
import { couponExtra, couponsWithin } from '#/rules/checkout/discounts';
import { useLang } from '#/store/context';
import { couponTexts } from '#/texts/coupon';

interface Props {
  coupons: readonly OrderCoupon[];
  selected: readonly OrderCoupon[];
  /** What the order costs without coupons, if these end its other discounts. */
  prices?: RoutePassParams['orderPrices'];
  onTap: (coupon: OrderCoupon) => void;
  onCheckUsage: (coupon: OrderCoupon) => void;
  onConfirm: () => void;
}

/** Number of coupons from which the end of the list is marked. */
const many = 4;

/**
 * Coupons that the order can use. They keep their places while the customer chooses, so that a
 * second tap takes back the first.
 */
export const OrderCouponUsableList = observer((props: Props) => {
  const { coupons, selected, prices, onTap, onCheckUsage, onConfirm } = props;
  const texts = useLang('coupon');

  const isSelected = (coupon: OrderCoupon) => selected.some((one) => isSame(one, coupon));
  const isExcluded = (coupon: OrderCoupon) => hasConflict(coupon, selected);
  const excluded = coupons.filter((coupon) => !isSelected(coupon) && isExcluded(coupon));
  const [first] = selected;
  const place = coupons.findIndex((coupon) => !!first && isSame(first, coupon));
  // Below the coupon that was tapped first, so that the reason doesn't move it.
  const explained = excluded.find((coupon) => coupons.indexOf(coupon) > place) ?? excluded[0];

  const taken = prices ? couponsWithin(prices.totalPrice, selected) : selected;
  const savingOf = (coupon: OrderCoupon) => {
    const amount = Number(taken.find((one) => isSame(one, coupon))?.discount);
    return amount > 0
      ? LangStore.template(couponTexts.saving, { amount: money(amount, 'CNY') })
      : undefined;
  };
  const extraOf = (coupon: OrderCoupon) =>
    prices ? couponExtra(prices, isSelected(coupon) ? selected : [...selected, coupon]) : undefined;

  return (
    <View style={styles.pane}>
      <FlatList
        data={coupons}
        extraData={selected}
        keyExtractor={({ id }) => String(id)}
        ListHeaderComponent={<CouponRulesLink />}
        ListFooterComponent={<CouponListFooter show={coupons.length >= many} />}
        // A tap redraws all rows that exist, as it may grey them out. By default, they fill 21 windows.
        windowSize={9}
        renderItem={({ item }) => {
          const isOut = isExcluded(item);
          const extra = isOut ? undefined : extraOf(item);
          return (
            <View style={styles.row}>
              <CouponCard
                coupon={item}
                selected={isSelected(item)}
                saving={savingOf(item)}
                allDim={isOut}
                onTapAction={() => onTap(item)}
                checkUsageAction={() => onCheckUsage(item)}
              />
              {isOut && (item === explained || isSelected(item)) && (
                <Text style={styles.below}>{texts.coupon_rule_47}</Text>
              )}
              {extra !== undefined && (
                <Text style={[styles.below, styles.extra]}>{couponExtraText(extra, 'CNY')}</Text>
              )}
            </View>
          );
        }}
      />
      <Foot style={styles.foot}>
        {!!selected.length && (
          <Text role="status" style={styles.count}>
            {LangStore.template(texts.coupon_rule_48, { length: selected.length })}
          </Text>
        )}
        <Button text={texts.common_ensure} style={styles.confirm} onPress={onConfirm} />
      </Foot>
    </View>
  );
});

const styles = createStyles({
  pane: { flex: 1 },
  row: { marginBottom: 12 },
  below: { ...type.note, marginTop: 6, marginHorizontal: 16 },
  extra: { color: colors.red },
  foot: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  count: { ...type.text, flex: 1 },
  confirm: { flex: 1 },
});
