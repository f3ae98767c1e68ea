import type { MallOrderItem } from '#/api/records/order';
import { GoodsItem } from '#/components/GoodsItem';

/** The goods that an application is about. */
export const RefundedGoods = ({
  goods,
  isLink = false,
}: {
  goods: readonly MallOrderItem[];
  /** A tap opens their pages. */
  isLink?: boolean;
}) =>
  goods.map(({ id, itemNo, itemName, itemAttribute, thumbnail, itemCount, payFee }) => (
    <GoodsItem
      key={id}
      image={thumbnail}
      name={itemName}
      desc={itemAttribute}
      currency="CNY"
      price={payFee}
      quantity={itemCount}
      itemNo={isLink ? itemNo : undefined}
    />
  ));
