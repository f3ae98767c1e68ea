import { askModal, tell, waiting } from '#/adapter/feedback';
import { type ApiResponse, askAgainIfBusy } from '#/api/client';
import { postCancelLineup, postCancelSeckillOrder } from '#/api/seckill';
import { LangStore } from '#/lang/langStore';

interface Words {
  ask?: string;
  yes?: string;
  done?: string;
  failed?: string;
}

/** Answers whether the customer was sure, and it is done. */
async function sendIfSure(words: Words, send: () => Promise<ApiResponse<unknown>>) {
  const { seckill_keep: cancelText, common_loading } = LangStore.getLang('', 'seckill');
  const isSure = await askModal({ content: words.ask, confirmText: words.yes, cancelText });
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
      yes: LangStore.getLang('', 'code').take_order_cancel,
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
      yes: texts.seckill_cancel_queue,
      done: texts.seckill_leave_done,
      failed: texts.seckill_leave_failed,
    },
    () => postCancelLineup(traceId, skuId, productType),
  );
}
