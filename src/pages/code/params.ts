import type { MallLogisticsRecord } from '#/api/records/logistics';
import type { MallOrderItem } from '#/api/records/order';

interface RatedOrder {
  orderId?: string;
  shopId?: string;
  shopName?: string;
  /** "true": it was delivered. */
  isTakeaway?: string;
  /** Number of the delivery company. */
  company?: string;
}

/** An application that is changed, as JSON: `refundReason`, `refundGist`, `refundReasonImgPaths`. */
type EarlierRefund = string;

declare module '#/config/routes' {
  interface RouteParams {
    '/pages/code/code': { page?: string };
    '/pages/code/order_detail/index': {
      orderNo?: string;
      /** "true": it is delivered. */
      isTakeaway?: string;
      /** Given: the pickup code opens. */
      isPickUpTeaCode?: string;
    };
    '/pages/code/mall_order/index': { orderNo?: string };
    '/pages/code/evaluation/index': RatedOrder;
    '/pages/code/evaluation/detail/index': RatedOrder;
    '/pages/code/evaluation/finish/index': { score?: string };
    '/pages/code/evaluation/select_more_goods/index': { orderId?: string };
    '/pages/code/refund_apply/index': {
      orderId?: string;
      orderNo?: string;
      /** "ZOLVEA": drinks; "SHOPPING_MALL": any other order. */
      pagefrom?: string;
      /** "true": it was delivered. */
      isTake?: string;
      refundType?: string;
      /** Given: an earlier application changes. */
      isChange?: string;
      changeStatus?: EarlierRefund;
    };
    '/pages/code/refund_apply_mall/index': {
      pagefrom?: string;
      /** "1": the goods go back, "2": only the money does. */
      refundType?: string;
      /** "1": received, "2": not received, "3": the customer says it. */
      goodStateN?: string;
      /** "true": a new application after one that ended. */
      isAgain?: string;
      /** "true": an application changes. */
      isChange?: string;
      changeStatus?: EarlierRefund;
    };
    '/pages/code/refund_cause/index': { orderNo?: string; type?: string; refundType?: string };
    '/pages/code/refund_type/index': {
      orderNo?: string;
      /** "true": a new application after one that ended. */
      isAgain?: string;
    };
    '/pages/code/refund_detail/index': { refundOrderNo?: string };
    '/pages/code/logistics_write/index': { refundOrderNo?: string };
    /** With neither code nor number the page shows `mallLogisticsInfo`. */
    '/pages/code/logistics_details/index': {
      shippingCompanyCode?: string;
      shippingNo?: string;
      phone?: string;
    };
  }
}

declare module '#/framework/pageResults' {
  interface PageResults {
    /** A touch anywhere on the order's page. */
    OrderDetailTouchStart: [count: 1];
    onSelectGoods: [goods: { id: number; value: string; img?: string }[]];
  }
}

declare module '#/adapter/routePassParams' {
  interface RoutePassParams {
    mallLogisticsInfo?: MallLogisticsRecord | null;
    mallRefundGoods?: {
      /** Of the store's order; of the refund itself when an application changes. */
      refundOrderNo: string;
      goods: MallOrderItem[];
    } | null;
  }
}
