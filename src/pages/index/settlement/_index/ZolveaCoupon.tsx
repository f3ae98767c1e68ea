import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { money } from '#/adapter/money';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { couponExtraText } from '#/lang/couponExtra';
import { LangStore } from '#/lang/langStore';
import { useLang, useStores } from '#/store/context';
import { checkoutTexts } from '#/texts/checkout';
import { ModeItem } from './ModeItem';

interface ChosenCoupon {
  name: string;
  /** 4 is a priority coupon: it moves the order to the front of the queue. */
  type_num?: number;
  discount: number | string;
}

interface Props {
  selectCoupon?: ChosenCoupon[];
  /** Number of coupons that fit the order. Undefined until the server has answered. */
  useZolveaCoupons?: number;
  /** The order has an offer, which a coupon would replace. */
  hasActivity?: boolean;
  /** What the customer pays more than without the chosen coupons. Undefined if they pay less. */
  extra?: number;
  isMall?: boolean;
  onClick: () => void;
}

const priority = 4;

/** Opens the choice of coupons, and lists the chosen ones with their discounts. */
export const ZolveaCoupon = observer((props: Props) => {
  const { selectCoupon = [], useZolveaCoupons, hasActivity, extra, isMall, onClick } = props;
  const texts = useLang('settlement');
  const { currency } = useStores().shoppingBagStore;
  const usable = useZolveaCoupons
    ? LangStore.template(texts.sett_coupon_useing, { num: useZolveaCoupons })
    : '';
  const savingOf = ({ type_num, discount }: ChosenCoupon) => {
    if (type_num === priority) return texts.take_h_tag_priority;
    return Number(discount) > 0 ? money(-Number(discount), isMall ? 'CNY' : currency) : '';
  };
  return (
    <View>
      <ModeItem
        title={texts.common_zolvea_coupon}
        tagText={isMall ? '' : checkoutTexts.couponTag}
        desc={
          extra === undefined ? (
            hasActivity && texts.sett_tip_coupon_act_no
          ) : (
            <Text style={styles.dearer}>{couponExtraText(extra, currency)}</Text>
          )
        }
        value={selectCoupon.length ? texts.sett_vip_reelect : usable}
        valueColor={colors.link}
        placeholder={useZolveaCoupons === undefined ? '' : texts.sett_coupon_no_useing}
        onClick={onClick}
      />
      {selectCoupon.map((coupon, index) => (
        <ModeItem
          // biome-ignore lint/suspicious/noArrayIndexKey: two coupons may be of the same kind.
          key={index}
          isDetail
          title={coupon.name}
          titleColor={colors.text}
          value={savingOf(coupon)}
          valueColor={extra === undefined ? colors.link : undefined}
        />
      ))}
    </View>
  );
});

const styles = createStyles({ dearer: { color: colors.red } });
