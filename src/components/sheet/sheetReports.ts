import { Analytics, track } from '#/api/analytics';
import { IEventName } from '#/config/analyticsEvents';
import type { IShoppingBagItem } from '#/rules/bag/records';
import { type BuyWay, goodsFields } from '#/rules/bag/reports';

export const reportStep = (step: 1 | -1, entry: IShoppingBagItem, buyWay: BuyWay) => {
  const name = step > 0 ? IEventName.GOODS_ADD : IEventName.GOODS_REMOVE;
  track(name, '规格弹窗加减', goodsFields(entry, buyWay));
};

export const reportAdded = (entry: IShoppingBagItem, quantity: number, buyWay: BuyWay) => {
  const data = { ...goodsFields(entry, buyWay), buyQuantity_var: quantity };
  track(IEventName.ADD_TO_BAG, '加入购物袋', data);
  Analytics.postUserBase({
    type: 'click',
    data: {
      eventId: '1.3.6.7',
      goodsid: entry.productId,
      catid: entry.categoryId,
      skunum: quantity,
    },
  });
};

export const reportSeen = (productId: number, openedAt: number) =>
  Analytics.postUserBase({
    type: 'show',
    data: {
      eventId: '1.3.6.1',
      goodsid: productId,
      enterTime: openedAt,
      leaveTime: Date.now(),
    },
  });
