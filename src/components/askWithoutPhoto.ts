import { askModal } from '#/adapter/feedback';
import { LangStore } from '#/lang/langStore';
import { orderTexts } from '#/texts/order';
import { oneceRunFunction } from '#/utils/asyncUtil';

/** Asks whether to send a form without a photo that couldn't be uploaded. */
export const askWithoutPhoto = oneceRunFunction(() =>
  askModal({
    content: orderTexts.photoMissing,
    confirmText: LangStore.getLang('').common_submit,
  }),
);
