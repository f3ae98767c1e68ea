import { recordOf } from '#/utils/shape';

export interface TokenRecord {
  /** Empty when the customer isn't logged in. */
  token: string;
  /** Expiry time from the login response. The app never checks it. */
  expired_at: string;
}

export const storedToken = recordOf<TokenRecord>({ token: '', expired_at: '' });

export interface SessionUser {
  id: number;
  name: string;
  level: string;
  star_level: number;
  is_guest?: boolean;
}

type CommonText = `common_${
  | 'cancel'
  | 'confirm'
  | 'success'
  | 'request_error'
  | 'save_succeed'
  | 'save_failed'
  | 'pay_cancel'
  | 'pay_fail'}`;

/** Customer and shop data for the modules below the stores. */
export interface Session {
  tokenObj: TokenRecord;
  setToken: (record: TokenRecord, persist?: boolean) => void;
  /** Customer who logged in last, also after their session has expired; 0 if unknown. */
  customerId: number;
  userInfo: SessionUser;
  /** Fields that are missing in `change` keep their value. */
  updateUser: (change: Partial<SessionUser>) => void;
  lang: string;
  /** Language requested last. Its texts may still be loading. Undefined until the first request. */
  askedLang: string | undefined;
  shopId: number | undefined;
  shopRegion: string | undefined;
  /** Region of the current shop; undefined once the customer may have left it for home. */
  regionAround: string | undefined;
  /** As in `currencyCode`. */
  shopCurrency: number | undefined;
  /** A text that all pages share, in the current language. */
  commonText: (key: CommonText) => string | undefined;
}

let current: Session | undefined;

/** Called once at start-up, because this module can't import the stores. */
export const bindSession = (session: Session) => {
  current = session;
};

export function session(): Session {
  if (!current) throw new Error('bindSession comes first');
  return current;
}

/** Undefined before a shop is known. */
export const shopCurrency = () => current?.shopCurrency;

/**
 * Whether the customer is the same as when `session().customerId` was read. 0 then stood for one
 * whose id the server hadn't told yet.
 */
export const isStill = (customerId: number) => !customerId || customerId === session().customerId;
