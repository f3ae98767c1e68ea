declare module '#/config/routes' {
  interface RouteParams {
    '/pages/member/about/index': { isHK?: string };
    '/pages/member/profile/app/modify_form': {
      modifyType?: string;
    };
    '/pages/member/setbrithday/index': {
      /**
       * Decides the next page: "2" the result of an exchange, "3" that of a membership purchase.
       */
      codeType?: string;
    };
    '/pages/member/member_code/index': {
      /** "walletPay" when the customer comes to pay. */
      type?: string;
      /** "1" if the wallet has money. */
      wallState?: string;
    };
    '/pages/member/member_code/pay_success': { price?: string };
    '/pages/member/exchange_code/exchange_area/index': {
      /** "member", "coupon" or "giftCard". */
      type?: string;
      /** Page that opened the exchange of a gift card: "myGiftCard" or "myIndex". */
      from?: string;
    };
    '/pages/member/exchange_code/exchange_result/index': {
      /** "1" for a membership, otherwise coupons. */
      codeType?: string;
    };
    '/pages/member/long_image_page/index': { contentPic?: string; title?: string };
    '/pages/member/theme/theme_preview/index': { themeNo?: string; name?: string };
  }
}

export {};
