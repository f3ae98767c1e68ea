declare module '#/config/routes' {
  interface RouteParams {
    /** `path`: the address of a PDF. */
    '/pages/protocol/index': { path?: string; title?: string };
    /** `name` stands in the routes. */
    '/pages/protocol/rule': { name?: string };
    '/pages/protocol/privacy': { isHK?: string };
  }
}

export {};
