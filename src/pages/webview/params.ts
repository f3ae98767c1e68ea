declare module '#/config/routes' {
  interface RouteParams {
    '/pages/webview/index': {
      url?: string;
      /** "true": `url` is the Base64 text of the address. */
      base64?: string;
      title?: string;
      url_param?: string;
      /** "1": with the loading indicator. */
      showLoading?: string;
    };
  }
}

export {};
