declare module '#/config/routes' {
  interface RouteParams {
    '/pages/transfer/index': {
      /** A scanned text or link. */
      q?: string;
      /** "1" offers an update of the kind in `data`. */
      type?: string;
      data?: string;
      isPlugin?: string;
      pluginUrl?: string;
      room_id?: string;
      airParam?: string;
    };
  }
}

export {};
