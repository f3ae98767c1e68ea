declare module '#/config/routes' {
  interface RouteParams {
    '/pages/webview/index': {
      url?: string;
      /** "true" if `url` is encoded in Base64. */
      base64?: string;
      title?: string;
      url_param?: string;
      /** "1" shows the loading indicator. */
      showLoading?: string;
    };
  }
}

export {};
