declare module '#/config/routes' {
  interface RouteParams {
    '/pages/member/about/index': { isHK?: string };
    '/pages/member/profile/app/modify_form': {
      /** "nick" or "email". */
      modifyType?: string;
    };
    '/pages/member/setbrithday/index': {
      /** What follows: "2" the result of an exchange, "3" that of a paid membership. */
      codeType?: string;
    };
    '/pages/member/member_code/index': {
      /** "walletPay": it opens as the code that pays. */
      type?: string;
      /** "1": there is money to pay with. */
      wallState?: string;
    };
    '/pages/member/member_code/pay_success': { price?: string };
    '/pages/member/exchange_code/exchange_area/index': {
      /** "member", "coupon" or "giftCard". */
      type?: string;
      /** Of a gift card: "myGiftCard" or "myIndex". */
      from?: string;
    };
    '/pages/member/exchange_code/exchange_result/index': {
      /** "1": a membership, "2": coupons. */
      codeType?: string;
    };
    '/pages/member/long_image_page/index': { contentPic?: string; title?: string };
    '/pages/member/theme/theme_preview/index': { themeNo?: string; name?: string };
  }
}

declare module '#/adapter/appEvents' {
  interface AppEventPayloads {
    missionUpdateScore: [];
  }
}

export {};
