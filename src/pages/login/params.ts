import type { ContactType, Mode } from './_login/shared';

declare module '#/config/routes' {
  interface RouteParams {
    '/pages/login/login_rn/login_phone': { type?: ContactType; mode?: Mode; source?: string };
    '/pages/login/ver_code/index': {
      type: ContactType;
      /** The phone number, or the e-mail address. */
      value: string;
      mode: Mode;
      /** The calling code. */
      zone?: string;
      source?: string;
    };
  }
}

declare module '#/adapter/appEvents' {
  interface AppEventPayloads {
    /** The calling code that was picked. */
    zoneCode: [code: number];
  }
}
