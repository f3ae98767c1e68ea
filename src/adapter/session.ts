import { like } from '#/utils/shape';

export interface TokenRecord {
  /** Empty: none. */
  token: string;
  /** As the login answered it; never compared with the clock. */
  expired_at: string;
}

export const storedToken = like<TokenRecord>({ token: '' });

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

/** What the layers below the stores need to know of the customer and of the shop they are in. */
export interface Session {
  tokenObj: TokenRecord;
  setToken: (record: TokenRecord, persist?: boolean) => void;
  /** Whose phone this is, also while their session is over; 0: nobody knows. */
  customerId: number;
  userInfo: SessionUser;
  /** What nothing is said of stays as it was. */
  updateUser: (change: Partial<SessionUser>) => void;
  lang: string;
  shopRegion: string | undefined;
  /** A text that every page shares, in the language of the moment. */
  commonText: (key: CommonText) => string | undefined;
}

let current: Session | undefined;

/** The stores take this place at start-up. */
export const bindSession = (session: Session) => {
  current = session;
};

export function session(): Session {
  if (!current) throw new Error('bindSession comes first');
  return current;
}
