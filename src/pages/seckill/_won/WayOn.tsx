import { observer } from 'mobx-react-lite';
import type { ComponentProps } from 'react';
import { Navigator } from '#/adapter/navigate';
import { SeckillProductType } from '#/api/records/seckill';
import { Button } from '#/kit/Button';
import { seckillTexts } from '#/texts/seckill';
import { backToSale, boughtPage, type WonOrder } from './wonOrder';

interface Props extends Pick<ComponentProps<typeof Button>, 'size'> {
  order: WonOrder;
  isPaid: boolean;
  activityNo?: string;
}

/** Button for an order that can't be paid any more: opens the purchase or returns to the sale. */
export const WayOn = observer(({ order, isPaid, activityNo, size }: Props) => {
  if (!isPaid) {
    return <Button size={size} text={seckillTexts.toSale} onPress={() => backToSale(activityNo)} />;
  }
  const isCard = order.productType === SeckillProductType.giftCard;
  return (
    <Button
      size={size}
      text={isCard ? seckillTexts.seeCard : seckillTexts.seeOrder}
      onPress={() => Navigator.redirect(boughtPage(order))}
    />
  );
});
