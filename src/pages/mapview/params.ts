declare module '#/config/routes' {
  interface RouteParams {
    '/pages/mapview/index': {
      latitude?: string;
      longitude?: string;
      name?: string;
      address?: string;
    };
  }
}

export {};
