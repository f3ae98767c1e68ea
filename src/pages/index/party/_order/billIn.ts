import type { OrderActivity } from '#/api/records/order';
import type { PartyBill, PartyOffer, PartyShare } from '#/api/records/party';
import { recordOf, text } from '#/utils/shape';

const fees = { deliveryFee: 0, boxFee: 0, couponFee: 0, discountFee: 0 };
const activityIn = recordOf<OrderActivity>({ type_num: 0, coupon_name: '', discount_fee: 0 });
const offerIn = recordOf<PartyOffer>({ activity_name: '', discount_price: 0 });

/** Reads the bill from a response. Missing amounts count as 0. */
export const billIn = recordOf<PartyBill>({
  ...fees,
  no: '',
  payment: 0,
  isTakeaway: false,
  isMaster: false,
  cityCode: '',
  city_code: '',
  currency_type: text,
  details: [
    recordOf<PartyShare>({
      ...fees,
      userName: '',
      userImage: '',
      isMine: false,
      totalFee: 0,
      activity: [activityIn],
      items: [
        {
          name: '',
          spellTotalFee: 0,
          spellQuantity: 0,
          specifications: [{ value: '' }],
          attributes: [{ value: '' }],
          materials: [{ name: '' }],
        },
      ],
    }),
  ],
  activity: [activityIn],
  items: { data: [offerIn] },
  setItems: [{ items: { data: [offerIn] }, quantity: 1 }],
  spellActivity: [{ promoName: '', discountFee: 0 }],
  createChannel: '',
  receiptBtnShow: false,
});
