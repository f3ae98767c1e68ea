declare module '#/config/routes' {
  interface RouteParams {
    '/pages/landing_page/index': { id?: string };
  }
}

export {};
