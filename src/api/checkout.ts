import type { TextStyle, ViewStyle } from 'react-native';
import { rpx2px } from '#/adapter/systemUtil';
import { listOf, recordOf } from '#/utils/shape';
import { httpGet, httpPost, httpQuery, readAs } from './client';
import { createdIn } from './orderShapes';
import {
  type CombinedOrder,
  type CreatedOrder,
  type GiftCardPurchaseOrder,
  type PickupQuery,
  pickupDaysIn,
  type QueueEstimate,
  type QueueQuery,
  type ShortStock,
} from './records/checkout';
import type {
  CupStickerConfig,
  CupStickerInput,
  CupStickerLabel,
  CupStickerTemplate,
} from './records/cupSticker';
import type { Amount } from './records/order';

const service = '/api/service-order/vip';
const order = `${service}/order`;
const mart = `${service}/mart`;
const remarks = '/memberApi/service-member/user/order-remarks';

const combined = ({ zolveaOrder, shoppingMallOrder }: CombinedOrder) => ({
  ...(zolveaOrder && { apiOrderSubmitForm: zolveaOrder }),
  ...(shoppingMallOrder && { departOrderSubmitForm: shoppingMallOrder }),
});

/** Returns the products that are out of stock instead of an order, if there are any. */
export const postCreateOrder = (forms: CombinedOrder) =>
  httpPost(`${mart}/combine/submit`, combined(forms)).then(
    readAs<CreatedOrder | ShortStock[]>(createdIn),
  );
export const postCountFreight = (forms: CombinedOrder) =>
  httpQuery<Amount>(`${mart}/freight`, combined(forms));
export const postCreateOrderMember = (form: GiftCardPurchaseOrder) =>
  httpPost(`${order}/submit`, form).then(readAs(recordOf<{ no: string }>({ no: '' }, 'no')));
export const getOrderPeriod = (query: PickupQuery) =>
  httpQuery('/api/service-portal/vip/shop/appointment/selectShopAppiontemtTimeDetail', query).then(
    readAs(pickupDaysIn),
  );
export const getOrderCount = (query: QueueQuery) =>
  httpQuery<QueueEstimate>(`${order}/settlement/expect-time`, query);

/** Code 0: the text may be printed and shown. */
export const orderMsgSecCheck = (text = { msg: '' }) =>
  httpQuery(`${service}/general/msg-sec-check`, text);
export const checkCupStickerText = (msg: string) => orderMsgSecCheck({ msg });
export const getOrderRemarks = (size = 5) =>
  httpGet<{ id: number; remarks: string }[]>(`${remarks}/list`, { size });
export const submitOrderRemarks = (remark = { remarks: '' }) => httpPost(remarks, remark);

export const getCupStickerConfig = (shopId: number) =>
  httpGet<CupStickerConfig>(`${order}/cupOption`, { shopId });

/** Places a label of a cup sticker for the size of the window. */
export const labelStyle = (label?: CupStickerLabel): TextStyle | null =>
  label
    ? {
        position: 'absolute',
        top: rpx2px(label.top),
        left: rpx2px(label.left),
        fontSize: rpx2px(label.font),
        fontWeight: 'bold',
        zIndex: 10,
      }
    : null;

/** Places an input field of a cup sticker for the size of the window. */
export const boxStyle = (box: CupStickerInput): ViewStyle => ({
  width: rpx2px(box.width),
  height: rpx2px(box.height),
  position: 'absolute',
  top: rpx2px(box.top),
  left: rpx2px(box.left),
  zIndex: 30,
});

function addStyles(template: CupStickerTemplate) {
  const { to, from, input } = template.option ?? {};
  template.toStyle = labelStyle(to);
  template.formStyle = labelStyle(from);
  for (const box of input ?? []) box.style = boxStyle(box);
}

/** Cup sticker templates, with styles for the current size of the window. */
export async function getCupStickerList() {
  const response = await httpGet<CupStickerTemplate[]>(`${order}/cupTemplateList`);
  if (response.code !== 0) return response;
  // Without `data` in the response, the whole body arrives here.
  response.data =
    listOf(recordOf<CupStickerTemplate>({ cupStickersId: 0 }, 'cupStickersId'))(response.data) ??
    [];
  response.data.forEach(addStyles);
  return response;
}
