import { writeClipboard } from '#/platform/clipboard';
import { dial } from '#/platform/dial';
import { getSystemInfoSync } from '#/platform/systemInfo';
import { requestPhoneCallPermission } from './permissions';
import { UiFeedback } from './uiFeedback';

export { getSystemInfoSync } from '#/platform/systemInfo';

export const getSystemInfo = async () => {
  try {
    return getSystemInfoSync();
  } catch {
    return null;
  }
};

export const rpx2px = (rpx: number) => (getSystemInfoSync().windowWidth * rpx) / 750;

export const scalePx2dp = rpx2px;

export function setViewHeight(
  amount = 0,
  unit = 'rpx',
  _flag?: unknown,
  height = getSystemInfoSync().windowHeight,
) {
  return height - (unit === 'rpx' ? rpx2px(amount) : amount);
}

/** Dials if the customer allows it. Devices that can't dial, like many tablets, show the number. */
export async function makePhoneCall({ phoneNumber }: { phoneNumber: string }) {
  if ((await requestPhoneCallPermission()) !== 'granted') return;
  return dial(phoneNumber).catch(
    () => void UiFeedback.showModal({ content: phoneNumber, showCancel: false }),
  );
}

export const setClipboardData = ({ data }: { data: string }) => writeClipboard(data);

export const isAndroid = () => getSystemInfoSync().platform === 'android';
export const isIos = () => getSystemInfoSync().platform === 'ios';
export const getPageRemainingHeight = () => '100%' as const;

/** Only the mini-programs that run the same pages have plug-ins. */
export function requirePlugin(name: string): { setOrderData: (order: unknown) => void } {
  throw new Error(`No plug-in ${name} on a phone`);
}

// Mini-programs with the same pages ask the system for these; on a phone they are constant.
export const checkIsIPhoneXSeries = () => false;
export const isCurrentPagePath = () => false;
export const getCode = async () => '';
export const onKeyboardHeightChange = () => {};
