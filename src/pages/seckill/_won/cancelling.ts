import { askModal, tell, waiting } from '#/adapter/feedback';
import { type ApiResponse, askAgainIfBusy, asksForLogin } from '#/api/client';
import { postCancelLineup, postCancelSeckillOrder } from '#/api/seckill';
import { logInAndGoOn } from '#/components/login/askLogin';
import { LangStore } from '#/lang/langStore';
import { stores } from '#/store/registry';
import { seckillTexts } from '#/texts/seckill';

interface Words {
  ask?: string;
  done?: string;
  failed?: string;
}

type Send = () => Promise<ApiResponse<unknown>>;

/**
 * Sends a request, after a login if the session has ended. Never resolves if the customer doesn't
 * log in.
 */
async function sendAsMember(send: Send): Promise<ApiResponse<unknown>> {
  const { common_loading } = LangStore.getLang('', 'seckill');
  const answer = await waiting(common_loading, askAgainIfBusy(send));
  if (!asksForLogin(answer.code)) return answer;
  return new Promise((resolve) => {
    logInAndGoOn(stores.user, () => resolve(sendAsMember(send)));
  });
}

/** Sends the request after a confirmation. Returns whether it succeeded. */
async function sendIfSure(words: Words, send: Send) {
  const { common_tips } = LangStore.getLang('', 'seckill');
  const isSure = await askModal({
    title: common_tips,
    content: words.ask,
    cancelText: seckillTexts.keep,
  });
  if (!isSure) return false;
  const { code, msg } = await sendAsMember(send);
  tell(code === 0 ? words.done : msg || words.failed);
  return code === 0;
}

export function cancelWonOrder(orderNo: string, skuId: number | string) {
  return sendIfSure(
    {
      ask: seckillTexts.cancelAsk,
      done: seckillTexts.cancelDone,
      failed: seckillTexts.cancelFailed,
    },
    () => postCancelSeckillOrder(orderNo, skuId),
  );
}

export function leaveQueue(traceId: string, skuId: number | string, productType: number) {
  return sendIfSure(
    {
      ask: seckillTexts.leaveAsk,
      done: seckillTexts.leaveDone,
      failed: seckillTexts.leaveFailed,
    },
    () => postCancelLineup(traceId, skuId, productType),
  );
}
