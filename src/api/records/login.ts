/** What a login answers. */
export interface LoginResult {
  token: string;
  expired_at: string;
  /** Somebody who came by the messenger and has given no phone number or e-mail yet. */
  guest: boolean;
  nickName: string;
  avatarUrl: string;
  bindEmail: boolean;
  bindPhone: boolean;
}
