declare module '#/config/routes' {
  interface RouteParams {
    /** `name` is part of the addresses in `routes`. */
    '/pages/question/index': { name?: string; isHK?: string };
  }
}

export {};
