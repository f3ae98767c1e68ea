import { detailOf } from '#/api/records/order';
import { LangStore } from '#/lang/langStore';
import { balanceLine, goodsPrices } from './priceLines';

test('what a response leaves empty counts as missing', () => {
  const goods = ['49.00', 0, '', undefined].map((originalPrice) => ({
    payFee: '39.00',
    originalPrice,
  }));
  const detail = detailOf('7')({
    orderInfo: { trade_type: 'CENTER', packagePayment: {}, posCupStickerVO: {} },
    storeOrderInfo: { orderItemDOList: goods },
  });
  const { orderInfo, storeOrderInfo } = detail ?? {};
  expect(storeOrderInfo?.orderItemDOList.map(goodsPrices)).toEqual([
    { price: '49.00', discountPrice: '39.00' },
    { price: '39.00' },
    { price: '39.00' },
    { price: '39.00' },
  ]);
  expect(orderInfo && balanceLine(orderInfo, LangStore.getLang('', 'code'))).toBeUndefined();
  expect(orderInfo?.posCupStickerVO).toBeUndefined();
});
