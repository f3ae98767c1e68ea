declare module '#/config/routes' {
  interface RouteParams {
    '/pages/mall_fusion/category_detail/index': { categoryId?: string; name?: string };
    '/pages/mall_fusion/product_detail/index': {
      itemNo?: string;
      /** Set if the goods are in a flash sale. */
      isSeckill?: string;
    };
    '/pages/mall_fusion/product_list/index': {
      /** The text after the last "?" in the server's link. */
      queryParam?: string;
    };
  }
}

export {};
