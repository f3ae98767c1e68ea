import { type ApiResponse, apiPath, httpGet, httpPost, httpQuery, readAs } from './client';
import {
  couponDetailIn,
  couponPageIn,
  type OrderCouponQuery,
  unusableCouponsIn,
  usableCouponsIn,
} from './records/coupon';
import { landingPageIn } from './records/landing';
import { type ProfileForm, phoneBindingIn, someFieldsIn } from './records/member';
import {
  cardBindingsIn,
  cardOfferIn,
  cardOrderIn,
  cardOrderStatusIn,
  cardPurchasesIn,
  greetingIn,
} from './records/membership';
import { messagesIn, unreadIn } from './records/message';
import type { PageQuery } from './records/page';
import { giftCardCountIn, pointCouponsIn, pointsRecordsIn, usableScoreIn } from './records/points';

// The paid membership

/** Nulls are kept, because gifts are identified by their position. */
export const getMemberActivity = () =>
  httpGet('/memberApi/service-member/vip/member-card/menu', {}, false, {
    keepsNulls: true,
  }).then(readAs(cardOfferIn));

/** SKU of the membership, for offers that name none. */
const membershipSku = 2201;

export const payMemberCardJava = (
  _cardId: number,
  paidType: string,
  shopId: number | undefined,
  skuId: number | string,
  totalFee: number,
) =>
  httpPost('/api/service-order/vip/order/create/membership-card', {
    apiOrderSubmitForm: {
      client: 2,
      shop_id: shopId,
      products: [
        {
          quantity: 1,
          sku_id: Number(skuId) || membershipSku,
          attribute_ids: [],
          material_ids: [],
        },
      ],
      set_products: [],
      total_fee: totalFee,
      box_fee: 0,
      paid_type: paidType || 'wechat',
    },
  }).then(readAs(cardOrderIn));

export const checkPayNewSuccess = (no: string) =>
  httpGet('/memberApi/service-member/vip/member-card/order-status', { no }).then(
    readAs(cardOrderStatusIn),
  );

export const getMemberBuyRecordJava = (query: PageQuery) =>
  httpGet('/memberApi/service-member/vip/member-card', query).then(readAs(cardPurchasesIn));

export const postMemberUpgrade = () =>
  httpPost('/api/service-member/vip/member-card/welfare-upgrade');

export const vkaBindRecord = () =>
  httpGet('/memberApi/service-member/vip/vka/record').then(readAs(cardBindingsIn));

export const fetchNebbixBroadcast = () => httpGet('/api/service-member/vip/broadcast');

export const postGreetingsV2 = (language: string) =>
  httpGet('/api/service-member/api/vip/user/greetingsV2', { language }).then(readAs(greetingIn));

// What a member holds

export const getAllPointJava = () =>
  httpGet('/memberApi/service-member/vip/member/usable-score').then(readAs(usableScoreIn));

export const getPointListJava = (query: PageQuery) =>
  httpGet('/memberApi/service-member/vip/member-score', query).then(readAs(pointsRecordsIn));

export const getPointCouponNumJava = () =>
  httpGet('/memberApi/service-member/vip/coupon-library/point-coupon').then(readAs(pointCouponsIn));
export const fetchPointCouponNum = getPointCouponNumJava;

export const fetchGiftCardCount = () =>
  httpGet('/api/service-account/gift-card/count').then(readAs(giftCardCountIn));

export const fetchCashInfo = () => httpGet('/memberApi/service-member/vip/user/cash-info');

// Account and agreement

/** The server's path really has two slashes. */
export const updateUserInfo = (profile: Partial<ProfileForm>) =>
  httpPost('/api/service-member//vip/user/update', profile).then(readAs(someFieldsIn));

export const checkPhoneBindState = () =>
  httpGet('/memberApi/service-member/vip/user/alipay/phone/binding-status').then(
    readAs(phoneBindingIn),
  );

/** Code 1251: the agreement must still be accepted. */
export const judgeAgreement = (id: number) => httpGet(apiPath('/memberApi/event/:id', { id }));

/** Accepting only takes effect on the phone; the server isn't told. */
export const sureAgreement = async (_type: number): Promise<ApiResponse<null>> => ({ code: 0 });

// Coupons

interface CouponPageQuery {
  page: number;
  size: number;
}

export const getUsableCoupon = (body: CouponPageQuery) =>
  httpQuery('/memberApi/service-coupon/couponLibrary/unused-page', body).then(readAs(couponPageIn));

export const getUsedCoupon = (query: CouponPageQuery) =>
  httpQuery('/memberApi/service-coupon/couponLibrary/used-page', {
    ...query,
    type: 'used',
  }).then(readAs(couponPageIn));

export const getExpiredCoupon = (query: CouponPageQuery) =>
  httpQuery('/memberApi/service-coupon/couponLibrary/period-page', {
    ...query,
    type: 'period',
  }).then(readAs(couponPageIn));

export const getCouponDetail = (id: number | string) =>
  httpQuery(apiPath('/memberApi/service-coupon/couponLibrary/detail?id=:id', { id })).then(
    readAs(couponDetailIn),
  );

const orderCouponForm = (query: OrderCouponQuery, boxFee?: number) => ({
  appId: query.appId,
  isTake: query.is_take,
  items: query.items,
  shopId: query.shop_id,
  hasComboProduct: query.has_combo_product ?? false,
  boxFee: boxFee || undefined,
  deliveryFee: query.delivery_fee,
  isUsable: query.is_usable,
  page: query.page,
});

/** Nulls are kept, because a coupon whose `share` is null can be combined with all others. */
export const getOrderUsableCoupon = (query: OrderCouponQuery) =>
  httpQuery(
    '/memberApi/service-coupon/couponLibrary/order-usable-list',
    orderCouponForm(query, query.boxFee),
    false,
    { keepsNulls: true },
  ).then(readAs(usableCouponsIn(query.appId)));

export const getOrderUnusableCoupon = (query: OrderCouponQuery) =>
  httpQuery(
    '/memberApi/service-coupon/couponLibrary/order-unusable-list',
    orderCouponForm(query),
  ).then(readAs(unusableCouponsIn));

// Messages

export const getMessageListJava = (query: PageQuery) =>
  httpGet('/memberApi/service-member/vip/message', query).then(readAs(messagesIn));

export const getMessageUnreadNumJava = () =>
  httpGet('/memberApi/service-member/vip/message/unread-number').then(readAs(unreadIn));

export const messageReadAllJava = () => httpPost('/memberApi/service-member/vip/message');

export const messageReadItemJava = (id: string) =>
  httpPost(apiPath('/memberApi/service-member/vip/message/tab-fade/:id', { id }));

export const deleteMessageJava = (id: string) =>
  httpPost(apiPath('/memberApi/service-member/vip/message/:id', { id }));

// Campaigns

export const getLandingPageConfig = (query: { id: number }) =>
  httpGet('/nodeApi/landing-page/detail', query).then(readAs(landingPageIn));

// What no page uses

export const setUpgradePopCount = () => httpPost('/api/service-member/vip/event/pop');

export const receiveUpgradeReward = (id: number) =>
  httpPost(apiPath('/memberApi/service-member/vip/task/gift/grow/:id', { id }));

export const getMemberCardListJava = () =>
  httpGet('/memberApi/service-member/vip/member-card/pay-member-card');

export const checkPaySuccessJava = (no: string) =>
  httpGet(apiPath('/memberApi/service-member/vip/member-card/status/:no', { no }));

export const getMemberCalc = () => httpGet('/memberApi/service-member/vip/member-card/calculator');

export const postNebbixBroadcastHeat = (postId: number) =>
  httpPost(apiPath('/memberApi/service-member/vip/broadcast/read?postId=:postId', { postId }));

export const postGreetings = (language: string) =>
  httpGet('/api/service-member/api/vip/user/greetings', { language });

export const getOrderCoupon = (query: OrderCouponQuery) =>
  httpQuery(
    '/memberApi/service-member/vip/coupon-library-mini/order-coupon',
    orderCouponForm(query),
  );
