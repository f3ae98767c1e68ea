import { recordOf } from '#/utils/shape';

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

export const loginIn = recordOf<LoginResult>(
  {
    token: '',
    expired_at: '',
    guest: false,
    nickName: '',
    avatarUrl: '',
    bindEmail: false,
    bindPhone: false,
  },
  'token',
);
