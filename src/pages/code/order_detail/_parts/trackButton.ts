import { track } from '#/api/analytics';
import { IEventName } from '#/config/analyticsEvents';

export const trackButton = (clickType: string) =>
  track(IEventName.CLICK_ORDER_DETAIL_BUTTON, '点击订单详情按钮', { clickType });
