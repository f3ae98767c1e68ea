declare module '#/config/routes' {
  interface RouteParams {
    '/pages/seckill/index': {
      activityNo?: string;
      /** "purchase" or "orders"; `tabIndex`: which list of the orders. */
      tabType?: string;
      tabIndex?: string;
      /** "false": without its tabs. */
      showBottomBar?: string;
      payWait?: string;
    };
    '/pages/seckill/line_up/index': {
      secKillToken?: string;
      traceId?: string;
      skuNo?: string;
      activityNo?: string;
      /** "0": a gift card, "1": goods of the department store. */
      productType?: string;
      /** Seconds. */
      lintUpWaitTime?: string;
    };
    '/pages/seckill/settlement/index': { seckillOrderNo?: string };
    '/pages/seckill/seckill_mall_detail/index': { seckillOrderNo?: string };
  }
}

export {};
