import { readAs } from '#/api/client';
import { type SeckillActivity, SeckillProductType } from '#/api/records/seckill';
import { getSeckillProductDetail, getSeckillProductList, type Timed, timed } from '#/api/seckill';

const second = 1000;

/** A flash sale at the time of the request. */
export type FlashSale = Timed<SeckillActivity>;

export const askForSale = (activityNo: string) =>
  timed(() => getSeckillProductList({ activityNo }));

/** "closed": the shop has ended the sale early. */
type Moment = 'ahead' | 'on' | 'closed' | 'over';

export function momentOf(sale: SeckillActivity): Moment {
  const { active, activityWaitTime, activityRemainderTime } = sale;
  if (activityWaitTime > 0) return 'ahead';
  if (active && activityRemainderTime >= 0) return 'on';
  return activityRemainderTime > 0 ? 'closed' : 'over';
}

/** Starts or ends the sale when its countdown reaches zero, without waiting for the server. */
export function afterCountdown(sale: FlashSale): FlashSale {
  const { activityWaitTime, activityRemainderTime, requestTime } = sale;
  if (momentOf(sale) !== 'ahead') return { ...sale, active: false, activityRemainderTime: 0 };
  return {
    ...sale,
    active: true,
    activityWaitTime: 0,
    // 0 if the server hasn't said when the sale ends.
    activityRemainderTime: Math.max(0, activityRemainderTime - activityWaitTime),
    requestTime: requestTime + activityWaitTime * second,
  };
}

/** Loads a gift card. Available values come first, sold-out ones last. */
export const askForCard = (productId: string) =>
  getSeckillProductDetail({ productId, productType: SeckillProductType.giftCard }).then(
    readAs(({ shopItemDetailDTO: card }) => {
      if (!card) return undefined;
      const left = card.skuNoInfoList.filter(({ saleOut }) => !saleOut);
      const gone = card.skuNoInfoList.filter(({ saleOut }) => saleOut);
      return { ...card, skuNoInfoList: [...left, ...gone.reverse()] };
    }),
  );
