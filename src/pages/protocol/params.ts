declare module '#/config/routes' {
  interface RouteParams {
    /** `path` is the address of a PDF. */
    '/pages/protocol/index': { path?: string; title?: string };
    /** `name` is part of the addresses in `routes`. */
    '/pages/protocol/rule': { name?: string };
    '/pages/protocol/privacy': { isHK?: string };
  }
}

export {};
