declare module '#/config/routes' {
  interface RouteParams {
    '/pages/mall/index': {
      /** "true": the area of the paying members. */
      isStar?: string;
    };
    '/pages/mall/mall_detail/index': {
      id?: string;
      /** The gift's area: "1" that of the paying members, "0" the other. */
      type?: string;
    };
    '/pages/mall/mall_logistics/index': { id?: string };
  }
}

export {};
