import { platformName } from '#/config/platformName';
import { EventEmitter } from '#/framework/events';
import {
  type MiniProgramCard,
  onShareResponse,
  type SharedPage,
  zolveaShare,
} from '#/platform/share';

/** 0 failed, 1 shared, 2 cancelled, 3 messenger not installed. */
export interface ShareResult {
  code: number;
  message: string;
}

const results: Record<number, ShareResult> = {
  0: { code: 1, message: 'success' },
  [-2]: { code: 2, message: 'cancel' },
  [-1]: { code: 3, message: 'uninstall' },
};

/** Whether the messenger is not installed. */
export const isMissing = (result: unknown) =>
  (result as Partial<ShareResult> | undefined)?.code === 3;

const failed: ShareResult = { code: 0, message: 'faile' };

const responses = new EventEmitter<Record<string, [errCode: number]>>();
// On iOS, the module doesn't know this event, and development builds complain.
if (platformName() === 'android')
  onShareResponse(({ type, errCode }) => responses.trigger(type, errCode));

/** Android reports the result in the messenger's next response, iOS as the return value. */
function shareWxMiniProgram(card: MiniProgramCard): Promise<unknown> {
  if (platformName() === 'ios') return zolveaShare.shareWxMiniProgram(card);
  return new Promise((resolve) => {
    const subscription = responses.on('SendMessageToWX.Resp', (errCode) => {
      subscription.remove();
      resolve(results[errCode] ?? failed);
    });
    void zolveaShare.shareWxMiniProgram(card);
  });
}

const cardFields = [
  'platform',
  'title',
  'content',
  'imageUrl',
  'userName',
  'path',
  'url',
  'thumbImage',
  'hdThumbImage',
  'miniProgramType',
] as const;

/** The share module rejects records with unknown fields. */
const only = <T extends object, K extends keyof T>(record: T, fields: readonly K[]) =>
  Object.fromEntries(fields.map((field) => [field, record[field]])) as Pick<T, K>;

export const ShareApi = {
  shareToFriend: (card: MiniProgramCard) => shareWxMiniProgram(only(card, cardFields)),
  shareComment: (page: SharedPage) =>
    zolveaShare.shareWebPagerToComment(
      only(page, ['platform', 'title', 'content', 'imageUrl', 'url']),
    ),
};
