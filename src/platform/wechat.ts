import { settings } from '#/config/settings';
import { uuid } from '#/utils/uuid';
import { nativeModule } from './nativeModule';
import { phone } from './phone';
import { askOutside, notInstalled, payOutside, tellOutside } from './simulatedDesk';

export interface AuthAnswer {
  /** 0 granted, -2 cancelled, -4 refused. */
  errCode: number;
  code?: string;
  state?: string;
}

export interface WeChatPayment {
  partnerId: string;
  prepayId: string;
  nonceStr: string;
  timeStamp: string;
  package: string;
  sign: string;
}

/** `code`: 0 paid, -2 cancelled. */
export interface WeChatPayAnswer {
  code?: number | string;
  message?: string;
}

/** Functions of the messenger's SDK that the app uses. */
export interface WeChat {
  /** Only iOS uses the link. */
  registerApp: (appId: string, universalLink: string) => Promise<boolean>;
  isWXAppInstalled: () => Promise<boolean>;
  sendAuthRequest: (scope: string, state: string) => Promise<AuthAnswer>;
  /** Rejects with the same kind of answer if the payment wasn't made. */
  pay: (payment: WeChatPayment) => Promise<WeChatPayAnswer>;
  /**
   * Android only: resolves with the result of a payment that another SDK started with the
   * messenger.
   */
  jpPay: () => Promise<WeChatPayAnswer>;
  launchMiniProgram: (program: {
    userName: string;
    path: string;
    miniProgramType: number;
  }) => Promise<unknown>;
  openAuthPage: (url: string) => Promise<unknown>;
}

/** The mini-program of the invoicing service, which asks the same as its web page. */
const invoicing = 'wxinvoice';

const isInstalled = () => settings.isStandIn && phone.state.apps.includes('wechat');

/** Asks whether the customer allows an invoice in the messenger. */
async function askToAllowInvoice(details: unknown) {
  if (!isInstalled()) throw new Error(notInstalled);
  return askOutside('Invoice from Zolvea', details, { Allow: true, Refuse: false });
}

/** Simulates the messenger's page that asks the customer. The answer only goes to the server. */
async function allowOutside(page: string) {
  const isAllowed = await askToAllowInvoice(page);
  await fetch(page, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ isAllowed }),
  }).catch(() => {});
}

async function openMiniProgram(
  account: string,
  program: Record<string, unknown> & { path: string },
) {
  if (account === invoicing) return allowOutside(program.path);
  if (!isInstalled()) throw new Error(notInstalled);
  tellOutside('Mini-program', program);
}

export const weChat = nativeModule<WeChat>('WeChat', {
  registerApp: async () => true,
  isWXAppInstalled: async () => isInstalled(),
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
  async pay({ prepayId }) {
    const answer = await payOutside<WeChatPayAnswer>('wechatpay', prepayId, {
      paid: { code: 0, message: 'success' },
      cancelled: { code: -2, message: 'cancel' },
      failed: { code: -1, message: '' },
      missing: { code: -1, message: notInstalled },
    });
    if (answer.code === 0) return answer;
    throw answer;
  },
  // In the simulation, the other SDK reports the result.
  jpPay: () => new Promise(() => {}),
  launchMiniProgram: (program) => openMiniProgram(program.userName, program),
  openAuthPage: allowOutside,
});

/** The app's own native module, which opens mini-programs and the invoice page on Android. */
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
  launchWXMiniProgram: (_appId, userName, path, miniProgramType) =>
    openMiniProgram(userName, { userName, path, miniProgramType }),
  openAuthPage: (_appId, url) => allowOutside(url),
});

/** The messenger's invoice plugin. Resolves with whether the customer allows the invoice. */
export const invoicePlugin = nativeModule<{ authorize: (authKey: string) => Promise<boolean> }>(
  'WeChatInvoice',
  { authorize: (authKey) => askToAllowInvoice({ authKey }) },
);
