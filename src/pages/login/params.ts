import type { ContactType, Mode } from './_login/shared';

declare module '#/config/routes' {
  interface RouteParams {
    '/pages/login/login_rn/login_phone': { type?: ContactType; mode?: Mode; source?: string };
    '/pages/login/ver_code/index': {
      type: ContactType;
      /** Phone number or e-mail address. */
      value: string;
      mode: Mode;
      /** Calling code of the phone number. */
      zone?: string;
      source?: string;
      /** Set if no response said whether the code was sent. */
      isUnsure?: true;
    };
  }
}

declare module '#/framework/pageResults' {
  interface PageResults {
    /** Calling code that the customer picked. */
    zoneCode: [code: number];
  }
}
