import { platformName } from '#/config/platformName';
import { settings } from '#/config/settings';
import { nativeEvents, nativeModule } from './nativeModule';
import { askOutside } from './simulatedDesk';

export interface MiniProgramCard {
  platform: number;
  title?: string;
  content?: string;
  imageUrl?: string;
  userName?: string;
  path?: string;
  url?: string;
  thumbImage?: string;
  hdThumbImage?: string;
  miniProgramType?: number;
}

export type SharedPage = Pick<
  MiniProgramCard,
  'platform' | 'title' | 'content' | 'imageUrl' | 'url'
>;

/** The messenger's response on Android. `errCode`: 0 sent, -1 not installed, -2 cancelled. */
export interface ShareResponse {
  type: string;
  errCode: number;
}

interface Share {
  shareWxMiniProgram: (card: MiniProgramCard) => Promise<unknown>;
  shareWebPagerToComment: (page: SharedPage) => Promise<unknown>;
}

type ResponseListener = (response: ShareResponse) => void;
const listeners = new Set<ResponseListener>();

const choose = async (what: string, details: unknown) =>
  settings.isStandIn ? askOutside(what, details, { Send: 0, Cancel: -2, Fail: -3 }) : -1;

/** Responses on iOS, by the `errCode` that Android would report. */
const iosAnswers: Record<number, { code: number; message: string }> = {
  0: { code: 1, message: 'success' },
  [-1]: { code: 3, message: 'uninstall' },
};
const iosAnswer = (errCode: number) => iosAnswers[errCode] ?? { code: 2, message: 'cancel' };

const simulation: Share = {
  shareWxMiniProgram: async (card) => {
    const errCode = await choose('Share with a friend', card);
    if (platformName() === 'ios') return iosAnswer(errCode);
    for (const listener of listeners) listener({ type: 'SendMessageToWX.Resp', errCode });
    return undefined;
  },
  shareWebPagerToComment: async (page) => iosAnswer(await choose('Share a page', page)),
};

export const zolveaShare = nativeModule<Share>('ZolveaShare', simulation);

export const onShareResponse = nativeEvents<ShareResponse>(
  'ZolveaShare',
  'WeChat_Resp',
  (listener) => {
    listeners.add(listener);
    return { remove: () => void listeners.delete(listener) };
  },
);
