import { askModal, tell, waiting } from '#/adapter/feedback';
import { type ApiResponse, askAgainIfBusy } from '#/api/client';
import { postCancelLineup, postCancelSeckillOrder } from '#/api/seckill';
import { LangStore } from '#/lang/langStore';

interface Words {
  ask?: string;
  done?: string;
  failed?: string;
}

/** Answers whether the customer was sure, and it is done. */
async function sendIfSure(words: Words, send: () => Promise<ApiResponse<unknown>>) {
  const { common_tips, seckill_keep, common_loading } = LangStore.getLang('', 'seckill');
  const isSure = await askModal({
    title: common_tips,
    content: words.ask,
    cancelText: seckill_keep,
  });
  if (!isSure) return false;
  const { code, msg } = await waiting(common_loading, askAgainIfBusy(send));
  tell(code === 0 ? words.done : msg || words.failed);
  return code === 0;
}

/** An order that was won and isn't paid. */
export function cancelOrder(orderNo: string, skuId: number | string) {
  const texts = LangStore.getLang('', 'seckill');
  return sendIfSure(
    {
      ask: texts.seckill_cancel_ask,
      done: texts.seckill_cancel_done,
      failed: texts.seckill_cancel_failed,
    },
    () => postCancelSeckillOrder(orderNo, skuId),
  );
}

/** A place in the queue. */
export function leaveQueue(traceId: string, skuId: number | string, productType: number) {
  const texts = LangStore.getLang('', 'seckill');
  return sendIfSure(
    {
      ask: texts.seckill_leave_ask,
      done: texts.seckill_leave_done,
      failed: texts.seckill_leave_failed,
    },
    () => postCancelLineup(traceId, skuId, productType),
  );
}
