import { FlatList } from 'react-native';
import type { CouponRecord } from '#/api/records/coupon';
import { CouponCard } from '#/components/coupon/CouponCard';
import { CouponListFooter } from '#/components/coupon/listEnds';

interface Props {
  coupons: readonly CouponRecord[];
  onCheckUsage: (coupon: CouponRecord) => void;
}

/** From so many on, the end of the list is told. */
const many = 8;

/** The coupons that the order can't have; each says why. */
export const OrderCouponUnusableList = ({ coupons, onCheckUsage }: Props) => (
  <FlatList
    data={coupons}
    keyExtractor={({ codeId }) => String(codeId)}
    ListFooterComponent={<CouponListFooter show={coupons.length >= many} />}
    renderItem={({ item }) => {
      const checkUsage = () => onCheckUsage(item);
      return <CouponCard coupon={item} onTapAction={checkUsage} checkUsageAction={checkUsage} />;
    }}
  />
);
