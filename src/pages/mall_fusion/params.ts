declare module '#/config/routes' {
  interface RouteParams {
    '/pages/mall_fusion/category_detail/index': { categoryId?: string; name?: string };
    '/pages/mall_fusion/product_detail/index': {
      itemNo?: string;
      /** Given: the goods are in a flash sale. */
      isSeckill?: string;
    };
    '/pages/mall_fusion/product_list/index': {
      /** What the server's link says after its last "?". */
      queryParam?: string;
    };
  }
}

export {};
