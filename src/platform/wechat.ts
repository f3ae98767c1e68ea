import { uuid } from '../utils/uuid';
import { nativeModule } from './nativeModule';
import { phone } from './phone';
import { askOutside, tellOutside } from './simulatedDesk';

export interface AuthAnswer {
  /** 0 granted, -2 cancelled, -4 refused. */
  errCode: number;
  code?: string;
  state?: string;
}

/** What the app asks of the messenger's SDK. */
export interface WeChat {
  registerApp: (appId: string) => Promise<boolean>;
  isWXAppInstalled: () => Promise<boolean>;
  sendAuthRequest: (scope: string, state: string) => Promise<AuthAnswer>;
  launchMiniProgram: (program: {
    userName: string;
    path: string;
    miniProgramType: number;
  }) => Promise<unknown>;
  openAuthPage: (url: string) => Promise<unknown>;
}

export const weChat = nativeModule<WeChat>('WeChat', {
  registerApp: async () => true,
  isWXAppInstalled: async () => phone.state.apps.includes('wechat'),
  sendAuthRequest: (scope, state) => {
    if (!phone.state.weChatAccount) phone.set({ weChatAccount: uuid() });
    const code = `simulated-${phone.state.weChatAccount}-${Date.now()}`;
    return askOutside<AuthAnswer>(
      'WeChat login',
      { scope },
      {
        Allow: { errCode: 0, code, state },
        Cancel: { errCode: -2, state },
        Refuse: { errCode: -4, state },
      },
    );
  },
  launchMiniProgram: async (program) => tellOutside('Mini-program', program),
  openAuthPage: async (url) => tellOutside('Authorisation page', url),
});

/** Android opens both through a module of the app's own shell. */
export interface MiniProgramLauncher {
  launchWXMiniProgram: (
    appId: string,
    userName: string,
    path: string,
    type: number,
  ) => Promise<unknown>;
  openAuthPage: (appId: string, url: string) => Promise<unknown>;
}

export const miniProgramLauncher = nativeModule<MiniProgramLauncher>('ZolveaMiniProgram', {
  launchWXMiniProgram: async (_appId, userName, path, miniProgramType) =>
    tellOutside('Mini-program', { userName, path, miniProgramType }),
  openAuthPage: async (_appId, url) => tellOutside('Authorisation page', url),
});
