import type { MallLogisticsRecord } from '#/api/records/logistics';
import type { MallOrderItem } from '#/api/records/order';

interface RatedOrder {
  orderId?: string;
  shopId?: string;
  shopName?: string;
  /** "true" for a delivery. */
  isTakeaway?: string;
  /** Id of the delivery company. */
  company?: string;
}

/** JSON of an earlier request: `refundReason`, `refundGist`, `refundReasonImgPaths`. */
type EarlierRefund = string;

declare module '#/config/routes' {
  interface RouteParams {
    '/pages/code/code': { page?: string };
    '/pages/code/order_detail/index': {
      orderNo?: string;
      /** "true" for a delivery. */
      isTakeaway?: string;
      /** If given, the pickup code opens with the page. */
      isPickUpTeaCode?: string;
    };
    '/pages/code/mall_order/index': { orderNo?: string; isPickUpTeaCode?: string };
    '/pages/code/evaluation/index': RatedOrder;
    '/pages/code/evaluation/detail/index': RatedOrder;
    '/pages/code/evaluation/finish/index': { score?: string };
    '/pages/code/evaluation/select_more_goods/index': { orderId?: string };
    '/pages/code/refund_apply/index': {
      orderId?: string;
      orderNo?: string;
      /** "ZOLVEA" for drinks, "SHOPPING_MALL" for any other order. */
      pagefrom?: string;
      /** "true" for a delivery. */
      isTake?: string;
      refundType?: string;
      /** Given when an earlier request is edited. */
      isChange?: string;
      changeStatus?: EarlierRefund;
    };
    '/pages/code/refund_apply_mall/index': {
      pagefrom?: string;
      /** "1": the goods are returned, "2": only the money is refunded. */
      refundType?: string;
      /** "1": received, "2": not received, "3": the customer has to say. */
      goodStateN?: string;
      /** "true" for a new request after one that has ended. */
      isAgain?: string;
      /** "true" when an earlier request is edited. */
      isChange?: string;
      changeStatus?: EarlierRefund;
    };
    '/pages/code/refund_cause/index': { orderNo?: string; type?: string; refundType?: string };
    '/pages/code/refund_type/index': {
      orderNo?: string;
      /** "true" for a new request after one that has ended. */
      isAgain?: string;
    };
    '/pages/code/refund_detail/index': { refundOrderNo?: string };
    '/pages/code/logistics_write/index': { refundOrderNo?: string };
    /** Without courier and number, the page shows `mallLogisticsInfo`. */
    '/pages/code/logistics_details/index': {
      shippingCompanyCode?: string;
      shippingNo?: string;
      phone?: string;
    };
  }
}

declare module '#/framework/pageResults' {
  interface PageResults {
    /** Sent on every touch of the order page. */
    OrderDetailTouchStart: [count: 1];
    onSelectGoods: [goods: { id: number; value: string; img?: string }[]];
  }
}

declare module '#/adapter/routePassParams' {
  interface RoutePassParams {
    mallLogisticsInfo?: MallLogisticsRecord | null;
    mallRefundGoods?: {
      /** Number of the order, or of the refund when an earlier request is edited. */
      refundOrderNo: string;
      goods: MallOrderItem[];
    } | null;
  }
}
