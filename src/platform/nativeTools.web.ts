import type { NativeTools } from './nativeTools';
import { tellOutside } from './simulatedDesk';

const pictures = () =>
  (performance.getEntriesByType('resource') as PerformanceResourceTiming[]).filter(
    ({ initiatorType }) => initiatorType === 'img',
  );

export const nativeTools: NativeTools = {
  reload: () => globalThis.location.reload(),
  getImageCacheWithCallback: async () => ({
    size: pictures().reduce((size, { encodedBodySize }) => size + encodedBodySize, 0),
  }),
  clearImageCacheWithCallback: async () => {
    performance.clearResourceTimings();
    return true;
  },
  saveImage: (uri, done) => {
    const link = document.createElement('a');
    link.href = uri;
    link.download = uri.split('/').pop()?.split('?')[0] ?? 'picture';
    link.click();
    done('success');
  },
  showToast: (text) => tellOutside('System toast', text),
  exitApp: () => {
    document.body.replaceChildren();
    tellOutside('App closed');
  },
};

export const hideSplash = () => {};
