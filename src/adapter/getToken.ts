import { localStorageKeys } from '#/config/names';
import { getStorage } from '#/platform/storageUtil';
import { LogReporter } from './logReporter';
import { session, storedToken, type TokenRecord } from './session';

interface NoToken {
  code: -1;
  msg: string;
  expired_at: '';
  token: null;
}

const none: NoToken = { code: -1, msg: '登录失败', expired_at: '', token: null };

/** Restores the token of an earlier run into the session. */
async function getToken(): Promise<TokenRecord | NoToken> {
  try {
    const stored = await getStorage(localStorageKeys.token, storedToken);
    // The customer may have logged in while the storage was read.
    const { tokenObj } = session();
    if (tokenObj.token) return tokenObj;
    if (!stored?.token) return none;
    session().setToken(stored);
    return { expired_at: stored.expired_at, token: stored.token };
  } catch (error) {
    void LogReporter.script(error, 'adapter/getToken');
    return none;
  }
}

export const TokenStore = { getToken };
