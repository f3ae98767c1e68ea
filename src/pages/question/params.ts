declare module '#/config/routes' {
  interface RouteParams {
    /** `name` stands in the routes. */
    '/pages/question/index': { name?: string; isHK?: string };
  }
}

export {};
