export interface LoginResult {
  token: string;
  expired_at: string;
  /** Logged in by the messenger, without a phone number or an e-mail address yet. */
  guest: boolean;
  nickName: string;
  avatarUrl: string;
  bindEmail: boolean;
  bindPhone: boolean;
}
