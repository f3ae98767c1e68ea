import { platformName } from '#/config/platformName';
import { hideSplash, nativeTools } from '#/platform/nativeTools';
import { session } from './session';
import { UiFeedback } from './uiFeedback';

function showToast(saved: boolean) {
  const { commonText } = session();
  const text = saved
    ? (commonText('common_save_succeed') ?? '保存成功')
    : (commonText('common_save_failed') ?? '保存失败');
  if (platformName() === 'ios') nativeTools.showToast(text);
  else UiFeedback.showModal({ title: '', content: text, showCancel: false });
}

/** Saves a picture to the album and shows the result; rejects if it wasn't saved. */
const saveImage = (uri: string) =>
  new Promise<void>((resolve, reject) => {
    nativeTools.saveImage(uri, (result) => {
      const saved = result !== 'fail';
      showToast(saved);
      if (saved) resolve();
      else reject();
    });
  });

export const NativeTools = {
  reloadApp: () => nativeTools.reload(),
  getImageCacheWithCallback: () => nativeTools.getImageCacheWithCallback(),
  clearImageCacheWithCallback: () => nativeTools.clearImageCacheWithCallback(),
  hideScreen() {
    if (platformName() === 'android') hideSplash();
  },
  saveImage,
  showToast,
};
