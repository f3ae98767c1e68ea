declare module '#/config/routes' {
  interface RouteParams {
    '/pages/seckill/index': {
      activityNo?: string;
      /** "purchase" or "orders". `tabIndex` selects one of the lists of orders. */
      tabType?: string;
      tabIndex?: string;
      /** "false" hides the tabs. */
      showBottomBar?: string;
      payWait?: string;
    };
    '/pages/seckill/line_up/index': {
      secKillToken?: string;
      traceId?: string;
      skuNo?: string;
      activityNo?: string;
      /** "0" for a gift card, "1" for goods of the department store. */
      productType?: string;
      /** Longest waiting time in seconds. */
      lintUpWaitTime?: string;
    };
    '/pages/seckill/settlement/index': { seckillOrderNo?: string };
    '/pages/seckill/seckill_mall_detail/index': { seckillOrderNo?: string };
  }
}

export {};
